import { type HeadlessGame, startHeadless } from '@engine/testing';
import {
  CULINARY_GRADES,
  type CulinaryRewardSnapshot,
  DELAYED_EFFECT_TYPES,
  type DelayedEffectType,
} from '@loader/model/culinaryRecords';
import { buildPendingCulinaryEncounter } from '@loader/service/encounter/buildEncounter';
import { culinaryTables } from '@loader/service/encounter/culinaryRuntime';
import { isOrdinaryEncounter } from '@loader/service/encounter/encounterChoice';
import { rewardNameOf } from '@loader/service/encounter/rewards';
import { settleCulinaryEncounterOption } from '@loader/service/encounter/settleEncounter';
import { createCulinaryTargetResolutionContext } from '@loader/service/encounter/targets';
import { EncounterPlayer } from '@loader/service/encounter/testing/EncounterPlayer';
import { taskRuntimeService } from '@loader/service/task/TaskRuntimeService';
import { FixtureWorld } from '@loader/service/testing/FixtureWorld';
import { afterAll, beforeAll, describe, expect, it } from 'vitest';
import { realTables } from '../../../../../tests/realTables';
import { registerBundles } from '../../../../registerBundles';
import culinaryEffectDialog from '../../../prefab/encounter/culinaryEffectDialog';
import { endGame } from '../../scene/testing/endGame';
import { CulinaryEffectDialog } from './CulinaryEffectDialog';

let game: HeadlessGame;
let player: EncounterPlayer;

const tasks = () => taskRuntimeService.buildViewData().categories.flatMap((category) => category.tasks);
const cards = () => player.world.data.getCurrency('hint_ticket');
const sumOf = (rewards: readonly CulinaryRewardSnapshot[] = []) => rewards.reduce((sum, { value }) => sum + value, 0);

function claimFinishedTasks(): number {
  let bonus = 0;
  for (let task = tasks().find(({ canClaim }) => canClaim); task; task = tasks().find(({ canClaim }) => canClaim)) {
    const { coins } = player;
    taskRuntimeService.claimTask(task.id);
    bonus += player.coins - coins - task.rewards[0]!.amount;
  }
  return bonus;
}

/** What the tasks call for is offered first; the other effects come when the tasks call for nothing. */
function serveTasks(): void {
  claimFinishedTasks();
  const missingIds = taskRuntimeService.getTrackedTaskMissingPurchasableElementIds();
  for (const id of missingIds) player.world.data.discoveryModel.markDiscovered(id);
  if (missingIds.length > 0) serveTasks();
}

/** Every encounter in every grade. */
function buildAll(seed: number) {
  const context = createCulinaryTargetResolutionContext();
  const rows = culinaryTables().getEnabledEncounters().filter(isOrdinaryEncounter);
  return CULINARY_GRADES.flatMap((grade) =>
    rows.map((row) =>
      buildPendingCulinaryEncounter({ triggerElementId: 'milk_tea', triggerRecipeId: '', grade, seed, context }, row),
    ),
  );
}

/** Plays on until the effect is used up, and answers what each step has gained by it. */
async function useUp(type: DelayedEffectType, step: () => number | Promise<number>): Promise<number> {
  let gained = 0;
  for (let steps = 0; player.record.getCurrentEffect(type); steps++) {
    if (steps > 100) throw new Error(`${type} is never used up`);
    gained += await step();
  }
  return gained;
}

/** The ordinary encounters stay out of the way. */
async function merge() {
  player.record.setUnifiedProgress(0);
  return player.merge();
}

const USES: Record<DelayedEffectType, (offer: CulinaryRewardSnapshot) => Promise<void>> = {
  async purchase_discount({ count, value }) {
    const purchases = await useUp('purchase_discount', () => {
      const { paid, listPrice } = player.buy();
      expect(paid).toBe(Math.floor((listPrice * value) / 10_000));
      return 1;
    });
    expect(purchases).toBe(count);
  },
  async purchase_gift({ count, targetElementIds }) {
    const notices = Array.from({ length: count }, () => player.buy().culinaryRewards).flat();
    expect(notices).toMatchObject([{ displayText: '采购回礼已生效', targetElementIds }]);
    expect(targetElementIds.every((id) => player.owns(id))).toBe(true);
  },
  async task_bonus({ remainingValue }) {
    const bonus = await useUp('task_bonus', () => {
      const goal = tasks().find(({ scope, isComplete }) => scope === 'goal' && !isComplete)!;
      for (const { id } of goal.targetItems) player.world.data.discoveryModel.markDiscovered(id);
      return claimFinishedTasks();
    });
    expect(bonus).toBeGreaterThan(0);
    expect(bonus).toBeLessThanOrEqual(remainingValue!);
  },
  async new_dish_bounty({ value, count }) {
    const paid = await useUp('new_dish_bounty', async () => {
      const { coins } = player;
      const { resultElement, culinaryRewards } = await merge();
      expect(sumOf(culinaryRewards)).toBe(resultElement.category === 'dish' ? value : 0);
      expect(player.coins - coins).toBeGreaterThanOrEqual(sumOf(culinaryRewards));
      return sumOf(culinaryRewards);
    });
    expect(paid).toBe(value * count);
  },
  async exploration_ticket({ value, count }) {
    const before = cards();
    expect(await useUp('exploration_ticket', async () => sumOf((await merge()).culinaryRewards))).toBe(value * count);
    expect(cards() - before).toBe(value * count);
  },
  async mentorship_promise({ count, targetElementIds }) {
    for (let i = 1; i < count; i++) expect((await merge()).culinaryRewards).toEqual([]);
    expect((await merge()).culinaryRewards).toMatchObject([{ displayText: '师承约定已生效', targetElementIds }]);
    expect(player.owns(targetElementIds[0]!)).toBe(true);
  },
  async encounter_acceleration({ count, tierId }) {
    for (let i = 0; i < count; i++) await merge();
    expect(player.record.getPendingEncounter()?.tierId).toBe(tierId);
  },
  async encounter_coin_bonus({ value, count }) {
    const paid = await useUp('encounter_coin_bonus', () => {
      const { instanceId, freeOptions } = player.meet();
      const { coins } = player;
      settleCulinaryEncounterOption(instanceId, freeOptions[0]!.optionId, 'free');
      return player.coins - coins - freeOptions[0]!.reward.value;
    });
    expect(paid).toBe(value * count);
  },
};

describe.each([12, 150, 1200])('a player with %i drinks', (drinks) => {
  beforeAll(async () => {
    game = startHeadless();
    registerBundles();
    player = new EncounterPlayer(await FixtureWorld.create({ tables: realTables() }), drinks);
    claimFinishedTasks();
  });
  afterAll(() => endGame(game));

  it('can meet every encounter in every grade, and spin a full wheel', () => {
    const encounters = [0.1, 0.5, 0.9].flatMap(buildAll);
    expect(encounters.map((encounter) => encounter?.freeOptions.length)).toEqual(Array(3 * 3 * 23).fill(3));
    const { mode, slots } = player.getWheel();
    expect([mode, slots.filter((slot) => slot.secondSpinReward).length]).toEqual(['normal', 8]);
    player.record.setPendingWheel(null);
    expect(game.logs.filter(({ level }) => level !== 'info')).toEqual([]);
  });

  it.each(DELAYED_EFFECT_TYPES)('is offered %s, sees it in the list and uses it up', async (type) => {
    serveTasks();
    const encounter = [0.2, 0.6].flatMap(buildAll).find((it) => it?.premiumOption.reward.effectType === type)!;
    const { instanceId, premiumOption } = encounter;
    const { reward } = premiumOption;
    player.record.setPendingEncounter(encounter);
    expect(settleCulinaryEncounterOption(instanceId, premiumOption.optionId, 'premium', 99).ok).toBe(true);

    const list = game.scene.addChild(culinaryEffectDialog.instantiate());
    list.getComponent(CulinaryEffectDialog)!.show();
    await game.run(0.5);
    expect(game.textOf(list)).toMatch(
      new RegExp(`${rewardNameOf(reward)} [^{]*${reward.count}[^{]+ \\(剩余 ${reward.count} 次\\)`),
    );
    await USES[type](reward);
    expect(game.textOf(list)).toContain('当前没有生效的奇遇效果');
    list.destroy();
  });
});
