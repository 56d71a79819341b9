import { Component, type GameNode, type Point, type ProgressBar, stopTweensOf, tween } from '@engine';

/** The fingertip rests at the target's lower right, so that what is under it can be seen; in shares of its size. */
const TIP_PLACE = { x: 0.88, y: 0.42 };
const SWIPE_LENGTH = 150;
const PRESSED_SCALE = 0.84;
/** How far the hand reaches from its fingertip, to the right and down. */
const HAND_REACH = { x: 110, y: 145 };
const FROM_RIGHT_ANGLE = 75;
/** A touch of the hand: down, held for a long press, up, and a rest before the next. */
const SECONDS = { down: 0.16, hold: 1.1, up: 0.24, rest: 0.45 };

/** A hand that shows how to touch the target; its origin is the fingertip. */
export class TutorialGestureView extends Component {
  handRoot!: GameNode;
  handIcon!: GameNode;
  /** Turns and mirrors the picture around the fingertip. */
  hand!: GameNode;
  /** Closes around the fingertip while it holds. */
  holdRing!: ProgressBar;

  private target: GameNode | null = null;

  override onAttached(): void {
    this.hide();
  }

  tap(target: GameNode): void {
    this.pointAt(target);
    tween(this.handIcon)
      .to(SECONDS.down, { scale: PRESSED_SCALE }, { easing: 'sineOut' })
      .to(SECONDS.up, { scale: 1 }, { easing: 'sineInOut' })
      .delay(SECONDS.rest)
      .repeatForever()
      .start();
  }

  /** Presses and stays down until the ring has closed. */
  hold(target: GameNode): void {
    this.pointAt(target);
    tween(this.handIcon)
      .to(SECONDS.down, { scale: PRESSED_SCALE }, { easing: 'sineOut' })
      .delay(SECONDS.hold)
      .to(SECONDS.up, { scale: 1 }, { easing: 'sineInOut' })
      .delay(SECONDS.rest)
      .repeatForever()
      .start();
    this.holdRing.node.parent!.active = true;
    tween(this.holdRing)
      .to(0, { progress: 0 })
      .delay(SECONDS.down)
      .to(SECONDS.hold, { progress: 1 })
      .delay(SECONDS.up + SECONDS.rest)
      .repeatForever()
      .start();
  }

  swipeUp(target: GameNode): void {
    this.pointAt(target);
    this.travel({ x: 0, y: SWIPE_LENGTH });
  }

  /** Carries something from one node to another. */
  drag(from: GameNode, to: GameNode): void {
    this.pointAt(from);
    const end = this.tipOn(to);
    this.travel({ x: end.x - this.handRoot.x, y: end.y - this.handRoot.y });
  }

  hide(): void {
    this.target = null;
    this.node.active = false;
    stopTweensOf(this.handIcon);
    stopTweensOf(this.holdRing);
    this.holdRing.node.parent!.active = false;
  }

  override lateUpdate(): void {
    this.follow();
  }

  private pointAt(target: GameNode): void {
    this.hide();
    this.target = target;
    this.node.active = true;
    this.handIcon.scale = 1;
    this.handIcon.opacity = 255;
    this.handIcon.setPosition(0, 0);
    this.follow();
  }

  private travel({ x, y }: Point): void {
    tween(this.handIcon)
      .to(0.2, { scale: PRESSED_SCALE }, { easing: 'sineOut' })
      .to(0.9, { x, y }, { easing: 'sineInOut' })
      .to(0.2, { scale: 1, opacity: 0 })
      .to(0, { x: 0, y: 0 })
      .to(0.25, { opacity: 255 })
      .repeatForever()
      .start();
  }

  private follow(): void {
    if (!this.target?.isValid) return;
    const tip = this.tipOn(this.target);
    const screen = this.node.localBox();
    // At an edge of the screen the hand comes from the other side.
    const isAtRight = tip.x + HAND_REACH.x > screen.x + screen.width;
    const isAtBottom = tip.y - HAND_REACH.y < screen.y;
    this.handRoot.position = tip;
    this.hand.angle = isAtBottom ? FROM_RIGHT_ANGLE : 0;
    this.hand.scaleX = isAtRight ? -1 : 1;
  }

  private tipOn(target: GameNode): Point {
    const { x, y, width, height } = target.boxIn(this.node);
    return { x: x + width * TIP_PLACE.x, y: y + height * TIP_PLACE.y };
  }
}
