import type { BuiltWorld } from '../buildWorld.ts';
import type { Problem } from '../Problem.ts';
import { checkAlcohol } from './alcohol.ts';
import { checkBook } from './book.ts';
import { checkIdentity } from './identity.ts';
import { checkNames } from './names.ts';
import { checkPurchases } from './purchases.ts';
import { checkRecipes } from './recipes.ts';
import { checkSupply } from './supply.ts';
import { checkVariety } from './variety.ts';
import { checkWords } from './words.ts';

/** Everything in the sources that breaks a rule. */
export function checkWorld(built: BuiltWorld): Problem[] {
  const checks = [
    checkIdentity,
    checkRecipes,
    checkWords,
    checkAlcohol,
    checkNames,
    checkPurchases,
    checkSupply,
    checkBook,
    checkVariety,
  ];
  return [...built.problems, ...checks.flatMap((check) => check(built))];
}
