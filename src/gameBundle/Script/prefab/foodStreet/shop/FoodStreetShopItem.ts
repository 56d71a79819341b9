import { Component, type GameNode } from '@engine';
import type { SynergyStatus } from '@loader/service/street/menu/synergyTags';
import type { ListItem, ListItemView } from '../../../comScrollView/ListScrollItem';
import type { ShopDishCell } from './ShopDishCell';

export const DISHES_IN_ROW = 5;

export interface ShopDishRowData {
  dishIds: readonly string[];
  /** What is on this shop's menu. */
  servedDishIds: readonly string[];
  synergyStatuses: ReadonlyMap<string, SynergyStatus>;
  resourceOwnerNode: GameNode;
  onDishClick(dishId: string): void;
}

/** A row of a shop's catalogue. */
export class FoodStreetShopItem extends Component implements ListItemView<ShopDishRowData> {
  cells: ShopDishCell[] = [];

  initItem({ data }: ListItem<ShopDishRowData>): void {
    for (const [index, cell] of this.cells.entries()) {
      const dishId = data?.dishIds[index];
      cell.node.active = Boolean(dishId);
      if (!data || !dishId) continue;
      cell.show({
        dishId,
        isServed: data.servedDishIds.includes(dishId),
        synergyStatus: data.synergyStatuses.get(dishId),
        iconOwner: data.resourceOwnerNode,
        onTap: () => data.onDishClick(dishId),
      });
    }
  }
}
