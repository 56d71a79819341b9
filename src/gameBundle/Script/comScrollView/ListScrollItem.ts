import { Component, type GameNode } from '@engine';

/** What a row gets to show. The data is missing when the list became shorter without a reload: clear the row then. */
export interface ListItem<T = unknown> {
  data: T | undefined;
  itemNode: GameNode;
  dataIndex: number;
  /** The row has been seen before and must not play its entry animation. */
  isPlayed: boolean;
}

/** What a row's own component offers. */
export interface ListItemView<T = unknown> {
  initItem(item: ListItem<T>): void;
}

/** The list's side of a row; hands each record to the component of the same node that has `initItem`. */
export class ListScrollItem extends Component {
  /** -1 while the row waits in the pool. */
  dataIndex = -1;
  /** Key of the pool it belongs to. */
  itemType = '';
  isPlayed = false;
  /** Set on a row that was only made to be measured. */
  isResizeBeforeShow = false;

  updateItemData(data: unknown): void {
    const view = this.node.components.find(hasInitItem);
    view?.initItem({ data, itemNode: this.node, dataIndex: this.dataIndex, isPlayed: this.isPlayed });
  }
}

function hasInitItem(component: Component): component is Component & ListItemView {
  return typeof (component as Partial<ListItemView>).initItem === 'function';
}
