/** The tables of the culinary encounters. Their readers join here with the encounters; until then none is configured. */
export class CulinaryEncounterConfigRepo {
  isEnabled(): boolean {
    return false;
  }
}
