type Easing = (t: number) => number;

const power =
  (exponent: number): Easing =>
  (t) =>
    t ** exponent;
const out =
  (easeIn: Easing): Easing =>
  (t) =>
    1 - easeIn(1 - t);
const inOut =
  (easeIn: Easing): Easing =>
  (t) =>
    t < 0.5 ? easeIn(2 * t) / 2 : 1 - easeIn(2 - 2 * t) / 2;

const quad = power(2);
const sine: Easing = (t) => 1 - Math.cos((t * Math.PI) / 2);
/** How far a back easing swings past its goal: about a tenth of the way. */
const OVERSHOOT = 1.70158;
const back: Easing = (t) => t * t * ((OVERSHOOT + 1) * t - OVERSHOOT);

/** Four parabolas, each lower than the one before. */
const bounceOut: Easing = (t) => {
  const steepness = 7.5625;
  const span = 2.75;
  if (t < 1 / span) return steepness * t * t;
  if (t < 2 / span) return steepness * (t - 1.5 / span) ** 2 + 0.75;
  if (t < 2.5 / span) return steepness * (t - 2.25 / span) ** 2 + 0.9375;
  return steepness * (t - 2.625 / span) ** 2 + 0.984375;
};

const elasticOut: Easing = (t) =>
  t === 0 || t === 1 ? t : 2 ** (-10 * t) * Math.sin(((t - 0.075) * 2 * Math.PI) / 0.3) + 1;

/** Each maps 0..1 to 0..1; some leave that range on the way. */
export const easings = {
  linear: (t: number) => t,
  sineIn: sine,
  sineOut: out(sine),
  sineInOut: (t: number) => (1 - Math.cos(Math.PI * t)) / 2,
  quadIn: quad,
  quadOut: out(quad),
  quadInOut: inOut(quad),
  cubicOut: out(power(3)),
  quartOut: out(power(4)),
  backOut: out(back),
  bounceOut,
  elasticOut,
} satisfies Record<string, Easing>;

export type EasingName = keyof typeof easings;
