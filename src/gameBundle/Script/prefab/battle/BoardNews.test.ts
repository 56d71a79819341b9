/*
 * Plays one merge that brings several pieces of news at once and checks that they take turns and
 * stay up long enough to be read. prepareLuckyDrink builds the state and fills the slots; the test
 * then taps through the dialogs while watch samples the screen. The samples yield the order of the
 * sights, their duration and how many overlapped.
 */
import { installHost } from '@engine';
import { loadCounterState, saveCounterState } from '@loader/service/counter/counterState';
import { EncounterPlayer } from '@loader/service/encounter/testing/EncounterPlayer';
import { loadFortuneRecord, saveFortuneRecord } from '@loader/service/fortune/fortuneRecord';
import { BarFeatureUnlockService } from '@loader/service/journal/BarFeatureUnlockService';
import { taskRuntimeService } from '@loader/service/task/TaskRuntimeService';
import { afterEach, expect, it } from 'vitest';
import { realTables } from '../../../../../tests/realTables';
import { Barkeeper } from '../../scene/testing/Barkeeper';

const GLANCE_SECONDS = 0.1;
/** Nobody reads faster. */
const CHARACTERS_PER_SECOND = 18;
const DIALOGS = ['mergeSuccessDialog', 'culinaryEncounterDialog', 'getItemDialog'];

let player: Barkeeper;
afterEach(() => player.leave());

/** Lays the 25th drink into the slots: the tracked task, a guest, the fortune and the cat all wait for it. */
async function prepareLuckyDrink(): Promise<string> {
  player = await Barkeeper.start({ tables: realTables() });
  const { world } = player.scene;
  const lucky = new EncounterPlayer(world, 0);
  const tasks = () => taskRuntimeService.buildViewData();
  for (let task = tasks().trackingTask!; task.scope !== 'goal' || task.canClaim; task = tasks().trackingTask!) {
    if (task.canClaim) taskRuntimeService.claimTask(task.id);
    else await lucky.merge();
  }
  const goal = tasks().trackingTask!;
  taskRuntimeService.trackTask(goal.id);
  const { id, name } = goal.targetItems.filter(({ isComplete }) => !isComplete).at(-1)!;
  const inputs = realTables()
    .recipes!.find(({ result }) => result === id)!
    .recipe_key!.split('+');
  // These are marked as discovered below, which leaves the drink as the goal's last missing
  // target, so making it finishes the task.
  const otherTargets = goal.targetItems.flatMap((target) => (target.id === id ? [] : target.id));
  const drinks = world.config.elementConfigRepo.getAll().filter(({ category }) => category === 'dish');
  world.data.transact(() => {
    for (const owned of [...inputs, ...otherTargets]) world.data.discoveryModel.markDiscovered(owned);
    // Goes by the count, since a popped drink may be known already; stopping at 24 makes the new
    // drink the 25th.
    while (BarFeatureUnlockService.getProgressSnapshot().unlockedDishCount < 24) {
      world.data.discoveryModel.markDiscovered(drinks.pop()!.id);
    }
    lucky.record.setPendingEncounter(null);
    lucky.record.setPendingWheel(null);
    lucky.record.setUnifiedProgress(9);
  });
  lucky.gain('effect_exploration_ticket_ii');
  saveFortuneRecord({ ...loadFortuneRecord(), claimed: true, candidateId: id });
  const order = { orderId: 'any', guestPersona: '邻居', quote: '', criteria: [], baseCoins: 50, fallbackDishIds: [id] };
  saveCounterState({ ...loadCounterState(), activeOrder: order });
  player.remember('shopCatNaigai', { status: 'clue_ready', clue: { targetId: id, targetName: name, bonusCoins: 80 } });
  await player.wait(5);
  // Fixed only after the set-up, so that the draws of the merge itself come out alike in each run.
  installHost({ random: { next: () => 0.1 } });
  // Needs the inputs discovered above, or it fills nothing; without a recipe name it shows no tip
  // of its own.
  player.board.quickFillInputs(inputs);
  return name;
}

it('shows all that one merge brings one after the other, and each tip long enough to read it', async () => {
  const drink = await prepareLuckyDrink();
  const { game, coins } = player;
  // A Map keeps the order of insertion, so its keys tell which sight came first.
  const glancesAt = new Map<string, number>();
  let mostAtOnce = 0;
  const watch = async (seconds: number) => {
    for (let passed = 0; passed < seconds; passed += GLANCE_SECONDS) {
      await player.wait(GLANCE_SECONDS);
      // Only fully opaque tips count, so one that is fading does not overlap with the next.
      const plates = game.query('tipBoxRText')?.children.filter((tip) => tip.active && tip.opacity === 255) ?? [];
      const tips = plates.map((tip) => player.reads(tip).replaceAll('\n', ''));
      // The finished task's stamp counts only while no dialog hides it.
      const inFront = [...DIALOGS, 'CompletionStamp'].find((name) => player.sees(name));
      const sights = inFront ? [...tips, inFront] : tips;
      for (const sight of sights) glancesAt.set(sight, (glancesAt.get(sight) ?? 0) + 1);
      mostAtOnce = Math.max(mostAtOnce, tips.length + Number(DIALOGS.includes(inFront!)));
    }
  };

  game.tap('MergeButton');
  await watch(9);
  game.tap('mergeSuccessDialog/Panel/sureBtn');
  await watch(6);
  game.tap('optionBtn1');
  // Watches before each check, so a reward dialog that follows the closed one is sampled and
  // tapped away too.
  for (await watch(1.5); player.sees('getItemDialog'); await watch(1.5)) game.tapAt(0, 900);
  await watch(10);

  expect([...glancesAt.keys()]).toEqual([
    'mergeSuccessDialog',
    'culinaryEncounterDialog',
    'getItemDialog',
    '✨ 额外收获 +140金币（今日饮签+60 · 邻居点单+80(含新品)）',
    // On the task's bar, beside the tips.
    'CompletionStamp',
    `奶盖的爪印线索达成！【${drink}】额外奖励 +80 金币！`,
    BarFeatureUnlockService.getSpec('guests_and_cat')!.unlockToast,
  ]);
  // A text of 36 characters needs 2 seconds, which is 20 glances; 18 characters or fewer still
  // need one second.
  const isTooBrief = ([sight, glances]: [string, number]) =>
    glances * GLANCE_SECONDS < Math.max(1, sight.length / CHARACTERS_PER_SECOND);
  expect([...glancesAt].filter(isTooBrief)).toEqual([]);
  // The harvest's 140 is 60 for the fortune and 80 for the order; the cat's 80 comes on top, 220
  // in all.
  expect([mostAtOnce, player.coins - coins]).toEqual([1, 140 + 80]);
});
