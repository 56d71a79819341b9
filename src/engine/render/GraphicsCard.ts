// This file and AtlasPage.ts stand on inner parts of the library, which may change with any release of it. That is why
// package.json names its exact version; after a change of it, run the browser tests and look at the game.
import {
  AbstractRenderer,
  BackgroundSystem,
  DOMAdapter,
  GCSystem,
  GlBufferSystem,
  GlContextSystem,
  GlGeometrySystem,
  GlRenderTargetSystem,
  GlShaderSystem,
  GlStateSystem,
  GlTextureSystem,
  GlUniformGroupSystem,
  getTestContext,
  RendererType,
  type SystemConstructor,
  ViewSystem,
  type WebGLOptions,
  type WebGLRenderer,
} from 'pixi.js';

/** The library's own limits also try how long a shader may be, which takes a while and is of no use here. */
class Limits {
  maxTextures = 0;

  contextChange(gl: WebGLRenderingContext): void {
    this.maxTextures = gl.getParameter(gl.MAX_TEXTURE_IMAGE_UNITS);
  }

  destroy(): void {}
}

/** The library's own context asks for some twenty extensions, each a question that the graphics card has to answer. */
class Context extends GlContextSystem {
  override getExtensions(): void {
    if (this.webGLVersion === 1) super.getExtensions();
  }
}

/** In the order in which they start. */
const SYSTEMS = {
  background: BackgroundSystem,
  view: ViewSystem,
  gc: GCSystem,
  context: Context,
  limits: Limits,
  buffer: GlBufferSystem,
  texture: GlTextureSystem,
  renderTarget: GlRenderTargetSystem,
  geometry: GlGeometrySystem,
  uniformGroup: GlUniformGroupSystem,
  shader: GlShaderSystem,
  state: GlStateSystem,
};

/** What the batch draws with. */
export type GraphicsCard = Pick<WebGLRenderer, Exclude<keyof typeof SYSTEMS, 'limits'> | 'gl' | 'resize'>;

/**
 * Opens the graphics card for a canvas. The rendering library's own renderer brings a scene graph, filters and more
 * along, which would more than double the time until the first picture; this one has only what the batch uses.
 */
export async function openGraphicsCard(options: Partial<WebGLOptions>): Promise<GraphicsCard> {
  // The library makes functions of texts. For that, browsers read the code again that is just running, which would be a
  // whole file if a page's first script called this directly.
  await Promise.resolve();
  const systems = Object.entries(SYSTEMS).map(([name, value]) => ({ name, value: value as SystemConstructor }));
  const renderer = new AbstractRenderer<never, WebGLOptions>({
    name: 'webgl',
    type: RendererType.WEBGL,
    systems,
    renderPipes: [],
    renderPipeAdaptors: [],
  });
  // The card does without some of a whole renderer's systems.
  const card = renderer as unknown as GraphicsCard;
  await renderer.init({ ...options, skipExtensionImports: true, gcActive: false });
  shareContext(card.gl);
  return card;
}

/** For its questions about shaders, the library would open a second context, which takes as long as the first. */
function shareContext(gl: WebGLRenderingContext): void {
  const adapter = DOMAdapter.get();
  DOMAdapter.set({ ...adapter, createCanvas: () => ({ getContext: () => gl }) as never });
  getTestContext();
  DOMAdapter.set(adapter);
}
