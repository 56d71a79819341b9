/*
 * Runs the counter's orders, schools, signatures and decor through the service object on a small
 * test bar. A typical test opens a bar with chosen discoveries, tables or coins, may plant a raw
 * record in the phase2Bar section, acts, and then compares replies, coins and the loaded state.
 * Tests depend on a fixed calendar that starts on 2025-06-16, and moveTo(17) brings the next day,
 * when daily limits start again. Orders are drawn from a hash of date and counts, so they repeat
 * exactly from run to run.
 */
import { afterEach, describe, expect, it } from 'vitest';
import { SAVE_FAILED_MESSAGE } from '../../data/tryChange';
import { GameEvent } from '../../event/GameEvent';
import { BarFeatureUnlockService } from '../journal/BarFeatureUnlockService';
import { getAdRuleInfo } from '../shared/adQuota';
import { hashString } from '../shared/hashString';
import type { FixtureOptions } from '../testing/FixtureWorld';
import { dishTags, elementRow, recipeRow } from '../testing/fixtureTables';
import { BASICS, DRINKS, SmallBar, smallBarTables } from '../testing/smallBar';
import type { CounterOrder } from './counterState';
import { featureDrink, readShownSignature } from './featuredDrink';
import { criteriaSignature, generateCraftableOrder } from './orderGeneration';
import { Phase2BarService as Counter } from './Phase2BarService';
import { matchesFlavorBuffDish } from './schools';

/**
 * Shared by the helpers and the closing hook, so each test has to open its own bar before it
 * touches the counter.
 */
let bar: SmallBar;
afterEach(() => bar.close());

/**
 * Unlocks every feature after opening, since a settlement pays orders, schools and signatures only
 * when their features are unlocked. The test of locked features opens its bar directly to avoid
 * this.
 */
async function open(options?: FixtureOptions): Promise<void> {
  bar = await SmallBar.open(options);
  BarFeatureUnlockService.setGmForceUnlockAll(true);
}

const settle = (id: string, isNew = false) => Counter.settleCraftForPhase2(id, isNew);
/**
 * Crafts the first discovered drink that fits the active order, so a test can complete orders
 * without knowing which one was drawn. An order with at least one discovered match must exist,
 * otherwise there is no first hint to read.
 */
const serve = (isNew = false) =>
  settle(Counter.findMatchingOrderHints(Counter.ensureActiveOrder()).discoveredHints[0]!.dishId, isNew);

describe('orders', () => {
  it('are drawn from the pairs of tags in the order of the tables, then from six single ones', async () => {
    await open();
    // The sequence matters as much as the content, because a draw is an index into this list.
    // Moving, adding or dropping one entry changes which order players get for the same date and
    // count.
    const pool = [
      ...['tea+brew', 'tea+afternoon_tea', 'brew+afternoon_tea', 'tea+summer_cool', 'brew+summer_cool'],
      ...['coffee+bitter', 'coffee+morning', 'bitter+morning', 'coffee+night_bar', 'bitter+night_bar', 'fruit+daily'],
      ...['tea', 'brew', 'afternoon_tea', 'summer_cool', 'coffee', 'bitter'],
    ];
    for (let count = 0; count < 60; count++) {
      const { criteria, baseCoins } = generateCraftableOrder('2025-06-16', count, 0)!;
      // Eleven pairs and six single tags make 17 entries, so a hash of 20 would give 20 % 17 = 3,
      // which is 'tea+summer_cool' and pays 55 coins.
      const wish = pool[hashString(`counter:2025-06-16:${count}:0`) % pool.length]!;
      expect([criteria.map(({ value }) => value).join('+'), baseCoins]).toEqual([wish, wish.includes('+') ? 55 : 45]);
    }
  });

  it.each([
    ['微醺夜吧', { dining_scene_tag: 'night_bar' }],
    ['发酵醇酿', { cooking_tag: 'ferment' }],
  ])('for %s come from grown-ups, the others from the young too', async (label, tags) => {
    // The cold brew's own row is taken out before the new one goes in, so the drink carries only
    // the tags under test.
    const others = smallBarTables.dish_context_tags!.filter(({ dish_id }) => dish_id !== 'cold_brew');
    const dish_context_tags = [...others, dishTags('cold_brew', { cuisine_domain: 'coffee', ...tags })];
    await open({ tables: { dish_context_tags } });
    const orders = Array.from({ length: 300 }, (_, count) => generateCraftableOrder('2025-06-16', count, 0)!);
    // Personas of high-school or teenage guests, taken either from orders whose quote names the
    // adult label or from those whose quote does not.
    const young = (isForAdults: boolean) =>
      orders
        .filter(({ quote }) => quote.includes(label) === isForAdults)
        .filter(({ guestPersona }) => /高中生|少年/.test(guestPersona));
    expect(young(true)).toEqual([]);
    // Both young personas must turn up among the other orders. Without this check the empty list
    // above could simply mean that the draw never yields a young guest.
    expect(new Set(young(false).map(({ guestPersona }) => guestPersona)).size).toBe(2);
  });

  it('of the young are met without alcohol, and only so', async () => {
    // Shares the bitter flavour with the coffee but is the only drink here tagged warm_cozy. The
    // first lets it compete for an ordinary order, the second makes an order that nothing else can
    // meet.
    const irishCoffee = { cuisine_domain: 'spirits', flavor_tag: 'bitter', dining_scene_tag: 'warm_cozy' };
    await open({
      discovered: [...BASICS, ...DRINKS, 'irish_coffee'],
      tables: {
        elements: [...smallBarTables.elements!, elementRow('irish_coffee', '爱尔兰咖啡', 'dish')],
        recipes: [recipeRow('irish_coffee', 'fire', 'lemon'), ...smallBarTables.recipes!],
        dish_context_tags: [...smallBarTables.dish_context_tags!, dishTags('irish_coffee', irishCoffee)],
      },
    });
    const fitting = (order: CounterOrder) =>
      Counter.findMatchingOrderHints(order, 9).discoveredHints.map(({ dishId }) => dishId);
    const orders = Array.from({ length: 300 }, (_, count) => generateCraftableOrder('2025-06-16', count, 0)!);
    // Collects every drink that would be accepted, split by the age of the guest, over all 300
    // draws.
    const served = { young: new Set<string>(), grown: new Set<string>() };
    for (const order of orders) {
      const drinks = fitting(order);
      // A drawn order that no discovered drink fits would leave the player stuck.
      expect(drinks).not.toEqual([]);
      for (const id of drinks) served[/高中生|少年/.test(order.guestPersona) ? 'young' : 'grown'].add(id);
    }
    // Checks both directions: young guests still accept every ordinary drink, and grown-ups accept
    // those plus the Irish coffee. A filter that was too strict would fail here as well as one
    // that was too loose.
    expect([served.young, served.grown]).toEqual([new Set(DRINKS), new Set([...DRINKS, 'irish_coffee'])]);

    // Plants an order from a high-school guest straight into the record, so the age rule is tested
    // on stored orders and not just on freshly drawn ones.
    const ask = (value: string, field: string) =>
      bar.remember('phase2Bar', {
        activeOrder: { orderId: 'old', guestPersona: '放学的高中生', criteria: [{ field, value }], baseCoins: 45 },
      });
    ask('bitter', 'flavor_tag');
    // The Irish coffee is bitter too, yet it earns nothing and leaves the order open. The coffee
    // crafted next can therefore still collect the 45 coins.
    expect([settle('irish_coffee'), settle('coffee').counterOrderRewardCoins]).toEqual([{}, 45]);
    ask('warm_cozy', 'dining_scene_tag');
    // Only the Irish coffee is warm_cozy and this guest may not have it, so the stored order
    // counts as impossible and a new one takes its place.
    expect(Counter.ensureActiveOrder()?.orderId).not.toBe('old');
  });

  it('take any drink at hand where none has tags', async () => {
    // Without any tag rows there is nothing to build criteria from, which forces the open order.
    await open({ discovered: ['water', 'leaf', 'lemon'], tables: { dish_context_tags: [] } });
    const order = Counter.ensureActiveOrder();
    expect(order).toMatchObject({
      criteria: [],
      baseCoins: 45,
      fallbackDishIds: ['tea', 'lemonade'],
      quote: expect.stringContaining('随便帮我调一杯'),
    });
    // Tea and lemonade can both be made but are not discovered yet, so they are counted and not
    // named.
    expect(Counter.findMatchingOrderHints(order)).toEqual({ discoveredHints: [], undiscoveredCraftableCount: 2 });
    // Coffee is not among the fallback drinks and is refused. Tea pays 45 for the order plus 30
    // for the discovery, 75 in all.
    expect([settle('coffee'), settle('tea', true).counterOrderRewardCoins]).toEqual([{}, 75]);
  });

  it('are stored silently, and replaced when the player can no longer make them', async () => {
    await open();
    // Deliberately incomplete: the guest and the tag's label are missing and 10 coins lie below
    // the minimum of 30. Reading has to fill in the first two and raise the third.
    const stored = { orderId: 'old', criteria: [{ field: 'cuisine_domain', value: 'coffee' }], baseCoins: 10 };
    bar.remember('phase2Bar', { activeOrder: stored });
    expect(Counter.ensureActiveOrder()).toMatchObject({
      orderId: 'old',
      baseCoins: 30,
      guestPersona: '吧台熟客',
      criteria: [{ label: '咖啡' }],
    });
    // Without the bean no coffee drink can be made any more, so the stored order becomes
    // impossible.
    bar.world.data.discoveryModel.remove('bean');
    const order = Counter.ensureActiveOrder();
    // The replacement must be in the save as well as in the reply, otherwise each look at the
    // counter would have to draw it again.
    expect([order?.orderId, Counter.loadState().activeOrder]).toEqual(['co_2025-06-16_0_0', order]);
    // Merely looking at the counter may store an order, but it must not announce a change to the
    // journal.
    expect(bar.world.payloadsOf(GameEvent.BAR_JOURNAL_UPDATED)).toEqual([]);
  });

  it('are shown but not stored between a full reset and the restart', async () => {
    await open();
    bar.world.data.resetAllGameData();

    // The order is still returned for display, while the section stays null, so the reset is not
    // undone by a screen that happens to read the counter.
    expect([Counter.ensureActiveOrder()?.orderId, bar.world.data.getOtherExtensionData('phase2Bar')]).toEqual([
      'co_2025-06-16_0_0',
      null,
    ]);
  });

  it('are none while the player can make nothing, and the free change is kept', async () => {
    await open({ discovered: ['water'] });

    // The refused change must not use up the day's free one, hence the remaining 1.
    expect([
      Counter.ensureActiveOrder(),
      Counter.rerollActiveOrder().message,
      Counter.getRemainingOrderRerolls(),
    ]).toEqual([null, '暂无更多可接暗号单', 1]);
  });

  it('pay with the decor and for a discovery; the third in a row, across days, pays a card', async () => {
    await open();
    const criteria = [
      { field: 'cuisine_domain', value: 'coffee' },
      { field: 'dining_scene_tag', value: 'morning' },
    ];
    // Owned but not placed anywhere, which is enough to raise the pay.
    const ownedDecorIds = ['decor_ceiling_neon', 'decor_left_lantern', 'decor_mat_menu'];
    bar.remember('phase2Bar', {
      ownedDecorIds,
      orderStreakCount: 1,
      activeOrder: { orderId: 'o', guestPersona: '客人', criteria, baseCoins: 55 },
    });
    // Cold brew is a coffee but lacks the morning tag, and a drink has to carry both tags of a
    // pair.
    expect(settle('cold_brew')).toEqual({});
    // The decor raises the base from 55 to 63, and the discovery bonus of 30 is added afterwards
    // without a decor share, giving 93. No card yet, as the streak goes from 1 to 2.
    expect(settle('coffee', true)).toEqual({
      counterOrderRewardCoins: 93,
      counterOrderNewDiscoveryBonus: 30,
      counterOrderTicketReward: 0,
      counterOrderGuestTitle: '客人',
    });
    // The next order is drawn within the same settlement, and the 1 in its id is the number of
    // orders completed that day.
    expect([bar.coins, Counter.loadState().activeOrder?.orderId]).toEqual([93, 'co_2025-06-16_1_0']);
    bar.moveTo(17);
    // The third order in a row falls on the next day and still pays the card, so the streak is not
    // a daily value.
    expect([serve().counterOrderTicketReward, bar.cards]).toEqual([1, 1]);
    // The daily count has started again at 1 and the streak is back at 0, while the total keeps
    // both orders.
    expect(Counter.loadState()).toMatchObject({
      completedOrdersToday: 1,
      orderStreakCount: 0,
      totalOrdersCompleted: 2,
    });
  });

  it('end after five, and after two more for adverts', async () => {
    await open();
    for (let i = 0; i < 5; i++) serve();
    // With the five orders used up, no drink that would otherwise fit earns anything.
    expect([Counter.ensureActiveOrder(), DRINKS.map((id) => settle(id))]).toEqual([null, DRINKS.map(() => ({}))]);
    expect(Counter.rerollActiveOrder().message).toBe('今日暗号接单额度已用完，看广告加单或明天再来~');
    expect([1, 2, 3].map(() => Counter.grantExtraOrderAd().ok)).toEqual([true, true, false]);
    // The refused third advert adds neither an order nor a use, so both numbers stay at 2.
    expect([Counter.getRemainingOrdersToday(), getAdRuleInfo('ad_counter_order_extra').usedToday]).toEqual([2, 2]);
    expect(serve().counterOrderRewardCoins).toBeGreaterThan(0);
  });

  it('are changed once a day, for other tags', async () => {
    await open();
    // Each day allows just one change, so thirty days give thirty separate draws on which the tags
    // must differ.
    for (let day = 1; day <= 30; day++) {
      bar.moveTo(day);
      const first = Counter.ensureActiveOrder();
      const { order } = Counter.rerollActiveOrder();
      expect(criteriaSignature(order?.criteria)).not.toBe(criteriaSignature(first?.criteria));
      // The second attempt fails but still returns the order now open, so the caller has something
      // to show.
      expect(Counter.rerollActiveOrder()).toEqual({ ok: false, order, message: '今日免费换单次数已用完' });
    }
  });

  it('and the other bonuses pay nothing while their features are locked', async () => {
    // Opened without the forced unlock. A school and a featured drink are set all the same, so
    // that only the locked features can hold the payment back.
    bar = await SmallBar.open();
    Counter.setActiveFlavorBuff('warm_brew');
    featureDrink('tea');
    expect([DRINKS.map((id) => settle(id)), bar.coins]).toEqual([DRINKS.map(() => ({})), 0]);
  });
});

describe('schools', () => {
  // The last two rows must match nothing: banquet_star works on parties and not on drinks, and
  // 'constructor' is a name that plain objects inherit, which a careless table lookup would find.
  it.each([
    ['iced_chill', ['iced_tea', 'cold_brew']],
    ['warm_brew', ['tea', 'iced_tea', 'coffee', 'cold_brew']],
    ['sweet_fruit', ['lemonade', 'lemon_tea']],
    ['banquet_star', []],
    ['constructor', []],
  ])('%s takes drinks by their tags or names', async (school, drinks) => {
    await open();
    expect([...DRINKS, 'lemon_tea'].filter((id) => matchesFlavorBuffDish(id, school))).toEqual(drinks);
  });

  it('pay five cups a day, are locked by the first, and stay chosen', async () => {
    await open();
    Counter.setActiveFlavorBuff('warm_brew');
    // No cup has been paid yet, so the choice is still free.
    expect(Counter.setActiveFlavorBuff('sweet_fruit').ok).toBe(true);
    // The sixth cup leaves the member out altogether instead of reporting 0.
    expect([1, 2, 3, 4, 5, 6].map(() => settle('lemon_tea').flavorBuffCoins)).toEqual([15, 15, 15, 15, 15, undefined]);
    expect(Counter.setActiveFlavorBuff('warm_brew').message).toBe(
      '今日流派已触发收益并锁定为【🍓 果香甜品流】，明日 0 点可重选~',
    );
    // Choosing the locked school again is accepted, as nothing changes. The 75 coins are five cups
    // at 15.
    expect([Counter.setActiveFlavorBuff('sweet_fruit').ok, bar.coins]).toEqual([true, 75]);
    bar.moveTo(17);
    // The lock ends with the day, but the school itself needs no new choice.
    expect([Counter.isFlavorBuffLockedToday(), settle('lemon_tea').flavorBuffCoins]).toEqual([false, 15]);
  });

  it('of the party add points, and only that one is locked by a party', async () => {
    await open();
    // The sequence is needed: iced_chill leaves the day unlocked, whereas after banquet_star no
    // other school could be chosen.
    for (const [school, bonusScore] of [
      ['iced_chill', 0],
      ['banquet_star', 5],
    ] as const) {
      Counter.setActiveFlavorBuff(school);
      Counter.lockFlavorBuffOnBanquetSubmit();
      expect([Counter.getBanquetFlavorBuffBonus().bonusScore, Counter.isFlavorBuffLockedToday()]).toEqual([
        bonusScore,
        bonusScore > 0,
      ]);
    }
  });
});

describe('signatures', () => {
  // The unknown tagline is intended and must fall back to the first one, t1.
  const save = (baseDrinkId: string, more: object = {}) =>
    Counter.createOrUpdateSignature({
      baseDrinkId,
      flavorStyleId: '',
      prefixId: 'moon_ice',
      taglineId: 'nonsense',
      ...more,
    });
  const featured = () => Counter.getFeaturedSignature()?.baseDrinkId;

  it('are three at most, of discovered drinks, and one of them is featured', async () => {
    await open();
    expect([save(' ').message, save('syrup').message]).toEqual([
      '请先选择一款已解锁的基底饮品',
      '只能选用图鉴中已解锁的饮品调制招牌',
    ]);
    const first = save('tea', { setAsFeatured: false }).signature!;
    const second = save('coffee', { setAsFeatured: false }).signature!;
    // The first signature is featured although it asked not to be, because the bar always features
    // one when it has any. Array items are evaluated in turn, so this is read before the lemonade
    // is saved.
    expect([featured(), first.taglineId, save('lemonade').message]).toEqual([
      'tea',
      't1',
      '已保存招牌特调【月光碎冰 · 柠檬水】！',
    ]);
    expect(save('iced_tea').message).toBe('最多保留 3 款招牌特调，可先删掉旧配方再新建~');
    // A later clock lets the next check tell a kept creation time from a new one.
    bar.moveTo(17);
    // Passing an existing id edits that signature in place, so the limit of three does not stand
    // in the way.
    expect(save('iced_tea', { id: first.id }).signature).toMatchObject({
      id: first.id,
      createdAtMs: first.createdAtMs,
    });
    // Once the featured signature is deleted, the first one left takes over, and a deleted id can
    // no longer be featured.
    expect([Counter.deleteSignature(first.id), featured(), Counter.setFeaturedSignature(first.id)]).toEqual([
      true,
      'coffee',
      false,
    ]);
    expect(Counter.buildSignatureShareSummary(second, '店长').split('\n')[2]).toBe(
      '镇店招牌：月光碎冰 · 黑咖啡（冰雾气泡）',
    );
    // A signature whose drink is no longer known is dropped when the record is read, which leaves
    // only the lemonade.
    bar.world.data.discoveryModel.remove('coffee');
    expect([featured(), Counter.getSignatureList().length]).toEqual(['lemonade', 1]);
  });

  it('pay for the first cup and the first share of a day', async () => {
    await open({ discovered: [...BASICS, 'lemon_tea'] });
    save('lemon_tea');
    // Gives craft, share, craft, share for one day, so the second pair shows that both bonuses are
    // paid once.
    const day = () =>
      [1, 2].flatMap(() => [settle('lemon_tea').signatureBonusCoins, Counter.claimDailyShareBonus().coins]);
    expect(day()).toEqual([25, 20, undefined, 0]);
    bar.moveTo(17);
    // Two days at 25 + 20 make 90 coins, which also proves that no order or school paid along the
    // way.
    expect([day(), bar.coins]).toEqual([[25, 20, undefined, 0], 90]);
  });

  it('keep their own recipe when newer drinks have pushed them out of the choice', async () => {
    // Enough drinks for the oldest, drink0, to fall outside the choice offered to the player.
    const ids = Array.from({ length: 33 }, (_, i) => `drink${i}`);
    const tables = {
      elements: ids.map((id) => elementRow(id, id, 'dish')),
      recipes: ids.map((id) => recipeRow(id, 'water', `${id}_base`)),
    };
    await open({ tables, discovered: ids });
    expect(readShownSignature()).toMatchObject({
      isSaved: false,
      drink: { elementId: 'drink32' },
      next: { elementId: 'drink31' },
    });
    featureDrink('drink0');
    // The shown drink must still have its own inputs. As it has no place in the choice, the next
    // one is the newest, drink32.
    expect(readShownSignature()).toMatchObject({
      drink: { inputs: ['water', 'drink0_base'] },
      next: { elementId: 'drink32' },
    });
  });
});

describe('decor', () => {
  it('costs its price once, takes its slot, and counts wherever it is', async () => {
    // One coin short of everything tried: the bulb and the chime together cost 500 and leave 119,
    // while the coaster costs 120. Trying to buy the bulb again takes nothing.
    await open({ currencies: { soft_currency: 619 } });
    const buy = (id: string) => Counter.purchaseDecor(id).message;
    expect([
      buy('decor_ceiling_bulb'),
      buy('decor_ceiling_chime'),
      buy('decor_ceiling_bulb'),
      buy('decor_mat_coaster'),
      buy('constructor'),
    ]).toEqual([
      '购入并摆上【暖黄小串灯】！舒适度 +15（现 15）',
      '购入并摆上【云端玻璃风铃】！舒适度 +35（现 50）',
      '已拥有【暖黄小串灯】，可直接点击摆放',
      '金币不足！需要 120 金币（当前 119 金币）',
      '未找到该吧台摆件',
    ]);
    expect(Counter.getDecorSummary().equippedBySlot).toEqual({ ceiling: 'decor_ceiling_chime' });
    // The bulb goes up, then comes down again, and the menu is refused because it was never
    // bought.
    expect(
      ['decor_ceiling_bulb', 'decor_ceiling_bulb', 'decor_mat_menu'].map((id) => Counter.toggleEquipDecor(id).equipped),
    ).toEqual([true, false, false]);
    await bar.world.restart();
    // Nothing is on display any more, yet the comfort is still 15 + 35 = 50, since it is owning
    // that counts.
    expect(Counter.getDecorSummary()).toMatchObject({
      currentCoins: 119,
      comfortScore: 50,
      orderCoinBonusPercent: 5,
      nextTier: { comfort: 80 },
    });
    expect(Counter.getDecorSummary().equippedBySlot).toEqual({});
  });

  it('stands only on its own slot, and only when owned', async () => {
    await open();
    // One fault per slot: an owned piece in the wrong place, a piece that is not owned, and one
    // valid entry that must survive.
    const equippedDecorBySlot = {
      ceiling: 'decor_mat_menu',
      counter_left: 'decor_left_vase',
      counter_mat: 'decor_mat_menu',
    };
    bar.remember('phase2Bar', { ownedDecorIds: ['decor_mat_menu', 'decor_mat_menu', 'gone'], equippedDecorBySlot });
    // The menu's 35 counts once although it is listed twice, and the unknown 'gone' adds nothing.
    expect(Counter.getDecorSummary().comfortScore).toBe(35);
    expect(Counter.getDecorSummary().equippedBySlot).toEqual({ counter_mat: 'decor_mat_menu' });
  });
});

// Every change must fail as a whole when the store refuses it. The purchase has a message of its
// own because it fails at taking the coins.
it.each<[string, () => { ok: boolean; message: string }, string]>([
  ['a purchase', () => Counter.purchaseDecor('decor_mat_coaster'), '金币扣除失败，请稍后重试'],
  ['putting decor out', () => Counter.toggleEquipDecor('decor_left_vase'), SAVE_FAILED_MESSAGE],
  [
    'a signature',
    () => Counter.createOrUpdateSignature({ baseDrinkId: 'tea', flavorStyleId: '', prefixId: '', taglineId: '' }),
    SAVE_FAILED_MESSAGE,
  ],
  ['the share bonus', Counter.claimDailyShareBonus, SAVE_FAILED_MESSAGE],
  ['an extra order', Counter.grantExtraOrderAd, SAVE_FAILED_MESSAGE],
  ['a reroll', Counter.rerollActiveOrder, SAVE_FAILED_MESSAGE],
  ['a school', () => Counter.setActiveFlavorBuff('warm_brew'), SAVE_FAILED_MESSAGE],
])('%s that cannot be stored is refused and changes nothing', async (_, act, message) => {
  // Enough coins to get past the price check, so the purchase fails only at the store.
  await open({ currencies: { soft_currency: 500 } });
  bar.remember('phase2Bar', { ownedDecorIds: ['decor_left_vase'] });
  const before = Counter.loadState();
  bar.world.isStoreFull = true;
  expect([act(), bar.coins]).toMatchObject([{ ok: false, message }, 500]);
  bar.world.isStoreFull = false;
  // The restart makes the comparison run against what was really stored and not against values
  // left in memory.
  await bar.world.restart();
  expect([Counter.loadState(), bar.coins, getAdRuleInfo('ad_counter_order_extra').usedToday]).toEqual([before, 500, 0]);
});
