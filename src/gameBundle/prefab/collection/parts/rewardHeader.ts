import type { GameNode } from '@engine';
import { bundlePicture, button, label, listRow, nameLabel, palette, progressBar, title } from '@loader/kit';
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
    titleLabel: nameLabel(node, { name: 'titleLabel', x: left + 112, y: 3, size: 46, width: 190, height: 140 }),
    detailLabel: label(node, {
      name: 'detailLabel',
      x: left + 222,
      y: 28,
      lineHeight: 38,
      width: 490,
      height: 108,
      align: 'left',
    }),
    progressBar: progressBar(node, { name: 'progressBar', x: left + 457, y: -54, width: 470, height: 30 }),
    awardButton: button(node, { name: 'awardButton', text: '', look: 'main', x: 354, y: 3, width: 208, height: 96 }),
    fullMarkNode: mark,
  });
}
