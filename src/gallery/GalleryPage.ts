import { engine, GameNode } from '@engine';
import { box, label, listRow, palette, picture, scrollArea, title } from '@loader/kit';

const margin = 24;
const pageWidth = 1080;

/** A page of titled sections, one below the other, that scrolls. */
export class GalleryPage {
  readonly root = new GameNode('gallery');
  private readonly content: GameNode;
  private length = margin;

  constructor() {
    const { height } = engine.view.visibleSize();
    picture(this.root, 'white', { name: 'ground', color: '#FFEBD3', width: pageWidth, height });
    this.content = scrollArea(this.root, { name: 'view', width: pageWidth, height }).content;
  }

  /** Answers a node whose origin is the section's upper left corner, below its title; y goes down from 0. */
  section(name: string, height: number): GameNode {
    const width = pageWidth - 2 * margin;
    const ground = listRow(this.content, { name, y: -this.length - height / 2, width, height });
    title(ground.node, { text: name, x: 34 - width / 2, y: height / 2 - 40, size: 32, align: 'left' });
    this.length += height + 20;
    this.content.height = this.length;
    return box(ground.node, { name: 'pieces', x: -width / 2, y: height / 2 - 76 });
  }
}

export function caption(section: GameNode, text: string, x: number, y: number): void {
  label(section, { text, x, y, size: 22, color: palette.muted });
}
