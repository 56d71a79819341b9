/*
 * Composes a whole drink from a DrinkLook: sketchDrink picks the vessel, has glassDrink or
 * solidDrink draw it, then shifts or shrinks the result to make room for a bottle, a namesake or a
 * thing beside it. Both drawing functions push strings into parts from back to front, so the order
 * of the pushes is the layering. A glass shows its contents through the wall; a solid vessel shows
 * just the surface. Profiles are lists of height and half width that run from the rim down to the
 * ground, and must not be empty.
 */
import { type Color, darken, isPale, lighten, paleEdge } from '../svg/color.ts';
import { round, type Sketch } from '../svg/Sketch.ts';
import { box, ellipse, fillOutline, line, path, place, shadow } from '../svg/shapes.ts';
import { bottle } from './bottle.ts';
import {
  bubbles,
  crushedIce,
  drawHead,
  iceCubes,
  largeIce,
  liquidFill,
  type Room,
  steam,
  sunkInGlass,
  sunkOnSurface,
} from './contents.ts';
import type { DrinkLook } from './DrinkLook.ts';
import { aroundMiddle, GARNISHES, type Garnish, type Spot } from './garnish.ts';
import { bodyPath, CERAMIC_TILT, GLASS_TILT, halfWidth, leftEdge } from './profile.ts';
import { VESSELS, type Vessel } from './vessels.ts';
import { drawBadge, drawCoaster, drawPattern, drawSaucer, drawSleeve } from './ware.ts';

const GLASS_EDGE = '#86b9d4';
/** Around milk and clear drinks the glass alone must stand out from the card. */
const BOLD_GLASS_EDGE = '#5b9cc9';
const NAMESAKE_SIZE = 0.42;

/**
 * The layouts exclude each other in this order: a bottle wins over a namesake, and a namesake over
 * a thing beside the drink. With a bottle, the thing beside is still drawn, in front.
 */
export function sketchDrink(sketch: Sketch, look: DrinkLook): string {
  const vessel: Vessel = VESSELS[look.vessel];
  const { beside, namesake, bottle: flask } = look;
  const drink = vessel.material === 'glass' ? glassDrink(sketch, vessel, look) : solidDrink(sketch, vessel, look);
  if (flask) {
    const widest = Math.max(...vessel.profile.map(([, half]) => half));
    // Wide vessels shrink further: a half width of 40 gives 0.75, while anything up to about 34
    // keeps 0.86.
    const size = Math.min(0.86, 30 / widest);
    // The offsets keep the point (64, 114) on the ground line while scaling: it lands on (40, 114)
    // whatever the size, so drink and bottle stand level.
    return (
      place(bottle(flask)(sketch), 30, 3, 0.96) +
      place(drink, 40 - 64 * size, 114 - 114 * size, size) +
      (beside ? place(aroundMiddle(sketch, beside), 98, 103, 1.05) : '')
    );
  }
  const centre = vessel.centre ?? 64;
  if (namesake) {
    // The cap of 24 stops a very wide vessel from pushing the namesake off to the right.
    const reach = Math.min(24, Math.max(...vessel.profile.map(([, half]) => half)));
    return (
      place(drink, -11, 0) + place(namesake(sketch), centre + reach - 25, 117 - 114 * NAMESAKE_SIZE, NAMESAKE_SIZE)
    );
  }
  if (!beside) return drink;
  const [bottom] = vessel.profile.at(-1)!;
  if (vessel.material === 'solid') {
    return drink + place(aroundMiddle(sketch, beside), centre + vessel.profile[0]![1] * 0.92, 102, 1.2);
  }
  // Measured from the unshifted drink, which then moves left by 12. With centre 64 and a foot of
  // 20, the thing stands at 89 and the foot ends at 72.
  const x = centre + (vessel.foot?.half ?? halfWidth(vessel.profile, bottom)) + 5;
  return place(drink, -12, 0) + shadow(x, 113, 14) + place(aroundMiddle(sketch, beside), x, 100, 1.15);
}

function glassDrink(sketch: Sketch, vessel: Vessel, look: DrinkLook): string {
  const { profile, wall, ground, foot } = vessel;
  const centre = vessel.centre ?? 64;
  const top = profile[0]![0];
  const bottom = profile.at(-1)![0];
  const rim = profile[0]![1];
  // The glass is solid between floor and bottom, so the drink ends at floor.
  const floor = bottom - ground;
  // A scoop or a heap of slush is only seen when it stands out of the glass.
  const isHeaped = !vessel.lid && (look.head?.kind === 'scoop' || look.ice === 'crushed');
  // With top 20, floor 106 and a fill of 0.8, the surface lies at 106 - 84 * 0.8 = 38.8; heaped,
  // it rises to 23.7, close to the rim.
  const surfaceY = floor - (floor - top - 2) * (isHeaped ? 0.98 : vessel.fill);
  const inner = (y: number) => halfWidth(profile, y) - wall;
  // The ground width is read 6 above the floor, near the height where the lowest pieces lie.
  const room: Room = { centre, top: surfaceY, bottom: floor, surface: inner(surfaceY), ground: inner(floor - 6) };
  const shell = sketch.outline(bodyPath(profile, { centre, from: top, to: bottom }));
  const of = (spot: Spot) => garnishesAt(look, spot);
  const stand = foot ? foot.half : halfWidth(profile, bottom);
  // The shadow has to reach past whatever touches the counter; a coaster is drawn at stand + 11,
  // so its shadow gets 14.
  const parts: string[] = [shadow(centre + 2, 114, stand + (look.coaster ? 14 : foot ? 4 : 8))];
  if (look.coaster) parts.push(drawCoaster(look.coaster, centre, stand + 11));

  // Pushed before the shell, which then covers the ends where the handle joins the glass.
  if (vessel.handle) {
    const y = top + (bottom - top) * 0.22;
    const reach = halfWidth(profile, y) - 1;
    const d = `M${round(centre + reach)} ${round(y)}h8q14 0 14 17t-14 19h-9`;
    parts.push(line(d, '#b5dcef', 8.4), line(d, '#ffffff', 3, "opacity='.85' transform='translate(-1 -1.4)'"));
  }
  if (foot) parts.push(stem(sketch, centre, foot.from, foot.half));
  parts.push(
    fillOutline(
      shell,
      sketch.linear(
        [
          ['#f4fcff', 0, 0.92],
          ['#dbf1fb', 0.5, 0.6],
          ['#b4dbee', 1, 0.88],
        ],
        'right',
      ),
    ),
  );

  // Sticks and the straw come before the liquid, so the drink covers their lower parts and they
  // seem to stand in it.
  for (const garnish of of('stick')) {
    parts.push(
      place(drawGarnish(sketch, garnish), centre - rim * 0.42, top + (garnish.kind === 'umbrella' ? -6 : 4), 0.9, -16),
    );
  }
  if (look.straw)
    parts.push(
      straw(
        sketch,
        centre + rim * 0.34,
        top - (vessel.lid ? 24 : 15),
        centre - 3,
        floor - 8,
        vessel.lid ? 7 : 5,
        look.straw,
      ),
    );

  const ice = look.ice === 'cubes' ? iceCubes(sketch, room) : undefined;
  const liquid = sketch.outline(bodyPath(profile, { centre, from: surfaceY, to: floor, inset: wall }));
  // Under a lid there is no free rim, so rim garnishes go inside the cup. They are clipped
  // together with the sunk pieces, bubbles and lower ice; without the clip, pieces near the wall
  // could stick out of the glass.
  const inside =
    (look.sunk ?? []).map((sunk, layer) => sunkInGlass(sketch, sunk, room, layer)).join('') +
    (look.bubbles ? `<g opacity='.75'>${bubbles(room)}</g>` : '') +
    (ice?.below ?? '') +
    (vessel.lid
      ? of('rim')
          .map((garnish) => `<g opacity='.95'>${place(drawGarnish(sketch, garnish), centre - 10, 50, 0.95, 20)}</g>`)
          .join('')
      : '');
  // Light on the left, clear near the middle, dark on the right. It is laid over the contents as
  // well, so that they share the roundness of the glass.
  const shade = sketch.linear(
    [
      ['#ffffff', 0, 0.28],
      ['#3a1638', 0.45, 0],
      ['#3a1638', 1, 0.26],
    ],
    'right',
  );
  parts.push(fillOutline(liquid, liquidFill(sketch, look.liquid)));
  if (inside) parts.push(`<g ${sketch.clip(liquid)}>${inside}</g>`);
  parts.push(fillOutline(liquid, shade));
  // The first colour is the one at the top, so it also tints the surface and the crushed ice.
  const face = look.liquid[0]!;
  parts.push(
    ellipse(
      centre,
      surfaceY,
      room.surface,
      room.surface * GLASS_TILT,
      sketch.linear([lighten(face, 0.12), lighten(face, 0.45)]),
    ),
  );

  // Whatever floats or rises out comes after the surface ellipse, which would otherwise paint over
  // it. The ice value selects one kind, so these branches do not combine.
  if (ice) parts.push(ice.above);
  if (look.ice === 'block' || look.ice === 'ball') parts.push(largeIce(sketch, room, look.ice === 'ball'));
  if (look.ice === 'crushed') parts.push(crushedIce(sketch, room, face));
  if (look.head) parts.push(drawHead(sketch, look.head, centre, surfaceY, room.surface, GLASS_TILT));

  // Upper and lower ends use the same shares of the half width at their height, so the ribs lean
  // with the taper of the glass.
  if (vessel.ribs) {
    parts.push(
      line(
        [-0.55, -0.2, 0.2, 0.55]
          .map(
            (x) =>
              `M${round(centre + x * rim)} ${round(top + 12)}L${round(centre + x * halfWidth(profile, bottom))} ${round(bottom - 8)}`,
          )
          .join(''),
        '#ffffff',
        2.2,
        "opacity='.4'",
      ),
    );
  }
  // The thick glass base below the drink; a stemmed vessel has none.
  if (!foot)
    parts.push(
      path(
        bodyPath(profile, { centre, from: floor + 1.5, to: bottom, wall: true }),
        sketch.linear(
          [
            ['#ffffff', 0, 0.85],
            ['#bfe2f2', 0.6, 0.75],
            ['#8fc2dc', 1, 0.9],
          ],
          'right',
        ),
      ),
    );
  // The bold edge needs every colour to be pale; one darker layer is enough for the thin one.
  const edge = look.liquid.every(isPale)
    ? `stroke='${BOLD_GLASS_EDGE}' stroke-width='2.6'`
    : `stroke='${GLASS_EDGE}' stroke-opacity='.7' stroke-width='1.5'`;
  // The shell was filled at the back; its edge is stroked here, over the contents, so that they
  // cannot hide it.
  parts.push(fillOutline(shell, 'none', edge));
  const low = bottom - (foot ? 16 : 13);
  parts.push(
    line(leftEdge(profile, { centre, from: top + 8, to: low, inset: wall + 3.4 }), '#ffffff', 3.6, "opacity='.8'"),
  );
  // These heads rise through the rim, so the front arc, and with it a crust, is left out rather
  // than drawn across them.
  const tallHead = look.head?.kind === 'cream' || look.head?.kind === 'scoop' || look.head?.kind === 'beer';
  if (!tallHead) {
    const arc = `M${round(centre - rim)} ${top}A${rim} ${round(rim * GLASS_TILT)} 0 0 0 ${round(centre + rim)} ${top}`;
    // Near-zero dashes with round caps turn into dots: for a crust they are about 4.4 wide and 4.1
    // apart, so they touch. The second pass adds white grains at another spacing.
    parts.push(
      line(
        arc,
        look.crust ?? '#ffffff',
        look.crust ? 4.4 : 2.2,
        look.crust ? "stroke-dasharray='.1 4'" : "opacity='.95'",
      ),
    );
    if (look.crust) parts.push(line(arc, '#ffffff', 2.4, "stroke-dasharray='.1 3.3'"));
  }
  if (vessel.thread)
    parts.push(
      box(
        centre - 24.5,
        top + 1,
        49,
        9,
        3,
        sketch.linear([
          ['#ffffff', 0, 0.8],
          ['#a9d3e8', 1, 0.7],
        ]),
      ),
    );
  if (look.badge) parts.push(drawBadge(look.badge, centre, top + (bottom - top) * (foot ? 0.5 : 0.56)));
  if (look.sleeve && vessel.lid) parts.push(drawSleeve(sketch, look.sleeve, profile, centre));

  // Garnishes on top rest on what is there: 17 above the surface on cream or a scoop, 10 on beer
  // foam, 5 on a lower head and 2 on the bare drink.
  const topY = tallHead ? surfaceY - (look.head!.kind === 'beer' ? 10 : 17) : surfaceY - (look.head ? 5 : 2);
  const topX = centre - rim * (tallHead ? 0.05 : 0.28);
  for (const garnish of of('top'))
    parts.push(place(drawGarnish(sketch, garnish), topX, topY, Math.min(0.95, rim / 28), -8));
  // The dome is needed when something stands above the rim; otherwise the flat plate is enough. It
  // is pushed after the top garnishes, so they show through it.
  if (vessel.lid)
    parts.push(lid(sketch, centre, top, rim + 3, Boolean(tallHead || of('top').length || look.ice === 'crushed')));
  else
    for (const garnish of of('rim'))
      parts.push(place(drawGarnish(sketch, garnish), centre + rim - 1, top + 3, 0.98, 14));
  if (look.steam) parts.push(steam(centre, top - (look.head ? 10 : 5)));
  return parts.join('');
}

function solidDrink(sketch: Sketch, vessel: Vessel, look: DrinkLook): string {
  const { profile, wall } = vessel;
  const { glaze, pattern, accent } = look.ware ?? { glaze: '#f7f2ea', pattern: 'plain' as const, accent: '#9ed9c3' };
  const centre = vessel.centre ?? 64;
  const top = profile[0]![0];
  const bottom = profile.at(-1)![0];
  const rim = profile[0]![1];
  const tilt = CERAMIC_TILT;
  const shell = sketch.outline(bodyPath(profile, { centre, from: top, to: bottom, tilt }));
  const of = (spot: Spot) => garnishesAt(look, spot);
  const parts: string[] = [shadow(centre + 2, 112, vessel.saucer ? rim * 1.15 : halfWidth(profile, bottom) + 10)];
  // On pale ware with a stronger accent the saucer takes the accent, so cup and saucer do not
  // merge.
  if (vessel.saucer)
    parts.push(drawSaucer(sketch, isPale(glaze) && !isPale(accent) ? lighten(accent, 0.2) : glaze, centre, rim * 1.22));
  // Must precede the body, which hides the handle's roots.
  if (vessel.handle) parts.push(handle(vessel, centre, glaze));

  parts.push(
    fillOutline(
      shell,
      sketch.linear([lighten(glaze, 0.4), glaze, darken(glaze, 0.1), darken(glaze, 0.26)], 'right'),
      paleEdge(glaze, 1.4),
    ),
  );
  const paint = drawPattern(sketch, pattern, accent, { profile, centre, top, bottom, tilt });
  // The pattern may run past the outline; the clip cuts it to the body.
  if (paint) parts.push(`<g ${sketch.clip(shell)}>${paint}</g>`);
  const height = bottom - top;
  parts.push(
    line(
      leftEdge(profile, { centre, from: top + height * 0.26, to: top + height * 0.62, inset: 7 }),
      '#ffffff',
      4.2,
      "opacity='.8'",
    ),
  );

  // Radii of the opening inside the wall. The liquid ellipse is drawn smaller and a little lower,
  // which leaves a dark strip of inner wall at the back.
  const [rx, ry] = [rim - wall, rim * tilt - 2.2];
  const face = look.liquid[0]!;
  parts.push(
    ellipse(centre, top, rim, rim * tilt, sketch.linear([darken(glaze, 0.12), lighten(glaze, 0.55)])),
    ellipse(centre, top + 0.8, rx, ry, darken(glaze, 0.3)),
    ellipse(centre, top + 2, rx - 0.8, ry - 1, sketch.linear([darken(face, 0.1), lighten(face, 0.2)], 'diagonal')),
  );
  for (const garnish of of('stick')) {
    // The clip keeps what lies above the middle of the liquid, so the stick seems to dip in.
    // Painting the liquid over it, as in a glass, would not work here, since the surface is
    // already drawn.
    parts.push(
      `<g ${sketch.clip(sketch.outline(`M0 -40H128V${top + 2}H0Z`))}>${place(drawGarnish(sketch, garnish), centre - rim * 0.35, top - (garnish.kind === 'umbrella' ? 16 : 2), 0.9, -18)}</g>`,
    );
  }
  // The straw aims at 12 below the rim but is cut at 2, which gives it the right slant without
  // showing its lower end on the outside of the cup.
  if (look.straw) {
    const above = sketch.clip(sketch.outline(`M0 -40H128V${top + 2}H0Z`));
    parts.push(`<g ${above}>${straw(sketch, centre + rim * 0.5, top - 26, centre - 2, top + 12, 5, look.straw)}</g>`);
  }
  // A head hides the surface, so latte art, ice and sunk things are skipped under it. Latte art
  // takes precedence over ice, and whatever the kind of ice, a cup shows the floating cubes.
  if (look.head) parts.push(drawHead(sketch, look.head, centre, top, rx - 0.6, tilt));
  else if (look.latteArt) parts.push(latteArt(look.latteArt, centre, top + 2, ry));
  else if (look.ice)
    parts.push(
      place(iceCubes(sketch, { centre: 0, top: 0, bottom: 9, surface: rx * 0.8, ground: rx }).above, centre, top - 2),
    );
  if (!look.head)
    parts.push(...(look.sunk ?? []).map((sunk, layer) => sunkOnSurface(sketch, sunk, centre, top + 2, rx, layer)));
  if (look.spoon) parts.push(spoon(sketch, centre, top, rim));

  const tall = look.head?.kind === 'cream' || look.head?.kind === 'scoop';
  // Negative values raise the garnish onto the head; on a bare surface it moves down a little,
  // towards the viewer.
  const lift = tall ? -17 : look.head ? -6 : ry * 0.4;
  for (const garnish of of('top'))
    parts.push(place(drawGarnish(sketch, garnish), centre - rim * 0.22, top + lift, Math.min(0.85, rim / 36), -6));
  for (const garnish of of('rim'))
    parts.push(place(drawGarnish(sketch, garnish), centre + rim * 0.62, top - 3, 0.85, 10));
  if (look.steam) parts.push(steam(centre + 2, top - (look.head ? 12 : ry)));
  if (vessel.cover) parts.push(place(cover(sketch, glaze), centre + rim + 3, 88, 1, 62));
  return parts.join('');
}

function cover(sketch: Sketch, glaze: Color): string {
  return (
    path('M-24 4Q-20 -14 0 -14T24 4Q0 12 -24 4Z', sketch.linear([lighten(glaze, 0.45), glaze, darken(glaze, 0.2)])) +
    ellipse(0, -15, 7, 3.4, darken(glaze, 0.14)) +
    line('M-15 -2Q-10 -9 -2 -10', '#ffffff', 2.6, "opacity='.8'")
  );
}

/**
 * The spot belongs to the kind of garnish, not to the look, so a garnish turns up at one spot. The
 * order of the look is kept within it, and a look without garnishes gives an empty list.
 */
const garnishesAt = (look: DrinkLook, spot: Spot): Garnish[] =>
  (look.garnishes ?? []).filter((garnish) => GARNISHES[garnish.kind].where === spot);

const drawGarnish = (sketch: Sketch, { kind, color }: Garnish): string => GARNISHES[kind].draw(sketch, color);

/**
 * The stem starts 3 above the given height so that it overlaps the bowl, narrows towards the
 * middle and flares out onto the foot.
 */
function stem(sketch: Sketch, centre: number, from: number, half: number): string {
  const x = (dx: number) => round(centre + dx);
  return (
    ellipse(centre, 112, half, half * 0.24, sketch.linear(['#f2fbff', '#a9d3e8'])) +
    path(
      `M${x(-3)} ${from - 3}Q${x(-1.6)} ${round((from + 113) / 2)} ${x(-2.6)} 107Q${x(-5)} 110.4 ${x(-half * 0.5)} 111.6H${x(half * 0.5)}Q${x(5)} 110.4 ${x(2.6)} 107Q${x(1.6)} ${round((from + 113) / 2)} ${x(3)} ${from - 3}Z`,
      sketch.linear(['#ffffff', '#cde9f6', '#97c6df'], 'right'),
    )
  );
}

function straw(sketch: Sketch, x: number, y: number, toX: number, toY: number, width: number, color: Color): string {
  const length = Math.hypot(toX - x, toY - y);
  // The straw is drawn lying along the x axis and turned about its upper end. From (74, 10) to
  // (61, 98) it is 89 long and turned by 98.4 degrees, just past straight down.
  const turn = (Math.atan2(toY - y, toX - x) * 180) / Math.PI;
  return place(
    box(0, -width / 2, length, width, width / 2, sketch.linear([lighten(color, 0.45), color, darken(color, 0.2)])) +
      line('M6 0H40', '#ffffff', width - 1, "opacity='.5' stroke-dasharray='3 6' stroke-linecap='butt'").replace(
        "stroke-linecap='round' ",
        '',
      ),
    x,
    y,
    1,
    turn,
  );
}

function lid(sketch: Sketch, centre: number, top: number, half: number, dome: boolean): string {
  const x = (dx: number) => round(centre + dx);
  const plate = box(
    centre - half,
    top - 4,
    half * 2,
    8,
    4,
    sketch.linear(['#ffffff', '#d8ecf7']),
    `stroke='${GLASS_EDGE}' stroke-opacity='.6' stroke-width='1.2'`,
  );
  if (!dome) return plate;
  // The dome comes first so that the plate covers its lower edge. Its controls lie 28 up, which
  // makes the curve itself 21 high.
  return (
    path(
      `M${x(3 - half)} ${top}C${x(2 - half)} ${top - 28} ${x(half - 2)} ${top - 28} ${x(half - 3)} ${top}Z`,
      sketch.linear(
        [
          ['#ffffff', 0, 0.6],
          ['#cbe8f5', 1, 0.35],
        ],
        'right',
      ),
      `stroke='${GLASS_EDGE}' stroke-opacity='.6' stroke-width='1.3'`,
    ) +
    line(`M${x(9 - half)} ${top - 7}Q${x(12 - half)} ${top - 15} ${x(-10)} ${top - 17}`, '#ffffff', 3) +
    plate
  );
}

function handle(vessel: Vessel, centre: number, glaze: Color): string {
  const top = vessel.profile[0]![0];
  const height = vessel.profile.at(-1)![0] - top;
  const y = top + height * 0.2;
  // Starts 3 inside the wall, so no gap shows once the body is painted over it.
  const x = centre + halfWidth(vessel.profile, y) - 3;
  // The curves end left of their start, by 1 for a mug, 7 for an ear and 5 otherwise, which keeps
  // the lower end in a body that narrows downwards.
  const d =
    vessel.handle === 'mug'
      ? `M${round(x)} ${round(y)}h9q13 0 13 16t-16 18h-7`
      : vessel.handle === 'ear'
        ? `M${round(x)} ${round(y - 1)}q18 -4 17 8t-24 14`
        : `M${round(x)} ${round(y)}q14 -3 13 6t-18 10`;
  const width = vessel.handle === 'mug' ? 8.4 : 6.2;
  return (
    line(d, darken(glaze, 0.15), width) + line(d, lighten(glaze, 0.35), width * 0.36, "transform='translate(-.6 -1.3)'")
  );
}

function latteArt(kind: NonNullable<DrinkLook['latteArt']>, x: number, y: number, ry: number): string {
  const cream = '#fff3df';
  const art = {
    heart: path('M0 7C-17 2 -9 -7 0 -2C9 -7 17 2 0 7Z', cream),
    leaf:
      line('M-13 1Q0 -5 13 1M-10 3.4Q0 -1.4 10 3.4M-6 5.6Q0 2 6 5.6M-10 -2.4Q0 -7 10 -2.4', cream, 1.9) +
      line('M0 -6V7', cream, 1.3),
    swirl: line('M1 0q4 -2.4 -2 -3.4t-9 3t7 5.4t16 -3.6t-12 -9', cream, 2.2),
  }[kind];
  // Shrinks the art on a flat surface: ry 5.92 gives 0.8.
  return place(art, x, y, Math.min(1.05, ry / 7.4));
}

function spoon(sketch: Sketch, centre: number, top: number, rim: number): string {
  // Turned about a point 2 above the lower end, so the spoon leans to the right while that end
  // stays in the drink.
  return place(
    box(-2.6, -38, 5.2, 40, 2.6, sketch.linear(['#ffffff', '#e3dcf0', '#b8acd0'], 'right')),
    centre + rim * 0.5,
    top + 4,
    1,
    32,
  );
}
