import { Container, RenderContainer, WebGLRenderer } from 'pixi.js';

/** The canvas and the graphics card behind it. Sizes are device pixels. */
export class Surface {
  readonly renderer = new WebGLRenderer<HTMLCanvasElement>();
  private readonly stage = new Container();
  private paint: (renderer: WebGLRenderer) => void = () => {};

  constructor(readonly canvas: HTMLCanvasElement) {
    this.stage.addChild(new RenderContainer({ render: () => this.paint(this.renderer) }));
  }

  async open(width: number, height: number): Promise<void> {
    await this.renderer.init({
      canvas: this.canvas,
      width,
      height,
      backgroundColor: 0x000000,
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
    this.paint = paint;
    this.renderer.render({ container: this.stage, clear: false });
  }
}
