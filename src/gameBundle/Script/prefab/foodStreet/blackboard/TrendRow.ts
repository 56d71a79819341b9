import { Component, type Label } from '@engine';
import { palette } from '@loader/kit';
import type { BlackboardTrendFit } from '@loader/service/street/blackboard/blackboardTrends';
import { describeHit } from './blackboardTexts';

/** One of the day's trends, and the featured drink that meets it. */
export class TrendRow extends Component {
  nameLabel!: Label;
  descLabel!: Label;
  hitLabel!: Label;

  show(trend: BlackboardTrendFit): void {
    this.nameLabel.string = trend.label;
    this.descLabel.string = trend.desc;
    this.hitLabel.string = describeHit(trend);
    this.hitLabel.node.color = trend.hit ? palette.green : palette.muted;
  }
}
