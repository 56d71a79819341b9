import { SAVE_FAILED_MESSAGE } from '../../data/tryChange';
import { GUEST_ADVISOR_SPECS } from '../journal/advisorSpecs';
import { getPrimaryAdvisorSpec, getSecondaryAdvisorSpec, isSecondAdvisorSlotUnlocked } from '../journal/advisors';
import { type AdvisorSeat, setActiveAdvisor } from '../journal/setActiveAdvisor';
import { getFoodStreetMainPerkSummary } from '../street/streetPerks';
import { EPISODES_IN_STORY, type RegularGuestSpec } from './RegularGuestSpec';
import { getCompletedGuestCount, isGuestCompleted } from './storyProgress';

const SEAT_NAMES = { primary: '1号主', secondary: '2号副' } as const;

/** Seats a guest whose story is told, or lets a seated one go. Answers what to tell the player. */
export function toggleAdvisor({ id, name }: RegularGuestSpec): string {
  if (!isGuestCompleted(id)) return `需先完成 ${name} 的全 ${EPISODES_IN_STORY} 话故事才能聘为常客顾问哦~`;
  const heldSeat = findAdvisorSeat(id);
  const seat = heldSeat ?? chooseSeat();
  if (!setActiveAdvisor(id, seat)) return SAVE_FAILED_MESSAGE;
  if (heldSeat) return `已卸任顾问【${name}】`;
  return `已聘请【${name}】担任${SEAT_NAMES[seat]}顾问：${GUEST_ADVISOR_SPECS.get(id)?.perkDesc ?? ''}`;
}

export function findAdvisorSeat(guestId: string): AdvisorSeat | null {
  if (getPrimaryAdvisorSpec()?.guestId === guestId) return 'primary';
  return getSecondaryAdvisorSpec()?.guestId === guestId ? 'secondary' : null;
}

/** Without a free seat the first advisor makes room. */
function chooseSeat(): AdvisorSeat {
  const isSecondOpen = isSecondAdvisorSlotUnlocked(getCompletedGuestCount(), getFoodStreetMainPerkSummary().totalStars);
  return getPrimaryAdvisorSpec() && !getSecondaryAdvisorSpec() && isSecondOpen ? 'secondary' : 'primary';
}
