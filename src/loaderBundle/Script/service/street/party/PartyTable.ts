import type { DishContextTagsRow } from '../../../config/ConfigTypes';
import { discoveredIds } from '../../shared/barPlayer';
import { getStreetConfig } from '../openShops';
import { acceptedBy, findUsableContext } from './dimensions';
import { FoodStreetBanquet } from './FoodStreetBanquet';
import { type FoodStreetBanquetPreview, findPartyPlan } from './partyScore';

export const PARTY_SLOT_COUNT = 4;

/** A tab of the drinks to choose from: all of them, or those that one dimension accepts. */
export interface FoodStreetBanquetCategoryOption {
  id: string;
  title: string;
  shortTitle: string;
  isFreeExplore: boolean;
  holds(context: DishContextTagsRow): boolean;
}

export interface PartySlot {
  dishId: string;
  /** Where it was picked from. */
  category: FoodStreetBanquetCategoryOption | undefined;
}

/** The party that is being put together. Nothing of it is stored before it is submitted. */
export class PartyTable {
  /** A drink that is taken off leaves a gap, which the next one fills. */
  readonly slots: (PartySlot | null)[] = Array(PARTY_SLOT_COUNT).fill(null);
  readonly categories: readonly FoodStreetBanquetCategoryOption[];
  selectedCategory: FoodStreetBanquetCategoryOption | undefined;

  constructor(readonly day: string) {
    this.categories = getCategoryOptions(day);
    this.selectedCategory = this.categories[0];
  }

  getSelectedDishIds(): string[] {
    return this.slots.flatMap((slot) => slot?.dishId ?? []);
  }

  getPreview(): FoodStreetBanquetPreview | null {
    return FoodStreetBanquet.calculatePreview(this.day, this.getSelectedDishIds());
  }

  /** The drinks of the selected category, the picked ones among them. */
  getCandidateDishIds(): string[] {
    return discoveredIds()
      .filter((dishId) => isDishInCategory(dishId, this.selectedCategory))
      .sort();
  }

  /** Answers whether the drink got a place. */
  selectDish(dishId: string): boolean {
    const category = this.selectedCategory;
    const free = this.slots.indexOf(null);
    if (!category || free < 0 || this.getSelectedDishIds().includes(dishId)) return false;
    if (!this.getCandidateDishIds().includes(dishId)) return false;
    this.slots[free] = { dishId, category };
    return true;
  }

  removeDishAt(index: number): void {
    if (this.slots[index]) this.slots[index] = null;
  }

  /** Lays the table anew. Null, and the table stays as it is, when the player has too few drinks. */
  autoPickBestDishes(): FoodStreetBanquetPreview | null {
    const best = FoodStreetBanquet.selectBestDishes(this.day);
    if (!best) return null;
    for (const index of this.slots.keys()) {
      const dishId = best.dishIds[index];
      this.slots[index] = dishId ? { dishId, category: this.findCategoryOf(dishId) } : null;
    }
    return best.preview;
  }

  private findCategoryOf(dishId: string): FoodStreetBanquetCategoryOption | undefined {
    const { categories } = this;
    // The category of all drinks is the first, where there is one.
    return categories.find((option) => !option.isFreeExplore && isDishInCategory(dishId, option)) ?? categories[0];
  }
}

/** Without a category: whether it may be served at all. */
function isDishInCategory(dishId: string, category: FoodStreetBanquetCategoryOption | undefined): boolean {
  const context = findUsableContext(dishId);
  return context !== undefined && (category?.holds(context) ?? true);
}

function getCategoryOptions(day: string): FoodStreetBanquetCategoryOption[] {
  const plan = findPartyPlan(day);
  if (!plan) return [];
  const rows = getStreetConfig().getBanquetCategories(plan.templateId);
  return rows
    .filter((row) => row.category_id)
    .map((row) => {
      const title = row.category_name || row.category_short_name || row.category_id;
      const isFreeExplore = row.category_kind === 'free_explore';
      const dimension = plan.dimensions.find(({ dimension_id }) => dimension_id === row.source_dimension_id);
      return {
        id: row.category_id,
        title,
        shortTitle: row.category_short_name || title,
        isFreeExplore,
        holds: dimension && !isFreeExplore ? acceptedBy(dimension) : () => isFreeExplore,
      };
    });
}
