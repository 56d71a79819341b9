import { AppRuntime } from '../../app/AppRuntime';
import type { ElementRow } from '../../config/ConfigTypes';
import { listPriceOf } from '../../config/listPrice';
import { GameDataManager } from '../../data/GameDataManager';
import { CULINARY_GRADES, type CulinaryGrade } from '../../model/culinaryRecords';
import { toNonNegativeInteger } from '../../model/records';
import { taskRuntimeService } from '../task/TaskRuntimeService';
import { culinaryTables } from './culinaryRuntime';
import { type Draw, pickUniform } from './draws';
import { isCulinaryDelayedUnlockTargetReserved } from './rewards';

/** These open up so much that they are not given away before the player has made this many drinks. */
const CULINARY_FREE_UNLOCK_GATED_ELEMENT_IDS = new Set(['stir_fry', 'roasted_barley', 'green_tea_leaf']);
const CULINARY_FREE_UNLOCK_MIN_DISH_COUNT = 70;

export type TierBand = readonly [lowest: number, highest: number];

/** The tiers that each grade gives away. */
const TIER_BANDS: readonly TierBand[] = [
  [1, 4],
  [5, 8],
  [9, 12],
];

/** An element that the player lacks, and that no effect has promised. */
export interface CulinaryTargetCandidate {
  elementId: string;
  category: string;
  tier: number;
  progressionOrder: number;
  purchasable: boolean;
  /** 0 when it is not for sale */
  purchasePrice: number;
  /** Some recipe makes it. */
  isCraftable: boolean;
}

/** What the player's tasks say about the offer that would help most. */
export interface CulinaryTaskNeeds {
  /** Elements for sale that the tracked task lacks, nearest first. */
  trackedMissingIds: readonly string[];
  /** What each unfinished task pays, in the order of the task page. */
  availableTaskRewardAmounts: readonly number[];
}

/** The facts about the player from which one encounter or wheel is built. */
export interface CulinaryTargetContext extends CulinaryTaskNeeds {
  /** In table order. */
  candidates: readonly CulinaryTargetCandidate[];
  discoveredDishCount: number;
}

function readCulinaryTaskNeeds(): CulinaryTaskNeeds {
  return {
    trackedMissingIds: taskRuntimeService.getTrackedTaskMissingPurchasableElementIds(),
    availableTaskRewardAmounts: taskRuntimeService.getAvailableTaskRewardAmounts(),
  };
}

export function createCulinaryTargetResolutionContext(needs = readCulinaryTaskNeeds()): CulinaryTargetContext {
  const { elementConfigRepo, recipeConfigRepo } = AppRuntime.getConfigRuntime();
  const { discoveryModel } = GameDataManager.instance;
  const craftableIds = new Set(recipeConfigRepo.getAll().map((recipe) => recipe.result));
  const candidates: CulinaryTargetCandidate[] = [];
  let discoveredDishCount = 0;
  for (const element of elementConfigRepo.getAll()) {
    if (isCulinaryDelayedUnlockTargetReserved(element.id)) continue;
    if (!discoveryModel.has(element.id)) candidates.push(toCandidate(element, craftableIds.has(element.id)));
    else if (element.category === 'dish') discoveredDishCount++;
  }
  return { ...needs, candidates, discoveredDishCount };
}

/** The same player, were these elements not to be had. */
export function withoutTargets(context: CulinaryTargetContext, elementIds: readonly string[]): CulinaryTargetContext {
  return { ...context, candidates: context.candidates.filter(({ elementId }) => !elementIds.includes(elementId)) };
}

function toCandidate(element: ElementRow, isCraftable: boolean): CulinaryTargetCandidate {
  const tags = culinaryTables().getElementContextByElementId(element.id);
  const order = tags?.progression_order ?? element.sort_order;
  return {
    elementId: element.id,
    category: element.category,
    tier: Math.max(1, toNonNegativeInteger(tags?.tier || element.tier)),
    progressionOrder: Number.isFinite(order) ? order : Number.MAX_SAFE_INTEGER,
    purchasable: element.purchasable > 0,
    purchasePrice: listPriceOf(element),
    isCraftable,
  };
}

/** An element to give away: from the grade's own tiers, else from those of the grades below. */
export function selectCulinaryFreeUnlockTarget(
  category: string,
  grade: CulinaryGrade,
  context: CulinaryTargetContext,
  reservedIds: readonly string[],
  draw: Draw,
): CulinaryTargetCandidate | undefined {
  const isBeginner = context.discoveredDishCount < CULINARY_FREE_UNLOCK_MIN_DISH_COUNT;
  const eligible = context.candidates
    .filter((candidate) => candidate.category === category && !reservedIds.includes(candidate.elementId))
    .filter(({ elementId }) => !(isBeginner && CULINARY_FREE_UNLOCK_GATED_ELEMENT_IDS.has(elementId)));
  for (const band of TIER_BANDS.slice(0, CULINARY_GRADES.indexOf(grade) + 1).reverse()) {
    const target = pickTargetInBand(eligible, band, draw);
    if (target) return target;
  }
  return undefined;
}

/** Never a drink, which the player must find alone; one that could be made goes before one that could be bought. */
export function pickTargetInBand(
  candidates: readonly CulinaryTargetCandidate[],
  [lowest, highest]: TierBand,
  draw: Draw,
): CulinaryTargetCandidate | undefined {
  const inBand = candidates.filter(({ category, tier }) => category !== 'dish' && lowest <= tier && tier <= highest);
  const craftable = inBand.filter(({ isCraftable }) => isCraftable);
  return pickUniform(craftable.length > 0 ? craftable : inBand.filter(({ purchasable }) => purchasable), draw);
}
