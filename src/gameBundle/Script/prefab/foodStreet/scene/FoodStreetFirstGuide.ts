import { BaseDialog } from '@loader/component/BaseDialog';
import { StorageKey } from '@loader/settings/StorageKey';
import { StorageUtil } from '@loader/settings/StorageUtil';

const SEEN = '1';

/** Explains the street on a device's first visit. It counts as seen once the player has closed it. */
export class FoodStreetFirstGuide extends BaseDialog {
  protected override onDialogCloseStart(): void {
    markFirstVisitGuideSeen();
  }
}

export function hasSeenFirstVisitGuide(): boolean {
  try {
    return StorageUtil.getKeyToString(StorageKey.Type.foodStreetFirstGuideSeen, '') === SEEN;
  } catch {
    return false;
  }
}

function markFirstVisitGuideSeen(): void {
  try {
    StorageUtil.setKeyToValue(StorageKey.Type.foodStreetFirstGuideSeen, SEEN);
  } catch {
    // Then the guide comes again next time.
  }
}
