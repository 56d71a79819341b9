import type { GameNode } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import {
  box,
  button,
  emptyListNote,
  emptyPicture,
  fingerSized,
  inputField,
  note,
  palette,
  picture,
  row,
  tab,
  tipPlate,
} from '@loader/kit';
import { virtualList } from '../../../Script/comScrollView/virtualList';
import { FoodStreetShopDialog } from '../../../Script/prefab/foodStreet/shop/FoodStreetShopDialog';
import { SetMealBadge } from '../../../Script/prefab/foodStreet/shop/SetMealBadge';
import { dishSlot } from './dishSlot';
import { shopDishRow } from './shopDishRow';
import { CONTENT_WIDTH, ROOM_MIDDLE } from './shopLayout';
import { shopRoom } from './shopRoom';
import type { TallPanel } from './tallPanel';

const SLOT = 132;
const BADGE = { width: 218, height: 80 };
const TAB = { width: 176, height: 80 };

export function shopMenuView(panel: GameNode, { fromTop, stretched }: TallPanel): FoodStreetShopDialog {
  const view = box(panel, { name: 'foodStreetShopDialog' });
  const shopPreview = shopRoom(view, { name: 'shopPreview', y: fromTop(ROOM_MIDDLE) });
  const list = { ...stretched(920, 1492), width: CONTENT_WIDTH };
  picture(view, 'section', { name: 'listGround', ...list });
  const emptyNode = emptyListNote(view, { text: '暂无可上架的饮品', y: list.y });
  const searchEditBox = inputField(view, {
    name: 'searchEditBox',
    y: fromTop(872),
    width: CONTENT_WIDTH,
    height: 72,
    size: 30,
    icon: 'search',
    buttonRoom: 140,
    placeholder: '搜索饮品名称，快速筛选可上架饮品',
  });
  return view.addComponent(FoodStreetShopDialog, {
    shopPreview,
    hourlyIncomeLabel: tipPlate(view, {
      name: 'hourlyIncome',
      x: -118,
      y: fromTop(148),
      width: 640,
      height: 60,
      size: 30,
    }),
    previewDishSlots: row(view, { name: 'previewDishSlots', y: fromTop(552), height: SLOT, spacing: 16 }),
    dishSlotTemplate: dishSlot(view, { name: 'dishSlotTemplate', size: SLOT, active: false }).node,
    setMealBadgeNode: row(view, { name: 'setMealBadgeNode', y: fromTop(692), height: BADGE.height, spacing: 13 }),
    setMealBadgeTemplate: setMealBadge(view),
    categoryTabNode: row(view, {
      name: 'categoryTabNode',
      x: -CONTENT_WIDTH / 2,
      y: fromTop(785),
      anchorX: 0,
      height: TAB.height,
      spacing: 13,
    }),
    categoryTabTemplate: categoryTab(view),
    searchEditBox,
    clearSearchButton: button(view, {
      name: 'clearSearchBtn',
      text: '清空',
      x: 386,
      y: fromTop(872),
      width: 124,
      height: 58,
    }),
    dishList: virtualList(view, {
      name: 'dishList',
      ...list,
      row: shopDishRow,
      spacing: 28,
      topPadding: 16,
      bottomPadding: 32,
    }),
    emptyNode,
  });
}

/** Between the pairs and the search there is no room for a tab's usual touch area. */
function categoryTab(view: GameNode): GameNode {
  return fingerSized(tab(view, { name: 'categoryTabTemplate', text: '', ...TAB, size: 36, active: false }).node);
}

function setMealBadge(view: GameNode): GameNode {
  const node = fingerSized(box(view, { name: 'setMealBadgeTemplate', ...BADGE, active: false }));
  const lockedNode = picture(node, 'strip-dashed', { name: 'locked', ...BADGE }).node;
  picture(lockedNode, 'icon-lock', { x: -56, width: 36, height: 36 });
  note(lockedNode, { name: 'lockLab', text: '未解锁', x: 18, size: 30 });
  const activeNode = picture(node, 'row-done', { name: 'active', ...BADGE }).node;
  node.addComponent(SetMealBadge, {
    lockedNode,
    activeNode,
    badgeIcon: emptyPicture(activeNode, { name: 'badgeIcon', x: -66, y: 3, width: 78, height: 78 }).node,
    badgeLabel: note(activeNode, {
      name: 'badgeLabel',
      x: 38,
      y: 2,
      size: 30,
      color: palette.green,
      width: 128,
      height: 44,
    }),
    button: node.addComponent(BaseButton),
  });
  return node;
}
