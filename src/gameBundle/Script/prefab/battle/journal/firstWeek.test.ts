import { loadCounterState } from '@loader/service/counter/counterState';
import { getAdaptiveOrderCountToday } from '@loader/service/daily/adaptiveOrders';
import { BarFeatureUnlockService } from '@loader/service/journal/BarFeatureUnlockService';
import { BAR_FEATURE_SPECS } from '@loader/service/journal/barFeatureSpecs';
import { elementRow } from '@loader/service/testing/fixtureTables';
import { BASICS, smallBarTables } from '@loader/service/testing/smallBar';
import { afterEach, expect, it } from 'vitest';
import { Diarist } from './testing/Diarist';

let player: Diarist;
afterEach(() => player.leave());

const openFeatures = () => BAR_FEATURE_SPECS.filter(({ id }) => BarFeatureUnlockService.isFeatureUnlocked(id)).length;

/** Mixes the slots twice; answers what the tip after each cup names as the bonus. */
async function mixTwice(bonus: RegExp): Promise<(string | undefined)[]> {
  const inputs = player.board.getSelectedInputIds();
  const named = [];
  for (let cup = 0; cup < 2; cup++) {
    const tipCount = player.tips.length;
    player.board.quickFillInputs(inputs);
    const coins = await player.mixSlots();
    const harvest = player.tips.slice(tipCount).find((tip) => tip.startsWith('✨')) ?? '+0金币';
    expect(harvest).toContain(`+${coins}金币`);
    named.push(bonus.exec(harvest)?.[0]);
  }
  return named;
}

it('opens the features day by day; what a day pays it pays once, and again the next day', async () => {
  player = await Diarist.start();
  const cardsAtFirst = player.cards;
  await player.tap('BarJournalEntryBtn');
  expect([openFeatures(), player.sees('barJournalDialog'), player.sees('BarJournalEntryBtn/red')]).toEqual([
    0,
    false,
    false,
  ]);
  expect(player.lastTip).toBe('累计登录第 2 天（还差 1 天），或再解锁 7 款饮品开放「吧台手账 · 今日营业」（5/12）');

  for (const [index, open] of [2, 3, 4, 5, 5, 5].entries()) {
    const tipsBeforeToday = player.tips.length;
    // 14 o'clock is dry all week
    await player.comeBackOn(17 + index, 14);
    expect([openFeatures(), player.sees('BarJournalEntryBtn/red'), getAdaptiveOrderCountToday()]).toEqual([
      open,
      true,
      0,
    ]);

    await player.openJournal();
    const paleTabs = ['guests', 'signature', 'decor'].filter((tab) => player.game.find(`tab_${tab}`).opacity < 255);
    expect([paleTabs.length, player.sees('WeekCard')]).toEqual([{ 2: 3, 3: 2 }[open] ?? 0, open === 5]);
    await player.press('FortuneFillBtn');
    expect(await mixTwice(/今日饮签\+\d+/)).toEqual(['今日饮签+60', undefined]);

    if (open >= 4) {
      await player.openJournal('signature');
      await player.press('School_sweet_fruit/SchoolBtn');
      await player.press('SignatureFillBtn');
      expect(await mixTwice(/镇店招牌\+\d+/)).toEqual(['镇店招牌+25', undefined]);
      for (let cup = 0; cup < 4; cup++) {
        player.board.quickFillInputs(['water', 'lemon']);
        await player.mixSlots();
      }
      const schoolTips = player.tips.slice(tipsBeforeToday).filter((tip) => tip.includes('果香甜品流+15'));
      expect(schoolTips).toHaveLength(5);
    }

    while (loadCounterState().activeOrder) {
      const { baseCoins, guestPersona } = loadCounterState().activeOrder!;
      await player.openJournal();
      await player.press('OrderHintBtn');
      await player.press('OrderFillBtn');
      await player.mixSlots();
      expect(player.lastTip).toContain(`${guestPersona}点单+${baseCoins}`);
    }
    expect(getAdaptiveOrderCountToday()).toBe(5);
  }
  expect(player.cards - cardsAtFirst).toBe((6 * 5) / 3);
});

it('opens each feature at its count of drinks on the first day, and announces it', async () => {
  const dishes = Array.from({ length: 60 }, (_, i) => elementRow(`dish${i}`, `饮品${i}`, 'dish'));
  player = await Diarist.start({ discovered: BASICS, tables: { elements: [...smallBarTables.elements!, ...dishes] } });
  const { data } = player.scene.world;
  const announced: [count: number, text: string][] = [];
  for (const [index, { id }] of dishes.entries()) {
    const tipCount = player.tips.length;
    data.discoveryModel.markDiscovered(id);
    data.saveDiscovery();
    await player.wait(0.7);
    for (const tip of player.tips.slice(tipCount)) announced.push([index + 1, tip]);
  }
  expect(announced).toEqual([6, 12, 25, 40, 60].map((count, index) => [count, BAR_FEATURE_SPECS[index]!.unlockToast]));
  expect([openFeatures(), player.canTap('BarJournalEntryBtn')]).toEqual([5, true]);
});
