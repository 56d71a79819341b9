import { frameLists } from '../frame/FrameLists';
import { type Point, TIME_TOLERANCE } from '../geometry';
import { host } from '../host/Host';
import { input, type TouchEvent2D } from '../touch/TouchInput';
import { Component } from '../tree/Component';
import type { GameNode } from '../tree/GameNode';
import { easings } from '../tween/easing';

/** Up to this many units a touch is still a tap. */
const TAP_SLACK = 12;
/** Beyond its ends the content follows the finger at this share. */
const RUBBER = 0.5;
/** Units per second below which a glide has come to rest. */
const SLOWEST = 20;
/** Units per second from which a touch holds a gliding list and presses nothing on it. */
const CAUGHT_SPEED = 200;
/** Milliseconds before a finger leaves whose movement gives the speed of the glide. */
const SPEED_WINDOW = 100;
/** Milliseconds from one sign of a moving finger to the next, and from its last one until it leaves. */
const SIGN_INTERVAL = 16;
/** Seconds in which the content follows a turn of the mouse wheel. */
const WHEEL_SECONDS = 0.12;

/** A movement that ends at a known offset. */
interface Trip {
  from: Point;
  to: Point;
  seconds: number;
  elapsed: number;
  ease: (t: number) => number;
}

/** Where the finger was, and when by its own time: the page may hear of it late and all at once. */
interface Place extends Point {
  ms: number;
}

const axes = ['x', 'y'] as const;

/** Drops what floating-point sums leave behind, and the sign of 0. */
const tidy = (length: number) => Math.round(length * 1e6) / 1e6 || 0;

/**
 * Moves a content node that is larger than the box of its parent. Sends 'scrolling' on its node for each movement that
 * it makes, and 'scroll-ended' once the content is at rest; setting the content's position in code sends nothing.
 *
 * Offsets: y grows from 0 as the content moves up, x falls from 0 as it moves left.
 */
export class ScrollView extends Component {
  static override readonly unique = true;
  static override readonly notCopied = ['touchId', 'dragging', 'speed', 'places', 'trip', 'moving', 'reach'];

  content!: GameNode;
  horizontal = false;
  vertical = true;
  inertia = true;
  /** How fast a glide slows down: 0 never, 1 at once. */
  brake = 0.75;
  /** The content may be pulled past its ends and comes back in `bounceTime` seconds. */
  elastic = true;
  bounceTime = 0.25;

  private touchId: number | null = null;
  private dragging = false;
  private moving = false;
  private speed: Point = { x: 0, y: 0 };
  /** The last ones of the finger. */
  private places: Place[] = [];
  private trip: Trip | null = null;
  /** Largest offsets at the last frame. */
  private reach: Point | null = null;

  override onEnable(): void {
    this.listen('on');
    frameLists.addMover(this);
  }

  override onDisable(): void {
    this.listen('off');
    this.touchId = null;
    this.dragging = false;
    this.moving = false;
    this.halt();
  }

  getScrollOffset(): Point {
    const content = this.contentBox();
    const view = this.viewBox();
    return { x: tidy(content.x - view.x), y: tidy(content.y + content.height - view.y - view.height) };
  }

  getMaxScrollOffset(): Point {
    const content = this.contentBox();
    const view = this.viewBox();
    return { x: Math.max(0, content.width - view.width), y: Math.max(0, content.height - view.height) };
  }

  /** x may be given as an offset or as a distance from the left end. 0 seconds arrive in this call. */
  scrollToOffset(offset: Partial<Point>, seconds = 0, easeOut = true): void {
    const now = this.getScrollOffset();
    const max = this.getMaxScrollOffset();
    const x = offset.x === undefined ? now.x : -Math.min(max.x, Math.abs(offset.x));
    const y = offset.y === undefined ? now.y : Math.min(max.y, Math.max(0, offset.y));
    this.halt();
    this.travel({ x: x || 0, y }, seconds, easeOut ? easings.cubicOut : easings.linear);
  }

  scrollToLeft(seconds = 0): void {
    this.scrollToOffset({ x: 0 }, seconds);
  }

  /**
   * Moves on to the right and downwards, as far as there is content. Turns that follow each other add up. False when
   * nothing can move that way. A list that only goes sideways takes downwards for it.
   */
  scrollBy(way: Point): boolean {
    if (!this.enabled || this.dragging || !this.content?.isValid) return false;
    const from = this.trip?.to ?? this.getScrollOffset();
    const right = this.vertical ? way.x : way.x + way.y;
    const to = this.clamped({
      x: from.x - (this.horizontal ? right : 0),
      y: from.y + (this.vertical ? way.y : 0),
    });
    if (to.x === from.x && to.y === from.y) return false;
    this.halt();
    this.travel(to, WHEEL_SECONDS, easings.cubicOut);
    return true;
  }

  /** The content stays where it is. */
  stopAutoScroll(): void {
    this.halt();
    this.settle();
  }

  isScrolling(): boolean {
    return this.dragging || this.moving;
  }

  /** Runs before the timers, so that a timer as long as a scroll reads its end. */
  advanceMotion(dt: number): void {
    if (!this.content?.isValid) return;
    // The touched row may have died with its touch; then the content must not hang between its ends.
    if (this.touchId !== null && !input.isLive(this.touchId)) this.release();
    if (this.dragging) return;
    if (this.trip) this.continueTrip(this.trip, dt);
    else if (this.moving) this.glide(dt);
    else if (this.touchId === null) this.followNewReach();
  }

  // ---------- touches ----------

  private listen(how: 'on' | 'off'): void {
    // In the capture phase, because children may stop their touches.
    this.node[how]('touchstart', this.touchStart, this, true);
    this.node[how]('touchmove', this.touchMove, this, true);
    this.node[how]('touchend', this.touchEnd, this, true);
    this.node[how]('touchcancel', this.touchEnd, this, true);
  }

  private touchStart(event: TouchEvent2D): void {
    if (this.touchId !== null && input.isLive(this.touchId)) return;
    this.touchId = event.touchId;
    this.places = [{ ...event.world, ms: event.ms }];
    this.dragging = false;
    const isCaught = Math.hypot(this.speed.x, this.speed.y) > CAUGHT_SPEED;
    this.halt();
    if (isCaught) this.beginDrag(event.touchId);
  }

  private touchMove(event: TouchEvent2D): void {
    if (event.touchId !== this.touchId || !this.content?.isValid) return;
    const from = this.places.at(-1)!;
    const recent = this.places.filter((place) => place === from || place.ms >= event.ms - SPEED_WINDOW);
    this.places = [...recent, { ...event.world, ms: event.ms }];
    if (this.dragging) {
      this.drag(this.wayBetween(from, event.world));
      return;
    }
    if (input.isClaimed(event.touchId)) return;
    const way = this.wayBetween(event.start, event.world);
    if (!axes.some((axis) => this.canDrag(axis) && Math.abs(way[axis]) > TAP_SLACK)) return;
    // A list inside this one goes first where the finger mainly follows it.
    const inner = event.target.getComponentInParent(ScrollView);
    if (inner && inner !== this && inner.canDrag(Math.abs(way.x) > Math.abs(way.y) ? 'x' : 'y')) return;
    this.beginDrag(event.touchId);
    this.drag(way);
  }

  /** Takes the touch away from what lies under it. */
  private beginDrag(touchId: number): void {
    this.dragging = true;
    this.moving = true;
    input.claim(touchId, this.node);
  }

  private touchEnd(event: TouchEvent2D): void {
    // The cancel that the claimed touch's former target hears passes here too.
    if (event.touchId !== this.touchId || (this.dragging && event.target !== this.node)) return;
    this.release(event.ms);
  }

  private release(ms = host.clock.nowMs()): void {
    this.touchId = null;
    if (this.dragging && this.inertia) this.speed = this.speedAt(ms);
    this.dragging = false;
    if (this.isOutside()) this.bounceBack();
    else if (this.speed.x === 0 && this.speed.y === 0) this.settle();
  }

  /** Scaled lists move as far as the finger does. */
  private wayBetween(from: Point, to: Point): Point {
    const space = this.content.parent ?? this.node;
    const a = space.worldToLocal(from);
    const b = space.worldToLocal(to);
    return { x: b.x - a.x, y: b.y - a.y };
  }

  private canDrag(axis: 'x' | 'y'): boolean {
    const on = axis === 'x' ? this.horizontal : this.vertical;
    return on && (this.elastic || this.getMaxScrollOffset()[axis] > 0);
  }

  private drag(way: Point): void {
    const offset = this.getScrollOffset();
    const next = { ...offset };
    for (const axis of axes) {
      if (!this.canDrag(axis)) continue;
      const pulled = this.excess(offset)[axis] !== 0;
      next[axis] = offset[axis] + way[axis] * (pulled ? RUBBER : 1);
    }
    this.moveTo(this.elastic ? next : this.clamped(next));
  }

  /** Of a finger that leaves at that time. */
  private speedAt(ms: number): Point {
    const last = this.places.at(-1)!;
    // Where it was before those may be long ago: it has rested there, or a slow frame has made many moves one.
    const before = this.places.slice(0, -1);
    const first = before.find((place) => place.ms >= ms - SPEED_WINDOW) ?? before.at(-1) ?? last;
    const way = this.wayBetween(first, last);
    const hasMoved = last.ms > first.ms && last.ms >= ms - SPEED_WINDOW;
    const seconds = Math.max(SIGN_INTERVAL, last.ms - first.ms, ms - SIGN_INTERVAL - first.ms) / 1000;
    const along = (axis: 'x' | 'y') => {
      const speed = hasMoved && this.canDrag(axis) ? way[axis] / seconds : 0;
      return Math.abs(speed) < SLOWEST ? 0 : speed;
    };
    return { x: along('x'), y: along('y') };
  }

  // ---------- movement without a finger ----------

  private glide(dt: number): void {
    const offset = this.getScrollOffset();
    const outside = this.isOutside();
    // Past its ends the content is held much harder.
    const drag = outside ? 30 : this.brake >= 1 ? Number.POSITIVE_INFINITY : this.brake / (1 - this.brake);
    const next = { ...offset };
    for (const axis of axes) {
      const speed = this.speed[axis];
      const way = drag === 0 ? speed * dt : (speed * (1 - Math.exp(-drag * dt))) / drag;
      next[axis] += Number.isFinite(drag) ? way : 0;
      this.speed[axis] = Number.isFinite(drag) ? speed * Math.exp(-drag * dt) : 0;
      if (Math.abs(this.speed[axis]) < SLOWEST) this.speed[axis] = 0;
    }
    const reachable = this.clamped(next);
    if (!this.elastic) {
      for (const axis of axes) if (reachable[axis] !== next[axis]) this.speed[axis] = 0;
    }
    this.moveTo(this.elastic ? next : reachable);
    if (this.speed.x !== 0 || this.speed.y !== 0) return;
    if (this.isOutside()) this.bounceBack();
    else this.settle();
  }

  private bounceBack(): void {
    this.speed = { x: 0, y: 0 };
    this.travel(this.clamped(this.getScrollOffset()), this.bounceTime, easings.cubicOut);
  }

  private travel(to: Point, seconds: number, ease: (t: number) => number): void {
    this.moving = true;
    if (seconds > 0) {
      this.trip = { from: this.getScrollOffset(), to, seconds, elapsed: 0, ease };
      return;
    }
    this.moveTo(to);
    this.settle();
  }

  private continueTrip(trip: Trip, dt: number): void {
    trip.elapsed += dt;
    const done = trip.elapsed >= trip.seconds - TIME_TOLERANCE;
    const ratio = done ? 1 : trip.ease(trip.elapsed / trip.seconds);
    const { from, to } = trip;
    if (done) this.trip = null;
    this.moveTo({ x: from.x + (to.x - from.x) * ratio, y: from.y + (to.y - from.y) * ratio });
    // A listener may have sent the content elsewhere.
    if (done && !this.trip) this.settle();
  }

  /** Content or view have changed their size: what would show beyond the ends is pulled back. */
  private followNewReach(): void {
    const reach = this.getMaxScrollOffset();
    const before = this.reach;
    this.reach = reach;
    if (!before || (before.x === reach.x && before.y === reach.y) || !this.isOutside()) return;
    this.moveTo(this.clamped(this.getScrollOffset()));
  }

  private halt(): void {
    this.trip = null;
    this.speed = { x: 0, y: 0 };
  }

  private settle(): void {
    if (!this.moving || this.dragging) return;
    this.moving = false;
    this.node.emit('scroll-ended', this);
  }

  // ---------- places ----------

  private moveTo(offset: Point): void {
    const now = this.getScrollOffset();
    const { content } = this;
    content.setPosition(content.x + offset.x - now.x, content.y + offset.y - now.y);
    this.node.emit('scrolling', this);
  }

  private clamped(offset: Point): Point {
    const max = this.getMaxScrollOffset();
    return { x: Math.min(0, Math.max(-max.x, offset.x)), y: Math.max(0, Math.min(max.y, offset.y)) };
  }

  private excess(offset: Point): Point {
    const inside = this.clamped(offset);
    const beyond = (way: number) => (Math.abs(way) > 0.01 ? way : 0);
    return { x: beyond(offset.x - inside.x), y: beyond(offset.y - inside.y) };
  }

  private isOutside(): boolean {
    const { x, y } = this.excess(this.getScrollOffset());
    return (this.horizontal && x !== 0) || (this.vertical && y !== 0);
  }

  /** The content in its parent's space. */
  private contentBox() {
    const { content } = this;
    const width = content.width * Math.abs(content.scaleX);
    const height = content.height * Math.abs(content.scaleY);
    return { x: content.x - content.anchorX * width, y: content.y - content.anchorY * height, width, height };
  }

  private viewBox() {
    return (this.content.parent ?? this.node).localBox();
  }
}
