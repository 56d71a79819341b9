import type { ConfigManager } from './ConfigManager';
import type { SortingModeRow, UiCategoryTabRow, UiFilterChipRow, UiQuickBarRuleRow } from './ConfigTypes';

/** The tabs, chips, sorting modes and quick bar of the drawer, in table order. */
export class UiConfigRepo {
  constructor(private readonly manager: ConfigManager) {}

  getCategoryTabs(): readonly UiCategoryTabRow[] {
    return this.manager.tryGetTable('ui_category_tabs');
  }

  getFilterChips(): readonly UiFilterChipRow[] {
    return this.manager.tryGetTable('ui_filter_chips');
  }

  getSortingModes(): readonly SortingModeRow[] {
    return this.manager.tryGetTable('sorting_modes');
  }

  getQuickBarRules(): readonly UiQuickBarRuleRow[] {
    return this.manager.tryGetTable('ui_quick_bar_rules');
  }
}
