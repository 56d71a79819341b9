import { type Color, type GameNode, type NodeOptions, Sprite } from '@engine';
import { box } from './nodes';
import { picture, showPicture } from './pictures';
import { label, note } from './text';
import { type CardTone, palette } from './theme';

export interface CardOptions extends NodeOptions {
  name: string;
  tone?: CardTone;
}

/** A white-rimmed card in the colour of a category, 195 × 226 unless told otherwise. */
export function card(parent: GameNode, options: CardOptions): Sprite {
  return picture(parent, `card-${options.tone ?? 'locked'}`, { width: 195, height: 226, ...options });
}

export function setCardTone(card: Sprite, tone: CardTone): void {
  showPicture(card, `card-${tone}`);
}

/** The ring around a selected or recommended card of that size. Hide and show its node. */
export function selectionRing(card: GameNode, name = 'RecommendHighlight'): Sprite {
  return picture(card, 'card-ring', { name, width: card.width + 10, height: card.height + 10, active: false });
}

/** Lies over the black shape of an element that is not known yet, and turns it lilac. Hide and show it. */
export function veil(card: GameNode, options: NodeOptions = {}): GameNode {
  const inside = { width: card.width - 10, height: card.height - 10 };
  return picture(card, 'tile-fill', { name: 'Veil', color: '#D2BEE6', opacity: 128, ...inside, ...options }).node;
}

/** "未调制" on a dark plate: the drink has been revealed, but never made. Hide and show its node. */
export function unmadeMark(parent: GameNode, y: number): GameNode {
  const { node } = picture(parent, 'tip-plate', { name: 'LockLab', y, width: 124, height: 42 });
  note(node, { text: '未调制', color: palette.white });
  return node;
}

/** A pale cup and a line in place of a list that has nothing to show. Hide and show it. */
export function emptyListNote(parent: GameNode, { text, y }: { text: string; y: number }): GameNode {
  const node = box(parent, { name: 'emptyNode', y });
  picture(node, 'icon-unknown-cup', { y: 50, width: 150, height: 150, opacity: 110 });
  label(node, { text, y: -70, color: palette.muted });
  return node;
}

export interface TileOptions extends NodeOptions {
  name: string;
  /** What the white rim encloses, with any colour. */
  color?: Color;
  tone?: CardTone;
}

/** A small white-rimmed square for rewards and ingredients, 124 × 124 unless told otherwise. */
export function tile(parent: GameNode, options: TileOptions): Sprite {
  const { color, tone, width = 124, height = 124, ...place } = options;
  const ground = picture(parent, tone ? `card-${tone}` : 'tile', { ...place, width, height });
  if (color) picture(ground.node, 'tile-fill', { name: 'fill', color, width: width - 10, height: height - 10 });
  return ground;
}

export interface RowOptions extends NodeOptions {
  name: string;
  /** Green ground for something that is finished. */
  done?: boolean;
}

/** The ground of a list row or of a line of settings. */
export function listRow(parent: GameNode, options: RowOptions): Sprite {
  return picture(parent, options.done ? 'row-done' : 'row', { height: 100, ...options });
}

/** Makes `root`, the root of a row of its own, look like `listRow`. */
export function rowGround(root: GameNode, done = false): Sprite {
  const sprite = root.getComponent(Sprite) ?? root.addComponent(Sprite);
  showPicture(sprite, done ? 'row-done' : 'row');
  return sprite;
}
