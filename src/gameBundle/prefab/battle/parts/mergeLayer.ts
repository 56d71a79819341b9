import { BlockInput, type GameNode, type Point } from '@engine';
import { BOARD_LAYERS } from '@loader/common/layers';
import { BaseButton } from '@loader/component/BaseButton';
import { box, button, buttonLabel, emptyPicture, picture, screenSized, typeSize } from '@loader/kit';
import { MergeInputBlocker } from '../../../Script/prefab/battle/merge/MergeInputBlocker';
import { MergeLayer, type MergeSlot } from '../../../Script/prefab/battle/merge/MergeLayer';

/** Above the board's entries, so that the input blocker covers them too; below speech bubbles and dialogs. */
const SLOT_SIZE = 148;

/** Two on each side of the cup. */
const slotPlaces = [
  { x: -270, y: 716 },
  { x: -270, y: 548 },
  { x: 270, y: 548 },
  { x: 270, y: 716 },
];

/** Slots, merge button and input blocker; places are those of the board. */
export function mergeLayer(parent: GameNode): MergeLayer {
  const layer = box(parent, { name: 'MergeLayer', zIndex: BOARD_LAYERS.slots });
  const slots = slotPlaces.map((place, index) => mergeSlot(layer, `Slot${index + 1}`, place));
  const mergeButton = button(layer, {
    name: 'MergeButton',
    text: '开始调制',
    labelName: 'MergeButtonText',
    y: 384,
    width: 364,
    height: 112,
    size: typeSize.mainButton,
  });
  const blocker = screenSized(box(layer, { name: 'InputBlocker', active: false }));
  blocker.addComponent(BlockInput);
  return layer.addComponent(MergeLayer, {
    stageNode: box(layer, { name: 'CupStage', x: 14, y: 620, width: 300, height: 260 }),
    slots,
    mergeButton,
    mergeButtonLabel: buttonLabel(mergeButton),
    inputBlocker: blocker.addComponent(MergeInputBlocker),
  });
}

function mergeSlot(layer: GameNode, name: string, place: Point): MergeSlot {
  const slot = box(layer, { name, ...place, width: SLOT_SIZE, height: SLOT_SIZE });
  picture(slot, 'slot-empty', { name: 'Empty', width: SLOT_SIZE, height: SLOT_SIZE });
  const filled = picture(slot, 'slot-filled', { name: 'Filled', width: SLOT_SIZE, height: SLOT_SIZE, active: false });
  const tint = picture(filled.node, 'tile-fill', { name: 'Tint', width: 128, height: 128 }).node;
  const icon = emptyPicture(filled.node, { name: 'Icon', width: 112, height: 112 }).node;
  picture(filled.node, 'sign-remove', { name: 'Remove', x: 64, y: 64, width: 44, height: 44 });
  return { button: slot.addComponent(BaseButton), icon, tint };
}
