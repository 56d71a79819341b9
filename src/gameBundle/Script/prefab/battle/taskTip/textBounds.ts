import { type GameNode, Label, type Rect } from '@engine';

const SAME_LINE = 2;

interface TextPiece {
  /** Place of its first character in the whole text. */
  start: number;
  end: number;
  box: Rect;
}

/** Finds where words stand in a rich text, in the space of another node. */
export class TextBounds {
  private readonly pieces: TextPiece[] = [];
  private readonly text: string = '';
  private searchedTo = 0;

  constructor(richText: GameNode, space: GameNode) {
    for (const node of richText.children) {
      const text = node.getComponent(Label)?.string ?? '';
      this.pieces.push({ start: this.text.length, end: this.text.length + text.length, box: node.boxIn(space) });
      this.text += text;
    }
  }

  /** The next place of the words after those found before; of words on two lines the part on the first. */
  findNext(words: string): Rect | null {
    const start = this.text.indexOf(words, this.searchedTo);
    if (start < 0 || words === '') return null;
    const end = start + words.length;
    this.searchedTo = end;
    const boxes = this.pieces
      .filter((piece) => piece.start < end && piece.end > start)
      .map((piece) => cutOut(piece, start, end));
    const top = Math.max(...boxes.map(upperEdge));
    const line = boxes.filter((box) => upperEdge(box) >= top - SAME_LINE);
    const x = Math.min(...line.map((box) => box.x));
    const y = Math.min(...line.map((box) => box.y));
    return { x, y, width: Math.max(...line.map((box) => box.x + box.width)) - x, height: top - y };
  }
}

/** The part of a piece that holds these characters, taking them as equally wide. */
function cutOut(piece: TextPiece, start: number, end: number): Rect {
  const from = Math.max(start, piece.start) - piece.start;
  const to = Math.min(end, piece.end) - piece.start;
  const { x, width, ...rest } = piece.box;
  const letter = width / (piece.end - piece.start);
  return { ...rest, x: x + from * letter, width: (to - from) * letter };
}

const upperEdge = (box: Rect) => box.y + box.height;
