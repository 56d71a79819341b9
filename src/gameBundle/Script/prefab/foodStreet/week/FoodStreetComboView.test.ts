import { buildStreet } from '@loader/service/street/testing/buildStreet';
import { CAFE, MILK_TEA } from '@loader/service/street/testing/streetTables';
import { afterEach, expect, it } from 'vitest';
import { StreetVisitor } from '../testing/StreetVisitor';

let player: StreetVisitor;

afterEach(() => player.leave());

it('lists the closest combos first with what they lack, and follows the street', async () => {
  const worldDrinks = { food_street_shop_world_drink: { level: 3 } };
  player = await StreetVisitor.arrive(worldDrinks);
  const reads = (name: string) => player.game.textOf(name);
  await player.tap('StreetComboButton');
  expect([reads('summaryLabel'), reads('combo1/shops'), reads('combo8/badgePlate')]).toEqual([
    '已激活联名：0/8 组 · 全街挂机口碑 +0%',
    '✗ 咖啡馆(需开店Lv.2)  +  ✓ 异国特饮(Lv.3)',
    '还差 3 家\n未达标',
  ]);

  buildStreet({ ...worldDrinks, [CAFE]: {}, [MILK_TEA]: {} });
  expect([reads('bonusLabel'), reads('combo1/name'), reads('combo1/badgePlate'), reads('combo2/shops')]).toEqual([
    '当前累计羁绊加成：6% / 35%',
    '☕ 晨间醒神联名（全街口碑 +6%）',
    '★ 已激活\n加成中',
    '✗ 咖啡馆(Lv.1/2)  +  ✓ 异国特饮(Lv.3)',
  ]);
});
