import { SMALLEST_RECIPE } from '@loader/config/recipeSize';
import { SAVE_FAILED_MESSAGE } from '@loader/data/tryChange';
import { palette } from '@loader/kit';
import {
  canFillFortuneRecipe,
  canRerollByAd,
  claimFortune,
  type DailyFortune,
  drawDailyFortune,
  type FortuneOutcome,
  rerollFortuneAfterAd,
  rerollFortuneForFree,
} from '@loader/service/fortune/dailyFortune';
import type { FortuneCandidate } from '@loader/service/fortune/fortuneCandidate';
import { FORTUNE_REROLL_AD, DAILY_FORTUNE_BANQUET_SCORE_BONUS as POINTS } from '@loader/service/fortune/fortuneRules';
import { getFortuneRecraftCoins } from '@loader/service/journal/advisors';
import { NO_RECIPE } from '../../fortune/fortuneTexts';
import type { Journal } from '../Journal';
import type { JournalButton, JournalColumn } from '../JournalColumn';
import { drinkOnStand } from '../rowPictures';

const FILL_BUTTON_WIDTH = 250;

export function drawFortuneCard(card: JournalColumn): void {
  const { journal } = card;
  const fortune = drawDailyFortune();
  const { record, candidate, tags } = fortune;
  card.heading(`今日饮品签 · 【${tags.grade}】 ${tags.luckTag}`, 'yellow');
  if (candidate) drawDrink(card, fortune, candidate);
  const fill = candidate && canFillFortuneRecipe(fortune) ? [fillButton(journal, fortune, candidate)] : [];
  if (!record.claimed) {
    card.buttons([rerollButton(journal, fortune), claimButton(journal, fortune), ...fill]);
    return;
  }
  const status = record.buffGranted ? '✓ 今日饮签奖金已领' : '✓ 今日饮签已生效';
  card.row({
    text: (lines) => lines.line('title', status, { color: palette.green, align: 'center' }),
    side: fill.length > 0 ? { width: FILL_BUTTON_WIDTH, draw: (side) => side.buttons(fill) } : undefined,
  });
}

function drawDrink(
  card: JournalColumn,
  { record, tags }: DailyFortune,
  { element, name, inputNames }: FortuneCandidate,
): void {
  card.row({
    picture: drinkOnStand(card.journal, element.id),
    text(lines) {
      lines.line('name', name, { size: 44 });
      lines.line('remark', inputNames.length >= SMALLEST_RECIPE ? `配方：${inputNames.join(' + ')}` : NO_RECIPE);
      lines.line('text', `“${tags.poem}”`, { size: 32 });
    },
  });
  card.reward(
    record.buffGranted
      ? `★ 今日重调奖金已领 · 派对摆盘依然 +${POINTS}分`
      : `★ 本命Buff：重调此杯 +${getFortuneRecraftCoins()}金币 · 派对入菜 +${POINTS}分`,
  );
}

function rerollButton(journal: Journal, fortune: DailyFortune): JournalButton {
  const { freeRerollsLeft, adRerollsLeft } = fortune;
  const name = 'FortuneRerollBtn';
  if (freeRerollsLeft > 0) {
    return {
      name,
      text: `免费换签(${freeRerollsLeft})`,
      onTap: () => journal.refreshTabContent(tipFor(rerollFortuneForFree(fortune))),
    };
  }
  return {
    name,
    text: adRerollsLeft > 0 ? `广告换签(${adRerollsLeft})` : '今日换满',
    playsAdvert: adRerollsLeft > 0,
    disabled: adRerollsLeft === 0,
    onTap: () =>
      journal.watchAdvert(
        FORTUNE_REROLL_AD,
        () => canRerollByAd(fortune),
        () => tipFor(rerollFortuneAfterAd(fortune)),
      ),
  };
}

function claimButton(journal: Journal, fortune: DailyFortune): JournalButton {
  return {
    name: 'FortuneClaimBtn',
    text: '收下好签',
    highlighted: true,
    onTap() {
      if (!fortune.candidate) return;
      const taken = `已收下【${fortune.candidate.name}】饮签！今日重调 +${getFortuneRecraftCoins()}币，派对 +${POINTS}分`;
      journal.refreshTabContent(tipFor(claimFortune(fortune), taken));
    },
  };
}

/** Takes the fortune first, without a word, so that the drink pays. */
function fillButton(journal: Journal, fortune: DailyFortune, { inputIds, name }: FortuneCandidate): JournalButton {
  return {
    name: 'FortuneFillBtn',
    text: '照单填槽',
    highlighted: fortune.record.claimed,
    onTap() {
      const outcome = fortune.record.claimed ? 'done' : claimFortune(fortune);
      if (outcome === 'done') journal.fillBoard(inputIds, name);
      else journal.refreshTabContent(tipFor(outcome));
    },
  };
}

function tipFor(outcome: FortuneOutcome, done?: string): string | undefined {
  return { done, stale: undefined, not_saved: SAVE_FAILED_MESSAGE }[outcome];
}
