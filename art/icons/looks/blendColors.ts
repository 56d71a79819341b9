import { brightness, type Color, channels, fromChannels, fromHsl, isPale, mix, toHsl } from '../svg/color.ts';

export interface Part {
  color: Color;
  strength: number;
}

/** Mixed colours grow dull on paper, not in a glass. */
function enliven(color: Color, factor: number): Color {
  const [hue, saturation, lightness] = toHsl(color);
  return fromHsl(hue, Math.min(0.95, saturation * factor), lightness);
}

function average(parts: readonly Part[]): Color {
  const sum = parts.reduce((total, part) => total + part.strength, 0);
  const mixed = [0, 1, 2].map(
    (i) => parts.reduce((total, part) => total + channels(part.color)[i]! * part.strength, 0) / sum,
  );
  return parts.length > 1 ? enliven(fromChannels(mixed), 1.2) : parts[0]!.color;
}

const distance = (a: Color, b: Color): number => Math.hypot(...channels(a).map((part, i) => part - channels(b)[i]!));

const GOLDEN: Color = '#e0954e';
const CLEAR: Color = '#d4f0fa';

/**
 * The colours of a drink from top to bottom. Hot drinks are stirred; in cold ones the two strongest colours stay apart,
 * the lighter one above, and milk sinks under coffee and tea.
 */
export function blendColors(all: readonly Part[], milk: Color | undefined, cold: boolean): Color[] {
  const isBlack = ({ color, strength }: Part) => strength >= 0.8 && brightness(color) < 0.22;
  // Clear water and spirits don't turn cola and coffee grey, nor does a lime turn them green.
  const parts =
    all.some(isBlack) && !milk
      ? all
          .filter(({ color }) => !isPale(color))
          .map((part) => (isBlack(part) ? { ...part, strength: part.strength * 2.5 } : part))
      : all;
  if (parts.length === 0) return [milk ?? CLEAR];
  const base = average(parts);
  if (milk) {
    const [hue] = toHsl(base);
    // Milk turns coffee and tea golden before it turns them pale.
    const gold = hue < 48 || hue > 345 ? 0.9 : 0;
    const white = (amount: number) =>
      enliven(mix(mix(base, milk, amount), GOLDEN, gold * amount * (1 - amount)), gold ? 1.2 : 1.35);
    return cold ? [white(0.22), white(0.5), white(0.78)] : [white(0.48)];
  }
  const strong = parts
    .filter((part) => part.strength >= 0.4)
    .sort((a, b) => b.strength - a.strength)
    .slice(0, 2);
  if (cold && !strong.some(isBlack) && strong.length === 2 && distance(strong[0]!.color, strong[1]!.color) > 60) {
    const [most, least] = strong as [Part, Part];
    // A weak colour gives way to a strong one, as lemon juice does in coffee.
    const giving = 0.08 + 0.6 * (1 - Math.min(1, least.strength / most.strength));
    const layers = [mix(most.color, base, 0.08), mix(least.color, most.color, giving)];
    return layers.sort((a, b) => brightness(b) - brightness(a));
  }
  return [base];
}
