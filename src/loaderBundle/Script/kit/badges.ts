import { type GameNode, type Label, type NodeOptions, Sprite } from '@engine';
import { componentOf, labelIn } from './nodes';
import { picture, showPicture } from './pictures';
import { label, title } from './text';
import { type ElementCategory, palette, typeSize } from './theme';

const BADGE_SIZE = 42;

export interface BadgeOptions extends NodeOptions {
  name?: string;
}

/** "Something is waiting here": 34 × 36. Hide and show its node. */
export function redDot(parent: GameNode, options: BadgeOptions = {}): Sprite {
  return picture(parent, 'dot', { name: 'red', width: 34, height: 36, zIndex: 1, ...options });
}

/** The red dot of a `roundEntry`. */
export function entryDot(entry: GameNode, options: BadgeOptions = {}): GameNode {
  return redDot(entry, { x: 36, y: 36, ...options }).node;
}

/** A red dot with a number ("Label"); `setBadgeText` makes it as wide as the text needs. */
export function numberBadge(parent: GameNode, options: BadgeOptions & { text?: string } = {}): Sprite {
  const badge = picture(parent, 'badge', {
    name: 'badge',
    width: BADGE_SIZE,
    height: BADGE_SIZE,
    zIndex: 1,
    ...options,
  });
  title(badge.node, { size: typeSize.note, color: palette.white, y: 1 });
  setBadgeText(badge.node, options.text ?? '');
  return badge;
}

/** An empty text hides the badge. */
export function setBadgeText(badge: GameNode, text: string): void {
  const label = labelIn(badge);
  label.string = text;
  badge.active = text !== '';
  badge.width = Math.max(BADGE_SIZE, label.node.width + 20);
}

/** "3/8" in green on a white pill, at the upper corner of an entrance. */
export function countBadge(parent: GameNode, options: BadgeOptions & { text?: string } = {}): Label {
  const badge = picture(parent, 'badge-count', { name: 'count', width: 80, height: 40, zIndex: 1, ...options });
  return title(badge.node, { text: options.text, size: typeSize.note, color: palette.green, width: 70, height: 38 });
}

/** The tilted "新" of something just found. */
export function newBadge(parent: GameNode, options: BadgeOptions = {}): Sprite {
  const badge = picture(parent, 'badge-new', { name: 'NewBadge', width: 60, height: 42, angle: 8, ...options });
  label(badge.node, { text: '新', size: typeSize.note, bold: true, color: palette.white, y: 1 });
  return badge;
}

/** "+3新调": how many recipes an ingredient opens. 116 × 34. */
export function gainBadge(parent: GameNode, options: BadgeOptions & { text?: string } = {}): Label {
  const badge = picture(parent, 'badge-gain', { name: 'UnlockGainBadge', width: 116, height: 34, ...options });
  return label(badge.node, { text: options.text, size: 26, bold: true, color: '#156E3E', width: 108, height: 34 });
}

/** The small round sign of an element's category, 36 × 36. */
export function categoryChip(parent: GameNode, category: ElementCategory, options: BadgeOptions = {}): Sprite {
  return picture(parent, `chip-${category}`, { name: 'CategoryChip', width: 36, height: 36, ...options });
}

const qualityNames = ['普通', '良品', '珍品', '极品'] as const;
export type Quality = 1 | 2 | 3 | 4;

/** The ribbon with a drink's quality ("Label"), 148 × 54. */
export function qualityTag(parent: GameNode, quality: Quality, options: BadgeOptions = {}): Sprite {
  const tag = picture(parent, `quality-${quality}`, { name: 'qualityNode', width: 148, height: 54, ...options });
  const { width, height } = tag.node;
  title(tag.node, { text: qualityNames[quality - 1], size: height * 0.6, width: width * 0.7, height });
  return tag;
}

export function setQuality(tag: GameNode, quality: Quality, text: string = qualityNames[quality - 1]!): void {
  showPicture(componentOf(tag, Sprite), `quality-${quality}`);
  labelIn(tag).string = text;
}
