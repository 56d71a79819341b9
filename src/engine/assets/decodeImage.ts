/** Makes pixels of a png, webp or svg file. */
export async function decodeImage(file: Blob): Promise<HTMLImageElement | ImageBitmap> {
  if (!file.type.includes('svg')) return createImageBitmap(file, { premultiplyAlpha: 'premultiply' });
  return decodeSvg(await file.text());
}

/** A vector image stays sharp at any size it is drawn at. */
export async function decodeSvg(text: string): Promise<HTMLImageElement> {
  const url = URL.createObjectURL(new Blob([withSize(text)], { type: 'image/svg+xml' }));
  const image = new Image();
  image.src = url;
  try {
    await image.decode();
  } finally {
    URL.revokeObjectURL(url);
  }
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
