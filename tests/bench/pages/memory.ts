/*
 * Plays through the drawer, the collection book and the street, and logs a line whenever the
 * benchmark shall read the process's memory. All elements are discovered first, so the drawer has
 * them all to show.
 */
import { engine, type GameNode, Sprite } from '@engine';
import { ListScrollView } from '@game/Script/comScrollView/ListScrollView';
import type { CollectionMain } from '@game/Script/prefab/collection/CollectionMain';
import { openDialog } from '@game/Script/prefab/commPre/openDialog';
import { BaseDialog } from '@loader/component/BaseDialog';
import { GameDataManager } from '@loader/data/GameDataManager';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { componentOf } from '@loader/kit';
import { getCollectionBook } from '@loader/service/collection/CollectionBook';
import { type RunningBoard, startBoard } from './startBoard.ts';

/**
 * The benchmark compares the second size with the fourth, so there must be at least four.
 */
const PASSES = 4;
const STREET_VISITS = 10;
/** Less than either list shows at once. */
const SCROLL_STEP = 700;

/**
 * An icon without any picture counts as waiting too, just like one that still shows `unlocked2`.
 */
const isIconUnderWay = ({ node, spriteFrame }: Sprite) =>
  /^(icon|ElementIcon)$/.test(node.name) &&
  node.activeInHierarchy &&
  (spriteFrame?.name ?? 'unlocked2') === 'unlocked2';

/** From the top to the end, each screenful until it has all its icons. */
async function scrollThrough({ frames }: RunningBoard, list: ListScrollView): Promise<void> {
  // Goes on while the list has reached the last position asked for, with one unit to spare. If a
  // list ends at 1,000, it follows to 700 but not to 1,400, and the loop stops there.
  for (let y = 0; y === 0 || list.getScrollOffY() > y - SCROLL_STEP - 1; y += SCROLL_STEP) {
    list.scrollToPos({ x: 0, y }, 0);
    await frames(2);
    while (list.node.getComponentsInChildren(Sprite).some(isIconUnderWay)) await frames(1);
  }
}

async function leafThroughBook(running: RunningBoard): Promise<void> {
  let dialog!: CollectionMain;
  await openDialog<CollectionMain>('prefab/collection/collectionMain', running.board.node, (opened) => {
    dialog = opened;
    opened.show();
  });
  const book = getCollectionBook();
  for (const theme of book.types.flatMap(({ id }) => book.getThemesOf(id))) {
    dialog.themeList.onThemeClick(theme.id);
    for (const volume of book.getVolumesOf(theme.id)) {
      dialog.volumeList.tabs.onSelect(volume.id);
      await scrollThrough(running, dialog.volumeList.scroll);
    }
  }
  dialog.node.destroy();
}

async function visitStreet({ frames, pass }: RunningBoard): Promise<void> {
  EventManager.emit(GameEvent.FOOD_STREET_MAIN_OPEN_REQUESTED, {});
  let street: GameNode | null = null;
  for (; !street; await frames(1)) street = engine.scene!.findDescendant('foodStreetMain');
  await frames(30);
  componentOf(street, BaseDialog).closeDialog();
  // A street that is still there would be found at once by the next visit, so the closing gets a
  // whole second and two more frames.
  pass(1);
  await frames(2);
}

/** The benchmark reads the page's log. */
async function playThrough(): Promise<void> {
  const running = await startBoard();
  const data = GameDataManager.instance;
  data.transact(() => running.elementIds.map((id) => data.discoveryModel.markDiscovered(id)));
  await running.frames(5);
  const drawer = componentOf(running.board.node.findDescendant('ElementScroll')!, ListScrollView);
  for (let i = 0; i < PASSES; i++) {
    await scrollThrough(running, drawer);
    // What only waits to be cleaned up comes and goes by a seventh of all, and is no growth.
    gc!();
    console.log('measure now');
  }
  await leafThroughBook(running);
  for (let i = 0; i < STREET_VISITS; i++) await visitStreet(running);
  // This contains the text of the other lines too, so the benchmark takes a fifth size before it
  // stops reading.
  console.log('measure now, the last time');
}

// Nobody awaits this: an error ends up in the log as uncaught, and that makes the benchmark fail.
void playThrough();
