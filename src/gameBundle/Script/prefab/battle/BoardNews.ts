import type { MergeResult } from '@loader/service/merge/MergeResult';
import type { BarFeature } from './BarFeature';
import { describeExtraHarvest } from './merge/describeExtraHarvest';

/** By then a tip has begun to leave. */
const TURN_SECONDS = 1.85;

interface BoardNewsOptions {
  showTip(text: string): void;
  /** A merge or a dialog has the player's attention. */
  isCovered(): boolean;
}

/**
 * One merge may bring an encounter, rewards, a harvest, the cat's bounty and a new feature. All at once nobody could read
 * them: the dialogs come first, then the harvest, and the other news take turns after it.
 */
export class BoardNews implements BarFeature {
  private readonly waiting: (() => void)[] = [];
  private secondsOfTurn = 0;

  constructor(private readonly options: BoardNewsOptions) {}

  /** `show` runs when its turn has come: in the next frame at the earliest, when the merge has asked for its dialogs. */
  tell(show: () => void): void {
    this.waiting.push(show);
  }

  onMergeShown(result: MergeResult): void {
    const harvest = result.ok ? describeExtraHarvest(result) : null;
    if (harvest) this.waiting.unshift(() => this.options.showTip(harvest));
  }

  tick(seconds: number): void {
    this.secondsOfTurn -= seconds;
    if (this.waiting.length === 0 || this.secondsOfTurn > 0 || this.options.isCovered()) return;
    this.secondsOfTurn = TURN_SECONDS;
    this.waiting.shift()!();
  }
}
