import type { ConfigManager } from './ConfigManager';
import type { SortingModeRow, UiCategoryTabRow } from './ConfigTypes';

/** The tabs and sorting modes of the drawer, in table order. */
export class UiConfigRepo {
  constructor(private readonly manager: ConfigManager) {}

  getCategoryTabs(): readonly UiCategoryTabRow[] {
    return this.manager.tryGetTable('ui_category_tabs');
  }

  getSortingModes(): readonly SortingModeRow[] {
    return this.manager.tryGetTable('sorting_modes');
  }
}
