import { Component, type Label, type ProgressBar } from '@engine';
import { palette, setProgress } from '@loader/kit';
import type { FoodStreetBanquetScoreItem } from '@loader/service/street/party/partyScore';

/** One dimension of a party's result. */
export class PartyScoreRow extends Component {
  titleLabel!: Label;
  progressBar!: ProgressBar;
  valueLabel!: Label;

  /** `share` is how far the counting has come, 0 to 1. */
  show({ title, currentCount, targetCount, score }: FoodStreetBanquetScoreItem, share: number): void {
    const progress = targetCount > 0 ? share * Math.min(1, currentCount / targetCount) : 0;
    const isFull = progress === 1;
    this.titleLabel.string = title;
    setProgress(this.progressBar, progress);
    this.valueLabel.string = `${Math.round(share * score)}`;
    this.valueLabel.node.color = isFull ? palette.green : palette.ink;
  }
}
