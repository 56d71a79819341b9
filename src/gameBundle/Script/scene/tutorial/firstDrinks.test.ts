import { afterEach, expect, it } from 'vitest';
import { realTables } from '../../../../../tests/realTables';
import { NewPlayer } from './testing/NewPlayer';

let player: NewPlayer;
afterEach(() => player.leave());

const tables = realTables();
const lessons = tables.tutorial_steps!.map((step) => step.dialog_text);

/** Plays to the end of the tutorial and answers what its guide has said; `onLesson` runs at each first sight. */
async function learn(onLesson: () => Promise<void> = async () => {}): Promise<string[]> {
  const heard: string[] = [];
  const { tutorialStateModel } = player.scene.world.data;
  for (let i = 0; i < 200 && !tutorialStateModel.isCompleted(); i++) {
    const text = player.guideText;
    if (text && !heard.includes(text)) {
      heard.push(text);
      await onLesson();
    } else if (await player.follow()) continue;
    else if (heard.at(-1)?.includes('奶茶')) {
      await player.mix('红茶', '牛奶');
      await player.waitFor('mergeSuccessDialog');
    } else await player.wait();
  }
  return heard;
}

it('teaches a new player the first drinks, who then mixes on alone', async () => {
  player = await NewPlayer.start({ tables });
  expect(await learn()).toEqual(lessons);
  expect(player.coins).toBe(40 - 40 + 120);
  await player.wait();
  expect(player.sees('tutorialGuideLayer')).toBe(false);
  // The recommendations that the guide has opened would hide what can be bought.
  expect(player.game.textOf('DrawerCountLabel')).toBe(`12/${tables.elements!.length}`);
  await player.mix('奶茶', '冰');
  await player.waitFor('mergeSuccessDialog');
  expect(player.game.textOf('mergeSuccessDialog')).toContain('冰奶茶');
});

it.each([
  ['红茶', '牛奶'],
  ['牛奶', '红茶'],
])('finds %s and %s for the first drink where they lay before the first tap', async (...names) => {
  player = await NewPlayer.start({ tables });
  await player.followTo(lessons.find((lesson) => lesson?.includes('奶茶'))!);
  await player.follow();
  for (const { x, y } of names.map((name) => player.findCard(name)!.worldPosition())) {
    player.game.tapAt(x, y);
    await player.wait(0.7);
  }
  expect(player.board.getSelectedInputIds().sort()).toEqual(['black_tea', 'milk']);
});

it('opens the tasks from the line that says a reward waits', async () => {
  player = await NewPlayer.start({ tables });
  await learn();
  await player.wait();
  await player.tap('ClaimableMark');
  expect(player.game.textOf('taskDialog')).toContain('第一壶热水');
});

it('opens the tasks for a tap on the button that the last lesson tells of', async () => {
  player = await NewPlayer.start({ tables });
  const heard = await learn(async () => {
    if (player.guideText !== lessons.at(-1)) return;
    const { x, y } = player.game.find('TaskBtn').worldPosition();
    player.game.tapAt(x, y);
    await player.wait();
  });
  expect([heard.length, player.sees('taskDialog')]).toEqual([lessons.length, true]);
  await player.tapBesidePanel();
  await player.wait();
  expect([player.sees('taskDialog'), player.sees('tutorialGuideLayer')]).toEqual([false, false]);
});

it('leads on after a restart at every step', async () => {
  player = await NewPlayer.start({ tables });
  expect(await learn(() => player.scene.restart())).toEqual(lessons);
  expect(player.coins).toBe(40 - 40 + 120);
});

it('waits for a player who walks off to the street and opens a shop there', async () => {
  player = await NewPlayer.start({ tables });
  const { game, world } = player.scene;
  const tapOn = async (name: string) => {
    const { x, y } = game.find(name).worldPosition();
    game.tapAt(x, y);
    await player.wait();
  };
  const walkOff = async () => {
    const lesson = player.guideText;
    await tapOn('FoodStreetBtn');
    // Most guides keep the finger from it.
    if (!player.sees('foodStreetMain')) return;
    await player.wait();
    expect(player.guideText).toBe('');
    if (player.sees('ConfirmBtn')) await player.tap('ConfirmBtn');
    await tapOn('milkTeaBtn');
    await player.tap(player.canTap('openButton') ? 'openButton' : 'foodStreetOpeningDialog/Panel/closeBtn');
    await tapOn('backBtn');
    await player.wait();
    expect([player.sees('foodStreetMain'), player.guideText]).toEqual([false, lesson]);
  };
  expect(await learn(walkOff)).toEqual(lessons);
  expect(Object.keys(world.data.foodStreetData.getData().shops)).toHaveLength(1);
  expect(player.coins).toBe(40 - 40 + 120);
});

it('finds the card again that the player has scrolled away', async () => {
  player = await NewPlayer.start({ tables });
  await player.followTo(lessons[1]!);
  await player.follow();
  player.board.ingredientDrawerLayerComponent.ensureElementVisible('iced_milk_tea');
  await player.wait(0.1);
  expect(player.findCard('火')).toBeUndefined();
  await player.wait(1);
  expect(player.guideText).toBe(lessons[2]);
  const light = player.game.find('FocusFramePrimary').boxIn(player.findCard('火')!);
  expect([light.x + light.width / 2, light.y + light.height / 2].map(Math.round)).toEqual([0, 0]);
});
