/** Makes pixels of a png or webp file. */
export function decodeImage(file: Blob): Promise<ImageBitmap> {
  return createImageBitmap(file, { premultiplyAlpha: 'premultiply' });
}

/**
 * A vector image stays sharp at any size it is drawn at. Not for lists: a browser builds a whole document of some 400 KB
 * for each, and is slow to give that memory back.
 */
export async function decodeSvg(text: string): Promise<HTMLImageElement> {
  const image = new Image();
  // Within the address it is there in half the time: browsers fetch a blob by way of another process.
  image.src = `data:image/svg+xml,${encodeURIComponent(withSize(text))}`;
  await image.decode();
  return image;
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
