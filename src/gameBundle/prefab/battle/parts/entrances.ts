import type { GameNode } from '@engine';
import { BOARD_LAYERS } from '@loader/common/layers';
import {
  box,
  countBadge,
  type EntryOptions,
  entranceButton,
  entryDot,
  numberBadge,
  progressRing,
  redDot,
  roundEntry,
  row,
} from '@loader/kit';
import { EntranceSpacing } from '../../../Script/prefab/battle/entrances/EntranceSpacing';
import { FoodStreetEntrance } from '../../../Script/prefab/battle/entrances/FoodStreetEntrance';
import { LeftShortcutLayer } from '../../../Script/prefab/battle/entrances/LeftShortcutLayer';
import { RightShortcutLayer } from '../../../Script/prefab/battle/entrances/RightShortcutLayer';
import { CollectionEntryRedPoint } from '../../../Script/prefab/collection/CollectionEntryRedPoint';
import type { CulinaryEntryNodes } from '../../../Script/prefab/encounter/CulinaryEntry';

/** A full row of five stands in the middle. */
const ROW_END = 428;
const BADGE_PLACE = { x: 56, y: 64 };

/** The big entrances below the counter, from left to right. Hidden ones take no place, and 任务 keeps the right end. */
export function entranceRow(parent: GameNode): {
  shortcuts: RightShortcutLayer;
  dailyBoard: GameNode;
  foodStreet: FoodStreetEntrance;
} {
  const entrances = row(parent, { name: 'EntranceRow', x: ROW_END, y: 226, anchorX: 1, height: 152 });
  entrances.addComponent(EntranceSpacing);
  const dailyBoard = entranceButton(entrances, {
    name: 'TodayBoardEntryBtn',
    text: '今日看板',
    icon: 'daily-board',
    color: 'green',
    active: false,
  });
  redDot(dailyBoard.node, BADGE_PLACE);
  const foodStreetButton = entranceButton(entrances, {
    name: 'FoodStreetBtn',
    text: '饮品街',
    icon: 'food-street',
    color: 'pink',
  });
  const foodStreet = entrances.addComponent(FoodStreetEntrance, {
    foodStreetButton,
    foodStreetRedPointNode: redDot(foodStreetButton.node, BADGE_PLACE).node,
  });
  const collection = entranceButton(entrances, {
    name: 'CollectionBtn',
    text: '图鉴',
    icon: 'collection',
    color: 'amber',
  });
  const collectionRedPoint = collection.node.addComponent(CollectionEntryRedPoint, {
    red: redDot(collection.node, BADGE_PLACE).node,
  });
  const culinaryEntry = encounterEntrance(entrances);
  const task = entranceButton(entrances, { name: 'TaskBtn', text: '任务', icon: 'task', color: 'blue' });
  const taskRedPoint = numberBadge(task.node, { name: 'TaskRedPoint', ...BADGE_PLACE }).node;
  const shortcuts = box(parent, { name: 'RightShortcutLayer' }).addComponent(RightShortcutLayer, {
    taskButton: task,
    taskRedPoint,
    culinaryEntry,
    collectionButton: collection,
    collectionRedPoint,
  });
  return { shortcuts, dailyBoard: dailyBoard.node, foodStreet };
}

/** Its icon is smaller than the others', to leave room for the ring. */
function encounterEntrance(entrances: GameNode): CulinaryEntryNodes {
  const entrance = entranceButton(entrances, {
    name: 'CulinaryEffectBtn',
    text: '奇遇',
    icon: 'encounter',
    color: 'purple',
  });
  const icon = entrance.node.getChildByName('icon')!;
  icon.width = 64;
  icon.height = 64;
  return {
    culinaryEffectButton: entrance,
    culinaryProgressBar: progressRing(entrance.node, { name: 'CulinaryRing', y: icon.y, radius: 45, thickness: 10 }),
    culinaryCountLabel: countBadge(entrance.node, { name: 'CulinaryCount', x: 44, y: 72, width: 88 }),
  };
}

/** The small entries at the left edge. */
export function leftShortcuts(parent: GameNode, foodStreetEntrance: FoodStreetEntrance): LeftShortcutLayer {
  const layer = box(parent, { name: 'LeftShortcutLayer' });
  return layer.addComponent(LeftShortcutLayer, {
    foodStreetEntrance,
    settingButton: roundEntry(layer, { name: 'SettingButton', text: '设置', icon: 'settings', x: -458 }),
    collectButton: roundEntry(layer, { name: 'CollectBtn', text: '侧边有礼', icon: 'sidebar-gift', x: -458 }),
    deskTopButton: roundEntry(layer, { name: 'DestTopButton', text: '添加桌面', icon: 'desktop' }),
    subscribeButton: roundEntry(layer, { name: 'SubscribeBtn', text: '订阅有礼', icon: 'subscribe', x: -458 }),
  });
}

/** The two gifts at the right edge, hidden until there is something to give. */
export function giftEntries(parent: GameNode) {
  const entry = (options: EntryOptions) => {
    const { node } = roundEntry(parent, { ...options, x: 458, zIndex: BOARD_LAYERS.entries, active: false });
    entryDot(node);
    return node;
  };
  return {
    openingGiftEntryNode: entry({ name: 'OpeningGiftEntryBtn', text: '开张礼', icon: 'opening-gift' }),
    legacyGiftEntryNode: entry({ name: 'LegacyUpgradeGiftEntryBtn', text: '老店礼', icon: 'red-envelope' }),
  };
}
