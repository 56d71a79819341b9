import { afterEach, beforeEach, expect, it } from 'vitest';
import { SmallBar } from '../testing/smallBar';
import { type BarFeatureProgressSnapshot, BarFeatureUnlockService as Gate } from './BarFeatureUnlockService';
import { BAR_FEATURE_SPECS } from './barFeatureSpecs';

let bar: SmallBar;
beforeEach(async () => {
  bar = await SmallBar.open();
});
afterEach(() => bar.close());

const at = (
  days: number,
  dishes: number,
  rest: Partial<BarFeatureProgressSnapshot> = {},
): BarFeatureProgressSnapshot => ({
  cumulativeLoginDays: days,
  unlockedDishCount: dishes,
  openedShopCount: 0,
  isLegacyGrandfathered: false,
  gmForceUnlockAll: false,
  ...rest,
});

it('counts dishes, not every discovery', () => {
  expect(Gate.getProgressSnapshot()).toEqual(at(1, 5));
});

it.each([
  ['00000', at(1, 5, { openedShopCount: 1 })],
  ['10000', at(1, 11)],
  ['11100', at(3, 0)],
  ['11110', at(1, 59)],
  ['10001', at(1, 10, { openedShopCount: 2 })],
  ['11111', at(1, 0, { isLegacyGrandfathered: true })],
  ['11111', at(1, 0, { gmForceUnlockAll: true })],
])('opens %s of the five features at %o', (open, progress) => {
  expect(BAR_FEATURE_SPECS.map(({ id }) => Number(Gate.isFeatureUnlocked(id, progress))).join('')).toBe(open);
});

it('says what is missing', () => {
  expect(Gate.getLockHint('journal_today', at(1, 5))).toBe(
    '累计登录第 2 天（还差 1 天），或再解锁 7 款饮品开放「吧台手账 · 今日营业」（5/12）',
  );
  expect(Gate.getLockHint('flavor_week', at(2, 20))).toBe(
    '累计登录第 5 天（还差 3 天），或开张 2 家饮品街店铺，或再解锁 40 款饮品开放「7日风味周挑战」',
  );
  expect(Gate.getLockHint('journal_today', at(2, 0))).toBe('');
});

it.each([
  [false, at(9, 9, { gmForceUnlockAll: true }), '请先在街区开张至少 1 家饮品店后再开启~'],
  [true, at(1, 2), '需累计登录第 2 天且解锁 3 款饮品（当前第 1 天，已解锁 2/3 款）'],
  [true, at(1, 3), '累计登录第 2 天后开放（明天再来即可开启~）'],
  [true, at(3, 2), '还需再解锁 1 款成品饮品（当前 2/3 款）'],
  [true, at(2, 3), ''],
  [true, at(1, 0, { isLegacyGrandfathered: true }), ''],
])('needs a shop, the day and the dishes for the blackboard: %s, %o', (hasShop, progress, missing) => {
  expect(Gate.getBlackboardUnlockStatus(hasShop, progress)).toEqual({
    unlocked: !missing,
    reason: missing && `「主推黑板」暂未开放：${missing}`,
  });
});

it('announces what opens during a run, once for a device', () => {
  const news = (dishes: number) =>
    Gate.consumeNewlyUnlockedAnnouncements(at(1, dishes)).map((text) => /【(.+?)】/.exec(text)?.[1]);
  expect([news(6), news(25), news(25)]).toEqual([[], ['吧台手账', '常客故事 & 驻店顾问'], []]);
  Gate.startRun();
  expect([news(0), news(25)]).toEqual([[], []]);
  Gate.resetState();
  expect([news(0), news(6)]).toEqual([[], ['今日营业看板']]);
});

it('keeps the debug switch on the device', () => {
  Gate.setGmForceUnlockAll(true);
  Gate.startRun();
  expect(Gate.isFeatureUnlocked('flavor_week')).toBe(true);
});
