import { COINS } from './currencyIds';

/** States of the one-time platform rewards, stored by `RewardClaimId` as index. */
export const REWARD_CLAIM_STATE_UNCLAIMED = 0;
export const REWARD_CLAIM_STATE_CLAIMED = 1;
/** Least length of the stored list. */
export const REWARD_CLAIM_STATE_COUNT = 3;

export const RewardClaimId = {
  /** Entered the game from the host's sidebar. */
  CollectGame: 0,
  AddToDesktop: 1,
  Subscribe: 2,
} as const;

export const COLLECT_REWARD_CURRENCY_ID = COINS;
export const COLLECT_REWARD_AMOUNT = 200;
