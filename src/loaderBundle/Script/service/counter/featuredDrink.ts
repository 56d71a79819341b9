import { loadCounterState } from './counterState';
import {
  createOrUpdateSignature,
  describeBaseDrink,
  getFeaturedSignature,
  getUnlockedSignatureBaseDrinks,
  type SignatureBaseDrink,
} from './signatures';
import { SIGNATURE_FLAVOR_STYLES, SIGNATURE_PREFIXES, SIGNATURE_TAGLINES } from './signatureWords';

/** The swap button steps through this many of the latest drinks. */
const DRINKS_TO_CHOOSE_FROM = 32;

/** The drink on the owner's card. */
export interface ShownSignature {
  /** The featured one; until there is one, the latest drink stands in. */
  drink: SignatureBaseDrink | undefined;
  isSaved: boolean;
  /** What a swap would feature. */
  next: SignatureBaseDrink | undefined;
}

export function readShownSignature(state = loadCounterState()): ShownSignature {
  const choice = getUnlockedSignatureBaseDrinks(DRINKS_TO_CHOOSE_FROM);
  const featured = getFeaturedSignature(state);
  // its own recipe also once newer drinks have pushed it out of the choice: no other one pays the bonus
  const drink = featured ? { ...describeBaseDrink(featured.baseDrinkId), name: featured.baseDrinkName } : choice[0];
  const index = choice.findIndex(({ elementId }) => elementId === drink?.elementId);
  return { drink, isSaved: featured !== null, next: choice[index + 1] ?? choice[0] };
}

/** Gives the featured signature another drink and the first words of each list, or makes the first signature. */
export function featureDrink(baseDrinkId: string): boolean {
  return createOrUpdateSignature({
    id: getFeaturedSignature()?.id,
    baseDrinkId,
    flavorStyleId: SIGNATURE_FLAVOR_STYLES[0].id,
    prefixId: SIGNATURE_PREFIXES[0].id,
    taglineId: SIGNATURE_TAGLINES[0].id,
  }).ok;
}
