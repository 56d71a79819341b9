import { Component, type GameNode, type Label } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { findElement } from '@loader/service/shared/barTables';
import type { ListItem, ListItemView } from '../../../comScrollView/ListScrollItem';
import { breakLongName } from '../../commPre/breakLongName';
import { showElementIcon } from '../../commPre/elementIcons';

export const DRINKS_IN_ROW = 5;

export interface FoodStreetBanquetRowData {
  dishIds: readonly string[];
  selectedDishIds: readonly string[];
  resourceOwnerNode: GameNode;
  onDishClick(dishId: string): void;
}

/** A drink that can be served at the party. */
export class PartyDrinkCell extends Component {
  iconNode!: GameNode;
  nameLabel!: Label;
  /** The ring and the word on a drink that is on the table. */
  markNode!: GameNode;
  button!: BaseButton;

  show(dishId: string, row: FoodStreetBanquetRowData): void {
    this.nameLabel.string = breakLongName(findElement(dishId)?.name.trim() || '未知饮品');
    this.markNode.active = row.selectedDishIds.includes(dishId);
    this.button.registerClickCallback(() => row.onDishClick(dishId));
    showElementIcon(this.iconNode, dishId, row.resourceOwnerNode);
  }
}

/** A row of the party's list. */
export class FoodStreetBanquetItem extends Component implements ListItemView<FoodStreetBanquetRowData> {
  cells: PartyDrinkCell[] = [];

  initItem({ data }: ListItem<FoodStreetBanquetRowData>): void {
    this.cells.forEach((cell, index) => {
      const dishId = data?.dishIds[index];
      cell.node.active = dishId !== undefined;
      if (data && dishId) cell.show(dishId, data);
    });
  }
}
