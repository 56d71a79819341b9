import type { MergeResult } from '@loader/service/merge/MergeResult';
import { readingSeconds } from '../commPre/readingSeconds';
import { showTip } from '../commPre/showTip';
import type { BarFeature } from './BarFeature';
import { describeExtraHarvest } from './merge/describeExtraHarvest';

const SHORTEST_SECONDS = 1.2;
/** After its time a tip has begun to leave. */
const PAUSE_SECONDS = 0.2;

/**
 * One merge may bring an encounter, rewards, a harvest, the cat's bounty and a new feature. All at once nobody could read
 * them: the dialogs come first, then the harvest, and the other news take turns after it.
 */
export class BoardNews implements BarFeature {
  private readonly waiting: string[] = [];
  private secondsOfTurn = 0;

  /** `isCovered`: a merge or a dialog has the player's attention. */
  constructor(private readonly isCovered: () => boolean) {}

  /** Its turn comes in the next frame at the earliest, when the merge has asked for its dialogs. */
  tell(text: string): void {
    this.waiting.push(text);
  }

  onMergeShown(result: MergeResult): void {
    const harvest = result.ok ? describeExtraHarvest(result) : null;
    if (harvest) this.waiting.unshift(harvest);
  }

  tick(seconds: number): void {
    this.secondsOfTurn -= seconds;
    if (this.waiting.length === 0 || this.secondsOfTurn > 0 || this.isCovered()) return;
    const text = this.waiting.shift()!;
    const durationSeconds = readingSeconds(text, SHORTEST_SECONDS);
    this.secondsOfTurn = durationSeconds + PAUSE_SECONDS;
    showTip(text, durationSeconds);
  }
}
