import { Component, type GameNode, type Label, type ScrollView, type Sprite, tween } from '@engine';
import { clamp } from '@loader/common/clamp';
import type { BaseButton } from '@loader/component/BaseButton';
import { showPicture } from '@loader/kit';
import type { RegularGuestStoryState } from '@loader/service/guest/guestState';
import type { RegularGuestSpec } from '@loader/service/guest/RegularGuestSpec';
import { describeBadge, showLine } from './guestTexts';

const PAGE = { width: 720, seconds: 0.25 };
/** Closer to an end than this, its arrow is gone. */
const END_SLACK = 12;
const NUDGE = { way: 7, seconds: 0.7 };

export interface GuestTab {
  guest: RegularGuestSpec;
  background: Sprite;
  ring: GameNode;
  badge: Label;
  button: BaseButton;
}

/** Its plate is as wide as what it says, and ends here. */
const BADGE = { right: 71, margins: 24 };

/** The twelve faces, side by side, with how far each story has come. */
export class GuestStrip extends Component {
  scroll!: ScrollView;
  leftArrow!: BaseButton;
  rightArrow!: BaseButton;
  tabs: GuestTab[] = [];
  onSelect: (guest: RegularGuestSpec) => void = () => {};

  override onLoad(): void {
    for (const { guest, button } of this.tabs) button.registerClickCallback(() => this.onSelect(guest));
    this.bindArrow(this.leftArrow, -1);
    this.bindArrow(this.rightArrow, 1);
    this.node.on('scrolling', this.showArrows, this);
    this.node.on('scroll-ended', this.showArrows, this);
  }

  show(selected: RegularGuestSpec, state: RegularGuestStoryState): void {
    for (const { guest, background, ring, badge } of this.tabs) {
      ring.active = guest === selected;
      showPicture(background, guest === selected ? 'card-dish' : 'tile');
      showLine(badge, describeBadge(guest.id, state, guest === selected));
      const plate = badge.node.parent!;
      plate.width = badge.node.width + BADGE.margins;
      plate.x = BADGE.right - plate.width / 2;
    }
  }

  /** Brings a guest as near to the middle as the ends allow. */
  centerOn(guest: RegularGuestSpec): void {
    const tab = this.tabs.find((other) => other.guest === guest)!;
    this.scrollTo(tab.button.node.x - this.node.width / 2, 0);
    this.showArrows();
  }

  private get offset(): number {
    return -this.scroll.getScrollOffset().x;
  }

  private get range(): number {
    return Math.abs(this.scroll.getMaxScrollOffset().x);
  }

  private bindArrow(arrow: BaseButton, direction: -1 | 1): void {
    arrow.registerClickCallback(() => this.scrollTo(this.offset + PAGE.width * direction, PAGE.seconds));
    tween(arrow.node)
      .by(NUDGE.seconds, { x: NUDGE.way * direction }, { easing: 'sineInOut' })
      .by(NUDGE.seconds, { x: -NUDGE.way * direction }, { easing: 'sineInOut' })
      .repeatForever()
      .start();
  }

  private scrollTo(offset: number, seconds: number): void {
    this.scroll.scrollToOffset({ x: -clamp(offset, 0, this.range) }, seconds);
  }

  private showArrows(): void {
    this.leftArrow.node.active = this.offset > END_SLACK;
    this.rightArrow.node.active = this.offset < this.range - END_SLACK;
  }
}
