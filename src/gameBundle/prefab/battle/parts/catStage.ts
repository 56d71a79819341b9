import type { GameNode } from '@engine';
import { box, bundlePicture, button, drawings, note, palette, progressBar, sideBubble, title } from '@loader/kit';
import { CatStage } from '../../../Script/prefab/battle/cat/CatStage';
import { catFigure } from './catFigure';

const CAT_X = -288;
/** Where the texts beside her begin. */
const TEXT_X = -140;
const TEXT_WIDTH = 544;

export function catStage(parent: GameNode): CatStage {
  const { node } = bundlePicture(parent, {
    name: 'catStageBox',
    ...drawings.bar('stage_cat'),
    width: 840,
    height: 340,
  });
  const left = { x: TEXT_X, align: 'left' } as const;
  const textMiddle = TEXT_X + TEXT_WIDTH / 2;
  const petBtn = button(node, {
    name: 'petBtn',
    text: '撸一撸奶盖',
    look: 'highlight',
    x: CAT_X,
    y: -126,
    width: 236,
    height: 76,
    size: 36,
  });
  // Quick taps are the point: they make a combo.
  petBtn.clickProtectTime = 0;
  const spot = box(node, { name: 'Spot', x: CAT_X, y: 14 });
  return node.addComponent(CatStage, {
    petBtn,
    cushion: bundlePicture(spot, { name: 'Cushion', ...drawings.bar('cat_cushion'), y: -72, width: 220, height: 72 })
      .node,
    figure: catFigure(spot, { name: 'ModalCatSprite', y: 16, size: 200 }),
    affinityLabel: title(node, { name: 'affinityLabel', ...left, y: 132, size: 36, width: TEXT_WIDTH, height: 50 }),
    affinityBar: progressBar(node, { name: 'affinityBar', x: TEXT_X + 140, y: 84, width: 280, height: 26 }),
    affinityProgLabel: note(node, {
      name: 'affinityProgLabel',
      ...left,
      x: TEXT_X + 296,
      y: 84,
      size: 30,
      color: palette.ink,
    }),
    moodLabel: sideBubble(node, { name: 'moodDialogue', x: textMiddle, y: -10, width: TEXT_WIDTH, height: 136 }),
    petQuotaLabel: note(node, { name: 'petQuotaLabel', x: textMiddle, y: -124, size: 30, color: palette.ink }),
    comboLabel: title(node, {
      name: 'comboLabel',
      x: CAT_X,
      y: 142,
      size: 34,
      zIndex: 1,
      outline: palette.white,
      active: false,
    }),
    effects: box(node, { name: 'Effects', x: CAT_X, y: spot.y }),
  });
}
