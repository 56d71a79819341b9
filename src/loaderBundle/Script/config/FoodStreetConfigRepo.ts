/** The tables of the food street. Their readers join here with the street; until then it is not configured. */
export class FoodStreetConfigRepo {
  isEnabled(): boolean {
    return false;
  }
}
