import { Component, type GameNode } from '@engine';
import { fillCells } from '@loader/kit';
import type { ListItem, ListItemView } from '../../comScrollView/ListScrollItem';
import type { DishCell } from './DishCell';

export const DISHES_IN_ROW = 5;

export interface CollectionDishRowData {
  /** One to five. */
  dishIds: readonly string[];
  iconOwner: GameNode;
  onDishClick(dishId: string): void;
}

/** Five drinks side by side. */
export class CollectionScrollItem extends Component implements ListItemView<CollectionDishRowData> {
  cells: DishCell[] = [];

  initItem({ data }: ListItem<CollectionDishRowData>): void {
    fillCells(this.cells, data?.dishIds, (cell, dishId) =>
      cell.show(dishId, data!.iconOwner, () => data!.onDishClick(dishId)),
    );
  }
}
