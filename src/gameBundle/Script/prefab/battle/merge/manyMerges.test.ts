import { engine, type GameNode, SpriteFrame } from '@engine';
import type { HeadlessGame } from '@engine/testing';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { MergePipeline } from '@loader/service/merge/MergePipeline';
import type { MergeSuccess } from '@loader/service/merge/MergeResult';
import { firstDrinkTables } from '@loader/service/testing/fixtureTables';
import { afterEach, expect, it, vi } from 'vitest';
import { withIcons } from '../../../scene/testing/assets';
import { endGame } from '../../../scene/testing/endGame';
import { startMainScene } from '../../../scene/testing/startMainScene';
import { BattleMain } from '../BattleMain';
import type { PickedElement } from '../drawer/BoardDrawer';

const MERGES = 500;
const FRAME = 0.2;

let game: HeadlessGame;

afterEach(() => endGame(game));

const chance = (share: number) => engine.random.next() < share;
const pick = <T>(list: readonly T[]): T => list[Math.floor(engine.random.next() * list.length)]!;

/** Coarse frames, as on a slow phone. */
async function run(seconds: number): Promise<void> {
  for (let passed = 0; passed < seconds; passed += FRAME) {
    game.step(FRAME);
    await game.settle();
  }
}

/** Quicker than the driver's search, which looks for visible nodes first. */
function findShown(name: string): GameNode | null {
  const node = game.scene.findDescendant(name);
  return node?.shown ? node : null;
}

/** Touches the screen where the node is, whatever may lie over it. */
function touch(name: string): void {
  const node = findShown(name);
  if (!node) return;
  const { x, y, width, height } = node.worldBox();
  game.tapAt(x + width / 2, y + height / 2);
}

it('stands 500 merges in a row, whatever is opened, closed and interrupted meanwhile', async () => {
  const elementIds = firstDrinkTables.elements!.map(({ id }) => id!);
  const recipes = [
    ['water', 'fire'],
    ['black_tea_leaf', 'hot_water'],
    ['black_tea', 'milk'],
    ['black_tea', 'ice', 'sugar'],
  ];
  const started = await startMainScene({ discovered: elementIds, tables: withIcons });
  game = started.game;
  const board = game.find('battleMain').getComponent(BattleMain)!;

  const paid: string[] = [];
  let merges = 0;
  const { execute } = MergePipeline.prototype;
  vi.spyOn(MergePipeline.prototype, 'execute').mockImplementation(async function (this: MergePipeline, inputs) {
    const result = await execute.call(this, inputs);
    merges += 1;
    if (!result.ok || chance(0.7)) return result;
    const effectId = `reward_${merges}`;
    paid.push(effectId);
    const reward = { effectId, effectType: 'task_bonus', count: 1, displayText: effectId, targetElementIds: [] };
    return { ...result, culinaryRewards: [reward] } as unknown as MergeSuccess;
  });

  const add = (id: string) => {
    const slotIndex = board.getSelectedInputIds().filter(Boolean).length;
    if (board.isMergeInteractionLocked() || !board.selectElement(id)) return;
    const spriteFrame = new SpriteFrame(id, { size: [100, 100] });
    const picked = { element: { id }, spriteFrame, sourceWorldPosition: { x: 0, y: -300 } } as PickedElement;
    board.playSelectedElementAdded(picked, slotIndex, () => {});
  };
  const fill = async (ids: readonly string[]) => {
    board.clearSelected();
    for (const id of ids) {
      add(id);
      await run(0.45);
    }
  };
  const touchEdge = () => game.tapAt(0, -940);
  const closeAll = async () => {
    do {
      touch('sureBtn');
      touchEdge();
      // The next dialog of a queue may take a moment.
      await run(1);
    } while (['sureBtn', 'AdjustButton', 'getItemDialog', 'setDialog'].some(findShown));
  };
  const mergeCalmly = async () => {
    await closeAll();
    await run(5);
    await closeAll();
    await fill(['water', 'fire']);
    const before = merges;
    for (let i = 0; i < 3 && merges === before; i++) {
      game.tap('MergeButton');
      await run(0.6);
    }
    await run(7);
    expect([merges - before, findShown('mergeSuccessDialog') !== null]).toEqual([1, true]);
    await closeAll();
    // The last tips leave.
    await run(4);
  };
  /** The cat talks and naps when she likes, each with a timer and for less than five seconds. */
  const countAtRest = async () => {
    const counts = [];
    for (let look = 0; look < 10; look++) {
      counts.push(game.counts());
      await run(1);
    }
    return counts.sort((a, b) => a.timers - b.timers || a.nodes - b.nodes)[0]!;
  };

  await mergeCalmly();
  const { nodes, listeners, timers, assetRefs } = await countAtRest();
  const interruptions: (() => void)[] = [
    () => touch('sureBtn'),
    () => touch('ClearButton'),
    () => touch('AdjustButton'),
    () => touch(pick(['Slot1', 'Slot2', 'Slot3'])),
    () => touch('SettingButton'),
    touchEdge,
    () => EventManager.emit(GameEvent.UI_MERGE_SUCCESS_DIALOG_CLOSE_REQUESTED, {}),
    () => EventManager.emit(GameEvent.UI_TIP_REQUESTED, '提示'),
    () => board.requestRefresh(),
    () => chance(0.1) && board.releaseMergePresentation(),
    () => {
      game.hide();
      game.show();
    },
  ];
  while (merges < MERGES) {
    if (!board.isMergeInteractionLocked())
      await fill(chance(0.8) ? pick(recipes) : [pick(elementIds), pick(elementIds)]);
    touch('MergeButton');
    for (let i = 0; i < 4; i++) {
      await run(engine.random.next() * 0.5);
      pick(interruptions)();
    }
  }
  await mergeCalmly();

  const requested = started.world.payloadsOf(GameEvent.UI_GET_ITEM_DIALOG_REQUESTED);
  expect(requested.map(({ data }) => data.items[0]!.id).sort()).toEqual(paid.sort());
  // The last failure may have left the merge button pulsing.
  expect(await countAtRest()).toMatchObject({ nodes, listeners, timers });
  expect(game.counts().assetRefs).toBeLessThan(assetRefs + 5);
});
