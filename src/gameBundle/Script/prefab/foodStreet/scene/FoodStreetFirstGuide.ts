import { BaseDialog } from '@loader/component/BaseDialog';
import { readPreference, writePreference } from '@loader/settings/devicePreferences';

export const GUIDE_SEEN_KEY = 'drink_food_street_first_guide_seen_v1';

/** Explains the street on a device's first visit. It counts as seen once the player has closed it. */
export class FoodStreetFirstGuide extends BaseDialog {
  protected override onDialogCloseStart(): void {
    writePreference(GUIDE_SEEN_KEY, '1');
  }
}

export function hasSeenFirstVisitGuide(): boolean {
  return readPreference(GUIDE_SEEN_KEY) === '1';
}
