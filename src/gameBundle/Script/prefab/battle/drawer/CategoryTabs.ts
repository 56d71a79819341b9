/*
 * Builds one tab for each category and marks the selected one. The owner calls show on each
 * refresh and hears of taps through onSelect.
 */
import { Component, type GameNode } from '@engine';
import { setTabSelected, tab } from '@loader/kit';
import type { MainSceneCategoryTab } from '@loader/service/drawer/MainSceneViewData';

/** The strip of element categories. */
export class CategoryTabs extends Component {
  onSelect: (categoryId: string) => void = () => {};

  private readonly tabs = new Map<string, GameNode>();
  /** The tabs are made anew only for other categories. */
  private categories: readonly MainSceneCategoryTab[] = [];

  show(categories: readonly MainSceneCategoryTab[], selectedId: string): void {
    // Compares the arrays themselves, not their contents: a list changed in place keeps its old
    // tabs, and an equal copy rebuilds them.
    if (categories !== this.categories) this.makeTabs(categories);
    for (const [id, node] of this.tabs) setTabSelected(node, id === selectedId);
  }

  private makeTabs(categories: readonly MainSceneCategoryTab[]): void {
    this.categories = categories;
    this.node.destroyAllChildren();
    this.tabs.clear();
    for (const { id, title } of categories) {
      const button = tab(this.node, { name: `CategoryTab_${id}`, text: title });
      button.playClickSound = false;
      // Reads onSelect at the tap, so a handler set after the tabs were made still works.
      button.registerClickCallback(() => this.onSelect(id));
      this.tabs.set(id, button.node);
    }
  }
}
