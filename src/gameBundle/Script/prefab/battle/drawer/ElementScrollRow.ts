import { Component } from '@engine';
import { fillCells } from '@loader/kit';
import type { MainSceneElementEntry } from '@loader/service/drawer/MainSceneViewData';
import type { ListItem, ListItemView } from '../../../comScrollView/ListScrollItem';
import type { CardMark, CardTouches, ElementItem } from './ElementItem';

export const CARDS_IN_ROW = 5;

/** Null where the place is empty. */
export type ElementPlaces = readonly (MainSceneElementEntry | null)[];

export interface ElementRowData {
  /** One to five. */
  elements: ElementPlaces;
  /** What lies in the merge slots. */
  selectedIds: ReadonlySet<string>;
  /** The recommended ones are those that fit into the cup, not what an empty one may begin with. */
  marksFitting: boolean;
  touches: CardTouches;
}

/** Five cards side by side. */
export class ElementScrollRow extends Component implements ListItemView<ElementRowData> {
  cards: ElementItem[] = [];

  initItem({ data }: ListItem<ElementRowData>): void {
    fillCells(this.cards, data?.elements, (card, element) => card.show(element, markOf(element, data!), data!.touches));
  }
}

function markOf({ id, isRecommended }: MainSceneElementEntry, { selectedIds, marksFitting }: ElementRowData): CardMark {
  if (selectedIds.has(id)) return 'chosen';
  return marksFitting && isRecommended ? 'fitting' : null;
}
