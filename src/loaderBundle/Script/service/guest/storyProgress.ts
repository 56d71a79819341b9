import { SPIRIT_DOMAINS } from '../shared/barTables';
import { pickBySeed } from '../shared/hashString';
import { getGuestProgress, loadGuestState, type RegularGuestStoryState } from './guestState';
import {
  type EncoreOrderTemplate,
  EPISODES_IN_STORY,
  type GuestEpisode,
  type RegularGuestSpec,
} from './RegularGuestSpec';
import { ENCORE_ORDER_TEMPLATES } from './stories/encores';
import { REGULAR_GUEST_SPECS } from './stories/guests';

/** So many stamps pay one recipe card. */
export const ENCORE_STAMP_TICKET_STEP = 5;

/** The episode to serve next; null once the story is told. */
export function getCurrentEpisode(guest: RegularGuestSpec, state: RegularGuestStoryState): GuestEpisode | null {
  return guest.episodes[getGuestProgress(state, guest.id).completedEpisodes] ?? null;
}

export function isGuestCompleted(guestId: string, state = loadGuestState()): boolean {
  return getGuestProgress(state, guestId).completedEpisodes >= EPISODES_IN_STORY;
}

/** Also the number of postcards. */
export function getCompletedGuestCount(state = loadGuestState()): number {
  return REGULAR_GUEST_SPECS.filter(({ id }) => isGuestCompleted(id, state)).length;
}

export function isGuestEncoreServedToday(guestId: string, state: RegularGuestStoryState): boolean {
  return getGuestProgress(state, guestId).lastEncoreDayKey === state.dayKey;
}

/** The story is told and today's encore is served: nothing more to do for this guest until tomorrow. */
export function isGuestDoneForToday(guestId: string, state: RegularGuestStoryState): boolean {
  return isGuestCompleted(guestId, state) && isGuestEncoreServedToday(guestId, state);
}

/** The same all day and on every device. Where the lot would send a child for wine, it is drawn again. */
export function getEncoreOrderForGuest(guest: RegularGuestSpec, dayKey: string): EncoreOrderTemplate {
  const seed = `${dayKey}:${guest.id}:encore`;
  const drawn = pickBySeed(ENCORE_ORDER_TEMPLATES, seed)!;
  if (!guest.refusalOfAlcohol || !asksForAlcohol(drawn)) return drawn;
  const others = ENCORE_ORDER_TEMPLATES.filter((order) => !asksForAlcohol(order));
  return pickBySeed(others, seed)!;
}

function asksForAlcohol({ rule }: EncoreOrderTemplate): boolean {
  return rule.domains?.some((domain) => SPIRIT_DOMAINS.includes(domain)) ?? false;
}

export function getEncoreStampProgress(state: RegularGuestStoryState): number {
  return state.totalEncoreStamps % ENCORE_STAMP_TICKET_STEP;
}
