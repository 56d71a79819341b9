import type { Rect, Size } from '../geometry';
import { host } from '../host/Host';

const DESIGN: Size = { width: 1080, height: 1920 };
/** No phone is longer. */
const MOST_HEIGHT = 3000;

/** Where the visible area lies in the frame, in device pixels from the top left, and how many pixels a unit takes. */
export interface Viewport extends Rect {
  scale: number;
}

/**
 * How much of the game's plane a frame of this shape shows. Those squatter than 16:9 show 1080 x 1920 with bars at the
 * sides, and taller ones are 1080 wide with all the height they have, also when the player turns the phone. Windows that
 * are taller than any phone have bars above and below.
 */
export function visibleIn(frame: Size): Size {
  const { width, height } = DESIGN;
  const isTall = frame.width > 0 && frame.height / frame.width >= height / width;
  return isTall ? { width, height: Math.min(MOST_HEIGHT, (width * frame.height) / frame.width) } : DESIGN;
}

/** The part of the game's plane that the player sees. */
class View {
  /** Raised when the visible area has changed, or what of it the phone covers. */
  version = 0;
  private visible: Size = DESIGN;

  /** Device pixels. */
  frameSize(): Size {
    return host.frame.size();
  }

  /** Design units. */
  visibleSize(): Size {
    this.refresh();
    return { ...this.visible };
  }

  /** Design units, counted from the lower-left corner of the visible area. */
  safeArea(): Rect {
    const { width, height } = this.visibleSize();
    const safe = host.frame.safeArea();
    if (!safe) return { x: 0, y: 0, width, height };
    const port = this.viewport();
    const bottomBar = this.frameSize().height - port.y - port.height;
    const clampTo = (value: number, limit: number) => Math.min(limit, Math.max(0, value));
    const left = clampTo((safe.x - port.x) / port.scale, width);
    const right = clampTo((safe.x + safe.width - port.x) / port.scale, width);
    const bottom = clampTo((safe.y - bottomBar) / port.scale, height);
    const top = clampTo((safe.y + safe.height - bottomBar) / port.scale, height);
    return { x: left, y: bottom, width: right - left, height: top - bottom };
  }

  viewport(): Viewport {
    const frame = this.frameSize();
    const { width, height } = this.visibleSize();
    const scale = Math.min(frame.width / width, frame.height / height);
    const port = { width: width * scale, height: height * scale };
    return { x: (frame.width - port.width) / 2, y: (frame.height - port.height) / 2, ...port, scale };
  }

  /** Follows the frame; the engine calls it once a frame. */
  refresh(): void {
    const visible = visibleIn(this.frameSize());
    if (visible.width === this.visible.width && visible.height === this.visible.height) return;
    this.visible = visible;
    this.version++;
  }
}

export const view = new View();
