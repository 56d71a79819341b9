import { AppRuntime } from '../../app/AppRuntime';
import { addToList } from '../../common/addToList';
import { compareText } from '../../common/compareText';
import type { ConfigManager } from '../../config/ConfigManager';
import type { CollectionCategoryRewardRow } from '../../config/ConfigTypes';
import { toFiniteNumber, toTrimmedText } from '../../model/records';

/** A kind of themes, such as 饮品: one tab of the book. */
export interface CollectionType {
  /** Its name towards screens and themes. */
  id: string;
  /** Its name in the player's record. */
  categoryId: string;
  name: string;
  rewardId: string;
}

export interface CollectionTheme {
  id: string;
  name: string;
  typeName: string;
  coverDishId: string;
}

export interface CollectionVolume {
  id: string;
  themeId: string;
  name: string;
  rewardId: string;
  /** Of a later release, perhaps with a single drink: neither shops nor the type's reward ask for it. */
  isSupplement: boolean;
  /** In their order on the page. */
  dishIds: readonly string[];
}

/** What the collection book holds, the same for every player: types of themes, their themes, volumes and drinks. */
export class CollectionBook {
  /** The tabs, in their order. */
  readonly types: readonly CollectionType[];

  private readonly typesById = new Map<string, CollectionType>();
  private readonly themes = new Map<string, CollectionTheme>();
  private readonly themesByType = new Map<string, CollectionTheme[]>();
  private readonly volumesByTheme = new Map<string, CollectionVolume[]>();

  constructor(manager: ConfigManager) {
    const types = manager.getTable('collection_category_rewards').filter(isEnabled);
    for (const type of types.map(readType)) if (!this.typesById.has(type.id)) this.typesById.set(type.id, type);
    this.types = inOrder(types, (row) => row.category_id)
      .map(readType)
      .filter(({ id, name }) => id && name);
    this.readThemes(manager);
    this.readVolumes(manager);
  }

  getType(typeId: string): CollectionType | undefined {
    return this.typesById.get(typeId.trim());
  }

  getTheme(themeId: string): CollectionTheme | undefined {
    return this.themes.get(themeId.trim());
  }

  findThemesNamed(name: string): CollectionTheme[] {
    return [...this.themes.values()].filter((theme) => theme.name && theme.name === name.trim());
  }

  getThemesOf(typeId: string): readonly CollectionTheme[] {
    return this.themesByType.get(typeId.trim()) ?? [];
  }

  getVolumesOf(themeId: string): readonly CollectionVolume[] {
    return this.volumesByTheme.get(themeId.trim()) ?? [];
  }

  getVolume(themeId: string, volumeId: string): CollectionVolume | undefined {
    const id = volumeId.trim();
    return this.getVolumesOf(themeId).find((volume) => volume.id === id);
  }

  /** The drinks of all volumes of a theme. */
  getDishesOf(themeId: string): string[] {
    return this.getVolumesOf(themeId).flatMap(({ dishIds }) => dishIds);
  }

  private readThemes(manager: ConfigManager): void {
    const rows = manager.getTable('collection_themes').filter(isEnabled);
    for (const row of inOrder(rows, ({ theme_id }) => theme_id)) {
      const theme: CollectionTheme = {
        id: toTrimmedText(row.theme_id),
        name: toTrimmedText(row.theme_name),
        typeName: toTrimmedText(row.theme_type_name),
        coverDishId: toTrimmedText(row.cover_dish_id),
      };
      if (!theme.id || this.themes.has(theme.id)) continue;
      this.themes.set(theme.id, theme);
      addToList(this.themesByType, toTrimmedText(row.theme_type), theme);
    }
  }

  private readVolumes(manager: ConfigManager): void {
    const dishes = new Map<string, string[]>();
    const entries = [...manager.getTable('collection_entries')];
    for (const row of entries.sort((a, b) => toFiniteNumber(a.slot_order) - toFiniteNumber(b.slot_order))) {
      const dishId = toTrimmedText(row.dish_id);
      if (dishId) addToList(dishes, volumeKey(row), dishId);
    }
    for (const row of inOrder(manager.getTable('collection_groups').filter(isEnabled))) {
      const id = toTrimmedText(row.group_id);
      const themeId = toTrimmedText(row.theme_id);
      addToList(this.volumesByTheme, themeId, {
        id,
        themeId,
        name: toTrimmedText(row.group_name) || id,
        rewardId: toTrimmedText(row.reward_id),
        isSupplement: row.member_count === 0,
        dishIds: dishes.get(volumeKey(row)) ?? [],
      });
    }
  }
}

const books = new WeakMap<ConfigManager, CollectionBook>();

/** The book of the tables that the game runs with. */
export function getCollectionBook(): CollectionBook {
  const { configManager } = AppRuntime.getConfigRuntime();
  let book = books.get(configManager);
  if (!book) {
    book = new CollectionBook(configManager);
    books.set(configManager, book);
  }
  return book;
}

/** A missing column counts as enabled. */
const isEnabled = ({ enabled = 1 }: { enabled?: unknown }) => Number(enabled) !== 0;

/** By place, then by id; without ids rows of one place stay as they are in the table. */
function inOrder<T extends { sort_order: unknown }>(rows: readonly T[], idOf: (row: T) => string = () => ''): T[] {
  const placeOf = (row: T) => toFiniteNumber(row.sort_order);
  return [...rows].sort((a, b) => placeOf(a) - placeOf(b) || compareText(idOf(a), idOf(b)));
}

const readType = (row: CollectionCategoryRewardRow): CollectionType => ({
  id: toTrimmedText(row.category_type),
  categoryId: toTrimmedText(row.category_id),
  name: toTrimmedText(row.category_name),
  rewardId: toTrimmedText(row.reward_id),
});

const volumeKey = ({ theme_id, group_id }: { theme_id: string; group_id: string }) =>
  `${toTrimmedText(theme_id)}:${toTrimmedText(group_id)}`;
