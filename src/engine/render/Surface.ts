import type { Size } from '../core/geometry';
import { type GraphicsCard, openGraphicsCard } from './GraphicsCard';

/** The canvas and the graphics card behind it. Sizes are device pixels. */
export class Surface {
  private constructor(
    readonly canvas: HTMLCanvasElement,
    private readonly card: GraphicsCard,
  ) {}

  static async open(canvas: HTMLCanvasElement, { width, height }: Size): Promise<Surface> {
    const card = await openGraphicsCard({
      canvas,
      width,
      height,
      antialias: false,
      // Frames only draw what has changed.
      preserveDrawingBuffer: true,
      powerPreference: 'high-performance',
    });
    return new Surface(canvas, card);
  }

  get width(): number {
    return this.canvas.width;
  }

  get height(): number {
    return this.canvas.height;
  }

  resize({ width, height }: Size): void {
    if (width !== this.width || height !== this.height) this.card.resize(width, height);
  }

  /** The graphics card was taken away for a while and has lost the picture. */
  onRestored(handler: () => void): void {
    this.canvas.addEventListener('webglcontextrestored', handler);
  }

  /** Lets `paint` draw on the canvas, which still holds the last picture. */
  present(paint: (card: GraphicsCard) => void): void {
    const { card } = this;
    if (card.context.isLost) return;
    card.renderTarget.bind({ target: card.view.renderTarget, clear: false });
    paint(card);
  }
}
