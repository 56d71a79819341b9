import { GameDataManager } from '../../data/GameDataManager';
import { getCollectionBook } from './CollectionBook';

export interface CollectionThemeIcon {
  dishId: string;
  /** Else only its shape. */
  showOriginal: boolean;
}

/** The drink that stands for a theme; the theme's shop on the food street wears it too. */
export function resolveCollectionThemeIcon(themeId: string): CollectionThemeIcon | null {
  const dishId = getCollectionBook().getTheme(themeId)?.coverDishId;
  return dishId ? { dishId, showOriginal: GameDataManager.instance.discoveryModel.has(dishId) } : null;
}
