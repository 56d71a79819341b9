import type { GameNode } from '@engine';
import { box, button, label, palette, picture, xInRow } from '@loader/kit';
import { DRINK_PICKER_CATEGORIES } from '@loader/service/guest/drinkCategories';
import { virtualList } from '../../../Script/comScrollView/virtualList';
import { DrinkPicker } from '../../../Script/prefab/battle/guest/DrinkPicker';
import drinkPickerRow, { PICKER_WIDTH } from '../drinkPickerRow';

const CHIP = { width: 160, height: 72 };
const CHIP_PITCH = 170;
/** From the upper edge of the chips to that of the list. */
const LIST_FROM_TOP = 84;

interface DrinkPickerOptions {
  top: number;
  listHeight: number;
  iconOwner: GameNode;
  noDrinksText: string;
}

export function drinkPicker(parent: GameNode, { top, listHeight, ...members }: DrinkPickerOptions): DrinkPicker {
  const node = box(parent, { name: 'DrinkPicker', y: top });
  const chips = DRINK_PICKER_CATEGORIES.map(({ label: text }, index) =>
    button(node, {
      name: `FilterChip_${index}`,
      text,
      size: 36,
      x: xInRow(index, DRINK_PICKER_CATEGORIES.length, CHIP_PITCH),
      y: -CHIP.height / 2,
      ...CHIP,
    }),
  );
  const place = { y: -LIST_FROM_TOP - listHeight / 2, width: PICKER_WIDTH, height: listHeight };
  const hanging = { ...place, y: -LIST_FROM_TOP, anchorY: 1 };
  const ground = picture(node, 'tile-fill', { name: 'Ground', color: '#EFE7FB', ...hanging }).node;
  const list = virtualList(node, {
    name: 'drinkScrollView',
    row: drinkPickerRow,
    ...place,
    spacing: 10,
    topPadding: 12,
    scrollBar: true,
  });
  list.switchFrameLoad(false);

  const emptyNode = box(node, { name: 'emptyDrinkNode', y: place.y });
  picture(emptyNode, 'icon-unknown-cup', { y: 60, width: 150, height: 150, opacity: 110 });
  const emptyLabel = label(emptyNode, { y: -70, width: PICKER_WIDTH - 60, height: 50, color: palette.muted });
  return node.addComponent(DrinkPicker, { chips, list, ground, emptyNode, emptyLabel, ...members });
}
