import type { Color } from './color.ts';

/** A colour, or a colour with its place from 0 to 1 and its opacity. */
export type Stop = Color | readonly [color: Color, place?: number, opacity?: number];

/** Where a gradient runs inside the box of what it fills. */
const DIRECTIONS = {
  down: "x2='0' y2='1'",
  right: '',
  diagonal: "x2='1' y2='1'",
} as const;

/** One decimal is a tenth of a unit in a picture of 128: finer than any screen shows. */
export const round = (value: number): string => {
  const text = (Math.round(value * 10) / 10).toString();
  return text.replace(/^(-?)0\./, '$1.');
};

export type View = readonly [x: number, y: number, width: number, height: number];

/** Stands for a definition that an embedded picture brings along. */
const RESERVED = 'embedded ';

/** Collects what an svg picture defines once and uses by name: gradients, clips and repeated shapes. */
export class Sketch {
  private readonly names = new Map<string, string>();
  /** What is drawn now may leave out what only shows when it is large. */
  isSmall = false;

  linear(stops: readonly Stop[], direction: keyof typeof DIRECTIONS = 'down'): string {
    return this.paint(`<linearGradient # ${DIRECTIONS[direction]}>${stopTags(stops)}</linearGradient>`);
  }

  /** Round light from the upper left, as everywhere in the game. */
  ball(stops: readonly Stop[]): string {
    return this.paint(`<radialGradient # cx='.35' cy='.3' r='.8'>${stopTags(stops)}</radialGradient>`);
  }

  /** The attribute that cuts whatever carries it to an outline. */
  clip(outline: string): string {
    return `clip-path='${this.paint(`<clipPath #><use href='#${outline}'/></clipPath>`)}'`;
  }

  /** Names a path that is filled, lined or cut by more than once; drawn with `fillOutline`. */
  outline(d: string): string {
    return this.define(`<path # d='${d}'/>`);
  }

  /** Defines a shape to be drawn several times with `use`. */
  shape(markup: string): string {
    return this.define(`<g #>${markup}</g>`);
  }

  /** Draws a picture that will stand small beside another one. */
  small(picture: (sketch: Sketch) => string): string {
    const before = this.isSmall;
    this.isSmall = true;
    const drawn = picture(this);
    this.isSmall = before;
    return drawn;
  }

  /** Takes in a picture made elsewhere: its names are replaced, so that they can't meet ours. */
  embed(markup: string): string {
    const names = new Map<string, string>();
    for (const [, name] of markup.matchAll(/ id="([^"]+)"/g)) {
      names.set(name!, this.define(`${RESERVED}${this.names.size}`));
    }
    return markup
      .replace(/(id="|url\(#|href="#)([^")]+)/g, (_, before, name) => before + (names.get(name) ?? name))
      .replaceAll('"', "'");
  }

  /** The finished picture; `view` is the part of the drawing that it shows, `pixels` its natural width. */
  finish(body: string, [x, y, width, height]: View = [0, 0, 128, 128], pixels = width * 2): string {
    return tidy(
      `<svg xmlns='http://www.w3.org/2000/svg' width='${pixels}' height='${Math.round((pixels * height) / width)}' ` +
        `viewBox='${[x, y, width, height].map(round).join(' ')}'>${this.definitions()}${body}</svg>`,
    );
  }

  protected definitions(): string {
    const defs = [...this.names]
      .filter(([markup]) => !markup.startsWith(RESERVED))
      .map(([markup, name]) => markup.replace('#', `id='${name}'`).replace(/ +>/, '>'))
      .join('');
    return defs && `<defs>${defs}</defs>`;
  }

  protected paint(markup: string): string {
    return `url(#${this.define(markup)})`;
  }

  protected define(markup: string): string {
    let name = this.names.get(markup);
    if (name === undefined) {
      name = shortName(this.names.size);
      this.names.set(markup, name);
    }
    return name;
  }
}

function shortName(index: number): string {
  const letter = String.fromCharCode(97 + (index % 26));
  return index < 26 ? letter : `${letter}${Math.floor(index / 26)}`;
}

function stopTags(stops: readonly Stop[]): string {
  return stops
    .map((stop, i) => {
      const [color, place = i / (stops.length - 1), opacity = 1] = typeof stop === 'string' ? [stop] : stop;
      const offset = place === 0 ? '' : ` offset='${Math.round(place * 100) / 100}'`;
      const alpha = opacity === 1 ? '' : ` stop-opacity='${Math.round(opacity * 100) / 100}'`;
      return `<stop${offset} stop-color='${color}'${alpha}/>`;
    })
    .join('');
}

/** Leaves out what an svg reader assumes anyway. */
function tidy(svg: string): string {
  return svg
    .replaceAll(" stroke-linecap='round'", '')
    .replace('<svg ', "<svg stroke-linecap='round' ")
    .replace(/#([0-9a-f])\1([0-9a-f])\2([0-9a-f])\3(?=['"])/gi, '#$1$2$3')
    .replace(/ (?:x|y|offset)='0'/g, '')
    .replace(/(<(?:circle|ellipse))( cx='0')?( cy='0')?/g, (_, tag) => tag)
    .replace(/(?<=[\s'(,])0\.(?=\d)/g, '.')
    .replace(/([1-9]\.\d\d|\.\d{4})\d+/g, '$1');
}
