import { type GameNode, Mask, Prefab } from '@engine';
import { SUCCESS_BACKDROP } from '@game/Script/prefab/battle/merge/MergeSuccessDialog';
import {
  box,
  bundlePicture,
  button,
  buttonLabel,
  captionName,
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
const HEIGHT = 1260;
/** Rim of the panel. */
const RIM = 13;
const BACKDROP_HEIGHT = 620;
const PEDESTAL_Y = 128;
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
  const { root, dialog, mask, panel } = panelDialog(MergeSuccessDialog, {
    name: 'mergeSuccessDialog',
    width: WIDTH,
    height: HEIGHT,
  });
  const halo = picture(mask, 'rays', { name: 'halo', width: 2300, height: 2300, color: '#FFD45E' }).node;
  const light = backdrop(panel);
  const rays = picture(light, 'rays', { y: -60, width: 1100, height: 1100 }).node;
  // The rays run out into the panel.
  const haze = { y: -BACKDROP_HEIGHT / 2, anchorY: 1, width: WIDTH + 80, height: 220, scaleY: -1, color: '#FFF8EE' };
  bundlePicture(light, { name: 'haze', path: SUCCESS_BACKDROP, ...haze });
  const band = picture(panel, 'panel-band', { width: WIDTH, height: HEIGHT }).node;
  const heading = { size: 58, bold: true, color: palette.white, outline: palette.plum, outlineWidth: 5 };
  dialog.titleLab = label(panel, { name: 'titleLab', y: 540, width: 790, height: 84, ...heading });
  dialog.drinkStage = drinkStage(panel, { rays, light, band, halo });
  dialog.qualityNode = qualityTag(panel, 1, { y: 58, width: 194, height: 71 }).node;
  dialog.detailsLab = label(panel, { name: 'detailsLab', y: -36, size: 34, width: 790, height: 92 });
  const note = { size: 30, bold: true, color: palette.muted, width: 770, height: 40 };
  dialog.subtitleLab = label(panel, { name: 'subtitleLab', y: -108, ...note });
  const ground = listRow(panel, { name: 'materials', y: -286, width: 800, height: 276 });
  dialog.materialsNode = row(ground.node, { name: 'materialsNode', y: 42, height: TILE_SIZE, spacing: TILE_GAP });
  dialog.materialItemTemplate = materialItem(root);
  dialog.sureBtn = button(panel, { name: 'sureBtn', text: '确定', look: 'main', y: -518, width: 400, height: 112 });
  dialog.sureBtnLabel = buttonLabel(dialog.sureBtn);
  return root;
});

function backdrop(panel: GameNode): GameNode {
  const { node } = bundlePicture(panel, {
    name: 'backdrop',
    path: SUCCESS_BACKDROP,
    y: HEIGHT / 2 - RIM - BACKDROP_HEIGHT / 2,
    width: WIDTH - 2 * RIM,
    height: BACKDROP_HEIGHT,
  });
  node.addComponent(Mask);
  return node;
}

function drinkStage(panel: GameNode, tinted: Pick<DrinkStage, 'rays' | 'light' | 'band' | 'halo'>): DrinkStage {
  const stage = box(panel, { name: 'stage' });
  const lights = sparkles.map(
    ({ x, y, size, color }) => picture(stage, 'sparkle', { x, y: y + 40, width: size, height: size, color }).node,
  );
  const pedestal = picture(stage, 'pedestal', { y: PEDESTAL_Y, width: 330, height: 96 }).node;
  const drink = { name: 'iconNode', y: PEDESTAL_Y - 12, anchorY: 0, width: 330, height: 330 };
  const icon = emptyPicture(stage, drink);
  return stage.addComponent(DrinkStage, { icon, pedestal, sparkles: lights, ...tinted });
}

function materialItem(root: GameNode): GameNode {
  const item = box(root, { name: 'item', width: TILE_SIZE, height: TILE_SIZE, active: false });
  tile(item, { name: 'tile', width: TILE_SIZE, height: TILE_SIZE });
  const icon = emptyPicture(item, { name: 'icon', width: 118, height: 118 }).node;
  captionName(icon, { name: 'name', y: -120, width: TILE_SIZE + TILE_GAP - 12 });
  title(item, { name: 'mark', text: '+', x: -(TILE_SIZE + TILE_GAP) / 2, size: 52, color: palette.pink });
  return item;
}
