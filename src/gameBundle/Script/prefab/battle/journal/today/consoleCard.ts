import { drawings } from '@loader/kit';
import {
  cycleAtmosphereMode,
  getActiveAtmospherePeriod,
  getActiveAtmosphereWeather,
  getAtmosphereModeLabel,
  getSavedAtmosphereMode,
} from '@loader/service/ambience/AtmosphereTimePeriod';
import { isAmbientSoundOn, toggleAmbientSetting } from '@loader/service/ambience/ambientSound';
import { affinityOf } from '@loader/service/cat/affinity';
import { perksOf } from '@loader/service/cat/catPerks';
import { loadCatState, type ShopCatState } from '@loader/service/cat/catState';
import { loadCounterState } from '@loader/service/counter/counterState';
import { getDecorSummary } from '@loader/service/counter/decor';
import { getActiveFlavorBuffSpec } from '@loader/service/counter/schools';
import { getActiveAdvisorSpecs } from '@loader/service/journal/advisors';
import { WEATHER_HOT_DRINK_DAILY_LIMIT, WEATHER_HOT_DRINK_TIP_COINS } from '@loader/service/journal/craftSettlement';
import { loadJournalState } from '@loader/service/journal/journalState';
import { loadedPlayer } from '@loader/service/shared/barPlayer';
import { getFoodStreetMainPerkSummary } from '@loader/service/street/streetPerks';
import { evaluateStreetCombos } from '@loader/service/street/week/streetCombos';
import type { JournalColumn, RowParts } from '../JournalColumn';
import { catPicture, drawing, emoji, kitIcon } from '../rowPictures';

const SIGN_SIZE = 88;

type Bonus = [topic: string, detail: string];

/** Every bonus that works today, and the switches for the bar's light and sound. */
export function drawConsoleCard(card: JournalColumn): void {
  const { journal } = card;
  const row = (picture: RowParts['picture'], [topic, detail]: Bonus, isGood = false) =>
    card.row({
      picture,
      text(lines) {
        lines.line('title', topic, { size: 30 });
        lines.line(isGood ? 'strong' : 'remark', detail);
      },
    });
  const cat = loadCatState();
  const advisors = getActiveAdvisorSpecs().map(({ guestName, perkTitle }) => `${guestName}(${perkTitle})`);
  const noAdvisor = '暂未任命（完结常客5话后可在第2页任命，满3位或街区12星解锁双顾问）';

  card.heading('当前营业增益与氛围控制台', 'lilac');
  row(kitIcon('food-street', SIGN_SIZE), ['饮品街特权：', describeStreet()]);
  row(
    drawing(drawings.stationery('advisor_seat'), SIGN_SIZE),
    ['执勤顾问：', advisors.join(' +\n') || noAdvisor],
    advisors.length > 0,
  );
  row(catPicture(cat, SIGN_SIZE), describeCat(cat));
  row(emoji('🌦', SIGN_SIZE), ['自动天气：', describeWeather()]);
  row(emoji('🪴', SIGN_SIZE), describeCounter());

  const isSoundOn = isAmbientSoundOn();
  card.buttons([
    {
      name: 'PeriodBtn',
      text: `时段:${getAtmosphereModeLabel(getSavedAtmosphereMode(), getActiveAtmospherePeriod())}`,
      onTap() {
        cycleAtmosphereMode();
        journal.refreshTabContent();
      },
    },
    {
      name: 'AmbientBtn',
      text: isSoundOn ? '白噪音:开' : '白噪音:关',
      highlighted: isSoundOn,
      onTap: () => journal.refreshTabContent(toggleAmbientSetting() ? '已开启氛围白噪音~' : '已静音氛围白噪音'),
    },
  ]);
}

function describeStreet(): string {
  const { totalStars, purchaseDiscountPercent, discoveryBonusCoins } = getFoodStreetMainPerkSummary();
  if (totalStars === 0) return '开店即可解锁采购折扣、新品奖与跨店联名';
  const { activeCount, cappedBonusPercent } = evaluateStreetCombos(loadedPlayer()?.foodStreetData.getData() ?? null);
  const combos = activeCount > 0 ? ` · 联名${activeCount}组(+${cappedBonusPercent}%口碑)` : '';
  return `${totalStars}星 (采购-${purchaseDiscountPercent}% · 新品+${discoveryBonusCoins}币${combos})`;
}

function describeCat(cat: ShopCatState): Bonus {
  const { level, title } = affinityOf(cat);
  const { accessoryLabel, clueBonusCoins } = perksOf(cat);
  return [`店猫奶盖：Lv.${level} ${title}`, `${accessoryLabel || '基础形态'} · 线索+${clueBonusCoins}币`];
}

function describeWeather(): string {
  const tip = `调热饮+${WEATHER_HOT_DRINK_TIP_COINS}币小费`;
  if (getActiveAtmosphereWeather() === 'clear') return `晴日微风（整点自动变天，下雨时${tip}）`;
  const paid = loadJournalState().dailyWeatherHotBonusCount;
  return `窗外细雨（${tip}，今日${paid}/${WEATHER_HOT_DRINK_DAILY_LIMIT}）`;
}

function describeCounter(): Bonus {
  const state = loadCounterState();
  const { comfortScore, orderCoinBonusPercent } = getDecorSummary(state);
  const school = getActiveFlavorBuffSpec(state)?.title ?? '未选（第3页开启）';
  return [`舒适度 ${comfortScore}（接单+${orderCoinBonusPercent}%）`, `流派：${school}`];
}
