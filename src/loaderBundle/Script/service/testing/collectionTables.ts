/*
 * Turns a plan of types, themes and volume sizes into the rows of a collection book, along with
 * the drinks it asks for. The plan is flattened first to themes and then to volumes, and the
 * tables are derived from those lists, so that their ids agree. Places are numbered in plan order
 * before rows are reversed, which leaves sort_order and slot_order to tell the true order.
 */
import { elementRow, type FixtureTables, firstDrinkTables } from './fixtureTables';

/** Themes by type; each theme names the number of drinks in its volumes. */
export type BookPlan = Readonly<Record<string, Readonly<Record<string, readonly number[]>>>>;

export const VOLUME_COINS = 120;
export const TYPE_COINS = 300;

/**
 * The zero is fixed text and not padding: volume 2 of "cafe" is "cafe_02", but volume 10 would be
 * "cafe_010".
 */
export const volumeId = (theme: string, volume: number) => `${theme}_0${volume}`;

/** `dishesOf('cafe', 1, 2)`: the two drinks of the first volume of "cafe". */
export const dishesOf = (theme: string, volume: number, count: number) =>
  Array.from({ length: count }, (_, index) => `${volumeId(theme, volume)}_drink_${index + 1}`);

/** Tables of a small collection book. Rows stand in reverse, so that only their places give the order. */
export function collectionTables(plan: BookPlan): FixtureTables {
  const types = Object.entries(plan);
  const themes = types.flatMap(([type, list]) =>
    Object.entries(list).map(([id, sizes]) => ({
      type,
      id,
      volumes: sizes.map((size, i) => ({ size, number: i + 1 })),
    })),
  );
  // The type is not part of a volume's id, so a theme id used under two types would give the same
  // group, reward and drink ids twice.
  const volumes = themes.flatMap(({ id: theme, volumes }) =>
    volumes.map(({ size, number }) => ({
      theme,
      number,
      id: volumeId(theme, number),
      dishes: dishesOf(theme, number, size),
    })),
  );
  // Only the elements are taken over from the first drink's tables. Entries are reversed within
  // their volume, not across volumes: a theme with sizes [2, 1] gives the slots 2, 1 and then 1. A
  // theme whose first volume is missing or has size 0 gets an empty cover.
  return {
    elements: [
      ...firstDrinkTables.elements!,
      ...volumes.flatMap(({ dishes }) => dishes.map((id) => elementRow(id, `名_${id}`, 'dish'))),
    ],
    ui_category_tabs: [{ category_id: 'dish', category_name: '饮品' }],
    collection_category_rewards: types
      .map(([type], index) => ({
        category_id: `category_${type}`,
        category_type: type,
        category_name: `类${type}`,
        reward_id: `reward_${type}`,
        sort_order: index + 1,
      }))
      .reverse(),
    collection_themes: themes
      .map(({ type, id, volumes }, index) => ({
        theme_id: id,
        theme_type: type,
        theme_type_name: `类${type}`,
        theme_name: `馆${id}`,
        cover_dish_id: dishesOf(id, 1, volumes[0]?.size ?? 0)[0] ?? '',
        sort_order: index + 1,
      }))
      .reverse(),
    collection_groups: volumes
      .map(({ theme, number, id }, index) => ({
        group_id: id,
        theme_id: theme,
        group_name: `馆${theme}·${number}卷`,
        reward_id: `reward_${id}`,
        sort_order: index + 1,
      }))
      .reverse(),
    collection_entries: volumes.flatMap(({ theme, id, dishes }) =>
      dishes.map((dish_id, index) => ({ group_id: id, theme_id: theme, dish_id, slot_order: index + 1 })).reverse(),
    ),
    reward_tables: [
      ...types.map(([type]) => ({
        reward_id: `reward_${type}`,
        soft_currency: TYPE_COINS,
        display_text: `集齐${type}，奖励金币 x${TYPE_COINS}。`,
      })),
      ...volumes.map(({ id }) => ({
        reward_id: `reward_${id}`,
        soft_currency: VOLUME_COINS,
        display_text: `集齐${id}，奖励金币 x${VOLUME_COINS}。`,
      })),
    ],
  };
}
