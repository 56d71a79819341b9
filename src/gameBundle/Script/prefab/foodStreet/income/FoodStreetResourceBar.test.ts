import { addDish } from '@loader/service/street/menu/menuEdits';
import { buildStreet } from '@loader/service/street/testing/buildStreet';
import { CAFE, DISABLED_SHOP, MILK_TEA, PEARL_TEA } from '@loader/service/street/testing/streetTables';
import { afterEach, expect, it } from 'vitest';
import { StreetVisitor } from '../testing/StreetVisitor';

const BAR = 'foodStreetResourceBar';

let player: StreetVisitor;

afterEach(() => player.leave());

it('follows the street and the fame, and offers fame by the level of the street', async () => {
  player = await StreetVisitor.arrive({}, { currencies: { fame: 99_999 } });
  const { game, world, channel } = player;
  expect(game.textOf(BAR)).toBe('0级 9.9万 0/小时 吧台特权');

  buildStreet({ [CAFE]: { level: 3 }, [MILK_TEA]: { level: 2 }, [DISABLED_SHOP]: { level: 5 } });
  addDish(CAFE, PEARL_TEA);
  world.data.setCurrency('fame', 12);
  expect(game.textOf(BAR)).toBe('5级 12 21/小时 特权 -10%');

  await player.tap(`${BAR}/currency`);
  await player.tap(game.find('optionListNode').findDescendant('actionBtn')!);
  channel.finishAdvert(true);
  await game.run(0.5);
  await player.tap('getItemDialog/panel');
  await game.run(1);
  expect([channel.placementIds, game.textOf(`${BAR}/currency`)]).toEqual([['rewarded_fame'], '512']);
});

it('explains the perks on a card that keeps up with the street', async () => {
  player = await StreetVisitor.arrive({ [CAFE]: {} });
  await player.tap('FoodStreetPerkPillBtn');
  buildStreet({ [CAFE]: { level: 5 }, [MILK_TEA]: { level: 21 } });
  expect(player.game.textOf('foodStreetPerkCard')).toMatch(/已开张 2 家店（共 26 星）.*折扣：-25%.*奖金：\+40 金币/s);
  await player.tap('okBtn');
  expect(player.sees('foodStreetPerkCard')).toBe(false);
});
