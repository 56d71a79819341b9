import { box, circle, ellipse, line, path } from '../../icons/svg/shapes.ts';
import { edged } from '../svg/compose.ts';
import { type Drawing, INK } from '../svg/UiSketch.ts';

const coin: Drawing = (s) =>
  circle(0, 2.5, 47, '#B86A12') +
  circle(0, -1.5, 47, s.linear(['#FFE88A', '#FFC12E', '#F59E14'], 'diagonal')) +
  circle(0, -1.5, 35, s.linear(['#F39A14', '#FFD65A'])) +
  circle(0, 0, 32, s.linear(['#FFD95E', '#FFB725'])) +
  line(
    'M-14 -9.5H11V4.500Q11 17 -1.500 17T-14 4.500ZM11 -4.500H16.500Q23 -4.500 23 1.500T16 8H11.500',
    '#B86A12',
    5.6,
    "stroke-linejoin='round'",
  ) +
  line('M-31 -22Q-20 -36 -5 -38', '#fff', 6.2, "opacity='.9'");

const recipeCard: Drawing = (s) =>
  box(-34, -41, 59, 78, 11, '#C9709A', "transform='rotate(-12)'") +
  `<g transform='rotate(7)'>${
    box(-31, -42, 62, 81, 11, s.linear(['#FFFFFF', '#FFF0DC']), "stroke='#B65A86' stroke-width='4'") +
    box(-22, -33, 44, 33, 6, s.linear(['#FFC2D6', '#FF8FB3'])) +
    path('M-9 -25H9L6.300 -10Q6 -7 0 -7T-6.300 -10Z', '#fff') +
    path('M-8 -19H8L6 -9.500Q5.500 -7.200 0 -7.200T-6 -9.500Z', '#F4597A') +
    box(-20, 8, 40, 5.6, 2.8, '#D9B7C8') +
    box(-20, 19, 28, 5.6, 2.8, '#D9B7C8')
  }</g>`;

/** Not among the kit's icons, which every launch fetches. */
export const energy: Drawing = (s) =>
  path('M10 -47L-28 8H-4L-12 47L30 -12H5Z', s.linear(['#FFF09A', '#FFC62E', '#F59A1E']), edged('#B86A12', 5)) +
  line('M2 -30L-14 -6', '#fff', 6, "opacity='.85'");

/** What people say of the bar: a rosette with a heart. */
const fame: Drawing = (s) =>
  path('M-22 12L-32 47L-15 39L-5 49L2 18ZM22 12L32 47L15 39L5 49L-2 18Z', s.linear(['#F2608F', '#C93A6B'])) +
  Array.from({ length: 12 }, (_, i) =>
    circle(0, -39, 10, '#F59E14', `transform='rotate(${i * 30}) translate(0 5)'`),
  ).join('') +
  circle(0, -2, 35, s.linear(['#FFE88A', '#FFC12E'])) +
  circle(0, -2, 26, s.linear(['#FFF6D8', '#FFE9A8'])) +
  path(
    'M0 14C-21 0 -17 -18 -7 -18Q-1.500 -18 0 -11Q1.500 -18 7 -18C17 -18 21 0 0 14Z',
    s.linear(['#FF8FA8', '#EE4379']),
  );

const shop: Drawing = (s) => {
  const stripes = Array.from({ length: 6 }, (_, i) => {
    const [top, foot] = [-32 + (i * 64) / 6, -44 + (i * 88) / 6];
    const d = `M${top} -32H${top + 64 / 6}L${foot + 88 / 6} -10A7.3 8 0 0 1 ${foot} -10Z`;
    return path(d, s.linear(i % 2 ? ['#FFFFFF', '#FFEBDD'] : ['#FF97B6', '#F2608F']));
  });
  return (
    ellipse(0, 42, 42, 5, INK, `opacity='.2' ${s.blur(2)}`) +
    box(-36, -8, 72, 50, 6, s.linear(['#FFF6E6', '#F6D2AE'])) +
    box(-36, 30, 72, 12, 4, '#C98650') +
    box(-27, 2, 26, 24, 4, '#8A5230') +
    box(-24.5, 4.5, 21, 19, 2.5, s.linear(['#CDEFFC', '#7CC6E8'])) +
    line('M-22 20L-10 6', '#fff', 3, "opacity='.8'") +
    box(6, 2, 22, 40, 4, '#8A5230') +
    box(8.5, 4.5, 17, 37.5, 3, s.linear(['#E9A765', '#C47C46'])) +
    circle(21, 24, 2.4, '#FFE08A') +
    stripes.join('') +
    circle(0, -37, 13, '#fff', s.shadow(1, 1, 0.3)) +
    circle(0, -37, 11, s.linear(['#FFD9E5', '#FF9DBB'])) +
    path('M-6 -43H6L4 -32Q3.600 -31 2 -31H-2Q-3.600 -31 -4 -32Z', '#fff')
  );
};

const journal: Drawing = (s) =>
  `<g transform='rotate(-6)'>${
    box(-32, -40, 70, 86, 10, '#A8305E') +
    box(-28, -38, 64, 80, 7, '#FFF3E0') +
    box(-36, -42, 68, 84, 10, s.linear(['#FF9DBB', '#F0608E'], 'diagonal')) +
    box(-36, -42, 14, 84, 7, s.linear(['#E04C7E', '#C93A6B'])) +
    path('M6 -42V-16L12 -22L18 -16V-42Z', s.linear(['#FFE38A', '#FFBE36'])) +
    circle(4, 8, 18, '#FFF6E8') +
    path('M-7 0H13L10 15Q9.500 17 7 17H-1Q-3.500 17 -4 15Z', '#F0608E') +
    line('M13 3q6 0 5 5t-6 4', '#F0608E', 3) +
    line('M0 -4q-2 -3 0 -6M6 -4q-2 -3 0 -6', '#F0608E', 2.2) +
    line('M-26 -34V-6', '#fff', 3.5, "opacity='.5'")
  }</g>`;

/** Pointing to the upper left, its fingertip at (-20, -44). */
const hand: Drawing = (s) => {
  const skin = s.linear(['#FFFFFF', '#FFE9D8']);
  const rim = edged(INK, 6);
  return (
    path(
      'M-20 -45Q-10 -45 -10 -34V-6Q-2 -14 6 -6Q13 -13 20 -4Q28 -8 32 2Q36 22 27 36Q22 46 4 46Q-14 46 -22 34L-37 12Q-41 4 -34 1Q-29 -1 -30 4V-34Q-30 -45 -20 -45Z',
      skin,
      `${rim} ${s.shadow(4, 3, 0.3)}`,
    ) + line('M-10 -6V10M6 -5V9M20 -3V10', INK, 5)
  );
};

/** Things with a picture of our own, drawn around 0, 0 in a box of 100. */
export const things = {
  coin,
  'recipe-card': recipeCard,
  fame,
  'food-street': shop,
  journal,
  hand,
} as const satisfies Record<string, Drawing>;
