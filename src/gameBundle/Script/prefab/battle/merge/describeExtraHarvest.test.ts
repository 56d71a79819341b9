import type { AfterMergeBonuses, MergeSuccess } from '@loader/service/merge/MergeResult';
import { elementRow, recipeRow } from '@loader/service/testing/fixtureTables';
import { expect, it } from 'vitest';
import { describeExtraHarvest } from './describeExtraHarvest';

const order = { counterOrderRewardCoins: 80, counterOrderGuestTitle: '书店店长' };

it.each<[string, AfterMergeBonuses, boolean, string | null]>([
  ['nothing', {}, true, null],
  [
    'a new drink',
    { foodStreetDiscoveryBonusCoins: 6, foodStreetTotalStars: 3, fortuneRecraftBonusCoins: 60 },
    true,
    '✨ 额外收获 +66金币（饮品街3星+6 · 今日饮签+60）',
  ],
  ['a known drink', { foodStreetDiscoveryBonusCoins: 6 }, false, null],
  ['a hot drink in the rain', { weatherHotBonusCoins: 15 }, false, '✨ 额外收获 +15金币（细雨热饮+15）'],
  ['a card alone', { counterOrderTicketReward: 1 }, false, '✨ 额外收获 +1配方卡（连单+1配方卡）'],
  [
    'an order of a new drink',
    { ...order, counterOrderNewDiscoveryBonus: 20, counterOrderTicketReward: 1, signatureBonusCoins: 5 },
    true,
    '✨ 额外收获 +85金币 +1配方卡（书店店长点单+80(含新品) · 连单+1配方卡 · 镇店招牌+5）',
  ],
  [
    'nameless givers',
    { counterOrderRewardCoins: 8, flavorBuffCoins: 2 },
    false,
    '✨ 额外收获 +10金币（吧台客人点单+8 · 今日风味流派+2）',
  ],
])('sums up what %s paid', (_, bonuses, isNewDiscovery, tip) => {
  const merge: MergeSuccess = {
    ok: true,
    resultId: 'milk_tea',
    resultElement: elementRow('milk_tea', '奶茶', 'dish'),
    recipe: recipeRow('milk_tea', 'black_tea', 'milk'),
    isNewDiscovery,
    ...bonuses,
  };
  expect(describeExtraHarvest(merge)).toBe(tip);
});
