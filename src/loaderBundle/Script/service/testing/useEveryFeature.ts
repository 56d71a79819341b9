/*
 * Switches on the bar's features for the current player by calling the same functions that grant,
 * buy or activate them one by one. It works on the global data manager and runtime, so a world
 * must be set up first, with at least one unlocked dish for the signature. Unlocking and coins
 * come before the activations and purchases, and the outcomes are checked together at the end.
 */
import { AppRuntime } from '../../app/AppRuntime';
import { GameDataManager } from '../../data/GameDataManager';
import { purchaseDecor } from '../counter/decor';
import { BAR_DECOR_CATALOG } from '../counter/decorCatalog';
import { FLAVOR_BUFF_SCHOOLS } from '../counter/schoolSpecs';
import { setActiveFlavorBuff } from '../counter/schools';
import { createOrUpdateSignature } from '../counter/signatures';
import { claimFortune, drawDailyFortune } from '../fortune/dailyFortune';
import { GUEST_ADVISOR_SPECS } from '../journal/advisorSpecs';
import { BarFeatureUnlockService } from '../journal/BarFeatureUnlockService';
import { setActiveAdvisor } from '../journal/setActiveAdvisor';
import { StreetBlackboardService } from '../street/blackboard/StreetBlackboardService';
import { getStreetConfig } from '../street/openShops';
import { buildStreet } from '../street/testing/buildStreet';

/** Makes the player one who has everything going that a merge has to settle, and who has mixed all that is found. */
export function useEveryFeature(): void {
  const data = GameDataManager.instance;
  const drinkIds = StreetBlackboardService.getUnlockedDishIds();
  BarFeatureUnlockService.setGmForceUnlockAll(true);
  data.transact(() => {
    data.addCurrency('soft_currency', 1_000_000);
    for (const { id, result } of AppRuntime.getConfigRuntime().recipeConfigRepo.getAll()) {
      // Only recipes whose result is already discovered are marked; the others stay open for a
      // test to find.
      if (data.discoveryModel.has(result)) data.playerStateModel.markRecipeDiscovered(id);
    }
  });
  const street = getStreetConfig();
  buildStreet(Object.fromEntries(street.getShopIds().map((id) => [id, { level: street.getShopMaxLevel(id) }])));
  StreetBlackboardService.autoRecommendAndSave();
  const [first, second] = GUEST_ADVISOR_SPECS.keys();
  // The calls run in this order, and a refusal does not stop the later ones.
  const successes = [
    setActiveAdvisor(first!),
    setActiveAdvisor(second!, 'secondary'),
    setActiveFlavorBuff(FLAVOR_BUFF_SCHOOLS[0]!.id).ok,
    createOrUpdateSignature({ baseDrinkId: drinkIds[0]!, flavorStyleId: '', prefixId: '', taglineId: '' }).ok,
    claimFortune(drawDailyFortune()) === 'done',
    ...BAR_DECOR_CATALOG.map(({ id }) => purchaseDecor(id).ok),
  ];
  // The message lists the outcomes in call order, so a false in second place points to the
  // secondary advisor.
  if (successes.includes(false)) throw new Error(`A feature was refused: ${successes}`);
}
