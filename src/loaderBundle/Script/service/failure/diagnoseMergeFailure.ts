import type { RecipeRow } from '../../config/ConfigTypes';
import { compareInputs } from '../../config/compareInputs';
import { RecipeConfigRepo } from '../../config/RecipeConfigRepo';
import { toTrimmedTexts } from '../../model/records';

/** A recipe that shares fewer inputs with an attempt has nothing to do with it. */
const FEWEST_MATCHES = 2;

export type RecipeRelation = 'exact' | 'unrelated' | 'ambiguous' | 'mixed' | 'missing' | 'extra';

/** One recipe compared with the inputs of an attempt. */
export interface RecipeMatchCandidate {
  recipeId: string;
  resultId: string;
  matchedCount: number;
  /** Recipe inputs left unmatched, in the recipe's order. */
  missingIds: string[];
  /** Inputs that matched nothing, in input order. */
  extraIds: string[];
}

export interface MergeFailureDiagnosis {
  relation: RecipeRelation;
  candidates: RecipeMatchCandidate[];
}

function matchRecipe(inputs: readonly string[], recipe: RecipeRow): RecipeMatchCandidate {
  const { missingIds, extraIndexes } = compareInputs(toTrimmedTexts(RecipeConfigRepo.extractInputs(recipe)), inputs);
  const extraIds = extraIndexes.map((index) => inputs[index]!);
  const matchedCount = inputs.length - extraIds.length;
  return { recipeId: recipe.id, resultId: recipe.result, matchedCount, missingIds, extraIds };
}

/** Only extras before only missing before both; then more matches; then fewer differences. */
function compareCandidates(a: RecipeMatchCandidate, b: RecipeMatchCandidate): number {
  const mismatchClass = (c: RecipeMatchCandidate) => (c.missingIds.length === 0 ? 0 : c.extraIds.length === 0 ? 1 : 2);
  const differences = (c: RecipeMatchCandidate) => c.missingIds.length + c.extraIds.length;
  return mismatchClass(a) - mismatchClass(b) || b.matchedCount - a.matchedCount || differences(a) - differences(b);
}

const signatureOf = ({ resultId, missingIds, extraIds }: RecipeMatchCandidate): string =>
  [resultId, ...[missingIds, extraIds].map((ids) => [...ids].sort().join('+'))].join('|');

/** How close the recipes come to the inputs; the candidates are the closest ones in table order. */
export function diagnoseMergeFailure(inputs: readonly string[], recipes: readonly RecipeRow[]): MergeFailureDiagnosis {
  const ids = toTrimmedTexts(inputs);
  const matches = recipes.map((recipe) => matchRecipe(ids, recipe));
  const exact = matches.filter((match) => match.missingIds.length === 0 && match.extraIds.length === 0);
  if (exact.length > 0) return { relation: 'exact', candidates: exact };

  const close = matches.filter((match) => match.matchedCount >= FEWEST_MATCHES).sort(compareCandidates);
  const first = close[0];
  if (!first) return { relation: 'unrelated', candidates: [] };
  const candidates = close.filter((match) => compareCandidates(match, first) === 0);
  if (new Set(candidates.map(signatureOf)).size > 1) return { relation: 'ambiguous', candidates };
  if (first.extraIds.length === 0) return { relation: 'missing', candidates };
  return { relation: first.missingIds.length === 0 ? 'extra' : 'mixed', candidates };
}
