import { GameDataManager } from '../../data/GameDataManager';
import { SAVE_FAILED_MESSAGE, tryToStore } from '../../data/tryChange';
import { COINS, FAME, HINT_TICKETS } from '../../model/currencyIds';

/** The answer to an action; the message is for the player either way. */
export interface FeatureActionResult {
  ok: boolean;
  message: string;
}

/** The amounts are what was paid: 0 in a refusal. */
export interface FeatureClaimResult extends FeatureActionResult {
  coins: number;
  hintTickets: number;
}

export interface Reward {
  coins?: number;
  hintTickets?: number;
  fame?: number;
}

export function refuseClaim(message: string): FeatureClaimResult {
  return { ok: false, coins: 0, hintTickets: 0, message };
}

/** Pays a claim in one commit with `markTaken`, which writes the feature's record. */
export function grantClaim(claim: Omit<FeatureClaimResult, 'ok'>, markTaken: () => void): FeatureClaimResult {
  const isStored = tryToStore(() => {
    markTaken();
    payReward(claim);
  });
  return isStored ? { ok: true, ...claim } : refuseClaim(SAVE_FAILED_MESSAGE);
}

/** "金币 x80 + 配方卡 x1"; what is not paid is left out. */
export function describeReward({ coins = 0, hintTickets = 0 }: Omit<Reward, 'fame'>): string {
  return [coins > 0 && `金币 x${coins}`, hintTickets > 0 && `配方卡 x${hintTickets}`].filter(Boolean).join(' + ');
}

/** Belongs inside the change that marks the reward as taken, so that both are stored or neither. */
export function payReward({ coins = 0, hintTickets = 0, fame = 0 }: Reward): void {
  const reward = { [COINS]: coins, [HINT_TICKETS]: hintTickets, [FAME]: fame };
  const amounts = Object.entries(reward).filter(([, amount]) => amount > 0);
  if (amounts.length === 0) return;
  for (const [currencyId, amount] of amounts) GameDataManager.instance.addCurrency(currencyId, amount);
  GameDataManager.instance.savePlayerState();
}
