/*
 * Builds the data for an element's detail dialog and the recipe hint for a locked element, purely
 * by reading config tables. Both public queries first look the element up through one gate that
 * also checks whether details are switched on, so undefined can mean either an unknown id or a
 * disabled feature. What the player has discovered is passed in by the caller and not kept here.
 * Recipes go through a shared conversion that resolves ids to names and icons.
 */
import { firstText } from '../../common/firstText';
import type { ConfigRuntime } from '../../config/ConfigRuntime';
import type { ElementRow, RecipeRow } from '../../config/ConfigTypes';
import { RecipeConfigRepo } from '../../config/RecipeConfigRepo';
import { splitIds } from '../../config/splitIds';
import { COINS } from '../../model/currencyIds';
import type { ElementDetailView, ElementRecipeView } from './ElementDetailView';

const SECTION = 'element_detail';
const OPEN_TRIGGER = 'long_press_element';
const COUNT_TEMPLATE = 'unlocked_related_count/total_related_count';
const CURRENCY_NAMES: Partial<Record<string, string>> = { soft_currency: '金币', hint_ticket: '配方卡' };

/** Answers from the tables what there is to know about one element. */
export class ElementDetailQueryService {
  constructor(private readonly config: ConfigRuntime) {}

  /** Takes the recipes that the player has made by id or by key. */
  build(elementId: string, discoveredRecipeIds: readonly string[] = []): ElementDetailView | undefined {
    // From here on the id of the table row is used, not the caller's, which may carry spaces.
    const element = this.findElement(elementId);
    if (!element) return undefined;
    const { id } = element;
    const { recipeConfigRepo, elementUiMetaRepo } = this.config;
    const isPurchasable = element.purchasable > 0;
    // An element for sale counts as coming from the shop, so recipes that make it are neither
    // listed nor counted.
    const sources = isPurchasable ? [] : recipeConfigRepo.findByResult(id);
    const usages = recipeConfigRepo.findByInput(id);
    // A recipe that both makes and uses the element must count once. The Set compares row objects,
    // so this holds as long as both lookups hand out the same object.
    const related = [...new Set([...sources, ...usages])];
    const isDiscovered = (recipe: RecipeRow) =>
      discoveredRecipeIds.includes(recipe.id) || discoveredRecipeIds.includes(recipe.recipe_key);
    // Counts cover all related recipes, even of a kind that the settings hide; with three related
    // and two discovered, one is reported as undiscovered.
    const discoveredRecipeCount = related.filter(isDiscovered).length;
    // Undiscovered recipes are left out of the lists, so the player learns of them only through
    // the counts.
    const viewsOf = (recipes: readonly RecipeRow[], kind: ElementRecipeView['kind']) =>
      this.isListed(kind) ? recipes.filter(isDiscovered).map((recipe) => this.toRecipeView(recipe, kind)) : [];
    const meta = elementUiMetaRepo.getByElementId(id);
    // A price of 40.7 shows as 40, and a negative one as 0, for which the hint names no price.
    const purchasePrice = Math.max(0, Math.floor(element.purchase_price));
    const purchaseCurrencyId = element.purchase_currency_id || COINS;
    return {
      elementId: id,
      name: firstText(meta?.display_name, element.name, id),
      category: element.category,
      rarity: element.rarity,
      icon: element.icon,
      drawerCategory: firstText(meta?.drawer_category, element.category),
      subCategory: meta?.sub_category ?? '',
      tags: splitIds(meta?.tags ?? ''),
      discoveredRecipeCount,
      totalRecipeCount: related.length,
      undiscoveredRecipeCount: related.length - discoveredRecipeCount,
      relatedCountText: this.relatedCountText(discoveredRecipeCount, related.length),
      isPurchasable,
      purchaseCurrencyId,
      purchasePrice,
      sourceHintText: isPurchasable ? purchaseHint(purchaseCurrencyId, purchasePrice) : '该元素是基础材料',
      sourceRecipes: viewsOf(sources, 'source'),
      usageRecipes: viewsOf(usages, 'usage'),
    };
  }

  /** The first recipe that makes the element, whether the player has made it or not; none for elements for sale. */
  buildSourceRecipeHint(elementId: string): ElementRecipeView | undefined {
    const element = this.findElement(elementId);
    if (!element || element.purchasable > 0) return undefined;
    // Table order decides among several recipes; with none, the variable is undefined and so is
    // the answer.
    const [recipe] = this.config.recipeConfigRepo.findByResult(element.id);
    return recipe && this.toRecipeView(recipe, 'source');
  }

  /** None as well when details are switched off. */
  private findElement(elementId: string): ElementRow | undefined {
    // A missing or empty setting means the long press. With another trigger no element is found,
    // which turns off both public queries at once.
    const trigger = this.config.gameConfigRepo.getValue(SECTION, 'open_trigger') || OPEN_TRIGGER;
    return trigger === OPEN_TRIGGER ? this.config.elementConfigRepo.getById(elementId.trim()) : undefined;
  }

  /**
   * Recipes of a kind are listed unless the setting for it, such as show_source_recipes, has a
   * value that does not read as on. Leaving it unset therefore shows them.
   */
  private isListed(kind: ElementRecipeView['kind']): boolean {
    const key = `show_${kind}_recipes`;
    const { gameConfigRepo } = this.config;
    return !gameConfigRepo.getValue(SECTION, key) || gameConfigRepo.isOn(SECTION, key);
  }

  private relatedCountText(discovered: number, total: number): string {
    // The template is free text in which both placeholders may occur, repeat or be absent: for 2
    // of 3 the default gives "2/3", and "total_related_count种" gives "3种".
    const template = firstText(this.config.gameConfigRepo.getValue(SECTION, 'related_count_rule'), COUNT_TEMPLATE);
    const filled = template
      .replaceAll('unlocked_related_count', String(discovered))
      .replaceAll('total_related_count', String(total));
    return `解锁相关 ${filled}`;
  }

  private toRecipeView(recipe: RecipeRow, kind: ElementRecipeView['kind']): ElementRecipeView {
    const inputElementIds = RecipeConfigRepo.extractInputs(recipe);
    // The id is the last choice, so an input without a table row still fills its slot and the
    // arrays stay parallel.
    const iconOf = (id: string) => firstText(this.config.elementConfigRepo.getById(id)?.icon, id);
    const nameOf = (id: string) => firstText(this.config.elementConfigRepo.getById(id)?.name, id);
    return {
      id: recipe.id,
      kind,
      inputElementIds,
      inputIcons: inputElementIds.map(iconOf),
      inputNames: inputElementIds.map(nameOf),
      resultElementId: recipe.result,
      resultIcon: iconOf(recipe.result),
      resultName: nameOf(recipe.result),
      successText: recipe.success_text.trim(),
    };
  }
}

/**
 * A currency without an entry in the name table appears under its raw id.
 */
function purchaseHint(currencyId: string, price: number): string {
  return price > 0 ? `采购获得：${CURRENCY_NAMES[currencyId] ?? currencyId} x${price}` : '采购获得';
}
