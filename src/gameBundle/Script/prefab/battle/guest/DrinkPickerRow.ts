import { Component, type GameNode, type Label, type Sprite } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { fillCells, showPicture } from '@loader/kit';
import type { DrinkOption } from '@loader/service/guest/drinkOptions';
import GameUtil from '@loader/util/GameUtil';
import type { ListItem, ListItemView } from '../../../comScrollView/ListScrollItem';
import { breakLongName } from '../../commPre/breakLongName';

export const DRINK_PICKER_COLS = 4;

export interface DrinkPickerRowData {
  /** One to four. */
  drinks: readonly DrinkOption[];
  iconOwner: GameNode;
  isDrinkSelected(drink: DrinkOption): boolean;
  onSelectDrink(drink: DrinkOption): void;
}

/** One drink to choose: picture, name and tag, with a ring and a tick when it is the chosen one. */
export class DrinkTile extends Component {
  background!: Sprite;
  icon!: GameNode;
  nameLabel!: Label;
  tagLabel!: Label;
  selectedMark!: GameNode;
  button!: BaseButton;

  private drinkId = '';

  show(drink: DrinkOption, row: DrinkPickerRowData): void {
    const isSelected = row.isDrinkSelected(drink);
    showPicture(this.background, isSelected ? 'card-dish' : 'tile');
    this.selectedMark.active = isSelected;
    this.button.registerClickCallback(() => row.onSelectDrink(drink));
    const { id, name } = drink.element;
    if (id === this.drinkId) return;
    this.drinkId = id;
    this.nameLabel.string = breakLongName(name || id);
    this.tagLabel.string = drink.shortTag;
    void GameUtil.loadElementIcon(id, row.iconOwner, this.icon, true);
  }
}

/** Four drinks side by side. */
export class DrinkPickerRow extends Component implements ListItemView<DrinkPickerRowData> {
  tiles: DrinkTile[] = [];

  initItem({ data }: ListItem<DrinkPickerRowData>): void {
    fillCells(this.tiles, data?.drinks, (tile, drink) => tile.show(drink, data!));
  }
}
