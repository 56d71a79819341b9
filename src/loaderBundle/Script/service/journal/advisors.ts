import { getActiveFortuneDrinkId } from '../fortune/fortuneRecord';
import { DAILY_FORTUNE_BANQUET_SCORE_BONUS, DAILY_FORTUNE_RECRAFT_COINS } from '../fortune/fortuneRules';
import { findDishContext, findElement, loadedTables } from '../shared/barTables';
import { GUEST_ADVISOR_SPECS, type GuestAdvisorSpec } from './advisorSpecs';
import { loadJournalState } from './journalState';

export const SECOND_ADVISOR_UNLOCK_GUESTS = 3;
export const SECOND_ADVISOR_UNLOCK_STARS = 12;
/** The most that both seats give together; percent, but for the party's points. */
const ADVISOR_MAX_PURCHASE_DISCOUNT = 15;
const ADVISOR_MAX_STREET_INCOME_BONUS = 12;
const ADVISOR_MAX_BANQUET_BONUS = 10;
const ADVISOR_MAX_GUEST_COIN_BONUS = 35;

/** What the bar adds to the score of a street party. */
export interface BanquetPhase1Bonus {
  totalBonus: number;
  fortuneMatched: boolean;
  advisorBonus: number;
  advisorName: string;
}

type Perk = { [K in keyof GuestAdvisorSpec]-?: GuestAdvisorSpec[K] extends number ? K : never }[keyof GuestAdvisorSpec];

export function getPrimaryAdvisorSpec(): GuestAdvisorSpec | null {
  return GUEST_ADVISOR_SPECS.get(loadJournalState().activeAdvisorId) ?? null;
}

export function getSecondaryAdvisorSpec(): GuestAdvisorSpec | null {
  return GUEST_ADVISOR_SPECS.get(loadJournalState().secondaryAdvisorId) ?? null;
}

/** Those who are seated, the primary advisor first. */
export function getActiveAdvisorSpecs(): GuestAdvisorSpec[] {
  const { activeAdvisorId, secondaryAdvisorId } = loadJournalState();
  return [activeAdvisorId, secondaryAdvisorId].flatMap((guestId) => GUEST_ADVISOR_SPECS.get(guestId) ?? []);
}

/** The first seat's advisor, else the second's. */
export function getActiveAdvisorSpec(): GuestAdvisorSpec | null {
  return getActiveAdvisorSpecs()[0] ?? null;
}

export function getActiveAdvisorSummaryText(advisors = getActiveAdvisorSpecs()): string {
  return advisors.map((advisor) => advisor.guestName).join(' + ');
}

export function isSecondAdvisorSlotUnlocked(completedGuests: number, streetStars: number): boolean {
  return completedGuests >= SECOND_ADVISOR_UNLOCK_GUESTS || streetStars >= SECOND_ADVISOR_UNLOCK_STARS;
}

export function matchesAdvisorDiscount(advisor: GuestAdvisorSpec, elementId: string): boolean {
  const { purchaseDiscountPercent, purchaseDomains, purchaseCategories } = advisor;
  if (purchaseDiscountPercent <= 0) return false;
  if (purchaseDomains) {
    const recipes = loadedTables()?.recipeConfigRepo.findByInput(elementId) ?? [];
    return recipes.some((recipe) => purchaseDomains.includes(findDishContext(recipe.result)?.cuisine_domain ?? ''));
  }
  return purchaseCategories?.includes(findElement(elementId)?.category ?? '') ?? true;
}

/** Who prices many elements reads the advisors once and passes them. */
export function getAdvisorPurchaseDiscountPercent(elementId: string, advisors = getActiveAdvisorSpecs()): number {
  const helping = advisors.filter((advisor) => matchesAdvisorDiscount(advisor, elementId));
  return Math.min(ADVISOR_MAX_PURCHASE_DISCOUNT, sumOf('purchaseDiscountPercent', helping));
}

export function getCombinedStreetIncomeBonusPercent(): number {
  return Math.min(ADVISOR_MAX_STREET_INCOME_BONUS, sumOf('streetIncomeBonusPercent'));
}

export function getCombinedGuestCoinBonusPercent(): number {
  return Math.min(ADVISOR_MAX_GUEST_COIN_BONUS, sumOf('guestCoinBonusPercent'));
}

export function getCombinedFortuneRecraftBonusCoins(): number {
  return sumOf('fortuneRecraftBonusCoins');
}

/** What making the fortune's drink again pays. */
export function getFortuneRecraftCoins(): number {
  return DAILY_FORTUNE_RECRAFT_COINS + getCombinedFortuneRecraftBonusCoins();
}

export function getBanquetPhase1Bonus(dishIds: readonly string[]): BanquetPhase1Bonus {
  const fortuneDrinkId = getActiveFortuneDrinkId();
  const fortuneMatched = fortuneDrinkId !== '' && dishIds.includes(fortuneDrinkId);
  const advisorBonus = Math.min(ADVISOR_MAX_BANQUET_BONUS, sumOf('banquetScoreBonus'));
  return {
    totalBonus: advisorBonus + (fortuneMatched ? DAILY_FORTUNE_BANQUET_SCORE_BONUS : 0),
    fortuneMatched,
    advisorBonus,
    advisorName: getActiveAdvisorSummaryText(getActiveAdvisorSpecs().filter((spec) => spec.banquetScoreBonus > 0)),
  };
}

function sumOf(perk: Perk, advisors = getActiveAdvisorSpecs()): number {
  return advisors.reduce((sum, advisor) => sum + advisor[perk], 0);
}
