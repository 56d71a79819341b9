import { palette, sideBubble, snapshot } from '@loader/kit';
import {
  COUNTER_ORDER_NEW_DISCOVERY_BONUS,
  COUNTER_ORDER_STREAK_FOR_TICKET,
} from '@loader/service/counter/counterSettlement';
import { type CounterOrder, loadCounterState, type Phase2BarState } from '@loader/service/counter/counterState';
import { getDecorSummary, getOrderRewardCoinsWithDecor } from '@loader/service/counter/decor';
import { findMatchingOrderHints } from '@loader/service/counter/orderMatching';
import {
  EXTRA_ORDER_AD,
  ensureActiveOrder,
  getRemainingExtraOrderAds,
  getRemainingOrderRerolls,
  getTotalDailyOrderLimit,
  grantExtraOrderAd,
  rerollActiveOrder,
} from '@loader/service/counter/orders';
import { COUNTER_ORDER_PERSONAS } from '@loader/service/counter/orderWords';
import { isAnythingLeftToDiscover } from '@loader/service/shared/barPlayer';
import type { JournalColumn } from '../JournalColumn';

const PORTRAIT_SIZE = 176;
const BUBBLE_HEIGHT = 140;
const HINTS_SHOWN = 2;

export function drawOrderCard(card: JournalColumn): void {
  const order = ensureActiveOrder();
  const state = loadCounterState();
  const limit = getTotalDailyOrderLimit(state);
  const streak = `${state.orderStreakCount}/${COUNTER_ORDER_STREAK_FOR_TICKET}`;
  card.heading(`吧台暗号现调单 · 今日已完成 ${state.completedOrdersToday}/${limit} · 连单 ${streak} 送配方卡`, 'pink');
  if (order) drawOrder(card, order, state);
  else {
    card.line('strong', `🎉 今日 ${limit} 份吧台暗号现调单已全部圆满交杯！\n当前连单进度 ${streak}。`, { size: 30 });
    drawExtraOrderButton(card, getRemainingExtraOrderAds(state));
  }
}

function drawOrder(card: JournalColumn, order: CounterOrder, state: Phase2BarState): void {
  const { journal } = card;
  const { choices } = journal;
  const wish = order.criteria.map(({ label }) => `【${label}】`).join(' + ') || '【任意自制饮品】';
  const { person } =
    COUNTER_ORDER_PERSONAS.find(({ title }) => title === order.guestPersona) ?? COUNTER_ORDER_PERSONAS[0];
  card.row({
    picture: {
      size: PORTRAIT_SIZE,
      draw: (place) => snapshot(place, { name: 'Guest', person, height: PORTRAIT_SIZE - 16, ground: '#FFF0C4' }),
    },
    text(lines) {
      lines.line('title', `🎙 ${order.guestPersona} · 需求条件：`, { size: 32 });
      lines.line('name', wish, { color: palette.amber });
      const bubble = { y: lines.take(BUBBLE_HEIGHT), x: 4, width: lines.width - 8, height: BUBBLE_HEIGHT };
      sideBubble(lines.node, { name: 'Quote', text: order.quote, ...bubble });
    },
  });
  const coins = getOrderRewardCoinsWithDecor(order.baseCoins, state);
  const percent = getDecorSummary(state).orderCoinBonusPercent;
  const decorNote = percent > 0 ? `(含装扮+${percent}%)` : '';
  const newDrinkNote = isAnythingLeftToDiscover() ? ` · 新品首通额外 +${COUNTER_ORDER_NEW_DISCOVERY_BONUS}金币` : '';
  card.reward(`★ 主吧台调出即自动结单：+${coins}金币${decorNote}${newDrinkNote}`);
  if (choices.showCounterOrderHints) drawHints(card, order);

  const rerollsLeft = getRemainingOrderRerolls(state);
  card.buttons([
    {
      name: 'OrderRerollBtn',
      text: rerollsLeft > 0 ? `免费换一单(${rerollsLeft})` : '今日已换单',
      disabled: rerollsLeft === 0,
      onTap: () => journal.refreshTabContent(rerollActiveOrder().message),
    },
    {
      name: 'OrderHintBtn',
      text: choices.showCounterOrderHints ? '收起风味提示' : '查看风味提示',
      highlighted: true,
      onTap() {
        choices.showCounterOrderHints = !choices.showCounterOrderHints;
        journal.refreshTabContent();
      },
    },
    {
      name: 'OrderGoBtn',
      text: '去吧台现调',
      onTap: () =>
        journal.closeThenRun(() => journal.options.showTip(`已记下暗号【${wish}】，在主吧台调出即可自动结单~`)),
    },
  ]);
}

function drawHints(card: JournalColumn, order: CounterOrder): void {
  const { discoveredHints, undiscoveredCraftableCount } = findMatchingOrderHints(order, HINTS_SHOWN);
  const [first] = discoveredHints;
  const recipes = discoveredHints.map(({ dishName, inputNames }) => `${dishName}(${inputNames.join('+')})`);
  const text = first
    ? `💡 已解锁可合：${recipes.join(' /\n')}`
    : `💡 尚有 ${undiscoveredCraftableCount} 款未发现新品符合暗号，快在主吧台试试新组合吧！`;
  card.line('strong', text, { color: palette.amber });
  if (!first) return;
  const onTap = () => card.journal.fillBoard(first.inputs, first.dishName);
  card.buttons([{ name: 'OrderFillBtn', text: `填参考:${first.dishName}`, highlighted: true, onTap }], { width: 440 });
}

function drawExtraOrderButton(card: JournalColumn, advertsLeft: number): void {
  const mayPlay = () => getRemainingExtraOrderAds() > 0;
  const button = {
    name: 'ExtraOrderBtn',
    text: advertsLeft > 0 ? `亮加急灯再接1单(剩${advertsLeft})` : '今日加急已接满',
    highlighted: true,
    playsAdvert: advertsLeft > 0,
    disabled: advertsLeft === 0,
    onTap: () => card.journal.watchAdvert(EXTRA_ORDER_AD, mayPlay, () => grantExtraOrderAd().message),
  };
  card.buttons([button], { width: 460 });
}
