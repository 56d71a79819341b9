import type { GameNode } from '@engine';
import {
  box,
  bundlePicture,
  button,
  drawings,
  listRow,
  note,
  palette,
  picture,
  richText,
  row,
  title,
} from '@loader/kit';
import { LEVEL_UP_PROJECT_IDS } from '@loader/service/street/shopUpgrade';
import {
  type ConditionRow,
  FoodStreetUpgradeDialog,
} from '../../../Script/prefab/foodStreet/shop/FoodStreetUpgradeDialog';
import { confetti } from './confetti';
import { CONTENT_WIDTH, ROOM_MIDDLE } from './shopLayout';
import { shopRoom } from './shopRoom';
import type { TallPanel } from './tallPanel';

const PROJECT_CONDITIONS = { tableware: '器皿等级', plating: '装饰等级', service: '服务等级' };
const FIRST_CONDITION = 846;
const CONDITION_PITCH = 108;
/** Of the panel's growth, for each condition. */
const CONDITION_SHARE = 0.12;
const ICON = { name: 'icon', x: -398, y: 2, width: 72, height: 72 };
const HEADING = { x: 12 - CONTENT_WIDTH / 2, align: 'left', color: palette.pink, size: 40 } as const;

export function shopUpgradeView(panel: GameNode, layout: TallPanel): FoodStreetUpgradeDialog {
  const { fromTop } = layout;
  const view = box(panel, { name: 'foodStreetUpgradeDialog', active: false });
  const nextShopPreview = shopRoom(view, { name: 'nextShopPreview', y: fromTop(ROOM_MIDDLE) });
  const comparisonNode = box(view, { name: 'comparison', y: fromTop(586) });
  // In an ink frame, or it would melt into the large room.
  picture(comparisonNode, 'tip-plate', { name: 'frame', x: -286, width: 340, height: 192 });
  const currentShopPreview = shopRoom(comparisonNode, { name: 'currentShopPreview', x: -286, width: 316 });
  const caption = picture(comparisonNode, 'caption-plate', { x: -286, y: -92, width: 260, height: 50 }).node;
  picture(comparisonNode, 'icon-arrow', { x: -46, y: -46, width: 76, height: 76 });
  const nextNode = box(view, { name: 'next' });
  const ribbon = picture(nextNode, 'title-plate', {
    name: 'nextShop',
    y: fromTop(552),
    width: 320,
    height: 76,
  }).node;
  const effect = picture(nextNode, 'note-green', {
    name: 'effect',
    y: fromTop(668),
    width: 424,
    height: 100,
  }).node;

  title(view, { text: '晋级条件', y: fromTop(762, 0.1), ...HEADING });
  const groupRow = conditionRow(view, layout, 0, '');
  picture(groupRow.node, 'icon-collection', ICON);
  const projectRows = LEVEL_UP_PROJECT_IDS.map((projectId, index) => {
    const condition = conditionRow(view, layout, index + 1, PROJECT_CONDITIONS[projectId]);
    bundlePicture(condition.node, { ...ICON, ...drawings.street(`icon_food_street_${projectId}`), fit: 'contain' });
    return condition;
  });
  title(view, { text: '晋级消耗', y: fromTop(1280, 0.7), ...HEADING });
  const cost = row(view, { name: 'cost', x: CONTENT_WIDTH / 2 - 12, y: fromTop(1280, 0.7), anchorX: 1, spacing: 8 });
  picture(cost, 'icon-fame', { width: 52, height: 52 });

  return view.addComponent(FoodStreetUpgradeDialog, {
    nextShopPreview,
    comparisonNode,
    nextNode,
    currentShopPreview,
    currentShopLabel: title(caption, { name: 'currentShopLabel', y: 1, size: 32, width: 236, height: 46 }),
    nextShopLabel: title(ribbon, { name: 'nextShopLabel', y: 2, width: 290, height: 60 }),
    nextShopTip: note(effect, {
      name: 'nextShopTip',
      size: 30,
      lineHeight: 38,
      color: palette.green,
      width: 396,
      height: 88,
    }),
    confetti: confetti(view, { y: fromTop(ROOM_MIDDLE), scale: 1.6 }),
    groupRow,
    projectRows,
    costLabel: richText(cost, { name: 'costLabel', font: 'title', size: 42 }),
    upgradeButton: button(view, {
      name: 'upgradeButton',
      text: '晋 级',
      look: 'main',
      y: fromTop(1404, 0.85),
      width: 420,
      height: 116,
    }),
  });
}

function conditionRow(view: GameNode, { fromTop, spare }: TallPanel, index: number, text: string): ConditionRow {
  const y = fromTop(FIRST_CONDITION + index * CONDITION_PITCH, 0.2 + index * CONDITION_SHARE);
  const height = 96 + Math.round(spare * CONDITION_SHARE);
  const { node } = listRow(view, { name: `condition_${index}`, y, width: CONTENT_WIDTH, height });
  return {
    node,
    nameLabel: title(node, { name: 'conditionLabel', text, x: -344, y: 2, align: 'left' }),
    valueLabel: richText(node, { name: 'valueLabel', x: 352, y: 2, font: 'title', size: 38, align: 'right' }),
    statusIcon: picture(node, 'icon-cross', { name: 'statusIcon', x: 402, y: 2, width: 48, height: 48 }),
  };
}
