/** Makes pixels of a png, webp or svg file. */
export async function decodeImage(file: Blob): Promise<HTMLImageElement | ImageBitmap> {
  if (!file.type.includes('svg')) return createImageBitmap(file, { premultiplyAlpha: 'premultiply' });
  return decodeSvg(await file.text());
}

/** A vector image stays sharp at any size it is drawn at. */
export async function decodeSvg(text: string): Promise<HTMLImageElement> {
  const image = new Image();
  // Within the address it is there in half the time: browsers fetch a blob by way of another process.
  image.src = `data:image/svg+xml,${encodeURIComponent(withSize(text))}`;
  await image.decode();
  return image;
}

/**
 * Pixels of a vector image at one size. Browsers make them beside the game; drawing the image itself would hold up the
 * frame that first needs it.
 */
export async function rasterize(
  image: HTMLImageElement,
  width: number,
  height: number,
): Promise<HTMLImageElement | ImageBitmap> {
  const options = { resizeWidth: width, resizeHeight: height, resizeQuality: 'high' } as const;
  // Some browsers take no vector images here.
  return createImageBitmap(image, options).catch(() => image);
}

/** Some browsers draw nothing of an image that names no size of its own. */
function withSize(text: string): string {
  const root = /<svg[^>]*>/.exec(text)?.[0] ?? '';
  if (/\swidth=/.test(root)) return text;
  const [, , width = '256', height = '256'] =
    /viewBox="([^"]*)"/
      .exec(root)?.[1]
      ?.trim()
      .split(/[\s,]+/) ?? [];
  return text.replace('<svg', `<svg width="${width}" height="${height}"`);
}
