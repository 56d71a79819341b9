/** Colours are written "#rrggbb". */
export type Color = string;

const INK_SHADE = '#3a1638';

export function channels(color: Color): [number, number, number] {
  const value = Number.parseInt(color.slice(1), 16);
  return [value >> 16, (value >> 8) & 255, value & 255];
}

export function fromChannels(parts: readonly number[]): Color {
  return `#${parts
    .map((part) =>
      Math.max(0, Math.min(255, Math.round(part)))
        .toString(16)
        .padStart(2, '0'),
    )
    .join('')}`;
}

/** `share` 0 answers the first colour, 1 the second. */
export function mix(from: Color, to: Color, share: number): Color {
  const target = channels(to);
  return fromChannels(channels(from).map((part, i) => part + (target[i]! - part) * share));
}

export const lighten = (color: Color, share: number): Color => mix(color, '#ffffff', share);

/** Shadows lean towards plum, so that nothing turns grey. */
export const darken = (color: Color, share: number): Color => mix(color, INK_SHADE, share);

/** Perceived brightness, 0 to 1. */
export function brightness(color: Color): number {
  const [red, green, blue] = channels(color);
  return (red * 0.299 + green * 0.587 + blue * 0.114) / 255;
}

/** So light and so faint that it is lost on a card, and on anything white. */
export const isPale = (color: Color): boolean => brightness(color) > 0.84 && Math.min(...channels(color)) > 170;

export function toHsl(color: Color): [hue: number, saturation: number, lightness: number] {
  const [red, green, blue] = channels(color).map((part) => part / 255) as [number, number, number];
  const high = Math.max(red, green, blue);
  const low = Math.min(red, green, blue);
  const lightness = (high + low) / 2;
  const range = high - low;
  if (range === 0) return [0, 0, lightness];
  const saturation = range / (1 - Math.abs(2 * lightness - 1));
  const sector =
    high === red
      ? ((green - blue) / range + 6) % 6
      : high === green
        ? (blue - red) / range + 2
        : (red - green) / range + 4;
  return [sector * 60, saturation, lightness];
}

export function fromHsl(hue: number, saturation: number, lightness: number): Color {
  const reach = saturation * Math.min(lightness, 1 - lightness);
  const part = (offset: number) => {
    const k = (offset + (((hue % 360) + 360) % 360) / 30) % 12;
    return 255 * (lightness - reach * Math.max(-1, Math.min(k - 3, 9 - k, 1)));
  };
  return fromChannels([part(0), part(8), part(4)]);
}

/** The attributes of a fine line around a pale thing, which would else melt into its card; none for other colours. */
export const paleEdge = (color: Color, width = 1.8): string =>
  isPale(color) ? `stroke='${mix(color, '#6f5f9a', 0.55)}' stroke-width='${width}' stroke-linejoin='round'` : '';
