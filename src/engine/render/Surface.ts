import { WebGLRenderer } from 'pixi.js';

/** The canvas and the graphics card behind it. Sizes are device pixels. */
export class Surface {
  private readonly renderer = new WebGLRenderer<HTMLCanvasElement>();

  constructor(readonly canvas: HTMLCanvasElement) {}

  async open(width: number, height: number): Promise<void> {
    await this.renderer.init({
      canvas: this.canvas,
      width,
      height,
      antialias: false,
      // Frames only draw what has changed.
      preserveDrawingBuffer: true,
      skipExtensionImports: true,
      powerPreference: 'high-performance',
    });
  }

  get width(): number {
    return this.canvas.width;
  }

  get height(): number {
    return this.canvas.height;
  }

  resize(width: number, height: number): void {
    if (width !== this.width || height !== this.height) this.renderer.resize(width, height);
  }

  /** The graphics card was taken away for a while and has lost the picture. */
  onRestored(handler: () => void): void {
    this.canvas.addEventListener('webglcontextrestored', handler);
  }

  /** Lets `paint` draw on the canvas, which still holds the last picture. */
  present(paint: (renderer: WebGLRenderer) => void): void {
    const { renderer } = this;
    if (renderer.context.isLost) return;
    renderer.renderTarget.bind({ target: renderer.view.renderTarget, clear: false });
    paint(renderer);
  }
}
