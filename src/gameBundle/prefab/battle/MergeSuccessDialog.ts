import { type GameNode, Mask, Prefab } from '@engine';
import {
  box,
  bundlePicture,
  button,
  buttonLabel,
  emptyPicture,
  label,
  listRow,
  palette,
  panelDialog,
  picture,
  qualityTag,
  row,
  tile,
  title,
} from '@loader/kit';
import { DrinkStage } from '../../Script/prefab/battle/merge/DrinkStage';
import { MergeSuccessDialog } from '../../Script/prefab/battle/merge/MergeSuccessDialog';

const WIDTH = 888;
const HEIGHT = 1176;
/** Rim of the panel. */
const RIM = 13;
const BACKDROP_HEIGHT = 620;
const PEDESTAL_Y = 86;
const TILE_SIZE = 153;
const TILE_GAP = 66;

const sparkles = [
  { x: -250, y: 376, size: 62, color: '#FFCB3D' },
  { x: 238, y: 408, size: 76, color: '#FFCB3D' },
  { x: 308, y: 300, size: 36, color: '#FF9DBB' },
  { x: -290, y: 268, size: 34, color: '#FF9DBB' },
  { x: -212, y: 178, size: 42, color: '#FFFFFF' },
  { x: 264, y: 204, size: 50, color: '#FFFFFF' },
];

/** "发现新滋味": a drink on its pedestal, what it is like and what it is made of. */
export default new Prefab('mergeSuccessDialog', () => {
  const { root, dialog, panel } = panelDialog(MergeSuccessDialog, {
    name: 'mergeSuccessDialog',
    width: WIDTH,
    height: HEIGHT,
  });
  const rays = backdrop(panel);
  const heading = { size: 60, color: palette.white, outline: palette.plum, outlineWidth: 7 };
  dialog.titleLab = title(panel, { name: 'titleLab', y: 500, width: 790, height: 84, ...heading });
  dialog.drinkStage = drinkStage(panel, rays);
  dialog.qualityNode = qualityTag(panel, 1, { y: 16, width: 194, height: 71 }).node;
  dialog.detailsLab = label(panel, { name: 'detailsLab', y: -71, size: 31, width: 770, height: 84 });
  const note = { size: 27, color: palette.muted, width: 770, height: 40 };
  dialog.subtitleLab = label(panel, { name: 'subtitleLab', y: -131, ...note });
  const ground = listRow(panel, { name: 'materials', y: -276, width: 786, height: 248 });
  dialog.materialsNode = row(ground.node, { name: 'materialsNode', y: 26, height: TILE_SIZE, spacing: TILE_GAP });
  dialog.materialItemTemplate = materialItem(root);
  dialog.sureBtn = button(panel, { name: 'sureBtn', text: '确定', look: 'main', y: -482, width: 400, height: 112 });
  dialog.sureBtnLabel = buttonLabel(dialog.sureBtn);
  return root;
});

/** Answers the rays in it. */
function backdrop(panel: GameNode): GameNode {
  const { node } = bundlePicture(panel, {
    name: 'backdrop',
    path: 'effects/success_backdrop',
    y: HEIGHT / 2 - RIM - BACKDROP_HEIGHT / 2,
    width: WIDTH - 2 * RIM,
    height: BACKDROP_HEIGHT,
  });
  node.addComponent(Mask);
  return picture(node, 'rays', { y: -60, width: 1100, height: 1100 }).node;
}

function drinkStage(panel: GameNode, rays: GameNode): DrinkStage {
  const stage = box(panel, { name: 'stage' });
  const lights = sparkles.map(
    ({ x, y, size, color }) => picture(stage, 'sparkle', { x, y, width: size, height: size, color }).node,
  );
  const pedestal = picture(stage, 'pedestal', { y: PEDESTAL_Y, width: 330, height: 96 }).node;
  const drink = { name: 'iconNode', y: PEDESTAL_Y - 12, anchorY: 0, width: 330, height: 330 };
  const icon = emptyPicture(stage, drink);
  return stage.addComponent(DrinkStage, { icon, pedestal, rays, sparkles: lights });
}

function materialItem(root: GameNode): GameNode {
  const item = box(root, { name: 'item', width: TILE_SIZE, height: TILE_SIZE, active: false });
  tile(item, { name: 'tile', width: TILE_SIZE, height: TILE_SIZE });
  const icon = emptyPicture(item, { name: 'icon', width: 118, height: 118 }).node;
  label(icon, { name: 'name', text: '红茶', y: -102, size: 28, width: TILE_SIZE + TILE_GAP - 12, height: 40 });
  title(item, { name: 'mark', text: '+', x: -(TILE_SIZE + TILE_GAP) / 2, size: 52, color: palette.pink });
  return item;
}
