import type { ElementConfigRepo } from '../../config/ElementConfigRepo';
import type { RecipeGraph } from '../../config/RecipeGraph';

/** What still lies between the player and the elements that a task asks for. */
export interface TargetCost {
  missingPurchaseCost: number;
  missingPurchaseCount: number;
  /** Merges on the longest way there. */
  targetChainDepth: number;
}

interface Need {
  /** Each once. */
  forSaleIds: readonly string[];
  depth: number;
}

const NONE: TargetCost = { missingPurchaseCost: 0, missingPurchaseCount: 0, targetChainDepth: 0 };
/** Sorts behind everything that can be reached. */
const ENDLESS: TargetCost = {
  missingPurchaseCost: Number.MAX_SAFE_INTEGER,
  missingPurchaseCount: Number.MAX_SAFE_INTEGER,
  targetChainDepth: Number.MAX_SAFE_INTEGER,
};
const NO_NEED: Need = { forSaleIds: [], depth: 0 };

/** Follows the first recipe of every element down to what the player has or can buy; each element is worked out once. */
export class TargetCosts {
  static readonly NONE = NONE;

  /** null: the element cannot be reached. */
  private readonly needs = new Map<string, Need | null>();

  constructor(
    private readonly discovered: ReadonlySet<string>,
    private readonly elements: ElementConfigRepo,
    private readonly recipes: RecipeGraph,
  ) {}

  costOf(targetIds: readonly string[]): TargetCost {
    const need = targetIds.length > 0 ? this.needOfAll(targetIds) : null;
    if (!need) return ENDLESS;
    let missingPurchaseCost = 0;
    for (const id of need.forSaleIds) missingPurchaseCost += this.elements.getById(id)!.purchase_price;
    return { missingPurchaseCost, missingPurchaseCount: need.forSaleIds.length, targetChainDepth: need.depth };
  }

  private needOfAll(ids: readonly string[]): Need | null {
    let { forSaleIds, depth } = NO_NEED;
    for (const id of ids) {
      const need = this.needOf(id);
      if (!need) return null;
      forSaleIds = unionOf(forSaleIds, need.forSaleIds);
      depth = Math.max(depth, need.depth);
    }
    return { forSaleIds, depth };
  }

  private needOf(id: string): Need | null {
    if (this.discovered.has(id)) return NO_NEED;
    const known = this.needs.get(id);
    if (known !== undefined) return known;
    this.needs.set(id, null); // a way that leads back here never ends
    const need = this.workOut(id);
    this.needs.set(id, need);
    return need;
  }

  private workOut(id: string): Need | null {
    const element = this.elements.getById(id);
    if (!element) return null;
    if (element.purchasable > 0) return { forSaleIds: [id], depth: 0 };
    const recipe = this.recipes.sourcesOf(id)[0];
    const need = recipe && recipe.inputIds.length > 0 ? this.needOfAll(recipe.inputIds) : null;
    return need && { forSaleIds: need.forSaleIds, depth: need.depth + 1 };
  }
}

/** Mostly one of the two is empty, and the other is shared. */
function unionOf(a: readonly string[], b: readonly string[]): readonly string[] {
  if (a.length === 0) return b;
  return b.length === 0 ? a : a.concat(b.filter((id) => !a.includes(id)));
}
