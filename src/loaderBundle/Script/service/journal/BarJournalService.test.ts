import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { SAVE_FAILED_MESSAGE } from '../../data/tryChange';
import { GameEvent } from '../../event/GameEvent';
import { asRecord } from '../../model/records';
import { loadCounterState } from '../counter/counterState';
import { loadRetentionState } from '../daily/retentionState';
import { BASICS, SmallBar } from '../testing/smallBar';
import { BarJournalService as Journal } from './BarJournalService';
import { paysForRepeatedCraft, settleJournalCraft } from './craftSettlement';

let bar: SmallBar;
beforeEach(async () => {
  bar = await SmallBar.open({
    tables: {
      ad_reward_rules: [
        { ad_reward_id: 'ad_counter_order_extra', daily_limit: 0 },
        { ad_reward_id: 'ad_today_board_bonus', placement_id: ' board ', daily_limit: 1 },
      ],
    },
  });
});
afterEach(() => bar.close());

const craft = (resultId: string, ...inputIds: string[]) =>
  settleJournalCraft({ resultId, resultName: `${resultId}!`, recipeId: '', inputIds, isNewDiscovery: false });

describe('the day', () => {
  it.each([
    ['abc', 440920331],
    ['a', 468965076],
    ['', 2166136261],
    ['weather:2026-03-15:17', 1289870408],
  ])('hashes "%s"', (text, hash) => {
    expect(Journal.hashString(text)).toBe(hash);
  });

  it.each([
    [17, 'drizzle'],
    [2, 'clear'],
    [41.9, 'drizzle'],
    [-7, 'drizzle'],
    [undefined, 'clear'],
  ])('has its own weather at hour %s', (hour, weather) => {
    expect(Journal.getAutoWeatherForDay('2026-03-15', hour)).toBe(weather);
  });

  it('ends the daily counts, keeps the rest, and is not written by reading', () => {
    Journal.recordDailyAdWatched('ad_daily_fortune_reroll');
    Journal.setActiveAdvisor('zhou');
    craft('tea', 'water', 'leaf');
    bar.moveTo(17);
    expect(Journal.loadJournalState()).toMatchObject({
      dayKey: '2025-06-17',
      dailyCraftedIds: [],
      activeAdvisorId: 'zhou',
      lastSuccessMergeInputs: ['water', 'leaf'],
      recentCrafts: [{ resultId: 'tea' }],
    });
    expect(Journal.getAdRuleInfo('ad_daily_fortune_reroll').remainingToday).toBe(3);
    expect(bar.world.data.getOtherExtensionData('barJournal')).toMatchObject({ dayKey: '2025-06-16' });
  });
});

describe('stored records', () => {
  it('lose what the save no longer knows', () => {
    bar.remember('barJournal', {
      lastSuccessMergeInputs: ['water', 'sugar'],
      recentCrafts: [
        { resultId: 'syrup', inputs: ['water', 'sugar'] },
        { resultId: 'tea', inputs: ['water'] },
        { resultId: 'coffee', inputs: [' fire', 'bean'] },
      ],
      activeAdvisorId: 'constructor',
      secondaryAdvisorId: 'ale',
    });
    expect(Journal.loadJournalState()).toMatchObject({
      lastSuccessMergeInputs: [],
      recentCrafts: [{ resultId: 'coffee', resultName: '黑咖啡', inputs: ['fire', 'bean'] }],
      activeAdvisorId: '',
      secondaryAdvisorId: 'ale',
    });
  });

  it.each([
    ['barJournal', Journal.loadJournalState],
    ['phase2Bar', loadCounterState],
    // What a later version has added to a single record stays.
    ['v11Retention', loadRetentionState, 'legacyUpgradeGift'],
  ])('of %s load empty whatever stands in their members', (section, load, record = '') => {
    const empty: Record<string, unknown> = { ...load() };
    // With zeros, since any other number would be a proper count for an id of that name.
    const hostile = { toString: 0, valueOf: 0 };
    for (const value of [hostile, [hostile], null]) {
      const members = Object.keys(empty).filter((name) => name !== 'dayKey' && !/Claimed$|Locked$/.test(name));
      bar.remember(section, Object.fromEntries(members.map((name) => [name, value])));
      const kept = record && value === hostile ? { [record]: { ...asRecord(empty[record]), ...hostile } } : {};
      expect(load()).toEqual({ ...empty, ...kept });
    }
  });
});

describe('advert quotas', () => {
  it.each([
    ['ad_today_board_bonus', 'board', 1],
    ['ad_counter_order_extra', 'rewarded_counter_order_extra', 2],
    [' ad_unknown ', 'rewarded_unknown', 999999],
    ['constructor', 'constructor', 999999],
  ])('of %s come from the table, else from the built-in rule', (id, placementId, dailyLimit) => {
    expect(Journal.getAdRuleInfo(id)).toMatchObject({
      placementId,
      dailyLimit,
      usedToday: 0,
      remainingToday: dailyLimit,
    });
  });

  it('count beyond the limit', () => {
    Journal.recordDailyAdWatched('ad_today_board_bonus');
    expect(Journal.canWatchDailyAd('ad_today_board_bonus')).toBe(false);
    expect(Journal.recordDailyAdWatched('ad_today_board_bonus')).toMatchObject({ usedToday: 2, remainingToday: 0 });
  });
});

describe('a craft', () => {
  it('moves to the front when it is made again in any order; the journal keeps ten', () => {
    craft('tea', 'water', 'leaf');
    craft('tea', 'ice', 'leaf');
    craft('tea', 'leaf', 'water');
    const inputs = () => Journal.loadJournalState().recentCrafts.map((entry) => entry.inputs.join('+'));
    expect(inputs()).toEqual(['leaf+water', 'ice+leaf']);
    for (let i = 0; i < 9; i++) craft('coffee', 'bean', `other${i}`);
    expect([inputs().length, inputs().at(-1)]).toEqual([10, 'leaf+water']);
    expect(['tea', 'lemonade'].map(Journal.isFreshlyCraftedToday)).toEqual([true, false]);
  });

  it('is hot by its tags or its recipe, unless its name is cold', () => {
    expect(['tea', 'coffee', 'iced_tea', 'lemonade', ''].map(Journal.isHotDrinkElement)).toEqual([
      true,
      true,
      false,
      false,
      false,
    ]);
  });

  it('earns three tips a day for hot drinks in the drizzle', () => {
    expect(craft('tea', 'water', 'leaf')).toEqual({});
    bar.moveTo(16, 15);
    expect(craft('iced_tea', 'ice', 'leaf')).toEqual({});
    const tips = [1, 2, 3, 4].map(() => [
      paysForRepeatedCraft('tea'),
      craft('tea', 'water', 'leaf').weatherHotBonusCoins,
    ]);
    expect(tips).toEqual([
      [true, 15],
      [true, 15],
      [true, 15],
      [false, undefined],
    ]);
    expect(bar.coins).toBe(45);
  });

  it('of the claimed fortune pays once, with what the advisors add; the party bonus stays', () => {
    Journal.setActiveAdvisor('duoduo');
    Journal.setActiveAdvisor('xiaoxia', 'secondary');
    bar.remember('dailyFortune', { candidateId: 'tea', claimed: false });
    expect(craft('tea', 'water', 'leaf')).toEqual({});
    bar.remember('dailyFortune', { candidateId: 'tea', claimed: true });
    expect(craft('tea', 'water', 'leaf')).toEqual({ fortuneRecraftBonusCoins: 85, fortuneDrinkName: 'tea!' });
    expect(craft('tea', 'water', 'leaf')).toEqual({});
    expect([bar.coins, Journal.getBanquetPhase1Bonus(['coffee', 'tea']).totalBonus]).toEqual([85, 8]);
  });
});

describe('advisors', () => {
  const seat = (primary: string, secondary = '') =>
    bar.remember('barJournal', { activeAdvisorId: primary, secondaryAdvisorId: secondary });
  const seated = () => [Journal.getPrimaryAdvisorSpec()?.guestId, Journal.getSecondaryAdvisorSpec()?.guestId];

  it('hold one seat at most, and leave it when seated again', () => {
    expect(['zhou', '__proto__'].map((id) => Journal.setActiveAdvisor(id))).toEqual([true, false]);
    Journal.setActiveAdvisor('zhou', 'secondary');
    expect(seated()).toEqual([undefined, 'zhou']);
    Journal.setActiveAdvisor('ale');
    Journal.setActiveAdvisor('zhou', 'secondary');
    expect(seated()).toEqual(['ale', undefined]);
  });

  it.each([
    ['weiwei', 'ale', { bean: 6, sugar: 6, fire: 6 }],
    ['linbo', 'chennainai', { bean: 8, sugar: 4, fire: 0 }],
    ['zhou', 'alin', { bean: 6, fire: 6, leaf: 0 }],
  ])('%s and %s lower prices', (primary, secondary, percents) => {
    seat(primary, secondary);
    for (const [id, percent] of Object.entries(percents))
      expect(Journal.getAdvisorPurchaseDiscountPercent(id), id).toBe(percent);
  });

  it('add up only to their caps', () => {
    seat('susu', 'ale');
    expect(Journal.getCombinedStreetIncomeBonusPercent()).toBe(12);
    seat('aqiang', 'duoduo');
    expect(Journal.getCombinedGuestCoinBonusPercent()).toBe(35);
    seat('laochen', 'alin');
    expect(Journal.getBanquetPhase1Bonus([''])).toEqual({
      totalBonus: 10,
      fortuneMatched: false,
      advisorBonus: 10,
      advisorName: '老陈 + 阿林',
    });
    seat('laochen', 'susu');
    expect(Journal.getBanquetPhase1Bonus([''])).toMatchObject({ advisorBonus: 6, advisorName: '老陈' });
  });
});

describe('milestones', () => {
  const context = { completedGuestsCount: 3, catAffinityLevel: 2 };
  const claim = (id: string) => Journal.claimMilestoneReward(id, context);

  it('pay once, and only when reached', () => {
    expect(['ms_guest_3', 'ms_guest_3', 'ms_cat_lv3', 'toString'].map((id) => claim(id).message)).toEqual([
      '达成【饮品街金字招牌】！',
      '该履历奖励已领取',
      '尚未达成目标条件',
      '未找到该履历成就',
    ]);
    expect([bar.coins, bar.cards]).toEqual([150, 2]);
  });

  it('stay open when the claim cannot be stored', async () => {
    bar.world.isStoreFull = true;
    expect(claim('ms_guest_1')).toEqual({ ok: false, coins: 0, hintTickets: 0, message: SAVE_FAILED_MESSAGE });
    expect([bar.coins, bar.world.payloadsOf(GameEvent.BAR_JOURNAL_UPDATED)]).toEqual([0, []]);
    bar.world.isStoreFull = false;
    await bar.world.restart();
    expect([claim('ms_guest_1').ok, bar.coins]).toEqual([true, 100]);
  });

  it('count only parties of the highest rank', () => {
    for (const rank of ['甲', ' ss', 'S', '乙', 'A', '']) Journal.recordBanquetResult(rank);
    expect(Journal.loadJournalState().banquetHighRankCount).toBe(3);
  });

  it('show a title only while it is unlocked', () => {
    Journal.equipTitle(' t ');
    expect(
      [true, false].map((unlocked) => Journal.getEquippedTitleLabel([{ id: 't', label: '称号', unlocked }])),
    ).toEqual(['称号', '见习吧台主理人']);
  });
});

it('lists what can be discovered now, and with one more element: first what is for sale', () => {
  bar.world.data.discoveryModel.hydrate([...BASICS, 'coffee']);
  const { craftableNow, oneMissing } = Journal.findQuickCraftCandidates(3);
  expect(craftableNow.map(({ resultId }) => resultId)).toEqual(['tea', 'iced_tea', 'cold_brew']);
  expect(oneMissing).toMatchObject([
    { resultName: '糖水', missingInputIds: ['sugar'], missingPurchasablePrice: 60 },
    { inputNames: ['清茶', '柠檬'], missingInputIds: ['tea'], missingPurchasablePrice: 0 },
  ]);

  bar.world.data.discoveryModel.hydrate(['fire']);
  expect(Journal.findQuickCraftCandidates()).toMatchObject({ craftableNow: [], oneMissing: [{ resultId: 'coffee' }] });
});
