import {
  type Cells,
  type Fail,
  type GameTables,
  listOf,
  madeElementIds,
  startingElementIds,
  sum,
} from './GameTables.ts';

/** More elements at the first session would make a new player pass for an old one. */
const MOST_STARTERS = 12;
/** Below this number of drinks no visitor gives these away, so they must not count as drinks themselves. */
const NOT_DRINKS = ['hot_water', 'black_tea', 'milk', 'stir_fry', 'roasted_barley', 'green_tea_leaf'];
/** Visits offer things that are still open; the largest want so many, also late in the game. */
const LATE_DRINKS = 1440;
const OPEN_RESULTS = 60;
const OPEN_PRICES = 4000;

/** The tables that repeat what `elements` says, and the collection book. */
export function checkElements(tables: GameTables, fail: Fail): void {
  checkCopies(tables, fail);
  checkContexts(tables, fail);
  checkStart(tables, fail);
  checkBook(tables, fail);
  checkLateOffers(tables, fail);
}

function checkCopies(tables: GameTables, fail: Fail): void {
  const names = tables.search_aliases.filter((alias) => alias.search_type === 'name');
  const metas = new Map(tables.element_ui_meta.map((row) => [row.element_id, row]));
  const packages = new Map(tables.element_icon_packages.map((row) => [row.element_id, row]));
  const aliases = new Map(names.map((row) => [row.element_id, row]));
  for (const { id, name, category, tier, sort_order } of tables.elements) {
    const copies: [
      table: 'element_ui_meta' | 'element_icon_packages' | 'search_aliases',
      copy?: Cells,
      want?: Cells,
    ][] = [
      ['element_ui_meta', metas.get(id), { display_name: name, drawer_category: category, default_sort: sort_order }],
      ['element_icon_packages', packages.get(id), { display_name: name, category, tier }],
      ['search_aliases', aliases.get(id), { alias: name }],
    ];
    for (const [table, copy, want] of copies) compare(copy, want!, (message) => fail(table, id, message));
  }
}

/** What each discovery leads to. A row among the drinks makes a drink of whatever it names. */
function checkContexts(tables: GameTables, fail: Fail): void {
  const made = madeElementIds(tables);
  const elementRows = new Map(tables.culinary_element_context_tags.map((row) => [row.element_id, row]));
  const dishRows = new Map(tables.dish_context_tags.map((row) => [row.dish_id, row]));
  const groupOf = new Map(tables.culinary_encounters.map((visit) => [visit.encounter_id, visit.encounter_group]));
  for (const { id, category, tier, rarity } of tables.elements) {
    const row = elementRows.get(id);
    const complain = (message: string) => fail('culinary_element_context_tags', id, message);
    if (made.has(id)) {
      compare(row, { category, tier, rarity, enabled: 1, discovery_source: 'synthesis' }, complain);
    } else if (row) {
      complain('is not made, so nothing discovers it');
    }
    const dish = dishRows.get(id);
    if (category === 'dish') {
      const { cuisine_domain, cuisine_tag, primary_ingredient_tag, cooking_tag, flavor_tag, dining_scene_tag } = {
        ...row,
      };
      const tags = { cuisine_domain, cuisine_tag, primary_ingredient_tag, cooking_tag, flavor_tag, dining_scene_tag };
      compare(dish, { tier, rarity, enabled: 1, ...tags }, (message) => fail('dish_context_tags', id, message));
    } else if (dish) {
      fail('dish_context_tags', id, 'is no drink');
    }
    const groups = listOf(row?.eligible_event_groups ?? '');
    const stray = listOf(row?.preferred_event_ids ?? '').find((visit) => !groups.includes(groupOf.get(visit) ?? ''));
    if (stray) complain(`prefers ${stray} without its group`);
  }
}

function checkStart(tables: GameTables, fail: Fail): void {
  const { elements } = tables;
  const made = madeElementIds(tables);
  const owned = startingElementIds(tables);
  const free = elements.filter((element) => !element.purchasable && !made.has(element.id)).map((element) => element.id);
  const first = elements.slice(0, owned.length).map((element) => element.id);
  if (owned.length > MOST_STARTERS) fail('game_config', 'root/starting_element_ids', `${owned.length} are too many`);
  if (free.join() !== owned.join() || first.join() !== owned.join()) {
    fail('elements', '', `begins with what is there from the start: ${owned.join(', ')}`);
  }
  for (const id of NOT_DRINKS) {
    if (elements.find((element) => element.id === id)?.category === 'dish') fail('elements', id, 'must be no drink');
  }
  if (elements.find((element) => element.id === 'milk_tea')?.category !== 'dish') {
    fail('elements', 'milk_tea', 'is the first drink');
  }
}

function checkBook(tables: GameTables, fail: Fail): void {
  const { collection_groups: volumes, collection_entries: entries, collection_themes: themes } = tables;
  const seen = new Set<string>();
  for (const { dish_id: id, group_id: volume } of entries) {
    if (seen.has(id)) fail('collection_entries', `${volume}/${id}`, 'stands in the book twice');
    seen.add(id);
  }
  for (const { id, category } of tables.elements) {
    if ((category === 'dish') !== seen.has(id))
      fail('collection_entries', id, 'every drink, and only drinks, have a place');
  }
  for (const theme of themes) {
    const own = volumes.filter((volume) => volume.theme_id === theme.theme_id);
    for (const volume of own) {
      const places = entries.filter((entry) => entry.group_id === volume.group_id);
      const complain = (message: string) => fail('collection_groups', volume.group_id, message);
      const members = volume.volume_index <= theme.group_count ? places.length : 0;
      if (places.length === 0 || volume.member_count !== members) {
        complain(`${volume.member_count} drinks are announced, ${places.length} are there`);
      }
      if (places.some((place, index) => place.slot_order !== index + 1)) complain('the places have gaps');
    }
    const first = entries.find((entry) => entry.dish_id === theme.cover_dish_id)?.group_id;
    if (first !== own[0]?.group_id) fail('collection_themes', theme.theme_id, 'the cover is not in the first volume');
  }
}

function checkLateOffers(tables: GameTables, fail: Fail): void {
  const { elements } = tables;
  const made = madeElementIds(tables);
  const drinks = elements.filter((element) => element.category === 'dish');
  const left = elements.slice(elements.indexOf(drinks[LATE_DRINKS - 1]!) + 1);
  const results = left.filter((element) => made.has(element.id)).length;
  const prices = sum(left.map((element) => element.purchase_price));
  if (results < OPEN_RESULTS || prices < OPEN_PRICES) {
    fail(
      'elements',
      '',
      `after ${LATE_DRINKS} drinks ${results} results and ${prices} coins of elements are left to offer`,
    );
  }
}

function compare(copy: Cells | undefined, want: Cells, complain: (message: string) => void): void {
  if (!copy) {
    complain('has no record');
    return;
  }
  for (const [column, cell] of Object.entries(want)) {
    if (copy[column] !== cell) complain(`${column} is ${copy[column]}, elements says ${cell}`);
  }
}
