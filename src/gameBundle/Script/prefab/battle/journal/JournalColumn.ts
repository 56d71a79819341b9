import type { Color, GameNode } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import {
  advertButton,
  box,
  bundlePicture,
  button,
  drawings,
  label,
  noteStrip,
  palette,
  progressBar,
  setClaimable,
  setProgress,
  title,
  xInRow,
} from '@loader/kit';
import { canWatchAdverts } from '../../commPre/AdvertPlayer';
import type { Journal } from './Journal';

const LINE_GAP = 12;
const HEADING_HEIGHT = 60;
const BUTTON_HEIGHT = 78;
const BUTTON_GAP = 12;
const ROW_GAP = 16;
const ROW_LINE_GAP = 6;
/** In characters. */
const LONGEST_REWARD_LINE = 30;
/** A dot that stands in no brackets: every bracket that closes after it has also opened after it. */
const BETWEEN_CLAUSES = / ?· (?!(?:[^（(「）)」]|[（(「][^（(「）)」]*[）)」])*[）)」])/g;

const HEADING_TINTS = {
  blue: '#B5E0FA',
  pink: '#FFC2D6',
  yellow: '#FFDF8E',
  lilac: '#D9C8FA',
  grey: '#E3DCEC',
} as const;
export type HeadingTint = keyof typeof HEADING_TINTS;

/** What a line is decides its letters; what it means, its colour. */
const LINE_STYLES = {
  title: { write: title, size: 36, color: palette.ink },
  /** Holds the name of a drink, which the round letters would clot. */
  name: { write: label, size: 34, color: palette.ink, bold: true },
  text: { write: label, size: 30, color: palette.ink },
  /** Green and amber are read only when they are bold. */
  strong: { write: label, size: 30, color: palette.green, bold: true },
  remark: { write: label, size: 30, color: palette.muted },
} as const;

export interface LineOptions {
  color?: Color;
  size?: number;
  align?: 'left' | 'center';
}

export interface JournalButton {
  name: string;
  text: string;
  size?: number;
  /** Only the look: a plain button acts too. */
  highlighted?: boolean;
  /** A reward waits: it is highlighted, glows and hops. */
  claimable?: boolean;
  disabled?: boolean;
  /** Wears the advert mark, and is disabled where the channel has no adverts. */
  playsAdvert?: boolean;
  onTap(): void;
}

export interface RowParts {
  /** A square at the left; `draw` gets its middle. */
  picture?: { size: number; draw(place: GameNode): void };
  text(column: JournalColumn): void;
  /** A column at the right. */
  side?: { width: number; draw(column: JournalColumn): void };
}

/** Puts things one below the other, downwards from the origin of its node. */
export class JournalColumn {
  /** Where the next thing begins. */
  depth = 0;

  constructor(
    readonly node: GameNode,
    readonly journal: Journal,
    readonly width: number,
    private readonly gap = LINE_GAP,
    private readonly align: 'left' | 'center' = 'center',
  ) {}

  /** Keeps room for something that high, and answers the y of its middle. */
  take(height: number): number {
    const y = -this.depth - height / 2;
    this.depth += height + this.gap;
    return y;
  }

  /** Ink on a strip of tinted paper. */
  heading(text: string, tint: HeadingTint): void {
    const { width } = this;
    const place = { name: 'Heading', y: this.take(HEADING_HEIGHT), width, height: HEADING_HEIGHT };
    const strip = bundlePicture(this.node, {
      ...place,
      ...drawings.stationery('heading_strip'),
      color: HEADING_TINTS[tint],
    });
    title(strip.node, { text, size: 34, width: width - 40, height: HEADING_HEIGHT - 8 });
  }

  /** Takes the room it needs. A text that is too long for one line breaks between its clauses first. */
  line(style: keyof typeof LINE_STYLES, text: string, options: LineOptions = {}): void {
    const { write, ...letters } = LINE_STYLES[style];
    const { width } = this;
    const { align = this.align, color = letters.color, size = letters.size } = options;
    const written = write(this.node, {
      ...letters,
      text,
      size,
      color,
      align,
      width,
      x: align === 'left' ? -width / 2 : 0,
    });
    const { node } = written;
    if (node.height > 2 * size) written.string = text.replace(BETWEEN_CLAUSES, '\n');
    node.y = this.take(node.height);
  }

  /** What can be earned, on a green strip; two clauses that are too long for one line get one each. */
  reward(text: string): void {
    const lines = text.length > LONGEST_REWARD_LINE ? text.split(BETWEEN_CLAUSES) : [text];
    const height = 20 + 38 * lines.length;
    noteStrip(this.node, {
      name: 'Reward',
      text: lines.join('\n'),
      y: this.take(height),
      width: this.width,
      height,
      size: 30,
    });
  }

  /** Measured from 0; full when there is nothing to reach. */
  bar(value: number, max: number): void {
    const bar = progressBar(this.node, { name: 'Progress', y: this.take(28), width: this.width, height: 28 });
    setProgress(bar, max > 0 ? value / max : 1);
  }

  /** Side by side and equally wide. */
  buttons(specs: readonly JournalButton[], { width = this.width, height = BUTTON_HEIGHT } = {}): BaseButton[] {
    const y = this.take(height);
    const pitch = (width + BUTTON_GAP) / specs.length;
    return specs.map((spec, index) =>
      this.button(spec, { x: xInRow(index, specs.length, pitch), y, width: pitch - BUTTON_GAP, height }),
    );
  }

  /** A picture, lines and a side column, each in the middle of the row's height. */
  row({ picture, text, side }: RowParts): void {
    const left = picture ? picture.size + ROW_GAP : 8;
    const right = side ? side.width + ROW_GAP : 8;
    const lines = new JournalColumn(
      box(this.node, { name: 'Text', x: (left - right) / 2 }),
      this.journal,
      this.width - left - right,
      ROW_LINE_GAP,
      'left',
    );
    text(lines);
    const columns = [lines];
    if (side) {
      const controls = new JournalColumn(
        box(this.node, { name: 'Side', x: (this.width - side.width) / 2 }),
        this.journal,
        side.width,
      );
      side.draw(controls);
      columns.push(controls);
    }
    const y = this.take(Math.max(picture?.size ?? 0, ...columns.map((column) => column.height)));
    for (const column of columns) column.node.y = y + column.height / 2;
    picture?.draw(box(this.node, { name: 'Picture', x: (picture.size - this.width) / 2, y }));
  }

  private get height(): number {
    return Math.max(0, this.depth - this.gap);
  }

  private button(spec: JournalButton, place: { x: number; y: number; width: number; height: number }): BaseButton {
    const { name, text, size = 32, claimable = false, playsAdvert = false } = spec;
    const look = spec.highlighted || claimable ? 'highlight' : 'plain';
    const made = (playsAdvert ? advertButton : button)(this.node, { name, text, size, look, ...place });
    if (spec.disabled || (playsAdvert && !canWatchAdverts())) made.setButtonInteractable(false);
    setClaimable(made.node, claimable);
    made.registerClickCallback(() => {
      this.journal.options.playClickSound();
      this.journal.run(spec.onTap);
    });
    return made;
  }
}
