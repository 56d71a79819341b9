import type { Rect, Size } from '../core/geometry';
import type { FrameSource } from '../core/host/Host';

/** More pixels cost a phone much and show the eye nothing. */
const MOST_PIXELS = 3_700_000;

/** Fits the canvas to its parent, in device pixels. */
export class CanvasFrame implements FrameSource {
  /** Canvas pixels for each CSS pixel. */
  ratio = 1;
  onResize: (size: Size) => void = () => {};
  private frame: Size = { width: 1, height: 1 };
  private cssWidth = 0;
  private safe: Rect | null = null;
  private readonly probe = document.createElement('div');

  constructor(readonly parent: HTMLElement) {
    const sides = ['top', 'right', 'bottom', 'left'].map((side) => `env(safe-area-inset-${side}, 0px)`);
    this.probe.style.cssText = `position:fixed;visibility:hidden;pointer-events:none;padding:${sides.join(' ')}`;
    parent.append(this.probe);
    this.measure();
    new ResizeObserver(() => this.refresh()).observe(parent);
    // The density alone changes when the window moves to another screen or the page is zoomed.
    window.addEventListener('resize', () => this.refresh());
    document.addEventListener('focusout', () => this.refresh());
  }

  size(): Size {
    return this.frame;
  }

  safeArea(): Rect | null {
    return this.safe;
  }

  private refresh(): void {
    // A keyboard on the screen makes some pages lower; the game must not shrink above it.
    if (document.activeElement instanceof HTMLInputElement && this.parent.clientWidth === this.cssWidth) return;
    const { width, height } = this.frame;
    this.measure();
    if (width !== this.frame.width || height !== this.frame.height) this.onResize(this.frame);
  }

  private measure(): void {
    const width = Math.max(1, this.parent.clientWidth);
    const height = Math.max(1, this.parent.clientHeight);
    this.cssWidth = width;
    this.ratio = Math.min(window.devicePixelRatio || 1, 3, Math.sqrt(MOST_PIXELS / (width * height)));
    this.frame = { width: Math.round(width * this.ratio), height: Math.round(height * this.ratio) };
    const style = getComputedStyle(this.probe);
    const [top, right, bottom, left] = [
      style.paddingTop,
      style.paddingRight,
      style.paddingBottom,
      style.paddingLeft,
    ].map((inset) => (Number.parseFloat(inset) || 0) * this.ratio) as [number, number, number, number];
    this.safe = {
      x: left,
      y: bottom,
      width: Math.max(0, this.frame.width - left - right),
      height: Math.max(0, this.frame.height - top - bottom),
    };
  }
}
