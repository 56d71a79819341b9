/*
 * Plays the tutorial in a running main scene and checks what the player sees, what lies in the
 * slots and what the save holds. Each test starts with a new player at the first step and reaches
 * the step it needs through `followTo`, which does what the guide asks. An empty `guideText` means
 * that the guide is hidden, and the tests use it to see the guide give way to dialogs. Restarts
 * keep the save but build the scene anew, so they show what the tutorial can recover.
 */
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { refuseSave } from '@loader/service/testing/FixtureWorld';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { realTables } from '../../../../../tests/realTables';
import { withIcons } from '../testing/assets';
import { NewPlayer } from './testing/NewPlayer';

/** It names the first drink. */
const tasks = realTables().tasks!.filter((task) => task.tutorial_phase === 'first_dish');

let player: NewPlayer;

beforeEach(async () => {
  player = await NewPlayer.start({ tables: { tasks } });
  await player.wait();
});

afterEach(() => player.leave());

/**
 * Reads `player` at the call, because one test replaces the player that `beforeEach` has made.
 */
const slots = () => player.board.getSelectedInputIds();

describe('a guided element', () => {
  it('goes into the cup once for a double tap, and the guard stays up while it flies', async () => {
    // The first game has to end before the next starts: `endGame` clears the shared runtime and
    // would take it from the new one.
    player.leave();
    player = await NewPlayer.start({ tables: { tasks, ...withIcons } });
    await player.followTo('第2步');
    const { x, y } = player.findCard('水')!.worldPosition();
    player.game.tapAt(x, y);
    // Short enough to look while the icon still flies; the default pause of 0.6 seconds could miss
    // it.
    await player.wait(0.15);
    expect([player.board.isMergeInteractionLocked(), player.sees('FullTouchBlocker')]).toEqual([true, true]);
    player.game.tapAt(x, y);
    await player.wait(1);
    expect([slots(), player.guideText]).toEqual([['water'], '第3步']);
  });

  it('is the only thing that can be touched, and flies into the cup', async () => {
    await player.followTo('第2步');
    const { x, y } = player.findCard('火')!.worldPosition();
    // Touches a point and not a card, so the tap goes to whatever lies on top there.
    player.game.tapAt(x, y);
    await player.wait();
    expect(slots()).toEqual([]);
    await player.follow();
    expect(slots()).toEqual(['water']);
    expect(player.game.sounds.map(({ clip }) => clip)).toContain('music/pick_1');
    expect(player.guideText).toBe('第3步');
  });
});

describe('the free step between two guided ones', () => {
  // Runs after the outer `beforeEach`, so the steps before this one are played again for each
  // test.
  beforeEach(() => player.followTo('第7步'));

  it('may fill the cup with anything; what does not belong in it goes before the next guide', async () => {
    for (const name of ['冰', '水', '火']) await player.tapCard(name);
    // Three taps make four entries, because the tea leaf of an earlier step is still in the cup.
    expect(slots()).toHaveLength(4);
    await player.followTo('第8步');
    expect(slots().filter(Boolean)).toEqual(['black_tea_leaf']);
    await player.followTo('第10步');
  });

  it('may end in a failure and an empty cup', async () => {
    await player.mix('冰');
    await player.waitFor('mergeFailureResultDialog');
    expect(player.guideText).toBe('');
    await player.tap('ClearButton');
    await player.followTo('第10步');
  });

  it('gives way to dialogs and comes back', async () => {
    await player.tap('SettingButton');
    expect([player.sees('setDialog'), player.guideText]).toEqual([true, '']);
    await player.tapBesidePanel();
    await player.wait();
    expect(player.guideText).toBe('第7步');
  });

  it('keeps the cat shut, gives way to the street and comes back', async () => {
    await player.tap('CatSprite');
    expect([player.sees('shopCatDialog'), player.guideText]).toEqual([false, '第7步']);
    await player.tap('FoodStreetBtn');
    expect([player.sees('foodStreetMain'), player.guideText]).toEqual([true, '']);
    await player.tap('ConfirmBtn');
    await player.tap('backBtn');
    await player.wait();
    expect(player.guideText).toBe('第7步');
  });
});

describe('a game that is closed before the tutorial has heard', () => {
  it('of a merge: the reward is paid once, and the next step follows', async () => {
    await player.followTo('第4步');
    await player.follow();
    // The discovery is saved already, and from it the restarted tutorial can tell that the merge
    // took place.
    expect(player.scene.world.data.discoveryModel.has('hot_water')).toBe(true);
    await player.scene.restart();
    await player.waitFor('getItemDialog');
    expect(player.game.textOf('getItemDialog')).toContain('x40 金币 第一次调制成功');
    expect(player.coins).toBe(40);
    await player.followTo('第5步');
    await player.scene.restart();
    await player.followTo('第5步');
    // Still 40 and not 80: the second restart finds the step done and pays nothing more.
    expect(player.coins).toBe(40);
  });

  it('of a purchase: nothing has to be bought twice', async () => {
    await player.followTo('第11步');
    await player.follow();
    await player.tap('sureBtn');
    // The price is paid, but the game closes before the dialog is answered.
    expect([player.sees('getItemDialog'), player.coins]).toEqual([true, 0]);
    await player.scene.restart();
    await player.followTo('第12步');
  });
});

describe('the first drink', () => {
  it('lets only its own ingredients into the cup', async () => {
    await player.followTo('第11步');
    await player.tapCard('冰');
    await player.followTo('第12步');
    // The ice was allowed at step 11; `tidySlots` takes it out before the guide of step 12 shows.
    expect(slots().filter(Boolean)).toEqual([]);
    // Answers the dialog of the step, after which the guide stays hidden and the cards can be
    // tapped.
    await player.follow();
    await player.tapCard('红茶');
    await player.tapCard('冰');
    expect(player.game.textOf('commonDialog')).toBe('提示 这一步要调奶茶，请放入：红茶、牛奶。其他原料先不要放。 确定');
    await player.follow();
    expect(slots().filter(Boolean)).toEqual(['black_tea']);
    await player.mix('牛奶');
    await player.followTo('第13步');
    expect(player.coins).toBe(120);
  });
});

it('pays into the counter when the dialog has told of the reward', async () => {
  await player.followTo('第4步');
  await player.follow();
  await player.waitFor('mergeSuccessDialog');
  await player.wait();
  // Not `player.tap`, whose pause would let 0.6 seconds pass unchecked.
  player.game.tap('mergeSuccessDialog/Panel/sureBtn');
  const counted = () => player.game.textOf('CoinItem');
  // Looks 20 times, 0.1 seconds apart: for two seconds the counter stays at 0, though the save
  // ends up with 40.
  for (let i = 0; i < 20; i++) {
    await player.wait(0.1);
    expect(counted()).toBe('0');
  }
  expect([player.sees('getItemDialog'), player.coins]).toEqual([true, 40]);
  await player.follow();
  await player.wait(1.5);
  expect(counted()).toBe('40');
});

it('opens an element by a long press; a tap does nothing meanwhile', async () => {
  await player.followTo('第12步');
  await player.follow();
  await player.mix('红茶', '牛奶');
  await player.followTo('第13步');
  await player.tapCard('火');
  // The step asks for a long press, so `shouldBlockIngredientClickForTutorial` turns the plain tap
  // away.
  expect([slots().filter(Boolean), player.guideText]).toEqual([[], '第13步']);
  await player.holdCard('火');
  expect(player.sees('elementDetailDialog')).toBe(true);
  await player.followTo('第14步');
});

it('offers a step again whose end could not be saved', async () => {
  // Refuses one save only: the first try leaves the player at step 1, the second goes through.
  vi.spyOn(player.scene.world.data, 'savePlayerState').mockImplementationOnce(refuseSave);
  await player.follow();
  expect(player.guideText).toBe('第1步');
  await player.follow();
  expect(player.guideText).toBe('第2步');
});

it('shows questions above its own layer while it lasts', async () => {
  EventManager.emit(GameEvent.UI_COMMON_DIALOG_REQUESTED, { data: { content: '真的？' } });
  await player.wait();
  // `comLayer` also holds the guide, which hides while the question is open.
  expect([player.game.find('commonDialog').parent?.name, player.guideText]).toEqual(['comLayer', '']);
  await player.follow();
  await player.wait();
  expect(player.guideText).toBe('第1步');
});
