import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { normalizeTelemetryRecord } from './FunnelTelemetryRecord';

const KEY = 'tevrn_v11_telemetry_v1';
let game: HeadlessGame;
beforeEach(() => {
  game = startHeadless();
});
afterEach(() => game.dispose());

/** A new run of the process: only what is stored remains. */
async function newRun() {
  vi.resetModules();
  const storage = game.storage.getItem(KEY);
  const { host } = await import('@engine');
  host.storage = game.storage;
  if (storage !== null) game.storage.setItem(KEY, storage);
  return (await import('./FunnelTelemetryService')).FunnelTelemetryService;
}
const stored = () => JSON.parse(game.storage.getItem(KEY) ?? '{}');

it('asks for a review once for each milestone and once in a run', async () => {
  const first = await newRun();
  expect(first.getPendingReviewMilestone(0, 49)).toBeNull();
  expect(first.getPendingReviewMilestone(1, 60)?.milestoneId).toBe('first_shop_opened');
  first.markReviewPromptShown('first_shop_opened');
  expect(first.getPendingReviewMilestone(1, 60)).toBeNull();
  const second = await newRun();
  expect(second.getPendingReviewMilestone(1, 60)?.milestoneId).toBe('dishes_50_unlocked');
});

it('counts the funnel', async () => {
  const telemetry = await newRun();
  telemetry.recordCoinShortage(12);
  telemetry.recordCoinShortage(40);
  telemetry.recordPurchase(0);
  telemetry.recordPurchase(2);
  telemetry.recordBlackboardOpen(5);
  telemetry.recordBlackboardOpen(1);
  telemetry.recordAdView('  ');
  telemetry.recordAdView('ad_x');
  expect(stored()).toMatchObject({
    firstShortageDishCount: 12,
    purchaseTotalCount: 2,
    purchaseWithGainCount: 1,
    blackboardOpenCount: 2,
    blackboardMaxStars: 3,
    adViewsByPlacement: { ad_x: 1 },
  });
});

it('reads a damaged record as far as it is sound', () => {
  const record = normalizeTelemetryRecord({
    firstShortageDishCount: '7',
    purchaseTotalCount: -3,
    adViewsByPlacement: { a: 2.9, b: 0, '': 4 },
    reviewPromptedMilestones: [' first_shop_opened ', 'first_shop_opened', ''],
  });
  expect(record).toMatchObject({
    firstShortageDishCount: -1,
    purchaseTotalCount: 0,
    adViewsByPlacement: { a: 2 },
    reviewPromptedMilestones: ['first_shop_opened'],
  });
  expect(normalizeTelemetryRecord('nonsense').firstShortageDishCount).toBe(-1);
});
