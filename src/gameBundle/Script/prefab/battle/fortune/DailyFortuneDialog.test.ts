import { PlatformManager } from '@loader/channel/PlatformManager';
import { drawDailyFortune } from '@loader/service/fortune/dailyFortune';
import { loadFortuneRecord } from '@loader/service/fortune/fortuneRecord';
import { setActiveAdvisor } from '@loader/service/journal/setActiveAdvisor';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { Diarist } from '../journal/testing/Diarist';
import { DailyDrinkFortuneView } from './DailyDrinkFortuneView';
import { describeDrink } from './fortuneTexts';

let player: Diarist;
let tips: string[];
let view: DailyDrinkFortuneView;

beforeEach(async () => {
  player = await Diarist.start();
  tips = [];
  view = new DailyDrinkFortuneView({
    hostNode: player.board.node,
    showTip: (text) => tips.push(text),
    onQuickFillRecipe: (ids, name) => player.board.quickFillInputs(ids, name),
  });
});
afterEach(() => player.leave());

async function open(): Promise<void> {
  void view.openModal();
  await player.wait();
}

it('is taken, then fills the slots, and has only its closing button left once it has paid', async () => {
  // adds 10 coins
  setActiveAdvisor('xiaoxia');
  const { candidate, tags } = drawDailyFortune();
  await open();
  expect(player.reads('dailyFortuneDialog')).toContain(
    `6月16日 · 午后饮品签 【${tags.grade}】 ${tags.luckTag} ${candidate!.name}`,
  );
  expect(player.sees('QuickFillBtn')).toBe(false);
  await player.tap('ClaimBtn');
  expect([player.sees('dailyFortuneDialog'), tips]).toEqual([
    false,
    [`已收下今日【${candidate!.name}】饮签！今日亲手重调此杯 +70金币，派对摆盘 +8分~`],
  ]);
  await open();
  await player.tap('QuickFillBtn');
  expect(await player.mixSlots()).toBe(70);
  await open();
  expect([player.sees('QuickFillBtn'), player.sees('RerollBtn'), player.game.find('ClaimBtn').x]).toEqual([
    false,
    false,
    0,
  ]);
  expect(player.reads('Status')).toBe('★ 今日首杯重调奖已落袋！派对摆盘依然 +8分');
  await player.tap('ClaimBtn');
  expect([player.sees('dailyFortuneDialog'), tips.length]).toEqual([false, 1]);
});

it('is drawn again once for free and three times for adverts, one advert at a time', async () => {
  const adverts = player.allowAdverts();
  await open();
  await player.tap('RerollBtn');
  for (const left of [3, 2, 1]) {
    expect([player.reads('AdRerollBtn'), player.reads('DrinkName')]).toEqual([
      `看广告换签 (${left})`,
      drawDailyFortune().candidate!.name,
    ]);
    await player.tap('AdRerollBtn');
    await player.tap('AdRerollBtn');
    adverts.at(-1)!(true);
    await player.wait();
  }
  expect([adverts.length, player.reads('RerollBtn'), player.canTap('RerollBtn')]).toEqual([3, '今日已换满', false]);
  expect(player.game.find('dailyFortuneDialog/Panel').scaleX).toBe(1);
});

it('stays as it is without adverts, when one fails, and when one ends after the card has gone', async () => {
  await open();
  await player.tap('RerollBtn');
  expect(player.canTap('AdRerollBtn')).toBe(false);
  const adverts = player.allowAdverts();
  await open();
  await player.tap('AdRerollBtn');
  adverts[0]!(false);
  await player.tap('AdRerollBtn');
  await player.tapBesidePanel();
  adverts[1]!(true);
  Object.assign(PlatformManager.instance.platform, { watchAd: () => JSON.parse('no advert') });
  await open();
  await player.tap('AdRerollBtn');
  expect([loadFortuneRecord().rerollCount, tips]).toEqual([
    1,
    ['广告暂未完整观看，保留当前饮签~', '广告暂未加载成功，保留当前饮签~'],
  ]);
});

it('turns to the new day by itself', async () => {
  await open();
  await player.tap('RerollBtn');
  await player.stayForADay();
  expect([player.reads('Subtitle'), player.reads('RerollBtn')]).toEqual(['6月17日 · 午后饮品签', '免费换一签 (1)']);
});

it("shows the new day's card instead of taking yesterday's", async () => {
  await open();
  player.beAway(13 * 60);
  await player.tap('ClaimBtn');
  expect([player.reads('Subtitle'), loadFortuneRecord().claimed, tips]).toEqual(['6月17日 · 微醺夜饮签', false, []]);
  await player.tap('ClaimBtn');
  expect(loadFortuneRecord()).toMatchObject({ day: '2025-06-17', claimed: true });
});

it('does not open when the board has gone meanwhile', async () => {
  void view.openModal();
  view.destroy();
  await player.wait();
  expect(player.game.query('dailyFortuneDialog')).toBeNull();
});

it('cuts a description only beyond 52 characters', () => {
  expect([52, 53].map((length) => describeDrink({ description_text: '茶'.repeat(length) }))).toEqual([
    '茶'.repeat(52),
    `${'茶'.repeat(50)}…`,
  ]);
});
