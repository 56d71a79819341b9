import { Component, engine, type GameNode, type Point, type Rect } from '@engine';
import { clamp } from '@loader/common/clamp';
import type { ClickPulse } from './ClickPulse';
import { type FocusGlow, GLOW_REACH } from './FocusGlow';
import { centerOf, coverRect, cutTo } from './rects';

export const DEFAULT_FOCUS_PADDING = 18;

export interface SpotlightLook {
  /** How far the light reaches beyond the target. */
  padding?: number;
  /** A ring beats in the middle of the light. */
  pulse?: boolean;
  /** Lies in the light in place of the target, in the view's own space. */
  rect?: Rect;
  hidesFrame?: boolean;
  /** 0 to 255; 0 leaves the screen bright. */
  maskOpacity?: number;
}

interface Focus extends SpotlightLook {
  primary: GameNode | null;
  secondary?: GameNode | null;
}

/** Dims the screen around a target, which may move. It takes no touches. */
export class TutorialMaskFocusView extends Component {
  fullDim!: GameNode;
  maskTop!: GameNode;
  maskBottom!: GameNode;
  maskLeft!: GameNode;
  maskRight!: GameNode;
  /** Rounds the hole that the four leave. */
  maskCorners!: GameNode;
  focusFramePrimary!: FocusGlow;
  focusFrameSecondary!: GameNode;
  clickPulse!: ClickPulse;

  private focus: Focus | null = null;
  private defaultMaskOpacity = 255;
  private pulseFollowsFocus = true;

  override onAttached(): void {
    this.defaultMaskOpacity = this.maskTop.opacity;
    this.hide();
  }

  showFullMask(): void {
    this.setFocus(null);
    this.node.active = true;
    this.fullDim.active = true;
  }

  showSpotlight(target: GameNode | null, look: SpotlightLook = {}): void {
    this.setFocus({ ...look, primary: target });
    this.layOut();
    if (look.pulse && this.focusRect()) this.clickPulse.beat();
  }

  /** The second target stays in the dark and gets a plain frame. */
  showDoubleSpotlight(primary: GameNode | null, secondary: GameNode | null, padding = DEFAULT_FOCUS_PADDING): void {
    this.setFocus({ primary, secondary, padding });
    this.layOut();
  }

  hide(): void {
    this.setFocus(null);
    this.node.active = false;
  }

  /** Rings run apart at a point of the world, else in the middle of the light. */
  playClickRipple(world?: Point): void {
    const { clickPulse } = this;
    const wasBeating = clickPulse.isBeating;
    const rect = this.focusRect();
    this.pulseFollowsFocus = false;
    if (world) clickPulse.node.position = this.node.worldToLocal(world);
    else clickPulse.node.position = rect ? centerOf(rect) : { x: 0, y: 0 };
    clickPulse.ripple(() => {
      this.pulseFollowsFocus = true;
      if (wasBeating && this.focus) clickPulse.beat();
      else clickPulse.stop();
    });
  }

  override lateUpdate(): void {
    if (this.focus?.primary || this.focus?.secondary) this.layOut();
  }

  private setFocus(focus: Focus | null): void {
    this.focus = focus;
    this.pulseFollowsFocus = true;
    this.clickPulse.stop();
    this.fullDim.active = false;
    const isFocused = focus !== null;
    for (const piece of this.maskPieces) piece.active = isFocused;
    if (isFocused) this.node.active = true;
    else {
      this.focusFramePrimary.surround(null);
      this.focusFrameSecondary.active = false;
    }
  }

  private get maskPieces(): readonly GameNode[] {
    return [this.maskTop, this.maskBottom, this.maskLeft, this.maskRight, this.maskCorners];
  }

  private focusRect(): Rect | null {
    return this.focus?.rect ?? this.rectOf(this.focus?.primary);
  }

  private rectOf(target: GameNode | null | undefined): Rect | null {
    if (!target?.isValid) return null;
    const rect = target.boxIn(this.node, this.focus?.padding ?? DEFAULT_FOCUS_PADDING);
    return cutTo(rect, this.node.localBox(), GLOW_REACH);
  }

  private layOut(): void {
    const { focus, clickPulse, focusFrameSecondary } = this;
    const rect = this.focusRect();
    this.layOutPieces(rect);
    this.focusFramePrimary.surround(focus?.hidesFrame ? null : rect);
    const secondRect = this.rectOf(focus?.secondary);
    focusFrameSecondary.active = secondRect !== null;
    if (secondRect) coverRect(focusFrameSecondary, secondRect);
    if (this.pulseFollowsFocus && rect) clickPulse.node.position = centerOf(rect);
  }

  private layOutPieces(rect: Rect | null): void {
    const { x: left, y: bottom, width, height } = this.node.localBox();
    const right = left + width;
    const top = bottom + height;
    // Without a target the upper piece covers everything.
    const hole = rect ?? { x: left, y: bottom, width: 0, height: 0 };
    const holeLeft = edgeBetween(hole.x, left, right);
    const holeRight = edgeBetween(hole.x + hole.width, left, right);
    const holeBottom = edgeBetween(hole.y, bottom, top);
    const holeTop = edgeBetween(hole.y + hole.height, bottom, top);
    const inner = { y: holeBottom, height: holeTop - holeBottom };
    coverRect(this.maskTop, { x: left, y: holeTop, width, height: top - holeTop });
    coverRect(this.maskBottom, { x: left, y: bottom, width, height: holeBottom - bottom });
    coverRect(this.maskLeft, { x: left, width: holeLeft - left, ...inner });
    coverRect(this.maskRight, { x: holeRight, width: right - holeRight, ...inner });
    coverRect(this.maskCorners, { x: holeLeft, width: holeRight - holeLeft, ...inner });
    const wanted = this.focus?.maskOpacity ?? Number.NaN;
    const opacity = Number.isFinite(wanted) ? clamp(Math.floor(wanted), 0, 255) : this.defaultMaskOpacity;
    for (const piece of this.maskPieces) piece.opacity = opacity;
  }
}

/** Between two pixels of the device, so that no line of light shows where two pieces meet. */
function edgeBetween(value: number, start: number, end: number): number {
  const frame = engine.view.frameSize();
  const visible = engine.view.visibleSize();
  const pixels = Math.min(frame.width / visible.width, frame.height / visible.height);
  return clamp(start + Math.round((value - start) * pixels) / pixels, start, end);
}
