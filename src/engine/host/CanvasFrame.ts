import type { Point, Rect, Size } from '../core/geometry';
import type { FrameSource } from '../core/host/Host';
import { visibleIn } from '../core/ui/View';

/** More pixels cost a phone much and show the eye nothing. */
const MOST_PIXELS = 3_700_000;

/** How long a page may still be lower after somebody has typed, in milliseconds. */
const KEYBOARD_LEAVES = 1000;

/**
 * Fits the canvas to its parent, in device pixels; where the game leaves bars, they are the page's own. While somebody
 * types, the keyboard lies over the page or makes it lower; the game keeps its size then, and moves up as far as it takes
 * to see what is typed.
 */
export class CanvasFrame implements FrameSource {
  /** Canvas pixels for each CSS pixel. */
  ratio = 1;
  /** Its size may have changed, or what the phone covers of it. */
  onResize: (size: Size) => void = () => {};
  /** Holds the canvas and all that lies over it. */
  readonly stage = document.createElement('div');
  /** Where the picture begins on the stage, in CSS pixels. */
  corner: Point = { x: 0, y: 0 };
  private frame: Size = { width: 1, height: 1 };
  private safe: Rect | null = null;
  private pageSize: Size = { width: 0, height: 0 };
  private mayHaveKeyboard = false;
  private keyboardTimer: ReturnType<typeof setTimeout> | undefined;
  private readonly probe = document.createElement('div');

  constructor(readonly parent: HTMLElement) {
    const sides = ['top', 'right', 'bottom', 'left'].map((side) => `env(safe-area-inset-${side}, 0px)`);
    this.probe.style.cssText = `position:fixed;visibility:hidden;pointer-events:none;padding:${sides.join(' ')}`;
    parent.append(this.probe);
    this.stage.className = 'stage';
    this.measure();
    const observer = new ResizeObserver(() => this.refresh());
    observer.observe(parent);
    // Browsers may tell later than the size what the phone covers, and apps hide and show their bars.
    observer.observe(this.probe, { box: 'border-box' });
    // The density alone changes when the window moves to another screen or the page is zoomed.
    window.addEventListener('resize', () => this.refresh());
  }

  size(): Size {
    return this.frame;
  }

  safeArea(): Rect | null {
    return this.safe;
  }

  /** Keeps this part of the stage in sight; called after each frame while somebody types there. */
  showAboveKeyboard({ y, height }: Rect): void {
    clearTimeout(this.keyboardTimer);
    this.mayHaveKeyboard = true;
    const { offsetTop, height: visibleHeight } = window.visualViewport;
    const bottom = offsetTop + visibleHeight;
    const toMiddle = y + height / 2 - (offsetTop + visibleHeight / 2);
    const lift = y + height > bottom ? Math.min(toMiddle, this.pageSize.height - bottom) : 0;
    this.stage.style.transform = `translateY(${-lift}px)`;
  }

  leaveKeyboard(): void {
    this.stage.style.transform = '';
    this.keyboardTimer = setTimeout(() => {
      this.mayHaveKeyboard = false;
      this.refresh();
    }, KEYBOARD_LEAVES);
  }

  private refresh(): void {
    const { width, height } = this.parent.getBoundingClientRect();
    const isLowerOnly = width === this.pageSize.width && height < this.pageSize.height;
    if (this.mayHaveKeyboard && isLowerOnly) return;
    this.measure();
    this.onResize(this.frame);
  }

  private measure(): void {
    // Zoomed pages end within a CSS pixel.
    const { width, height } = this.parent.getBoundingClientRect();
    const page = { width: Math.max(1, width), height: Math.max(1, height) };
    this.pageSize = page;
    const visible = visibleIn(page);
    const unit = Math.min(page.width / visible.width, page.height / visible.height);
    const mostRatio = Math.sqrt(MOST_PIXELS / (visible.width * visible.height)) / unit;
    this.ratio = Math.min(window.devicePixelRatio || 1, 3, mostRatio);
    const across = this.fit(page.width, visible.width * unit);
    const down = this.fit(page.height, visible.height * unit);
    this.frame = { width: across.pixels, height: down.pixels };
    this.corner = { x: across.before, y: down.before };
    this.stage.style.height = `${page.height}px`;
    this.stage.style.setProperty('--bars', `${down.before}px ${across.after}px ${down.after}px ${across.before}px`);
    this.readInsets();
  }

  /** The picture in the page's width or height. It begins at a whole pixel, or all letters would be soft. */
  private fit(page: number, game: number): { pixels: number; before: number; after: number } {
    const { ratio } = this;
    const pixels = Math.min(Math.round(page * ratio), Math.ceil(game * ratio - 0.01));
    const before = Math.max(0, Math.round((page * ratio - pixels) / 2)) / ratio;
    return { pixels, before, after: Math.max(0, page - before - pixels / ratio) };
  }

  private readInsets(): void {
    const { corner, pageSize, ratio } = this;
    const { paddingTop, paddingRight, paddingBottom, paddingLeft } = getComputedStyle(this.probe);
    const [top, right, bottom, left] = [paddingTop, paddingRight, paddingBottom, paddingLeft].map(
      (inset) => Number.parseFloat(inset) || 0,
    ) as [number, number, number, number];
    this.safe = {
      x: (left - corner.x) * ratio,
      y: (bottom - corner.y) * ratio,
      width: Math.max(0, pageSize.width - left - right) * ratio,
      height: Math.max(0, pageSize.height - top - bottom) * ratio,
    };
  }
}
