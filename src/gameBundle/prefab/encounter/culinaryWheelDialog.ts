import { type GameNode, Prefab } from '@engine';
import {
  advertButton,
  box,
  bundlePicture,
  button,
  drawings,
  emptyPicture,
  label,
  nameLabel,
  palette,
  panelDialog,
  picture,
  richText,
  title,
} from '@loader/kit';
import { WHEEL_SLOT_COUNT } from '@loader/service/encounter/buildWheel';
import { CulinaryWheelDialog } from '../../Script/prefab/encounter/CulinaryWheelDialog';
import { PrizeWheel, SLOT_DEGREES } from '../../Script/prefab/encounter/PrizeWheel';
import { WheelSlot } from '../../Script/prefab/encounter/WheelSlot';

const WIDTH = 920;
const HEIGHT = 1300;
const STAGE = { y: 14, width: 840, height: 900 };
const WHEEL_Y = 24;
const PRIZE_RADIUS = 226;
const BUTTON = { y: -536, width: 460, height: 116 };

export default new Prefab('culinaryWheelDialog', () => {
  const { root, dialog, panel } = panelDialog(CulinaryWheelDialog, {
    name: 'culinaryWheelDialog',
    title: '幸运转杯',
    titleWidth: 420,
    width: WIDTH,
    height: HEIGHT,
    blankHint: '点击空白处关闭',
  });
  const text = '攒满十个新发现，街角商会送来一次转杯，第一转免费。';
  label(panel, { name: 'description', text, y: 552, width: STAGE.width, height: 44 });
  dialog.todayCountLabel = richText(panel, { name: 'todayCountLabel', y: 500, size: 34, font: 'title' });
  const stage = bundlePicture(panel, { name: 'stage', ...drawings.bar('stage_wheel'), ...STAGE }).node;
  dialog.prizeWheel = prizeWheel(stage);
  dialog.surpriseNode = picture(stage, 'icon-gift', { name: 'surprise', y: WHEEL_Y, width: 300, height: 300 }).node;
  dialog.spinButton = button(panel, { name: 'spinButton', text: '免费', look: 'main', ...BUTTON });
  dialog.adButton = advertButton(panel, { name: 'adButton', text: '', size: 46, ...BUTTON });
  return root;
});

function prizeWheel(stage: GameNode): PrizeWheel {
  const node = box(stage, { name: 'wheel', y: WHEEL_Y });
  const part = (name: string, width: number, height = width, y = 0) =>
    bundlePicture(node, { name, ...drawings.bar(name), width, height, y }).node;
  part('wheel_stand', 400, 140, -390);
  const wheelPlate = part('wheel_plate', 668);
  part('wheel_rim', 756);
  const lamps = part('wheel_lamps', 756);
  part('wheel_hub', 180);
  const rewardLayer = box(node, { name: 'rewardLayer' });
  const slots = Array.from({ length: WHEEL_SLOT_COUNT }, (_, index) => slot(rewardLayer, index));
  const pointer = part('wheel_pointer', 88, 124, 362);
  return node.addComponent(PrizeWheel, { wheelPlate, rewardLayer, slots, lamps, pointer });
}

function slot(layer: GameNode, index: number): WheelSlot {
  const turn = (index * SLOT_DEGREES * Math.PI) / 180;
  const node = box(layer, {
    name: `slot${index + 1}`,
    x: PRIZE_RADIUS * Math.sin(turn),
    y: PRIZE_RADIUS * Math.cos(turn),
  });
  const icon = { y: 22, width: 104, height: 104 };
  return node.addComponent(WheelSlot, {
    elementIcon: emptyPicture(node, { name: 'elementIcon', ...icon }).node,
    index,
    coinsIcon: emptyPicture(node, { name: 'coinsIcon', ...icon }),
    effectIcon: emptyPicture(node, { name: 'effectIcon', ...icon }).node,
    nameLabel: nameLabel(node, { name: 'name', y: -50, size: 28, width: 164, height: 42, outline: palette.white }),
    countLabel: title(node, {
      name: 'count',
      x: 46,
      y: 56,
      size: 30,
      color: palette.white,
      outline: palette.plum,
      outlineWidth: 4,
    }),
  });
}
