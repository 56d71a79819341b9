import { type RenderedImage, Resvg, type ResvgRenderOptions } from '@resvg/resvg-js';

/** Paints an svg text. Looking for the system's fonts would take longer than most pictures. */
export function paint(svg: string, options: ResvgRenderOptions = {}): RenderedImage {
  return new Resvg(svg, { font: { loadSystemFonts: false }, ...options }).render();
}

export const pngUrl = (svg: string, options?: ResvgRenderOptions): string =>
  `data:image/png;base64,${paint(svg, options).asPng().toString('base64')}`;
