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
 * One merge may bring a harvest, the cat's bounty, a new feature and an encounter. All at once nobody could read them:
 * the harvest comes first, the others take turns after it, and wait while a dialog is open.
 */
export class BoardNews implements BarFeature {
  private readonly waiting: (() => void)[] = [];
  private secondsOfTurn = 0;

  constructor(private readonly options: BoardNewsOptions) {}

  /** `show` runs when its turn has come. */
  tell(show: () => void): void {
    this.waiting.push(show);
    this.showNext();
  }

  onMergeShown(result: MergeResult): void {
    const harvest = result.ok ? describeExtraHarvest(result) : null;
    if (!harvest) return;
    this.secondsOfTurn = TURN_SECONDS;
    this.options.showTip(harvest);
  }

  tick(seconds: number): void {
    this.secondsOfTurn -= seconds;
    this.showNext();
  }

  private showNext(): void {
    if (this.waiting.length === 0 || this.secondsOfTurn > 0 || this.options.isCovered()) return;
    this.secondsOfTurn = TURN_SECONDS;
    this.waiting.shift()!();
  }
}
