import { type GameNode, Prefab, Sprite } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import {
  box,
  bubbleTail,
  captionName,
  emptyPicture,
  nameLabel,
  palette,
  panelDialog,
  picture,
  row,
  showPicture,
  title,
} from '@loader/kit';
import { ElementUnlockHint } from '../../Script/prefab/battle/drawer/ElementUnlockHint';

const HEIGHT = 330;
const TILE = 132;
const GAP = 52;

export default new Prefab('elementUnlockHint', () => {
  const { root, dialog, panel } = panelDialog(ElementUnlockHint, {
    name: 'elementUnlockHint',
    width: 420,
    height: HEIGHT,
    blankClose: true,
  });
  // The counter with the slots stays in sight.
  dialog.maskOpacity = 96;
  showPicture(panel.getComponent(Sprite)!, 'bubble');
  dialog.tail = bubbleTail(panel);
  dialog.titleLabel = nameLabel(panel, { name: 'titleLabel', y: HEIGHT / 2 - 48, size: 38 });
  dialog.materialRow = row(panel, { name: 'layoutNode', y: -14, height: 184, spacing: GAP });
  dialog.materialTemplate = material(root);
  return root;
});

/** Tile with icon and name, or with the price of looking at them. */
function material(root: GameNode): GameNode {
  const node = box(root, { name: 'itemTemplate', width: TILE, height: 184, active: false });
  title(node, { name: 'plus', text: '+', x: -(TILE + GAP) / 2, y: 26, size: 44, color: palette.pink });
  const known = box(node, { name: 'known' });
  picture(known, 'tile', { y: 24, width: TILE, height: TILE });
  emptyPicture(known, { name: 'icon', y: 24, width: 104, height: 104 });
  picture(known, 'icon-lock', { name: 'lock', x: 48, y: -20, width: 40, height: 40 });
  captionName(known, { name: 'textLab', y: -84, size: 32, width: TILE + 36 });
  const hidden = box(node, { name: 'hidden' });
  picture(hidden, 'tile-dashed', { y: 24, width: TILE, height: TILE });
  title(hidden, { text: '?', y: 24, size: 72, color: palette.muted });
  picture(hidden, 'icon-recipe-card', { name: 'cost', x: -24, y: -84, width: 48, height: 48 });
  title(hidden, { name: 'price', text: 'x1', x: 24, y: -84, size: 34 });
  node.addComponent(BaseButton);
  return node;
}
