import { RichText } from '@engine';
import { startHeadless } from '@engine/testing';
import { componentOf } from '@loader/kit';
import { buildStreet } from '@loader/service/street/testing/buildStreet';
import { CAFE, MILK_TEA } from '@loader/service/street/testing/streetTables';
import { expect, it, onTestFinished } from 'vitest';
import comboView from '../../../../prefab/foodStreet/foodStreetComboView';
import { StreetVisitor } from '../testing/StreetVisitor';

it('lists the closest combos first with what they lack, and follows the street', async () => {
  const worldDrinks = { food_street_shop_world_drink: { level: 3 } };
  const player = await StreetVisitor.arrive(worldDrinks);
  onTestFinished(() => player.leave());
  const reads = (name: string) => player.game.textOf(name);
  await player.tap('StreetComboButton');
  expect([reads('summaryLabel'), reads('combo1/shops'), reads('combo8/badgePlate')]).toEqual([
    '已激活联名：0/8 组 · 全街挂机口碑 +0%',
    '✗ 咖啡馆(需开店Lv.2)  +  ✓ 异国特饮(Lv.3)',
    '还差 3 家\n未达标',
  ]);
  // The plus before a third shop would reach into the badge at the end of the first line.
  expect(componentOf(player.game.find('combo8/shops'), RichText).plainText).toMatch(/\)\n\+ {2}✗ [^\n]+$/);

  buildStreet({ ...worldDrinks, [CAFE]: {}, [MILK_TEA]: {} });
  expect([reads('bonusLabel'), reads('combo1/name'), reads('combo1/badgePlate'), reads('combo2/shops')]).toEqual([
    '当前累计羁绊加成：6% / 35%',
    '☕ 晨间醒神联名（全街口碑 +6%）',
    '★ 已激活\n加成中',
    '✗ 咖啡馆(Lv.1/2)  +  ✓ 异国特饮(Lv.3)',
  ]);
});

it.each([1920, 2120, 2160, 2340, 2400])('shows by a cut card that the list goes on, on a screen of %i', (height) => {
  const game = startHeadless({ host: { frame: { size: () => ({ width: 1080, height }), safeArea: () => null } } });
  onTestFinished(() => game.dispose());
  const list = comboView.instantiate().findDescendant('comboList')!;
  const edge = list.localBox().y;
  const hiddenShares = list.children[0]!.children.map((card) => (edge - card.boxIn(list).y) / card.height);
  expect(hiddenShares.filter((share) => share > 0.15 && share < 0.85)).toHaveLength(1);
});
