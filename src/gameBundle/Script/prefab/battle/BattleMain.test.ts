import { engine } from '@engine';
import type { HeadlessGame } from '@engine/testing';
import { startOnChannel } from '@loader/channel/testing/startOnChannel';
import { TestPlatform } from '@loader/channel/testing/TestPlatform';
import { GameDataManager } from '@loader/data/GameDataManager';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { taskRuntimeService } from '@loader/service/task/TaskRuntimeService';
import { type FixtureWorld, refuseSave } from '@loader/service/testing/FixtureWorld';
import { afterEach, describe, expect, it, vi } from 'vitest';
import buildMainScene from '../../../scene/main';
import { endGame } from '../../scene/testing/endGame';
import { startMainScene } from '../../scene/testing/startMainScene';
import { openDialog } from '../commPre/openDialog';
import { BattleMain } from './BattleMain';
import { boardWithTestParts, TestDrawer, TestMergeLayer } from './testing/TestBoardParts';

let game: HeadlessGame;
let world: FixtureWorld;
let board: BattleMain;
let merging: TestMergeLayer;
let drawer: TestDrawer;

async function start(discovered: readonly string[] = []): Promise<void> {
  ({ game, world } = await startMainScene({ discovered, currencies: { soft_currency: 1_867_000 } }, (headless) =>
    headless.addAsset('gameBundle', 'prefab/battle/battleMain', 'prefab', boardWithTestParts),
  ));
  findParts();
}

function findParts(): void {
  const node = game.find('battleMain');
  board = node.getComponent(BattleMain)!;
  merging = node.getComponent(TestMergeLayer)!;
  drawer = node.getComponent(TestDrawer)!;
}

afterEach(() => endGame(game));

const select = (...ids: readonly string[]) => ids.map((id) => drawer.callbacks.selectElement(id));

it('shows the balances and follows them', async () => {
  await start();
  expect(board.getMissingBindingPaths()).toEqual([]);
  expect(game.textOf('TopStatusLayer')).toBe('186.7万 3');
  world.data.consumeCurrency('soft_currency', 1_860_000);
  world.data.addCurrency('hint_ticket', 2);
  await game.run(1);
  expect(game.textOf('TopStatusLayer')).toBe('7000 5');
});

it('counts what a merge earns only when its drink has been shown', async () => {
  await start();
  merging.isPresenting = true;
  world.data.addCurrency('hint_ticket', 2);
  await game.run(2);
  expect(game.textOf('HintTicketItem')).toBe('3');
  merging.isPresenting = false;
  await game.run(1);
  expect(game.textOf('HintTicketItem')).toBe('5');
});

it('opens a dialog again that is just closing', async () => {
  await start();
  game.tap('SettingButton');
  await game.run(0.6);
  game.tapAt(0, 900);
  await game.run(0.05);
  void openDialog('prefab/set/setDialog', board.node, (dialog) => dialog.show());
  await game.run(1);
  expect(game.textOf('setDialog')).toContain('设置');
});

describe('a refresh', () => {
  it('comes once in the next frame, however much has changed', async () => {
    await start();
    const before = drawer.shown.length;
    for (let i = 0; i < 10; i++) {
      world.data.addCurrency('soft_currency', 1);
      world.data.savePlayerState();
    }
    expect(drawer.shown.length).toBe(before);
    await game.run(0.1);
    expect(drawer.shown.length).toBe(before + 1);
  });

  it('waits until a merge has been presented', async () => {
    await start();
    merging.isPresenting = true;
    const before = drawer.shown.length;
    world.data.discoveryModel.markDiscovered('milk');
    world.data.saveDiscovery();
    await game.run(0.1);
    expect(drawer.shown.length).toBe(before);
    merging.isPresenting = false;
    merging.functions.onStateChanged();
    await game.run(0.1);
    expect(drawer.shown.at(-1)!.elements.find(({ id }) => id === 'milk')?.isDiscovered).toBe(true);
  });
});

describe('the merge slots', () => {
  it('keep their places and take what fits', async () => {
    await start(['hot_water']);
    expect(select('water', 'fire', 'ice')).toEqual([true, true, true]);
    merging.functions.removeSelectedAt(1);
    expect(select('milk', ' black_tea_leaf ', 'hot_water', 'water')).toEqual([false, true, true, false]);
    expect(merging.functions.getState()).toEqual({
      selectedInputIds: ['water', 'black_tea_leaf', 'ice', 'hot_water'],
      canMerge: true,
    });
  });

  it('are empty after a success and as before after a failure', async () => {
    await start();
    select('water', 'ice');
    expect(await merging.functions.mergeSelected()).toEqual({ ok: false, reason: 'recipe_not_found' });
    expect(board.getSelectedInputIds()).toEqual(['water', 'ice']);
    merging.functions.removeSelectedAt(1);
    select('fire');
    const first = merging.functions.mergeSelected();
    expect(await merging.functions.mergeSelected()).toEqual({ ok: false, reason: 'empty_inputs' });
    expect(await first).toMatchObject({ ok: true, resultId: 'hot_water', isNewDiscovery: true });
    expect(merging.functions.getState()).toEqual({ selectedInputIds: [], canMerge: false });
  });

  it('can merge again after an error', async () => {
    await start();
    select('water', 'fire');
    vi.spyOn(world.data, 'savePlayerStateAndDiscovery').mockImplementationOnce(refuseSave);
    await expect(merging.functions.mergeSelected()).rejects.toThrow();
    expect(merging.functions.getState().canMerge).toBe(true);
    expect(await merging.functions.mergeSelected()).toMatchObject({ ok: true, isNewDiscovery: true });
  });

  it('take a whole recipe that then merges at the first tap', async () => {
    await start(['hot_water']);
    select('ice');
    expect(board.quickFillInputs(['milk', 'hot_water'], '奶茶')).toBe(false);
    expect(board.getSelectedInputIds()).toEqual(['ice']);
    expect(board.quickFillInputs(['black_tea_leaf', 'milk', 'hot_water'], '红茶')).toBe(true);
    expect(merging.armedInputs).toEqual(['black_tea_leaf', 'hot_water']);
    await game.run(0.3);
    expect(game.textOf('comLayer')).toContain('已填入【红茶】配方，点「开始调制」即可出品！');
  });
});

it('knows what the tutorial points at', async () => {
  await start();
  const targets = { wok_stage: 'battleMain', slot_1: 'slot 0', ' slot_4 ': 'slot 3', task_tracking: 'TaskNode' };
  for (const [key, name] of Object.entries({ ...targets, task_button: 'TaskBtn', slot_5: undefined, '': undefined })) {
    expect(board.getTutorialTargetNode(key)?.name).toBe(name);
  }
  select('water', 'fire', 'ice');
  merging.functions.removeSelectedAt(1);
  expect(board.getNextAvailableSlotNode()?.name).toBe('slot 1');
});

describe('a full reset', () => {
  it('ends with the board open, which would save by itself', async () => {
    await start();
    // The list of tasks notes the task it tracks.
    vi.spyOn(taskRuntimeService, 'buildViewData').mockImplementation(() => {
      world.data.playerStateModel.setLastAutoTrackedTaskId('tutorial_01');
      world.data.savePlayerState();
      return { categories: [], claimableCount: 0, trackingTask: null, trackingEmptyText: '' };
    });
    vi.spyOn(taskRuntimeService, 'isTaskEntryUnlocked').mockReturnValue(true);
    const restart = vi.spyOn(engine, 'restart').mockImplementation(() => {});
    await startOnChannel(new TestPlatform());
    GameDataManager.instance.tutorialStateModel.markCompleted();
    engine.runScene(buildMainScene());
    await game.run(0.5);
    game.tap('SettingButton');
    await game.run(0.6);
    game.tap('resetProgressBtn');
    await game.run(11);
    game.tap('sureBtn');
    await game.run(40);
    expect(restart).toHaveBeenCalledOnce();
  });

  it('lets the board refresh when the game goes on without a restart', async () => {
    await start();
    world.data.resetAllGameData();
    await game.run(0.1);
    const before = drawer.shown.length;
    EventManager.emit(GameEvent.DISCOVERY_UPDATED, { discoveredIds: [] });
    await game.run(0.1);
    expect(drawer.shown.length).toBe(before);
    world.data.resumeAfterReset();
    await game.run(0.1);
    expect(drawer.shown.length).toBeGreaterThan(before);
    expect(world.data.discoveryModel.has('water')).toBe(true);
    expect(game.textOf('TopStatusLayer')).toBe(
      `${world.data.getCurrency('soft_currency')} ${world.data.getCurrency('hint_ticket')}`,
    );
  });
});
