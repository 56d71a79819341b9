import { Component, type GameNode, type Label, Widget } from '@engine';
import { inRows } from '@loader/common/inRows';
import type { BaseButton } from '@loader/component/BaseButton';
import { setButtonLook } from '@loader/kit';
import { DRINK_PICKER_CATEGORIES, filterDiscoveredDrinksByCategory } from '@loader/service/guest/drinkCategories';
import { type DrinkOption, getDiscoveredDrinkOptions } from '@loader/service/guest/drinkOptions';
import { holdsAlcohol } from '@loader/service/shared/barTables';
import type { ListScrollView } from '../../../comScrollView/ListScrollView';
import { DRINK_PICKER_COLS, type DrinkPickerRowData } from './DrinkPickerRow';

const EMPTY_CATEGORY_TEXT = '该分类下还没有已解锁饮品，切回「全部」看看吧~';

/** Chips above the discovered drinks, of which one is chosen: for a guest to taste or for the cat to sniff. */
export class DrinkPicker extends Component {
  /** One for each category, in their order. */
  chips: BaseButton[] = [];
  list!: ListScrollView;
  /** Behind the list; it hangs from its upper edge too. */
  ground!: GameNode;
  emptyNode!: GameNode;
  emptyLabel!: Label;
  /** What a player without any drink reads. */
  noDrinksText = '';
  /** The dialog's node: the icons go with it. */
  iconOwner!: GameNode;
  /** The player has chosen another drink or category. */
  onChange: () => void = () => {};

  private drinks: readonly DrinkOption[] = [];
  private rows: readonly DrinkPickerRowData[] = [];
  private categoryId = '';
  private givenWay = 0;
  private selected: DrinkOption | undefined;
  private isForChild = false;

  /** None only while nothing is discovered, or nothing that a child may have. */
  get selectedDrink(): DrinkOption | undefined {
    return this.selected;
  }

  override onLoad(): void {
    for (const [index, { id }] of DRINK_PICKER_CATEGORIES.entries()) {
      this.chips[index]!.registerClickCallback(() => this.selectCategory(id));
    }
  }

  /** Shows all that is discovered now, with the first drink chosen. */
  reset(isForChild = false): void {
    this.drinks = getDiscoveredDrinkOptions();
    this.isForChild = isForChild;
    this.selected = undefined;
    this.showCategory(DRINK_PICKER_CATEGORIES[0]!.id);
  }

  /** Another guest has come. The chosen drink stays, but a child is not left with alcohol. */
  chooseFor(isForChild: boolean): void {
    this.isForChild = isForChild;
    if (!isForChild || !this.selected || !holdsAlcohol(this.selected.element)) return;
    this.selected = undefined;
    this.showCategory(this.categoryId);
  }

  /** Leaves this much of its height free at the top; its lower edge stays. */
  giveWay(height: number): void {
    const change = height - this.givenWay;
    if (change === 0) return;
    this.givenWay = height;
    this.node.y -= change;
    this.emptyNode.y += change / 2;
    for (const node of [this.ground, this.list.node]) node.height -= change;
    this.list.scrollBar?.node.getComponent(Widget)?.updateNow();
    this.list.reload(true);
  }

  private selectCategory(categoryId: string): void {
    if (categoryId === this.categoryId) return;
    this.showCategory(categoryId);
    this.onChange();
  }

  private selectDrink(drink: DrinkOption): void {
    if (drink === this.selected) return;
    this.selected = drink;
    this.list.refresh();
    this.onChange();
  }

  private showCategory(categoryId: string): void {
    this.categoryId = categoryId;
    for (const [index, { id }] of DRINK_PICKER_CATEGORIES.entries()) {
      setButtonLook(this.chips[index]!, id === categoryId ? 'highlight' : 'plain');
    }
    const shown = filterDiscoveredDrinksByCategory(this.drinks, categoryId);
    if (shown.length > 0 && !shown.some((drink) => drink === this.selected)) this.selected = this.suggest(shown);
    this.rows = inRows(shown, DRINK_PICKER_COLS).map((drinks) => ({
      drinks,
      iconOwner: this.iconOwner,
      isDrinkSelected: (drink) => drink === this.selected,
      onSelectDrink: (drink) => this.selectDrink(drink),
    }));
    this.emptyNode.active = shown.length === 0;
    this.emptyLabel.string = this.drinks.length === 0 ? this.noDrinksText : EMPTY_CATEGORY_TEXT;
    if (this.list.isInited()) this.list.reload();
    else this.list.init({ getListData: () => this.rows });
  }

  /** The first, but nothing with alcohol for a child, who rather has something of another category. */
  private suggest(shown: readonly DrinkOption[]): DrinkOption | undefined {
    if (!this.isForChild) return shown[0];
    return [...shown, ...this.drinks].find(({ element }) => !holdsAlcohol(element));
  }
}
