import type { Color } from '@engine';
import { SAVE_FAILED_MESSAGE } from '@loader/data/tryChange';
import { bundlePicture, drawings, figure, palette, picture } from '@loader/kit';
import type { RegularGuestSpec } from '@loader/service/guest/RegularGuestSpec';
import { REGULAR_GUEST_SPECS } from '@loader/service/guest/stories/guests';
import type { GuestAdvisorSpec } from '@loader/service/journal/advisorSpecs';
import {
  getPrimaryAdvisorSpec,
  getSecondaryAdvisorSpec,
  isSecondAdvisorSlotUnlocked,
  SECOND_ADVISOR_UNLOCK_GUESTS,
  SECOND_ADVISOR_UNLOCK_STARS,
} from '@loader/service/journal/advisors';
import { type AdvisorSeat, setActiveAdvisor } from '@loader/service/journal/setActiveAdvisor';
import { getFoodStreetMainPerkSummary } from '@loader/service/street/streetPerks';
import type { Journal } from '../Journal';
import type { JournalButton, JournalColumn, RowParts } from '../JournalColumn';
import type { JournalPage } from '../JournalPage';

const SEAT_WORDS = { primary: '主', secondary: '副' } as const;
const CHAIR_SIZE = 128;

export interface AdvisorSeats extends Record<AdvisorSeat, GuestAdvisorSpec | null> {
  isSecondOpen: boolean;
  completedGuests: number;
  streetStars: number;
}

export function readAdvisorSeats(completedGuests: number): AdvisorSeats {
  const streetStars = getFoodStreetMainPerkSummary().totalStars;
  return {
    primary: getPrimaryAdvisorSpec(),
    secondary: getSecondaryAdvisorSpec(),
    isSecondOpen: isSecondAdvisorSlotUnlocked(completedGuests, streetStars),
    completedGuests,
    streetStars,
  };
}

export function drawAdvisorSeats(page: JournalPage, seats: AdvisorSeats): void {
  page.cardPair([
    ['PrimarySeat', (card) => drawPrimarySeat(card, seats)],
    ['SecondarySeat', (card) => drawSecondarySeat(card, seats)],
  ]);
}

/** For a guest whose story is told. Every button acts, whatever its look: an occupied seat changes its holder. */
export function appointmentButtons(
  journal: Journal,
  { id, name }: RegularGuestSpec,
  seats: AdvisorSeats,
): JournalButton[] {
  const seat = (which: AdvisorSeat, tip: string) => () => changeSeat(journal, id, which, tip);
  const held = (['primary', 'secondary'] as const).find((which) => seats[which]?.guestId === id);
  if (held) {
    const word = SEAT_WORDS[held];
    return [
      {
        name: 'DismissBtn',
        text: `★${word}顾问(卸)`,
        highlighted: true,
        onTap: seat(held, `已卸任${word}顾问【${name}】`),
      },
    ];
  }
  if (!seats.isSecondOpen)
    return [{ name: 'AppointBtn', text: '聘为顾问', onTap: seat('primary', `已任命【${name}】为吧台顾问！`) }];
  return [
    {
      name: 'AppointBtn',
      text: '聘主',
      highlighted: !seats.primary,
      onTap: seat('primary', `已任命【${name}】为 1号主顾问！`),
    },
    {
      name: 'AppointSecondBtn',
      text: '聘副',
      highlighted: seats.primary !== null && !seats.secondary,
      onTap: seat('secondary', `已任命【${name}】为 2号副顾问！`),
    },
  ];
}

function drawPrimarySeat(card: JournalColumn, { primary }: AdvisorSeats): void {
  card.heading('1号主顾问席', 'pink');
  if (primary) drawAdvisor(card, primary, 'primary');
  else drawEmptySeat(card, '空缺中', palette.muted, '完结任意常客 5 话故事即可在下方任命执勤');
}

function drawSecondarySeat(
  card: JournalColumn,
  { secondary, isSecondOpen, completedGuests, streetStars }: AdvisorSeats,
): void {
  if (isSecondOpen) {
    card.heading('2号副顾问席（已解锁）', 'blue');
    if (secondary) drawAdvisor(card, secondary, 'secondary');
    else drawEmptySeat(card, '已解锁 · 可再聘1位', palette.green, '在下方另选1位已完结常客点「聘副」即可叠加效果！');
    return;
  }
  card.heading('2号副顾问席', 'grey');
  const y = card.take(CHAIR_SIZE - 32);
  bundlePicture(card.node, {
    name: 'Chair',
    ...drawings.stationery('advisor_seat'),
    y,
    width: 86,
    height: 100,
    opacity: 110,
  });
  picture(card.node, 'icon-lock', { y, width: 56, height: 56 });
  // Too long for one line; 同台 stays whole.
  const condition = '任一达标即开双顾问同台生效：'.replace('双', '\n$&');
  const guests = `完结常客 ${completedGuests}/${SECOND_ADVISOR_UNLOCK_GUESTS} 位`;
  card.line('remark', `${condition}\n${guests} · 饮品街 ${streetStars}/${SECOND_ADVISOR_UNLOCK_STARS} 星`);
}

function drawAdvisor(card: JournalColumn, { guestId, guestName, perkDesc }: GuestAdvisorSpec, seat: AdvisorSeat): void {
  card.row({
    picture: chair(REGULAR_GUEST_SPECS.find(({ id }) => id === guestId)?.spriteFrameName),
    text: (lines) => lines.line('title', `★ ${guestName}`, { size: 32, color: palette.green }),
  });
  card.line('text', perkDesc);
  const text = seat === 'primary' ? '卸任主顾问' : '卸任副顾问';
  card.buttons([{ name: 'VacateBtn', text, onTap: () => changeSeat(card.journal, '', seat) }], { width: 260 });
}

function drawEmptySeat(card: JournalColumn, status: string, color: Color, advice: string): void {
  card.row({ picture: chair(), text: (lines) => lines.line('title', status, { size: 32, color }) });
  card.line('remark', advice);
}

function chair(person?: string): RowParts['picture'] {
  return {
    size: CHAIR_SIZE,
    draw(place) {
      bundlePicture(place, { name: 'Chair', ...drawings.stationery('advisor_seat'), y: 4, width: 120, height: 140 });
      if (person) figure(place, { name: 'Advisor', person, y: -8, height: 128 });
    },
  };
}

function changeSeat(journal: Journal, guestId: string, seat: AdvisorSeat, tip?: string): void {
  journal.refreshTabContent(setActiveAdvisor(guestId, seat) ? tip : SAVE_FAILED_MESSAGE);
}
