import { createBanquetState } from '@loader/model/FoodStreetData';
import { setActiveFlavorBuff } from '@loader/service/counter/schools';
import { setActiveAdvisor } from '@loader/service/journal/setActiveAdvisor';
import { getStreetRecord } from '@loader/service/street/openShops';
import type { StreetPlan } from '@loader/service/street/testing/buildStreet';
import { EARNING_STREET, GOOD_TABLE, makeFortuneDrink, partyTables } from '@loader/service/street/testing/partyTables';
import { passMinutes } from '@loader/service/street/testing/startStreet';
import { CAFE, LATTE, MOCHA, RED_WINE } from '@loader/service/street/testing/streetTables';
import type { FixtureOptions } from '@loader/service/testing/FixtureWorld';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { StreetVisitor } from '../testing/StreetVisitor';

const PARTY = 'foodStreetBanquetDialog';
const SCORE = 'foodStreetBanquetScoreDialog';

let host: StreetVisitor;
let startBalances: number[];

async function arrive(plan: StreetPlan = EARNING_STREET, options: FixtureOptions = {}): Promise<void> {
  host = await StreetVisitor.arrive(plan, { tables: partyTables(), ...options });
  // The street's buttons follow its shops once a second.
  await host.game.run(1.1);
  startBalances = balances();
}

afterEach(() => {
  vi.restoreAllMocks();
  host.leave();
});

const reads = (name: string) => host.game.textOf(name);
const ribbons = () => [1, 2, 3, 4].map((slot) => reads(`slot${slot}`));
const balances = () => ['fame', 'soft_currency', 'hint_ticket'].map((id) => host.world.data.getCurrency(id));
const gains = () => balances().map((amount, index) => amount - startBalances[index]!);

async function pick(...names: string[]): Promise<void> {
  for (const name of names) {
    const cells = host.game.find('dishScroll/content').children.flatMap((row) => row.children[0]!.children);
    await host.tap(cells.find((cell) => cell.active && host.game.textOf(cell).startsWith(name))!);
  }
}

async function submitGoodTable(): Promise<void> {
  await host.tap('banquetBtn');
  await pick('摩卡', '拿铁', '浓缩', '冷萃');
  await host.tap('startBanquetButton');
}

/** Whatever lies in front: rewards, then the dialog. */
async function closeDialogs(): Promise<void> {
  for (let tries = 0; tries < 5 && (host.sees(SCORE) || host.sees(PARTY)); tries++) {
    await host.game.run(1);
    host.game.tapAt(-530, 0);
    await host.game.run(0.6);
  }
}

it('is composed, submitted, rated and claimed by taps, once a day', async () => {
  await arrive();
  await submitGoodTable();
  expect([host.sees(PARTY), host.game.find('grade').opacity]).toEqual([false, 0]);
  expect(Number(reads('scoreLabel'))).toBeLessThan(83);
  await host.game.run(2);
  expect([reads('stage'), host.game.find('grade').opacity]).toEqual([expect.stringMatching(/83 乙 夏日冰饮会/), 255]);
  expect([reads('scoreItem4'), reads('reward')]).toEqual([
    '原料丰富度 13',
    '+112 ✨ 额外加赠：金币 +133 · 配方卡 ×1（双倍 ×2）',
  ]);
  expect(host.game.find('gradeBadge').color).toBe('#9563E0');

  await host.tap('normalClaimButton');
  expect([gains(), host.rewardsShown()]).toEqual([[112, 133, 1], [['fame 112', 'soft_currency 133', 'hint_ticket 1']]]);
  expect([host.canTap('normalClaimButton'), host.canTap('doubleClaimButton'), host.sees('fameRow')]).toEqual([
    false,
    false,
    true,
  ]);

  await closeDialogs();
  await host.tap('banquetBtn');
  expect([host.sees(PARTY), reads('scoreLabel'), host.sees('fameRow')]).toEqual([false, '83', false]);
  expect(await host.open(PARTY, getStreetRecord().banquet.day)).toBe(false);

  await closeDialogs();
  passMinutes(24 * 60);
  await host.tap('banquetBtn');
  expect([host.sees(PARTY), ribbons()]).toEqual([true, ['', '', '', '']]);
});

it.each([
  { days: 0, button: 'normalClaimButton', paid: [112, 133, 1] },
  { days: 1, button: 'doubleClaimButton', paid: [224, 266, 2] },
  { days: 5, button: 'normalClaimButton', paid: [112, 133, 1] },
])('pays the same on $button, and once, after a reload $days days later', async ({ days, button, paid }) => {
  await arrive();
  await submitGoodTable();
  // The street now earns nothing, so a reward that was worked out anew would be 0.
  host.world.data.saveFoodStreet({ ...getStreetRecord(), menus: {} });
  passMinutes(days * 24 * 60);
  await host.comeBack();
  await host.tap('banquetBtn');
  expect([host.sees(PARTY), reads('stage')]).toEqual([false, expect.stringMatching(/83 乙 夏日冰饮会/)]);

  startBalances = balances();
  await host.tap(button);
  host.channel.finishAdvert(true);
  expect(gains()).toEqual(paid);

  await host.comeBack();
  await host.tap('banquetBtn');
  const isOffered = host.sees(SCORE) && host.canTap(button);
  expect([gains(), isOffered, host.sees(PARTY)]).toEqual([paid, false, days > 0]);
});

it('gives three dates their three parties, each with its own tabs and lines', async () => {
  await arrive();
  const seen = [];
  for (let day = 0; day < 3; day++) {
    await host.tap('banquetBtn');
    seen.push([reads(`${PARTY}/Panel/titleNode`), reads('categoryTabNode'), host.sees('scoreRule4')]);
    await closeDialogs();
    passMinutes(24 * 60);
  }
  expect(seen).toEqual([
    ['夏日冰饮会', '全部 清爽口感 冰镇调法 鲜果入杯', true],
    ['围炉茶会', '全部 甜蜜滋味 慢火细煮 茶香入杯', false],
    ['咖啡品鉴会', '全部 苦中回甘 咖啡入杯', false],
  ]);
});

describe('the table', () => {
  it('takes each drink once, into its first gap, under the tab that it came from', async () => {
    await arrive();
    await host.tap('banquetBtn');
    await pick('珍珠奶茶', '珍珠奶茶', '冷萃');
    await host.tap('CategoryTab_2');
    expect(reads('dishScroll')).toBe('摩卡 馥芮白');
    await pick('摩卡', '馥芮白');
    await host.tap('CategoryTab_1');
    await pick('拿铁');
    expect([ribbons(), host.canTap('startBanquetButton')]).toEqual([['自由探索', '自由探索', '冰镇', '冰镇'], true]);

    await host.tap('slot2');
    expect([reads('scoreSummaryLabel'), host.canTap('startBanquetButton')]).toEqual([
      '已选 3/4 · 当前 70分（满分100）',
      false,
    ]);
    expect([reads('scoreRule1'), reads('scoreRule4')]).toEqual([
      '• 清爽口感  1/2杯    得 20/40 分',
      '✓ 原料丰富度  3/3种    得 20/20 分',
    ]);
    await pick('拿铁');
    expect([ribbons()[1], reads('dishScroll')]).toEqual(['清爽', '摩卡 已选 拿铁 已选 浓缩']);
  });

  it('is laid with one tap, and names the bonuses', async () => {
    await arrive();
    makeFortuneDrink(LATTE);
    setActiveAdvisor('zhou');
    setActiveFlavorBuff('banquet_star');
    await host.tap('banquetBtn');
    await host.tap('autoPickButton');
    expect([host.lastTip(), ribbons(), reads('scoreSummaryLabel')]).toEqual([
      '★ 已自动选出最高分搭配：预估 100分（甲）',
      ['清爽', '清爽', '清爽', '冰镇'],
      '预估 100分 · 甲（含饮签+8/顾问+3/流派+5）（奖 135 口碑）',
    ]);
    await host.tap('startBanquetButton');
    expect(reads('BanquetPhase1BonusLab')).toBe('含加分：今日饮签+8 · \n顾问小周+3');
  });

  it('cannot be laid with too few drinks', async () => {
    await arrive(EARNING_STREET, { discovered: [MOCHA, LATTE, RED_WINE] });
    await host.tap('banquetBtn');
    await host.tap('autoPickButton');
    expect(host.lastTip()).toBe('当前已解锁饮品不足 4 款，快去主吧台调制更多饮品吧~');
  });
});

it.each([
  {
    when: 'the street earns nothing',
    meddle: () => host.world.data.saveFoodStreet({ ...getStreetRecord(), menus: {} }),
    tip: '当前街区没有营业收益，给店铺上架饮品后再开派对。',
  },
  {
    when: 'the save is refused',
    meddle: () => vi.spyOn(host.world.data, 'saveFoodStreet').mockReturnValue(false),
    tip: '派对提交保存失败，请重试',
  },
  { when: 'midnight has passed', meddle: () => passMinutes(13 * 60), tip: undefined },
])('stores no party when $when', async ({ meddle, tip }) => {
  await arrive();
  await host.tap('banquetBtn');
  await pick('摩卡', '拿铁', '浓缩', '冷萃');
  meddle();
  await host.tap('startBanquetButton');
  expect([getStreetRecord().banquet.day, host.lastTip(), host.sees(PARTY)]).toEqual(['', tip, tip !== undefined]);
});

it('doubles the claim for an advert that was watched, also when the dialog has gone', async () => {
  await arrive();
  await submitGoodTable();
  await host.tap('doubleClaimButton');
  host.channel.finishAdvert(false);
  expect([gains(), host.canTap('doubleClaimButton')]).toEqual([[0, 0, 0], true]);

  await host.tap('doubleClaimButton');
  await closeDialogs();
  host.channel.finishAdvert(true);
  expect([host.sees(SCORE), host.channel.placementIds[1], host.rewardsShown()]).toEqual([
    false,
    'rewarded_party_double',
    [['fame 224', 'soft_currency 266', 'hint_ticket 2']],
  ]);
});

it('shows and pays a party that can no longer be scored as it was stored, which frees the next one', async () => {
  await arrive({ [CAFE]: {} });
  const dishes = [...GOOD_TABLE.slice(1), RED_WINE];
  const stored = { day: '1000', dishes, templateId: '围炉茶会', totalScore: 64, gradeId: '丙', reward: 77 };
  host.world.data.saveFoodStreet({ ...getStreetRecord(), banquet: createBanquetState(stored) });
  await host.tap('banquetBtn');
  expect([reads('stage'), host.sees('scoreItem1'), reads('reward')]).toEqual([
    expect.stringMatching(/64 丙 围炉茶会/),
    false,
    '+77 ✨ 每日派对加赠：金币 +114（双倍可得 +228）',
  ]);
  await host.tap('normalClaimButton');
  await closeDialogs();
  await host.tap('banquetBtn');
  expect([gains(), host.sees(PARTY)]).toEqual([[77, 114, 0], true]);
});
