import type { GameNode } from '@engine';
import { BOARD_LAYERS } from '@loader/common/layers';
import { BaseButton } from '@loader/component/BaseButton';
import { box, bubbleTail, bundlePicture, button, drawings, label, picture, redDot, title } from '@loader/kit';
import { CAT_LETTER_SIZE, CatCompanion } from '../../../Script/prefab/battle/cat/CatCompanion';
import { catFigure } from './catFigure';

const CORNER = { x: -438, y: 388, width: 130, height: 146, zIndex: BOARD_LAYERS.cat };
/** As wide as fits between the screen's edge and the second slot; it grows upwards with what she says. */
const BUBBLE = { x: -3, y: 86, anchorY: 0, width: 192 };

export function catCompanion(board: GameNode): CatCompanion {
  const node = box(board, { name: 'ShopCatCompanion', ...CORNER, active: false });
  const home = box(node, { name: 'CatSprite', y: 12, width: 136, height: 118, anchorY: 0.3 });
  bundlePicture(home, { name: 'Bed', ...drawings.bar('cat_bed'), y: 4, width: 136, height: 104 });
  const figure = catFigure(home, { name: 'Cat', y: 10, size: 118 });

  const sign = bundlePicture(node, {
    name: 'OutingSign',
    ...drawings.bar('cat_outing_sign'),
    y: 20,
    width: 144,
    height: 112,
  }).node;
  const clover = bundlePicture(box(sign, { name: 'Pin', y: 16 }), {
    name: 'Clover',
    ...drawings.bar('cat_clover'),
    y: 12,
    width: 44,
    height: 44,
  }).node;
  title(sign, { name: 'SignText', text: '外出寻宝中', y: -10, size: 24 });

  const pad = button(node, {
    name: 'PadBtn',
    labelName: 'StatusLab',
    text: '',
    y: -58,
    width: 160,
    height: 50,
    size: 30,
  });
  const bubble = picture(node, 'bubble', { name: 'Bubble', ...BUBBLE, height: 0, zIndex: 2, active: false }).node;
  bubbleTail(bubble);
  // Seven letters: only a drink's name in its brackets is as long, and the outer halves of those are blank.
  const bubbleLabel = label(bubble, { size: CAT_LETTER_SIZE, bold: true, width: 7 * CAT_LETTER_SIZE });
  return node.addComponent(CatCompanion, {
    home: home.addComponent(BaseButton),
    figure,
    sign: sign.addComponent(BaseButton),
    clover,
    pad,
    dot: redDot(node, { name: 'RedDot', x: 60, y: 58 }).node,
    bubbleLabel,
  });
}
