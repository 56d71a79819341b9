import { type Color, fromHsl, toHsl } from '../svg/color.ts';
import { emojiBody } from '../svg/emojiBody.ts';
import { shadow } from '../svg/shapes.ts';
import { withoutDetails } from '../svg/withoutDetails.ts';
import type { Picture } from './Picture.ts';

/** A change of colours: `hue` in degrees is added, the other two multiply. */
export interface Tint {
  hue?: number;
  saturation?: number;
  lightness?: number;
}

const bodyOf = (name: string): string =>
  emojiBody(name)
    .replace(/<filter[\s\S]*?<\/filter>/g, '')
    .replace(/ filter="[^"]*"/g, '');

const smallBodies = new Map<string, string>();
function smallBody(name: string): string {
  const body = smallBodies.get(name) ?? withoutDetails(bodyOf(name));
  smallBodies.set(name, body);
  return body;
}

/** A picture of the emoji set without its soft inner shadows, which would cost time while cards scroll by. */
export function emoji(name: string, tint?: Tint): Picture {
  return (sketch) => {
    const plain = sketch.isSmall ? smallBody(name) : bodyOf(name);
    const colored = tint ? plain.replace(/#[0-9a-f]{6}\b/gi, (color) => shift(color, tint)) : plain;
    return `${shadow(64, 113, 34)}<g transform='translate(5 1)scale(3.7)'>${sketch.embed(colored)}</g>`;
  };
}

function shift(color: Color, { hue = 0, saturation = 1, lightness = 1 }: Tint): Color {
  const [h, s, l] = toHsl(color);
  return fromHsl(h + hue, Math.min(1, s * saturation), Math.min(1, l * lightness));
}
