import { selectBestDishes } from './bestPick';
import { calculate, calculatePreview } from './partyScore';

/** How the street's daily party is scored. Nothing here changes anything. */
export const FoodStreetBanquet = { calculatePreview, calculate, selectBestDishes };
