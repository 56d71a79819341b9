import { Component, type GameNode, type Label, type Tween, tween } from '@engine';
import { clamp } from '@loader/common/clamp';
import type { PartyResult } from '@loader/service/street/party/partyClaim';
import type { Confetti } from '../Confetti';
import type { PartyScoreRow } from './PartyScoreRow';
import { spreadRows } from './spreadRows';

/** The panel stands before the counting starts. */
const WAIT_SECONDS = 0.25;
const COUNT_SECONDS = 1.1;
const STAMP_SECONDS = 0.18;
const STAMP_FROM = { scale: 2.2, angle: -18, opacity: 0 };
const STAMP_REST = { scale: 1, angle: 0, opacity: 255 };
const RAYS_DEGREES_PER_SECOND = 6;

/** A party's points and grade. With its ceremony the rows are counted one by one, and then the grade is stamped on. */
export class PartyRating extends Component {
  /** The rosette and the letter on it. */
  gradeNode!: GameNode;
  gradeBadge!: GameNode;
  gradeLabel!: Label;
  scoreLabel!: Label;
  rows: PartyScoreRow[] = [];
  rays!: GameNode;
  confetti!: Confetti;

  private ceremony: Tween<GameNode> | null = null;

  /** At once; a ceremony that is under way ends. */
  show(result: PartyResult): void {
    this.ceremony?.stop();
    Object.assign(this.gradeNode, STAMP_REST);
    this.gradeLabel.string = result.gradeName;
    this.setGradeColor(result.gradeColor);
    spreadRows(this.rows, result.scoreItems.length);
    this.count(result, 1);
  }

  celebrate(result: PartyResult): void {
    this.show(result);
    this.count(result, 0);
    Object.assign(this.gradeNode, STAMP_FROM);
    this.ceremony = tween(this.gradeNode)
      .delay(WAIT_SECONDS)
      .to(COUNT_SECONDS, {}, { onUpdate: (share) => this.count(result, share) })
      .to(STAMP_SECONDS, STAMP_REST, { easing: 'quadIn' })
      .call(() => this.confetti.burst())
      .to(0.08, { scale: 0.92 })
      .to(0.24, { scale: 1 }, { easing: 'backOut' })
      .start();
  }

  override update(dt: number): void {
    this.rays.angle = (this.rays.angle - RAYS_DEGREES_PER_SECOND * dt) % 360;
  }

  private count({ totalScore, scoreItems }: PartyResult, share: number): void {
    this.scoreLabel.string = `${Math.round(share * totalScore)}`;
    this.rows.forEach((row, index) => {
      const item = scoreItems[index];
      if (item) row.show(item, clamp(share * scoreItems.length - index, 0, 1));
    });
  }

  /** Anything but six hexadecimal digits leaves the colour as it is. */
  private setGradeColor(text: string): void {
    const digits = /^#?([0-9a-f]{6})$/i.exec(text.trim())?.[1];
    if (!digits) return;
    this.gradeBadge.color = `#${digits}`;
    this.gradeLabel.node.color = `#${digits}`;
  }
}
