/*
 * Tests what a tap or a long press on an element card leads to: buying, revealing, the recipe hint
 * and a dialog that fails to load. A DrawerPlayer runs the real drawer on a small world, and the
 * tests compare its balances, given as coins and then cards, with what the dialogs and tips say.
 * Only the price quote is replaced, and faults are put in by spies on the service or the save.
 */
import { GameEvent } from '@loader/event/GameEvent';
import { ElementUnlockService } from '@loader/service/element/ElementUnlockService';
import { getCulinaryPurchaseQuote } from '@loader/service/element/purchaseQuote';
import type { FixtureOptions } from '@loader/service/testing/FixtureWorld';
import { refuseSave } from '@loader/service/testing/FixtureWorld';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { brokenPrefab } from '../../../scene/testing/assets';
import { DrawerPlayer } from './testing/DrawerPlayer';

/** As the food street's stars and the advisors will: a price below the list's. */
vi.mock(import('@loader/service/element/purchaseQuote'), async (original) => {
  const real = await original();
  // Keeps the other exports real and wraps the quote in a mock that calls the real one until
  // sellAt sets a price.
  return { ...real, getCulinaryPurchaseQuote: vi.fn(real.getCulinaryPurchaseQuote) };
});

let player: DrawerPlayer;

async function start(options: FixtureOptions): Promise<void> {
  player = await DrawerPlayer.start(options);
}

afterEach(() => {
  // The mock is shared by all tests here, so a price set by one must not reach the next.
  vi.mocked(getCulinaryPurchaseQuote).mockReset();
  player.leave();
});

const owns = (elementId: string) => player.world.data.discoveryModel.has(elementId);

const tapCard = (elementId: string) => player.tap(player.card(elementId));

/**
 * Sets only the final price; the discount stays at 20 percent for the text. For milk at 40 that
 * fits 32, while 36 merely stands for a changed price.
 */
function sellAt(costAmount: number): void {
  const quote = { effectId: '', effectInstanceId: '', effectText: '', culinarySavedAmount: 0 };
  const street = { foodStreetDiscountPercent: 20, foodStreetTotalStars: 3 };
  vi.mocked(getCulinaryPurchaseQuote).mockReturnValue({ ...quote, ...street, costAmount });
}

describe('buying an element', () => {
  it('costs what the question says, and shows what was bought', async () => {
    await start({ currencies: { soft_currency: 100 } });
    sellAt(32);
    await tapCard('milk');
    expect(player.readsDialog('commonDialog')).toContain('是否花费金币 原价 40 → 现价 32\n购买 牛奶？');
    expect(player.readsDialog('commonDialog')).toContain('已享 饮品街 3 星 -20% 折扣');
    await player.tap('sureBtn');
    expect(player.readsDialog('getItemDialog')).toContain('牛奶');
    // 100 - 32 = 68 coins are left, and the three cards are untouched.
    expect([player.balances, owns('milk')]).toEqual([[68, 3], true]);
    expect(player.game.textOf(player.card('milk'))).toContain('牛奶');
  });

  it('asks again when the price has changed meanwhile', async () => {
    await start({ currencies: { soft_currency: 100 } });
    sellAt(32);
    await tapCard('milk');
    // The price changes while the question is open. The first confirmation must then buy nothing
    // and ask again with the new price, so the player never pays a sum that wasn't shown.
    sellAt(36);
    await player.tap('sureBtn');
    expect(player.balances).toEqual([100, 3]);
    expect(player.readsDialog('commonDialog')).toContain('现价 36');
    await player.tap('sureBtn');
    expect(player.balances).toEqual([64, 3]);
  });

  it('leads to more coins when there are too few', async () => {
    // One coin short of the list price of 40, the nearest case that has to fail.
    await start({ currencies: { soft_currency: 39 } });
    await tapCard('milk');
    await player.tap('sureBtn');
    expect(player.readsDialog('resourceSupplementDialog')).toContain('金币 当前拥有：39');
    expect([player.balances, owns('milk')]).toEqual([[39, 3], false]);
  });

  it.each([
    ['refused', () => vi.spyOn(ElementUnlockService.prototype, 'purchaseLockedElement').mockReturnValue(refusal)],
    ['not saved', () => vi.spyOn(player.world.data, 'savePlayerStateAndDiscovery').mockImplementationOnce(refuseSave)],
  ])('changes nothing when it is %s', async (_, prepare) => {
    await start({ currencies: { soft_currency: 100 } });
    await tapCard('milk');
    // Comes after the question has opened, so the fault strikes the purchase itself and not the
    // way to it.
    prepare();
    await player.tap('sureBtn');
    expect(player.news()).toContain('暂时无法购买该元素');
    // Coins, ownership and the reward dialog are checked together: a failed save must leave no
    // half of the purchase behind.
    expect([player.balances, owns('milk'), player.readsDialog('getItemDialog')]).toEqual([[100, 3], false, null]);
  });
});

const refusal = { ok: false, reason: 'purchase_refused', elementId: 'milk' } as const;

describe('revealing an element', () => {
  const reveal = async () => {
    await tapCard('iced_tea');
    expect(player.readsDialog('commonDialog')).toContain('是否消耗配方卡 x1 揭示该元素的信息？');
    await player.tap('sureBtn');
  };

  it('costs a card and shows its name', async () => {
    await start({});
    await reveal();
    expect(player.balances).toEqual([0, 2]);
    expect(player.game.textOf(player.card('iced_tea'))).toBe('冰红茶 未调制 长按看配方');
    // A second tap on the revealed card gives a tip only. Revealing shows the element but doesn't
    // make it usable for mixing.
    await tapCard('iced_tea');
    expect(player.news()).toContain('该元素只是揭示信息，真正解锁后才能加入合成');
  });

  it('leads to more cards without one', async () => {
    await start({ currencies: { hint_ticket: 0 } });
    await reveal();
    expect(player.readsDialog('resourceSupplementDialog')).toContain('配方卡 当前拥有：0');
  });

  it('keeps the card when it cannot be saved', async () => {
    await start({});
    // Fails one save only. The card has to come back and the element's text stay empty, as if
    // nothing had been confirmed.
    vi.spyOn(player.world.data, 'savePlayerStateAndDiscovery').mockImplementationOnce(refuseSave);
    await reveal();
    expect(player.news()).toContain('暂时无法揭示该元素');
    expect([player.balances, player.game.textOf(player.card('iced_tea'))]).toEqual([[0, 3], '']);
  });
});

describe('the hint beside a revealed element', () => {
  const open = async (options: FixtureOptions = {}) => {
    // The options come last and replace whole fields: passing currencies with only hint_ticket
    // also drops the 100 coins given here.
    await start({ discovered: ['black_tea'], currencies: { soft_currency: 100 }, ...options });
    // Marks the element as revealed directly, so the test still has all its cards when the hint
    // opens.
    player.world.data.playerStateModel.markLockedElementRevealed('iced_tea');
    player.world.data.savePlayerState();
    await player.game.run(0.1);
    // A hold of 0.6 seconds counts as a long press and opens the hint instead of acting as a tap.
    await player.game.hold(player.card('iced_tea'), 0.6);
    await player.game.run(0.6);
  };
  // Looks the node up at each call, as the materials may be drawn anew after one is revealed.
  const material = (index: number) => player.game.find('layoutNode').children[index]!;
  const pick = (index: number) => player.tap(material(index));

  it('uses, reveals and buys what the element is made of', async () => {
    await open();
    expect(player.readsDialog('elementUnlockHint')).toBe('冰红茶 红茶 + 冰 + ? x1');
    await pick(0);
    // The second pick of the same material must not fill another slot.
    await pick(0);
    expect(player.board.getSelectedInputIds()).toEqual(['black_tea']);
    await pick(2);
    expect(player.readsDialog('commonDialog')).toContain('是否消耗配方卡 x1 揭示一个合成材料？');
    await player.tap('sureBtn');
    expect(player.readsDialog('elementUnlockHint')).toBe('冰红茶 红茶 + 冰 + 糖');
    // The same place now does something else: the first pick revealed the sugar for a card, this
    // one buys it.
    await pick(2);
    await player.tap('sureBtn');
    // The sugar cost 100 - 40 = 60 coins, and revealing it took one of the three cards.
    expect([player.balances, owns('sugar')]).toEqual([[40, 2], true]);
  });

  it('lies below the offer of more cards', async () => {
    await open({ currencies: { hint_ticket: 0 } });
    await pick(2);
    await player.tap('sureBtn');
    // Names the whole path, since the hint below may have a closeBtn of its own. Closing the offer
    // must leave the hint open and unchanged.
    await player.tap('resourceSupplementDialog/Panel/closeBtn');
    expect([player.readsDialog('resourceSupplementDialog'), player.readsDialog('elementUnlockHint')]).toEqual([
      null,
      '冰红茶 红茶 + 冰 + ? x1',
    ]);
  });
});

it('a dialog that cannot be loaded is told', async () => {
  await start({});
  const broken = brokenPrefab('elementDetailDialog');
  // Puts a broken prefab in the dialog's place before it is first asked for, so that loading it
  // fails.
  player.game.addAsset('gameBundle', 'prefab/battle/elementDetailDialog', 'prefab', broken);
  await player.game.hold(player.card('water'), 0.6);
  await player.game.run(0.3);
  expect(player.news()).toContain('元素详情界面资源缺失，请稍后再试');
  // The failure is told once, not again by each layer that it passes through.
  expect(player.world.payloadsOf(GameEvent.UI_TIP_REQUESTED)).toHaveLength(1);
});
