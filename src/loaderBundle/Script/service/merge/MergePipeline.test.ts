import { beforeEach, expect, test, vi } from 'vitest';
import { DebugLogger } from '../../debug/DebugLogger';
import { FixtureWorld } from '../testing/FixtureWorld';
import { elementRow, recipeRow } from '../testing/fixtureTables';
import { type CraftSettlement, MergePipeline } from './MergePipeline';
import type { MergeResult } from './MergeResult';

const success = (isNewDiscovery: boolean): MergeResult => ({
  ok: true,
  resultId: 'milk_tea',
  resultElement: { ...elementRow('milk_tea', '', 'dish') },
  recipe: { ...recipeRow('milk_tea', 'black_tea', 'milk'), id: '' },
  isNewDiscovery,
});

let world: FixtureWorld;
beforeEach(async () => {
  world = await FixtureWorld.create();
});

function pipelineFor(result: MergeResult) {
  const settle = vi.fn(() => {
    world.data.addCurrency('soft_currency', 60);
    return { fortuneRecraftBonusCoins: 60 };
  });
  const settlement = (changes: Partial<CraftSettlement>): CraftSettlement => ({
    area: 'Test',
    failureMessage: 'settlement failed',
    onlyNewDiscovery: false,
    settle,
    ...changes,
  });
  const settlements = [
    settlement({ onlyNewDiscovery: true, settle: () => ({ foodStreetDiscoveryBonusCoins: 6 }) }),
    settlement({
      settle: () => {
        world.data.addCurrency('soft_currency', 1000);
        throw new Error('journal is broken');
      },
    }),
    settlement({}),
  ];
  const logger = new DebugLogger({ enabled: false });
  vi.spyOn(DebugLogger.prototype, 'warn').mockImplementation(() => {});
  return { settle, pipeline: new MergePipeline({ merge: () => result }, world.data, logger, settlements) };
}

test('every settlement adds its bonus, and one that fails stops neither the merge nor the others', async () => {
  const { pipeline, settle } = pipelineFor(success(true));
  expect(await pipeline.execute(['milk', 'black_tea'])).toMatchObject({
    ok: true,
    foodStreetDiscoveryBonusCoins: 6,
    fortuneRecraftBonusCoins: 60,
  });
  expect(settle).toHaveBeenCalledWith({
    resultId: 'milk_tea',
    resultName: 'milk_tea',
    recipeId: 'black_tea+milk',
    inputIds: ['milk', 'black_tea'],
    isNewDiscovery: true,
  });
  await world.restart();
  expect(world.data.getCurrency('soft_currency')).toBe(60);
});

test('a known drink settles no discovery, a failed merge settles nothing', async () => {
  expect(await pipelineFor(success(false)).pipeline.execute([])).not.toHaveProperty('foodStreetDiscoveryBonusCoins');
  const failed = pipelineFor({ ok: false, reason: 'recipe_not_found' });
  expect(await failed.pipeline.execute([])).toEqual({ ok: false, reason: 'recipe_not_found' });
  expect(failed.settle).not.toHaveBeenCalled();
});
