import type { GameNode, Label, NodeOptions } from '@engine';
import type { IconName } from './PictureName';
import { picture } from './pictures';
import { label } from './text';
import { palette, typeSize } from './theme';

export interface BubbleOptions extends NodeOptions {
  name: string;
  text?: string;
  size?: number;
}

/** Its root lies under the bubble's rim, so that the two outlines join. */
const TAIL = { width: 36, height: 26, beyondEdge: 9 };

/** The tail of a 'bubble', at the middle of one of its edges. */
export function bubbleTail(bubble: GameNode, edge: 'bottom' | 'left' = 'bottom'): GameNode {
  const { width, height, beyondEdge } = TAIL;
  const place =
    edge === 'bottom' ? { y: -bubble.height / 2 - beyondEdge } : { x: -bubble.width / 2 - beyondEdge, angle: -90 };
  return picture(bubble, 'bubble-tail', { name: 'tail', width, height, ...place }).node;
}

/** A speech bubble whose tail points down from its middle, 340 × 84 unless told otherwise. Answers its text. */
export function speechBubble(parent: GameNode, options: BubbleOptions): Label {
  const { width = 340, height = 84, size = typeSize.body } = options;
  const bubble = picture(parent, 'bubble', { ...options, width, height });
  bubbleTail(bubble.node);
  return label(bubble.node, { text: options.text, size, bold: true, width: width - 40, height: height - 8 });
}

/** A dark plate with white text for short news, 500 × 66 unless told otherwise. Answers its text. */
export function tipPlate(parent: GameNode, options: BubbleOptions): Label {
  const { width = 500, height = 66, size = typeSize.body } = options;
  const plate = picture(parent, 'night-plate', { ...options, width, height });
  return label(plate.node, {
    text: options.text,
    size,
    bold: true,
    color: palette.white,
    width: width - 48,
    height: height - 4,
  });
}

export interface NoteOptions extends BubbleOptions {
  /** Green: granted, good; amber: a hint, an effect that runs. */
  color?: 'green' | 'amber';
  icon?: IconName;
}

/** A soft coloured strip with a bold line, 600 × 62 unless told otherwise. Answers its text. */
export function noteStrip(parent: GameNode, options: NoteOptions): Label {
  const { width = 600, height = 62, size = 30, color = 'green', icon, ...place } = options;
  const strip = picture(parent, `note-${color}`, { ...place, width, height });
  const left = icon ? 80 : 28;
  if (icon) picture(strip.node, `icon-${icon}`, { name: 'icon', x: 48 - width / 2, width: 46, height: 46 });
  return label(strip.node, {
    text: options.text,
    x: (left - 28) / 2,
    size,
    bold: true,
    color: palette[color],
    width: width - left - 28,
    height: height - 4,
  });
}

/** A bubble for the sentences of someone who stands to its left. Answers its text, which begins at the left. */
export function sideBubble(parent: GameNode, options: BubbleOptions & { width: number; height: number }): Label {
  const { width, height, size = 30, text } = options;
  const bubble = picture(parent, 'bubble', options).node;
  bubbleTail(bubble, 'left');
  return label(bubble, { text, size, align: 'left', x: 24 - width / 2, width: width - 44, height: height - 20 });
}
