import { Component, type GameNode, type Label, type Tween, tween } from '@engine';
import { playUiSound } from '@loader/audio/playUiSound';
import { clamp } from '@loader/common/clamp';
import type { PartyResult } from '@loader/service/street/party/partyClaim';
import type { PartyScoreRow } from './PartyScoreRow';

/** The panel stands before the counting starts. */
const WAIT_SECONDS = 0.25;
const COUNT_SECONDS = 1.1;
const STAMP_SECONDS = 0.18;
const STAMP_FROM = { scale: 2.2, angle: -18, opacity: 0 };
const STAMP_REST = { scale: 1, angle: 0, opacity: 255 };
const BURST_SECONDS = 0.45;
const FALL_SECONDS = 0.9;
const FALL_HEIGHT = 150;
/** Pieces that follow each other by this angle spread evenly, however many they are. */
const GOLDEN_ANGLE = Math.PI * (3 - Math.sqrt(5));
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
  /** Its children lie hidden behind the rosette until it lands. */
  confetti!: GameNode;

  private ceremony: Tween<GameNode> | null = null;

  /** At once; a ceremony that is under way ends. */
  show(result: PartyResult): void {
    this.ceremony?.stop();
    Object.assign(this.gradeNode, STAMP_REST);
    this.gradeLabel.string = result.gradeName;
    this.setGradeColor(result.gradeColor);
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
      .call(() => this.throwConfetti())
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
      row.node.active = item !== undefined;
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

  private throwConfetti(): void {
    playUiSound('sfx_recipe_celebration');
    const pieces = this.confetti.children;
    for (const [index, piece] of pieces.entries()) {
      const direction = index * GOLDEN_ANGLE;
      const reach = 150 + (170 * index) / pieces.length;
      const spin = index % 2 === 0 ? 300 : -300;
      const peak = { x: reach * Math.cos(direction), y: 0.8 * reach * Math.sin(direction) + 30, angle: spin };
      Object.assign(piece, { x: 0, y: 0, opacity: 255 });
      tween(piece)
        .to(BURST_SECONDS, peak, { easing: 'cubicOut' })
        .to(FALL_SECONDS, { y: peak.y - FALL_HEIGHT, angle: 2 * spin, opacity: 0 }, { easing: 'quadIn' })
        .start();
    }
  }
}
