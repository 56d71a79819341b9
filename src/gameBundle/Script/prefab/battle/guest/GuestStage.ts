import { Component, type GameNode, type Label, type Sprite, stopTweensOf } from '@engine';
import { setStamps, showPerson } from '@loader/kit';
import type { RegularGuestStoryState } from '@loader/service/guest/guestState';
import type { RegularGuestSpec } from '@loader/service/guest/RegularGuestSpec';
import { type Move, tweenOf } from '../../commPre/moves';
import { type Answer, describeVisit, showLine } from './guestTexts';

const BREATHING: Move = [
  [1.2, { scaleY: 1.03, y: 18 }, 'sineInOut'],
  [1.2, { scaleY: 0.99, y: 14 }, 'sineInOut'],
];
const LANDING = [0.14, { y: 14, scaleX: 1, scaleY: 1 }, 'bounceOut'] as const;
const BOUNCES: Readonly<Record<'big' | 'small', Move>> = {
  big: [[0.11, { y: 48, scaleX: 1.08, scaleY: 1.12 }, 'quadOut'], LANDING],
  small: [[0.11, { y: 24, scaleX: 0.96, scaleY: 0.96 }, 'quadOut'], LANDING],
};
const PLATE_PADDING = 36;
/** What the note with the next opening line pushes down. */
export const SEQUEL_ROOM = 152;

/** The guest at the counter: who it is, what they say and what they would like. */
export class GuestStage extends Component {
  figure!: Sprite;
  /** This and the episode stand on plates that follow their width. */
  nameLabel!: Label;
  episodeLabel!: Label;
  dialogueLabel!: Label;
  stamps!: GameNode;
  /** On a note below the stage. */
  sequelLabel!: Label;
  /** Carries the strip with these two, which makes way for that note. */
  wishHolder!: GameNode;
  clueLabel!: Label;
  rewardLabel!: Label;

  override onLoad(): void {
    this.breathe();
  }

  /** How much further down than usual the stage reaches. */
  get extraHeight(): number {
    return -this.wishHolder.y;
  }

  /** The answer to the last drink takes the bubble. An opening line that was never in there goes on a note below. */
  show(guest: RegularGuestSpec, state: RegularGuestStoryState, answer: Answer | null): void {
    const { episode, stamps, words, hasOrder, wish, reward } = describeVisit(guest, state);
    showPerson(this.figure, guest.spriteFrameName);
    this.nameLabel.string = `${guest.name}  ·  ${guest.roleTag}`;
    showLine(this.episodeLabel, episode);
    for (const { node } of [this.nameLabel, this.episodeLabel]) node.parent!.width = node.width + PLATE_PADDING;
    showLine(this.dialogueLabel, answer ?? words);
    const showsSequel = hasOrder && answer?.hidesNewOpening === true;
    this.sequelLabel.node.parent!.active = showsSequel;
    showLine(this.sequelLabel, words);
    this.wishHolder.y = showsSequel ? -SEQUEL_ROOM : 0;
    showLine(this.clueLabel, wish);
    showLine(this.rewardLabel, { text: reward, color: wish.color });
    setStamps(this.stamps, stamps);
  }

  playGuestBounce(size: keyof typeof BOUNCES): void {
    stopTweensOf(this.figure.node);
    tweenOf(this.figure.node, BOUNCES[size])
      .call(() => this.breathe())
      .start();
  }

  private breathe(): void {
    tweenOf(this.figure.node, BREATHING).repeatForever().start();
  }
}
