import { bundlePicture, bust, drawings, palette, setStamps, snapshot, stampRow } from '@loader/kit';
import {
  activateOrderBoostAd,
  EXTRA_VISIT_AD,
  getRemainingDailyVisits,
  getTotalDailyVisitLimit,
  grantExtraVisitAd,
  ORDER_BOOST_AD,
} from '@loader/service/guest/dailyVisits';
import { getGuestProgress, loadGuestState, type RegularGuestStoryState } from '@loader/service/guest/guestState';
import type { RegularGuestSpec } from '@loader/service/guest/RegularGuestSpec';
import { REGULAR_GUEST_SPECS } from '@loader/service/guest/stories/guests';
import {
  ENCORE_STAMP_TICKET_STEP,
  getCompletedGuestCount,
  getEncoreStampProgress,
  isGuestCompleted,
} from '@loader/service/guest/storyProgress';
import { GUEST_ADVISOR_SPECS } from '@loader/service/journal/advisorSpecs';
import { canWatchDailyAd, getAdRuleInfo } from '@loader/service/shared/adQuota';
import { EXTRA_VISIT_TIP } from '../../guest/guestTexts';
import type { Journal } from '../Journal';
import type { JournalButton, JournalColumn } from '../JournalColumn';
import type { JournalPage } from '../JournalPage';
import { type AdvisorSeats, appointmentButtons, drawAdvisorSeats, readAdvisorSeats } from './advisorSeats';

const PICTURE_SIZE = 148;
const SIDE_WIDTH = 192;
/** In characters; a longer one begins beside its caption. */
const PERK_ON_ONE_LINE = 14;
const SNAPSHOT_GROUNDS = ['#DCE9FB', '#FFF0C4', '#D8F3DE', '#FFE2D2', '#FDDDE9', '#E6DDFB'] as const;

/** Today's visits, the advisors' seats, the postcards, and how far each guest's story has come. */
export function renderGuestsTab(page: JournalPage): void {
  const state = loadGuestState();
  const completed = REGULAR_GUEST_SPECS.filter(({ id }) => isGuestCompleted(id, state));
  const seats = readAdvisorSeats(completed.length);
  page.card('VisitsCard', (card) => drawVisits(card, state));
  drawAdvisorSeats(page, seats);
  page.card('PostcardCard', (card) => drawPostcardWall(card, completed));
  for (const guest of REGULAR_GUEST_SPECS)
    page.card(`Guest_${guest.id}`, (card) => drawGuest(card, guest, state, seats));
}

function drawVisits(card: JournalColumn, state: RegularGuestStoryState): void {
  const { journal } = card;
  const visitsLeft = getRemainingDailyVisits(state);
  const visits = `今日可招待 ${visitsLeft} 位（已迎${state.dailyCompletedCount}/${getTotalDailyVisitLimit(state)}）`;
  const postcards = `明信片 ${getCompletedGuestCount(state)}/${REGULAR_GUEST_SPECS.length}`;
  card.heading(`${visits}· ${postcards} · 印章 ${getEncoreStampProgress(state)}/${ENCORE_STAMP_TICKET_STEP}`, 'pink');
  if (!state.boostNextServe) card.line('remark', '完结5话可聘为顾问并解锁返场；返场集满5枚印章送1张配方卡');
  else if (visitsLeft > 0) card.reward('★ 下杯双倍已就绪：下位常客成功下单享 金币×2（返场印章+2）');
  else card.reward('★ 下杯双倍已就绪：今日次数已满，可点「多邀1位」后再用');
  card.buttons([
    { name: 'ServeGuestsBtn', text: '招待常客', highlighted: true, onTap: () => openGuests(journal) },
    extraVisitButton(journal),
    boostButton(journal, state),
  ]);
}

function extraVisitButton(journal: Journal): JournalButton {
  const { remainingToday } = getAdRuleInfo(EXTRA_VISIT_AD);
  const grant = () => (grantExtraVisitAd().ok ? EXTRA_VISIT_TIP : undefined);
  return {
    name: 'ExtraVisitBtn',
    text: `多邀1位(剩${remainingToday})`,
    playsAdvert: true,
    disabled: remainingToday === 0,
    onTap: () => journal.watchAdvert(EXTRA_VISIT_AD, () => canWatchDailyAd(EXTRA_VISIT_AD), grant),
  };
}

function boostButton(journal: Journal, state: RegularGuestStoryState): JournalButton {
  const isUseful = !state.boostNextServe && getRemainingDailyVisits(state) > 0;
  const { remainingToday } = getAdRuleInfo(ORDER_BOOST_AD);
  const whyNot = state.boostNextServe ? '下杯×2已激活' : '双倍(今日满)';
  const grant = () => (activateOrderBoostAd().ok ? '★ 已激活下杯双倍（下位常客金币×2，返场印章+2）' : undefined);
  return {
    name: 'BoostBtn',
    text: isUseful ? `下杯×2(剩${remainingToday})` : whyNot,
    playsAdvert: isUseful,
    disabled: !isUseful || remainingToday === 0,
    onTap: () => journal.watchAdvert(ORDER_BOOST_AD, () => canWatchDailyAd(ORDER_BOOST_AD), grant),
  };
}

/** The newest postcard is that of the last guest in the list, whoever finished last. */
function drawPostcardWall(card: JournalColumn, completed: readonly RegularGuestSpec[]): void {
  const sender = completed.at(-1);
  const onTap = () => openGuests(card.journal, sender?.id, 'postcards');
  card.heading(`🖼 常客明信片展示墙（已收藏 ${completed.length}/${REGULAR_GUEST_SPECS.length} 张）`, 'yellow');
  card.row({
    picture: {
      size: PICTURE_SIZE,
      draw(place) {
        const postcard = { name: 'Postcard', ...drawings.stationery('postcard'), width: 132, height: 100 };
        bundlePicture(place, { ...postcard, y: 10, angle: 12 });
        const front = bundlePicture(place, { ...postcard, y: -6, angle: -4 }).node;
        if (sender) bust(front, { name: 'Sender', person: sender.spriteFrameName, x: -26, height: 66 });
      },
    },
    text: (lines) =>
      lines.line(
        'remark',
        sender
          ? `最新寄语：${sender.postcardText}`
          : '每位常客完结 5 话故事后会寄来一张专属手绘明信片，收集进度可永久陈列在这里~',
      ),
    side: {
      width: SIDE_WIDTH,
      draw: (side) => side.buttons([{ name: 'PostcardsBtn', text: '明信片墙', highlighted: true, onTap }]),
    },
  });
}

function drawGuest(
  card: JournalColumn,
  guest: RegularGuestSpec,
  state: RegularGuestStoryState,
  seats: AdvisorSeats,
): void {
  const { journal } = card;
  const { id, name, roleTag, episodes, spriteFrameName: person } = guest;
  const isComplete = isGuestCompleted(id, state);
  const ground = SNAPSHOT_GROUNDS[REGULAR_GUEST_SPECS.indexOf(guest) % SNAPSHOT_GROUNDS.length];
  card.row({
    picture: {
      size: PICTURE_SIZE,
      draw: (place) => snapshot(place, { name: 'Portrait', person, ground, width: 136, height: 144 }),
    },
    text(lines) {
      lines.line('title', `${name} · ${roleTag}`, { size: 32 });
      if (isComplete) lines.line('strong', `★已完结 · 称号「${guest.titleReward}」`);
      else drawStoryProgress(lines, getGuestProgress(state, id).completedEpisodes, episodes.length);
      const perk = GUEST_ADVISOR_SPECS.get(id)?.perkDesc ?? '';
      lines.line('remark', `顾问特技：${perk.length <= PERK_ON_ONE_LINE ? '\n' : ''}${perk}`);
    },
    side: {
      width: SIDE_WIDTH,
      draw(side) {
        side.buttons([
          { name: 'ServeBtn', text: '去招待', highlighted: !isComplete, onTap: () => openGuests(journal, id) },
        ]);
        if (isComplete) side.buttons(appointmentButtons(journal, guest, seats));
      },
    },
  });
}

function drawStoryProgress(lines: JournalColumn, told: number, count: number): void {
  const y = -lines.depth - 18;
  lines.line('strong', `故事进度 ${told}/${count}`, { color: palette.pink });
  setStamps(stampRow(lines.node, { count, size: 36, x: lines.width / 2 - 116, y }), told);
}

function openGuests(journal: Journal, guestId?: string, tab: 'serve' | 'postcards' = 'serve'): void {
  journal.closeThenRun(() => journal.options.onOpenRegularGuestModal(guestId, tab));
}
