import { GameDataManager } from '@loader/data/GameDataManager';
import { realTables } from '../../../tests/realTables';

/** What gets a player one element further: a mix of these, or without them a purchase. */
interface Step {
  id: string;
  name: string;
  inputs: string[];
}

const owns = (id: string) => GameDataManager.instance.discoveryModel.has(id);

/** The notes of a friend who knows every recipe, so that a test need not guess. */
export class RecipeNotes {
  private readonly tables = realTables();
  private readonly elements = new Map(this.tables.elements!.map((element) => [element.id!, element]));
  private readonly recipes = new Map(
    this.tables.recipes!.map((row) => [row.result!, row.recipe_key!.split('+')] as const),
  );

  /** The drinks of a volume of the collection. */
  drinksOf(volumeId: string): string[] {
    return this.tables.collection_entries!.filter((row) => row.group_id === volumeId).map((row) => row.dish_id!);
  }

  /** Everything that is named in the text. */
  namedIn(text: string): string[] {
    const words = text.split(/[\s：、✓]+/);
    return [...this.elements.values()].filter(({ name }) => words.includes(name!)).map(({ id }) => id!);
  }

  /** The first affordable step towards one of the wishes; without one, any new mix of what is at hand. */
  nextStep(wishes: readonly string[], coins: number): Step | undefined {
    const id =
      wishes.flatMap((wish) => this.firstMissing(wish) ?? []).find((it) => this.priceOf(it) <= coins) ??
      [...this.recipes].find(([result, inputs]) => !owns(result) && inputs.every(owns))?.[0];
    return id ? { id, name: this.elements.get(id)!.name!, inputs: this.recipes.get(id) ?? [] } : undefined;
  }

  private firstMissing(id: string): string | undefined {
    if (owns(id)) return undefined;
    const missing = this.recipes.get(id)?.find((input) => !owns(input));
    return missing ? this.firstMissing(missing) : id;
  }

  private priceOf(id: string): number {
    return this.recipes.has(id) ? 0 : this.elements.get(id)!.purchase_price || Number.POSITIVE_INFINITY;
  }
}
