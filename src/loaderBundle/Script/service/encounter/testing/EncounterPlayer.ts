/*
 * Plays the culinary encounter game for tests without a screen, by calling the real services on a
 * fixture world. The constructor brings a player to a saved starting point, and from then on the
 * methods work on that world's shared player data. What the player owns decides which recipe comes
 * next, so the order of calls matters. Some methods take the game's own road, such as merging or
 * purchasing, while others put an encounter or an effect straight into the record with fixed luck.
 * The functions at the end derive altered config tables without changing those passed in.
 */
import type { ConfigTables, TableName } from '../../../config/ConfigTypes';
import { RecipeConfigRepo } from '../../../config/RecipeConfigRepo';
import type { CulinaryGrade, CulinaryPendingEncounter, CulinaryPendingWheel } from '../../../model/culinaryRecords';
import { ElementUnlockService } from '../../element/ElementUnlockService';
import type { MergeSuccess } from '../../merge/MergeResult';
import { taskRuntimeService } from '../../task/TaskRuntimeService';
import type { FixtureWorld } from '../../testing/FixtureWorld';
import type { FixtureTables } from '../../testing/fixtureTables';
import { mergeIn } from '../../testing/mergeIn';
import { buildPendingCulinaryEncounter } from '../buildEncounter';
import { culinaryTables } from '../culinaryRuntime';
import { buildCulinaryV3DelayedReward } from '../delayedOffers';
import { initializeCulinaryEncounterLoginState } from '../launchRepair';
import { applyCulinaryEncounterReward, saveCulinaryEncounterSettlement } from '../payments';
import { createPendingCulinaryWheel } from '../pendingFlow';
import { createCulinaryTargetResolutionContext } from '../targets';
import { handleSynthesizedElementCulinaryEncounter, type TriggerRolls } from '../trigger';
import type { CulinaryDiscovery } from '../triggerRules';

interface Recipe {
  id: string;
  result: string;
  inputs: string[];
}

/** A player of the whole game, past the tutorial and rich enough for every purchase. */
export class EncounterPlayer {
  private readonly recipes: readonly Recipe[];
  /**
   * Numbers the gifts, so that each one queued by this player has a source id of its own: "1",
   * then "2".
   */
  private gains = 0;

  constructor(
    readonly world: FixtureWorld,
    drinks: number,
  ) {
    // Each recipe's inputs are gathered into one list here, so that the later searches need not
    // know how a config row stores them.
    const { config, data } = world;
    this.recipes = config.recipeConfigRepo
      .getAll()
      .map((row) => ({ ...row, inputs: RecipeConfigRepo.extractInputs(row) }));
    new ElementUnlockService(config, data).unlockConfiguredInitialElements();
    // The loop counts dishes alone. Results of other categories are marked as discovered too but
    // do not bring it nearer its end, so more recipes than `drinks` may be made. There must be
    // enough dishes to make: once every result is owned, `nextRecipe` has nothing to reduce over
    // and throws.
    for (let made = 0; made < drinks; ) {
      const { id, result } = this.nextRecipe();
      data.discoveryModel.markDiscovered(result);
      data.playerStateModel.markRecipeDiscovered(id);
      if (config.elementConfigRepo.getById(result)?.category === 'dish') made++;
    }
    data.playerStateModel.setCurrency('soft_currency', 100_000);
    data.playerStateModel.setCurrency('hint_ticket', 5);
    data.tutorialStateModel.markCompleted();
    // The models were changed in memory, so they are saved before the daily tasks and the
    // encounter login state are prepared. A later restart then finds the same player.
    data.savePlayerStateAndDiscovery();
    data.saveTutorial();
    taskRuntimeService.prepareDailyState();
    initializeCulinaryEncounterLoginState();
  }

  get record() {
    return this.world.data.culinaryEncounterData;
  }

  get coins(): number {
    return this.world.data.getCurrency('soft_currency');
  }

  get progress(): number {
    return this.record.getSynthesizedElementProgressState().unifiedProgress;
  }

  owns(elementId: string): boolean {
    return this.world.data.discoveryModel.has(elementId);
  }

  /** Everything that a settlement may touch, to compare before and after. */
  everything(): unknown {
    const { playerStateModel, discoveryModel } = this.world.data;
    const discoveries = [discoveryModel.getSnapshot(), discoveryModel.getCulinaryUnlockSnapshot()];
    return [playerStateModel.getSnapshot(), discoveries, this.record.getRuntimeSnapshot()];
  }

  /**
   * The login step runs again after each restart, as it does in the constructor, so what a test
   * reads next is the record as a launch leaves it.
   */
  async restart(): Promise<void> {
    await this.world.restart();
    initializeCulinaryEncounterLoginState();
  }

  /** The next thing that can be made; when there is none, the player is given the cheapest ingredient that helps. */
  nextRecipe(): Recipe {
    // Judged by the result: once an element is owned, every recipe that leads to it drops out.
    const open = this.recipes.filter(({ result }) => !this.owns(result));
    const possible = open.find(({ inputs }) => inputs.every((id) => this.owns(id)));
    if (possible) return possible;
    // An owned input costs 0 and one that is not for sale costs infinity. With one input owned and
    // two missing at 30 and 50, the recipe costs 80, and any finite sum beats a recipe that needs
    // something unbuyable. On a tie the earlier recipe stays.
    const costOf = ({ inputs }: Recipe) => inputs.reduce((sum, id) => sum + (this.owns(id) ? 0 : this.priceOf(id)), 0);
    const cheapest = open.reduce((best, recipe) => (costOf(recipe) < costOf(best) ? recipe : best));
    // The inputs are given free of charge and in memory, so the coins stay as they were and the
    // returned recipe can be made at once.
    for (const id of cheapest.inputs) this.world.data.discoveryModel.markDiscovered(id);
    return cheapest;
  }

  /** A new discovery by the road of every merge. */
  async merge(): Promise<MergeSuccess> {
    // Throws on a refusal instead of returning it, so callers get a successful result without
    // checking.
    const result = await mergeIn(this.world, this.nextRecipe().inputs);
    if (!result.ok) throw new Error(`The merge failed: ${result.reason}`);
    return result;
  }

  /** A new discovery with known luck: an encounter of the lowest grade, unless the rolls say otherwise. */
  discover(rolls: Partial<TriggerRolls> = {}, facts: Partial<CulinaryDiscovery> = {}) {
    // The result is marked as discovered before the trigger runs, which leaves `isFirstDiscovery`
    // to tell the trigger that it is new. `facts` are spread last and may contradict the recipe:
    // with `resultId: 'water'` the recipe's own result is still the one marked.
    const { id: recipeId, result: resultId } = this.nextRecipe();
    this.world.data.discoveryModel.markDiscovered(resultId);
    return handleSynthesizedElementCulinaryEncounter(
      { resultId, recipeId, isFirstDiscovery: true, unlockSource: 'synthesis', tutorialCompleted: true, ...facts },
      { type: 0, grade: 0, seed: 0.5, ...rolls },
    );
  }

  /** Buys the first element for sale that no effect has promised. */
  buy() {
    // Elements targeted by an active effect are left out, so the purchase is not one that such an
    // effect was waiting for.
    const promised = this.record.getActiveEffects().flatMap((effect) => effect.targetElementIds);
    const { config, data } = this.world;
    const { id } = config.elementConfigRepo
      .getAll()
      .find((element) => element.purchasable > 0 && !this.owns(element.id) && !promised.includes(element.id))!;
    // What was paid is measured on the balance and not taken from the service's answer: from
    // 100000 down to 99700 gives 300, to be compared with the list price.
    const before = this.coins;
    const result = new ElementUnlockService(config, data).purchaseLockedElement(id);
    return { ...result, listPrice: this.priceOf(id), paid: before - this.coins };
  }

  /** Lets an encounter wait, as if a discovery had brought it. */
  meet(grade: CulinaryGrade = 'I', seed = 0.5): CulinaryPendingEncounter {
    // Takes the first enabled encounter of the tables, so the grade and the seed are what vary
    // between calls. Neither the progress nor the day's count is touched here, unlike in a real
    // discovery.
    const context = createCulinaryTargetResolutionContext();
    const request = { triggerElementId: 'milk_tea', triggerRecipeId: 'recipe', grade, seed, context };
    const encounter = buildPendingCulinaryEncounter(request, culinaryTables().getEnabledEncounters()[0]!)!;
    saveCulinaryEncounterSettlement(() => this.record.setPendingEncounter(encounter));
    return encounter;
  }

  getWheel(): CulinaryPendingWheel {
    // A refusal is thrown with its reason, so tests can use the wheel directly.
    const result = createPendingCulinaryWheel('milk_tea', Number.POSITIVE_INFINITY);
    if (!result.ok) throw new Error(`No wheel: ${result.reason}`);
    return result.pendingWheel;
  }

  /** Queues a delayed effect, as if an advert had paid it. */
  gain(effectId: string) {
    // Every draw is fixed at 0.99, which makes the reward repeatable. The effect must exist and be
    // one that can be delayed, as the result is used without a check.
    const context = createCulinaryTargetResolutionContext();
    const reward = buildCulinaryV3DelayedReward(culinaryTables().getEffectById(effectId), context, () => 0.99)!;
    saveCulinaryEncounterSettlement(() => applyCulinaryEncounterReward('gift', String(++this.gains), reward));
    return reward;
  }

  private priceOf(elementId: string): number {
    // Infinity stands for "not for sale", which lets `nextRecipe` compare costs without a special
    // case.
    const element = this.world.config.elementConfigRepo.getById(elementId)!;
    return element.purchasable > 0 ? element.purchase_price : Number.POSITIVE_INFINITY;
  }
}

/** The tables with other settings of the encounters. */
export function withSettings(tables: FixtureTables, settings: Record<string, string | number>): FixtureTables {
  // The new rows go in front and the old ones stay, so a key may occur twice. The override relies
  // on the first row of a key being the one that is read.
  const rows = Object.entries(settings).map(([key, value]) => ({ section: 'culinary_encounter', key, value }));
  return { ...tables, game_config: [...rows, ...tables.game_config!] };
}

/** The tables with some rows of one of them changed. */
export function withRows<K extends TableName>(
  tables: FixtureTables,
  name: K,
  change: (row: ConfigTables[K]) => Partial<ConfigTables[K]> | false,
): FixtureTables {
  // Spreading `false` adds nothing, so a `change` that returns it leaves the row's values alone. A
  // returned object replaces just the columns it names.
  const rows = tables[name] as readonly ConfigTables[K][];
  return { ...tables, [name]: rows.map((row) => ({ ...row, ...change(row) })) };
}
