import type { CulinaryRewardSnapshot } from '../../model/culinaryRecords';

export type ElementActionRefusal =
  | 'already_unlocked'
  | 'already_revealed'
  | 'insufficient_currency'
  | 'invalid_element'
  | 'not_purchasable'
  | 'purchase_refused'
  | 'runtime_unavailable';

/** Answer of buying a locked element, revealing it, or revealing an input of its recipe. */
export interface ElementActionResult {
  ok: boolean;
  elementId: string;
  reason?: ElementActionRefusal;
  /** With "insufficient_currency": the currency that is short. */
  costCurrencyId?: string;
  /** After a purchase: culinary rewards it paid out. */
  culinaryRewards?: CulinaryRewardSnapshot[];
}
