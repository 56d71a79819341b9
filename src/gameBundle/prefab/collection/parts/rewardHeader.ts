import type { GameNode } from '@engine';
import { bundlePicture, button, label, listRow, palette, progressBar, title } from '@loader/kit';
import { RewardHeader } from '../../../Script/prefab/collection/RewardHeader';

export const HEADER_HEIGHT = 188;

/** Titles of two lines keep to the left of the text. */
export function rewardHeader(parent: GameNode, width: number, y: number): RewardHeader {
  const { node } = listRow(parent, { name: 'header', y, width, height: HEADER_HEIGHT });
  const left = -width / 2;
  const mark = bundlePicture(node, {
    name: 'fullMark',
    path: 'ui/collection/medal',
    x: 360,
    y: 2,
    width: 164,
    height: 180,
    angle: -8,
  }).node;
  title(mark, { text: '集齐', y: 12, size: 34, color: palette.white, outline: palette.plum });
  return node.addComponent(RewardHeader, {
    titleLabel: title(node, { name: 'titleLabel', x: left + 128, y: 3, size: 50, width: 190, height: 140 }),
    detailLabel: label(node, {
      name: 'detailLabel',
      x: left + 236,
      y: 30,
      size: 28,
      width: 440,
      height: 84,
      align: 'left',
    }),
    progressBar: progressBar(node, { name: 'progressBar', x: left + 446, y: -50, width: 420, height: 30 }),
    awardButton: button(node, { name: 'awardButton', text: '', look: 'main', x: 354, y: 3, width: 208, height: 96 }),
    fullMarkNode: mark,
  });
}
