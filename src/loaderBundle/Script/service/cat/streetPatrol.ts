import { tryChange } from '../../data/tryChange';
import { payReward } from '../shared/claims';
import { affinityOf } from './affinity';
import { loadCatState, saveCatState } from './catState';

const SHOP_CAT_STREET_PATROL_COINS = 10;
const SHOP_CAT_STREET_PATROL_FAME = 40;

export interface CatPatrolResult {
  ok: boolean;
  coins: number;
  fame: number;
  affinityTitle: string;
}

export function hasStreetPatrolReadyToday(cat = loadCatState()): boolean {
  return cat.dailyStreetPatrolDayKey !== cat.dayKey;
}

/** Meeting her on the street pays once a day and counts as a pet. */
export function claimStreetPatrolBonus(): CatPatrolResult {
  const before = loadCatState();
  const refusal = { ok: false, coins: 0, fame: 0, affinityTitle: affinityOf(before).title };
  if (!hasStreetPatrolReadyToday(before)) return refusal;
  const cat = { ...before, totalPets: before.totalPets + 1, dailyStreetPatrolDayKey: before.dayKey };
  const reward = { coins: SHOP_CAT_STREET_PATROL_COINS, fame: SHOP_CAT_STREET_PATROL_FAME };
  return tryChange(() => {
    saveCatState(cat);
    payReward(reward);
    return { ok: true, ...reward, affinityTitle: affinityOf(cat).title };
  }, refusal);
}
