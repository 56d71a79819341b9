/*
 * Turns marked-up text into child nodes that carry Labels. `updateNow` parses the text into runs,
 * `breakRuns` cuts these into lines of measured pieces, and `makePiece` builds a node for each. A
 * changed property, node colour or typeface version rebuilds all pieces, so a reference to one
 * does not outlast the next change.
 */
import type { Color } from '../geometry';
import { host } from '../host/Host';
import { GameNode } from '../tree/GameNode';
import { findLines } from './breakLines';
import { DrawingComponent } from './DrawingComponent';
import { drawnProperties } from './drawnProperties';
import { Label } from './Label';
import { lineHeightOf } from './layoutText';
import { parseRichText, type TextRun } from './richTextMarkup';
import { type FontFace, typefaces } from './TextMeasurer';

interface Piece extends TextRun {
  width: number;
}

const widthOfAll = (pieces: readonly Piece[]) => pieces.reduce((sum, piece) => sum + piece.width, 0);

/**
 * Text with bold and coloured parts. Each part of each line is a child node "piece" with a Label, in reading order. The
 * node takes the size of the text, and at least `maxWidth` when that is set.
 */
export class RichText extends DrawingComponent {
  static override readonly unique = true;

  declare string: string;
  declare font: FontFace | null;
  declare fontSize: number;
  declare lineHeight: number;
  /** 0: lines break only where the text says so. */
  declare maxWidth: number;
  declare horizontalAlign: 'left' | 'center' | 'right';
  declare outlineWidth: number;
  declare outlineColor: Color;

  /**
   * Only the nodes made by the last `updateNow`; other children of the node are left alone in a
   * rebuild.
   */
  private pieces: GameNode[] = [];
  private typefacesVersion = 0;

  /** The text without its markup. */
  get plainText(): string {
    return parseRichText(this.string)
      .map((run) => run.text)
      .join('');
  }

  override onAttached(): void {
    // Pieces without a colour of their own copy the node's, so they have to be made again when it
    // changes.
    this.node.on('colorchanged', this.propertyChanged, this);
    this.updateNow();
  }

  override onEnable(): void {
    this.followTypefaces();
  }

  followTypefaces(): void {
    if (this.typefacesVersion !== typefaces.version) this.updateNow();
  }

  /**
   * Without a valid node the new value is only stored; `onAttached` builds the text later.
   */
  override propertyChanged(): void {
    if (this.node?.isValid) this.updateNow();
  }

  updateNow(): void {
    const { node } = this;
    this.typefacesVersion = typefaces.version;
    for (const piece of this.pieces) piece.destroy();
    const lines = this.breakRuns(parseRichText(String(this.string ?? '')));
    const lineHeight = lineHeightOf(this.fontSize, this.lineHeight);
    const lineWidths = lines.map(widthOfAll);
    // With `maxWidth` 0 the widest line decides. An empty text has one line without pieces, so it
    // is still one line high.
    const width = Math.max(this.maxWidth, ...lineWidths);
    // The size must be set before `localBox` is read, since the pieces are placed from that box.
    node.setContentSize(width, lines.length * lineHeight);
    const box = node.localBox();
    // Share of the free width left of a line: 80 wide in 100, it starts 0, 10 or 20 from the left
    // edge.
    const spare = { left: 0, center: 0.5, right: 1 }[this.horizontalAlign];
    this.pieces = lines.flatMap((line, row) => {
      let x = box.x + (width - lineWidths[row]!) * spare;
      // Middle of the row, counted down from the top. In a box from -25 to 25 with lines of 25,
      // the rows lie at 12.5 and -12.5.
      const y = box.y + box.height - (row + 0.5) * lineHeight;
      return line.map((piece) => {
        const child = this.makePiece(piece, lineHeight);
        child.setPosition(x, y);
        x += piece.width;
        return child;
      });
    });
  }

  /**
   * With `anchorX` 0 the position given by `updateNow` is the piece's left edge.
   */
  private makePiece(piece: Piece, lineHeight: number): GameNode {
    const color = piece.color ?? this.node.color;
    const child = this.node.addChild(new GameNode('piece', { anchorX: 0, color }));
    child.addComponent(Label, {
      string: piece.text,
      font: this.font,
      fontSize: this.fontSize,
      lineHeight,
      bold: piece.bold,
      horizontalAlign: 'left',
      outlineWidth: this.outlineWidth,
      outlineColor: this.outlineColor,
    });
    return child;
  }

  /**
   * Lines are sought in the joined text, so that a word or mark is judged together with its
   * neighbours in other runs. `piecesIn` then cuts the runs to a span: for runs of 3 and 2
   * characters, the span 2 to 4 takes the last of the first and the first of the second. Runs
   * outside the span give nothing.
   */
  private breakRuns(runs: readonly TextRun[]): Piece[][] {
    const piecesIn = (from: number, to: number): Piece[] => {
      let end = 0;
      return runs.flatMap((run) => {
        const start = end;
        end += run.text.length;
        const text = run.text.slice(Math.max(0, from - start), Math.max(0, to - start));
        return text ? { ...run, text, width: this.widthOf(text, run.bold) } : [];
      });
    };
    const text = runs.map((run) => run.text).join('');
    return findLines(text, this.maxWidth, (...span) => widthOfAll(piecesIn(...span))).map((span) => piecesIn(...span));
  }

  /**
   * The style must match what `makePiece` gives its Label, whose letter spacing stays at the
   * default 0; otherwise pieces would overlap or leave gaps.
   */
  private widthOf(text: string, bold: boolean): number {
    return host.textMeasurer.width(text, { font: this.font, fontSize: this.fontSize, bold, letterSpacing: 0 });
  }
}

drawnProperties(RichText, {
  string: '',
  font: 'body',
  fontSize: 40,
  lineHeight: 0,
  maxWidth: 0,
  horizontalAlign: 'left',
  outlineWidth: 0,
  outlineColor: '#000000',
});
