import { type Color, Component, type GameNode } from '@engine';
import { fillCells } from '@loader/kit';
import type { CollectionTheme } from '@loader/service/collection/CollectionBook';
import type { ListItem, ListItemView } from '../../comScrollView/ListScrollItem';
import type { ThemeCard } from './ThemeCard';

export const THEMES_IN_ROW = 2;

/** The books of a shelf differ, and each keeps its colour. */
const COVER_COLORS: readonly Color[] = ['#F2B377', '#FF9DBB', '#8ED8AC', '#FFC861', '#8CC9F4', '#C3A4F0'];

export interface CollectionThemeRowData {
  /** One or two. */
  themes: readonly CollectionTheme[];
  iconOwner: GameNode;
  onThemeClick(themeId: string): void;
}

/** Two themes side by side. */
export class CollectionSubMenuItem extends Component implements ListItemView<CollectionThemeRowData> {
  cards: ThemeCard[] = [];

  initItem({ data, dataIndex }: ListItem<CollectionThemeRowData>): void {
    fillCells(this.cards, data?.themes, (card, theme, index) => {
      const color = COVER_COLORS[(dataIndex * THEMES_IN_ROW + index) % COVER_COLORS.length]!;
      card.show(theme, color, data!.iconOwner, () => data!.onThemeClick(theme.id));
    });
  }
}
