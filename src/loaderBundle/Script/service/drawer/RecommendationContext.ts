import { compareInputs } from '../../config/compareInputs';
import type { RecipeGraph, RecipeNode } from '../../config/RecipeGraph';
import { DEFAULT_SLOT_COUNT } from '../../config/recipeSize';
import type { ElementTraits } from './ElementTraits';
import type { ViewDataState } from './viewDataKey';

/** How many tiers above the player's best result a recommendation may lead, unless its rule says otherwise. */
export const DEFAULT_TIERS_AHEAD = 2;

/** One element that a rule speaks for. */
export interface Candidate {
  id: string;
  score: number;
  /** Kept beyond the rule's maximum count. */
  isPreserved?: boolean;
}

/** The player's progress as the recommendation rules look at it. */
export class RecommendationContext {
  readonly discovered: ReadonlySet<string>;
  readonly recent: ReadonlySet<string>;
  readonly isNew: ReadonlySet<string>;
  private readonly made: ReadonlySet<RecipeNode>;
  private readonly frontierTier: number | undefined;

  constructor(
    readonly state: ViewDataState,
    readonly graph: RecipeGraph,
    readonly elements: ReadonlyMap<string, ElementTraits>,
    readonly allowsDuplicates: boolean,
  ) {
    this.discovered = new Set(state.discoveredIds);
    this.recent = new Set(state.recentElementIds);
    this.isNew = new Set(state.newElementIds);
    const made = (state.discoveredRecipeIds ?? []).map((id) => graph.find(id));
    this.made = new Set(made.filter((recipe) => recipe !== undefined));
    this.frontierTier = this.resolveFrontierTier();
  }

  isMade(recipe: RecipeNode): boolean {
    return this.made.has(recipe);
  }

  /** Still leads to something new. */
  isOpen(recipe: RecipeNode): boolean {
    return !this.made.has(recipe) && !this.discovered.has(recipe.resultId);
  }

  /** The inputs a recipe still needs beside the selected ones, or undefined when these do not all belong to it. */
  missingInputs(recipe: RecipeNode, selectedIds: readonly string[]): string[] | undefined {
    const { missingIds, extraIndexes } = compareInputs(recipe.inputIds, selectedIds);
    return extraIndexes.length === 0 ? missingIds : undefined;
  }

  /** Recipes that need more than the selected inputs, each with what it still needs. */
  completionsOf(selectedIds: readonly string[]): { recipe: RecipeNode; missingIds: string[] }[] {
    const lists = selectedIds.map((id) => this.graph.usesOf(id));
    const shortest = lists.reduce((best, list) => (list.length < best.length ? list : best), lists[0] ?? []);
    return shortest.flatMap((recipe) => {
      const missingIds = this.missingInputs(recipe, selectedIds);
      return missingIds && missingIds.length > 0 ? [{ recipe, missingIds }] : [];
    });
  }

  canAdd(elementId: string, selectedIds: readonly string[]): boolean {
    return this.allowsDuplicates || !selectedIds.includes(elementId);
  }

  /** The element leads, with the selected ones, to a new result that is not too far beyond what the player has made. */
  isNearFrontier(elementId: string, selectedIds: readonly string[], tiersAhead: number): boolean {
    const inputs = [...selectedIds, elementId];
    return this.graph.usesOf(elementId).some((recipe) => {
      const tier = this.elements.get(recipe.resultId)?.tier ?? 0;
      const isNear = this.frontierTier === undefined || tier <= this.frontierTier + tiersAhead;
      return isNear && this.isOpen(recipe) && this.missingInputs(recipe, inputs) !== undefined;
    });
  }

  private resolveFrontierTier(): number | undefined {
    const madeIds = Array.from(this.made, (recipe) => recipe.resultId);
    const results =
      madeIds.length > 0 ? madeIds : [...this.discovered].filter((id) => this.graph.sourcesOf(id).length > 0);
    const tiers = results.map((id) => this.elements.get(id)?.tier).filter((tier) => tier !== undefined);
    return tiers.length > 0 ? Math.max(...tiers) : undefined;
  }
}

/** The best candidate of each element, the highest score first, then in the designers' order. */
export function rankCandidates(
  candidates: readonly Candidate[],
  elements: ReadonlyMap<string, ElementTraits>,
): Required<Candidate>[] {
  const best = new Map<string, Required<Candidate>>();
  for (const { id, score, isPreserved = false } of candidates) {
    if (score <= 0) continue;
    const known = best.get(id);
    if (!known) best.set(id, { id, score, isPreserved });
    else {
      known.score = Math.max(known.score, score);
      known.isPreserved ||= isPreserved;
    }
  }
  const sortOf = (id: string) => elements.get(id)?.defaultSort ?? 0;
  return [...best.values()].sort((a, b) => b.score - a.score || sortOf(a.id) - sortOf(b.id));
}

/** What a rule's `trigger_state` calls the slots as they are. */
export function triggerStateOf(inputCount: number): string {
  return inputCount > 0 ? 'slot_changed' : 'empty_slots';
}

/** The fewer inputs a recipe still lacks, the higher. */
export function completionBonus(missingCount: number, pointsPerStep = 5): number {
  return pointsPerStep * Math.max(0, DEFAULT_SLOT_COUNT - missingCount);
}

/** The values of a rule's list cell in lower case; undefined when it accepts anything. */
export function parseRuleValues(cell: string): readonly string[] | undefined {
  const values = cell
    .toLowerCase()
    .split(/[|,;]/)
    .map((value) => value.trim())
    .filter(Boolean);
  return values.length === 0 || values.includes('any') ? undefined : values;
}

/** A cell that may be empty. */
export function parseOptionalCount(cell: number | string | undefined): number | undefined {
  const count = cell === undefined || cell === '' ? Number.NaN : Math.floor(Number(cell));
  return Number.isFinite(count) ? count : undefined;
}
