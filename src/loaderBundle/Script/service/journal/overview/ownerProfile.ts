import { affinityOf } from '../../cat/affinity';
import { loadCatState } from '../../cat/catState';
import { loadGuestState } from '../../guest/guestState';
import { getCompletedGuestCount } from '../../guest/storyProgress';
import { getTitleOptions, type TitleOption } from '../../guest/titleOptions';
import { type AchievementContext, getEquippedTitleLabel, measureCareer } from '../milestones';

// This folder gathers what stands above the journal (guests, cat, counter, street); no rule imports from it.

export interface OwnerProfile extends AchievementContext {
  discoveredCount: number;
  attemptCount: number;
  knownCraftCount: number;
  topPartyCount: number;
  titles: TitleOption[];
  wornTitle: string;
}

export function getAchievementContext(): AchievementContext {
  return { completedGuestsCount: getCompletedGuestCount(), catAffinityLevel: affinityOf(loadCatState()).level };
}

export function readOwnerProfile(): OwnerProfile {
  const context = getAchievementContext();
  const career = measureCareer(context);
  const titles = getTitleOptions(loadGuestState(), context.catAffinityLevel, career.discovery_count);
  return {
    ...context,
    discoveredCount: career.discovery_count,
    attemptCount: career.attempt_count,
    knownCraftCount: career.known_craft_count,
    topPartyCount: career.banquet_high_rank,
    titles,
    wornTitle: getEquippedTitleLabel(titles),
  };
}
