import { GameDataManager } from '../../data/GameDataManager';
import { tryChange } from '../../data/tryChange';
import { isDiscovered } from '../shared/barPlayer';
import { payReward } from '../shared/claims';
import { loadCatState, type ShopCatState, saveCatState, trySaveCatState } from './catState';
import { getClueBounty } from './ShopCatClue';

export interface ClueFulfillment {
  matched: boolean;
  targetName: string;
  bonusCoins: number;
}

const NOT_MATCHED: ClueFulfillment = { matched: false, targetName: '', bonusCoins: 0 };

/** Pays the clue that points at this element. She carries it from the start, so this also ends an outing. */
export function checkNewDiscoveryFulfillment(elementId: string): ClueFulfillment {
  const cat = loadCatState();
  const { clue } = cat;
  if (clue?.targetId !== elementId.trim()) return NOT_MATCHED;
  const bonusCoins = getClueBounty(clue);
  return tryChange(() => {
    saveCatState({ ...cat, completedClues: cat.completedClues + 1, status: 'idle', clue: null });
    payReward({ coins: bonusCoins });
    return { matched: true, targetName: clue.targetName || clue.targetId, bonusCoins };
  }, NOT_MATCHED);
}

/**
 * For a drink that was found without her seeing it: by an encounter, or just before the game was closed. It pays when her
 * page opens, which is no progress of the player's.
 */
export function settleIfClueAlreadyDiscovered(): ClueFulfillment | null {
  const { status, clue } = loadCatState();
  return status === 'clue_ready' && clue && isDiscovered(clue.targetId)
    ? GameDataManager.instance.runUnplayed(() => checkNewDiscoveryFulfillment(clue.targetId))
    : null;
}

/** The outing that brought the clue stays used. */
export function discardClueToResetIdle(): ShopCatState {
  const before = loadCatState();
  const cat: ShopCatState = { ...before, status: 'idle', clue: null };
  return trySaveCatState(cat) ? cat : before;
}
