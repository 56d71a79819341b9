/*
 * Measures the menu of a street shop with its longest list: flings through the dishes, then
 * searches typed into the box. Getting there takes a fixed order: discover the elements, open the
 * shop, open the street, then the shop's screen, then the last tab.
 */
import { input } from '@engine';
import { openDialog } from '@game/Script/prefab/commPre/openDialog';
import { FoodStreetShopDialog } from '@game/Script/prefab/foodStreet/shop/FoodStreetShopDialog';
import type { FoodStreetShopMain } from '@game/Script/prefab/foodStreet/shop/FoodStreetShopMain';
import { GameDataManager } from '@loader/data/GameDataManager';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { openShop } from '@loader/service/street/shopOpening';
import { startBoard } from './startBoard.ts';

const SHOP_ID = 'food_street_shop_cafe';
const FLICKS = 8;
const FLICK_FRAMES = 6;
/** Units for each frame. */
const FLICK_SPEED = 80;
const GLIDE_FRAMES = 30;
const SEARCHES = ['奶', '奶茶', '', '冰', '冰柠', ''];

const { board, elementIds, frames, fling, timeFrame } = await startBoard();
for (const id of elementIds) GameDataManager.instance.discoveryModel.markDiscovered(id);
openShop(SHOP_ID);

EventManager.emit(GameEvent.FOOD_STREET_MAIN_OPEN_REQUESTED, {});
const findStreet = () => board.node.parent!.getChildByName('foodStreetMain');
while (!findStreet()) await frames(1);
await frames(90);
// The guide may have come up during the 90 frames; if so, it is removed before the shop's screen
// opens.
findStreet()!.findDescendant('FoodStreetFirstGuideModal')?.destroy();

let menu!: FoodStreetShopDialog;
await openDialog<FoodStreetShopMain>('prefab/foodStreet/foodStreetShopMain', findStreet(), (screen) => {
  // The steps below work on `menu`, which is a part of the opened screen and not the screen
  // itself.
  menu = screen.node.getComponentsInChildren(FoodStreetShopDialog)[0]!;
  return screen.show(SHOP_ID);
});
await frames(30);

// The last tab holds all drinks of the other shops.
const otherTab = menu.categoryTabNode.children.at(-1)!.worldPosition();
// Down and up on the same spot without a frame between them make a tap.
input.touchStart(0, otherTab.x, otherTab.y);
input.touchEnd(0, otherTab.x, otherTab.y);
await frames(30);
if (menu.dishList.getCurListData().length < 300) throw new Error('The long list is not shown');

const scrollTimes: number[] = [];
const { x, y } = menu.emptyNode.worldPosition();
for (let flick = 0; flick < FLICKS; flick++) {
  // Starts 240 below the node's position and moves up 6 × 80 = 480, so the finger ends 240 above
  // it.
  await fling(scrollTimes, { x, y: y - 240 }, FLICK_SPEED, FLICK_FRAMES, GLIDE_FRAMES);
}

const searchTimes: number[] = [];
// Three rounds of six texts give 18 samples.
for (const text of [...SEARCHES, ...SEARCHES, ...SEARCHES]) {
  await timeFrame(searchTimes, () => menu.searchEditBox.typed(text));
  await frames(5);
}
Object.assign(window, { scrollTimes, searchTimes });
