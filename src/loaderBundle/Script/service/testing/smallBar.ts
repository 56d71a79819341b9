/*
 * Opens a small bar for tests: a headless game, a fixture world with known drinks, and a clock the
 * test can move. A test gets its bar from `open`, reads balances and writes records through the
 * world's data, and ends with `close`. The tables are constants shared by the bars, and a test
 * changes them by passing its own to `open`.
 */
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { AppRuntime } from '../../app/AppRuntime';
import { BarFeatureUnlockService } from '../journal/BarFeatureUnlockService';
import { getTodayKey } from '../shared/barClock';
import { type FixtureOptions, FixtureWorld } from './FixtureWorld';
import { dishTags, elementRow, type FixtureTables, recipeRow } from './fixtureTables';

/** Five drinks with tags from six basics, and two more that need something else first. */
export const smallBarTables: FixtureTables = {
  game_config: [],
  elements: [
    elementRow('water', '水', 'ingredient'),
    elementRow('fire', '火', 'method'),
    elementRow('ice', '冰', 'ingredient'),
    elementRow('leaf', '茶叶', 'ingredient'),
    elementRow('bean', '咖啡豆', 'ingredient'),
    elementRow('lemon', '柠檬', 'ingredient'),
    elementRow('sugar', '糖', 'seasoning', { purchase_price: 60 }),
    elementRow('tea', '清茶', 'dish'),
    elementRow('iced_tea', '冰红茶', 'dish'),
    elementRow('coffee', '黑咖啡', 'dish'),
    elementRow('cold_brew', '冷萃', 'dish'),
    elementRow('lemonade', '柠檬水', 'dish'),
    elementRow('lemon_tea', '柠檬茶', 'dish'),
    elementRow('syrup', '糖水', 'dish'),
  ],
  recipes: [
    recipeRow('tea', 'water', 'leaf'),
    recipeRow('iced_tea', 'ice', 'leaf'),
    recipeRow('coffee', 'fire', 'bean'),
    recipeRow('cold_brew', 'ice', 'bean'),
    recipeRow('lemonade', 'water', 'lemon'),
    recipeRow('lemon_tea', 'tea', 'lemon'),
    recipeRow('syrup', 'water', 'sugar'),
  ],
  dish_context_tags: [
    dishTags('tea', { cuisine_domain: 'tea', cooking_tag: 'brew', dining_scene_tag: 'afternoon_tea' }),
    dishTags('iced_tea', { cuisine_domain: 'tea', cooking_tag: 'brew', dining_scene_tag: 'summer_cool' }),
    dishTags('coffee', { cuisine_domain: 'coffee', flavor_tag: 'bitter', dining_scene_tag: 'morning' }),
    dishTags('cold_brew', { cuisine_domain: 'coffee', flavor_tag: 'bitter', dining_scene_tag: 'night_bar' }),
    dishTags('lemonade', { cuisine_domain: 'fruit', flavor_tag: 'unheard_of', dining_scene_tag: 'daily' }),
  ],
};

/**
 * Sugar is left out on purpose of the recipes: it has to be bought for 60, which keeps syrup out
 * of reach at the start.
 */
export const BASICS = ['water', 'fire', 'ice', 'leaf', 'bean', 'lemon'];
/**
 * The dishes made from basics alone, and the same five that carry context tags. Lemon tea is
 * missing because it needs a finished tea.
 */
export const DRINKS = ['tea', 'iced_tea', 'coffee', 'cold_brew', 'lemonade'];

/** On this day it is clear at noon and drizzles at 15 o'clock. */
export const dayOfJune = (day: number, hour = 12, minute = 0) => new Date(2025, 5, day, hour, minute).getTime();

/** The bar's rules on a clock that stands at noon of 16 June until it is moved. */
export class SmallBar {
  /**
   * Private because the world is created asynchronously; `open` is the way to a bar whose parts
   * are ready.
   */
  private constructor(
    readonly game: HeadlessGame,
    readonly world: FixtureWorld,
  ) {}

  static async open({ tables, ...options }: FixtureOptions = {}): Promise<SmallBar> {
    const game = startHeadless();
    BarFeatureUnlockService.startRun();
    const discovered = [...BASICS, ...DRINKS];
    // Options replace, they do not add. A `discovered` list takes the place of the default one,
    // and tables are merged by name: passing only `recipes` drops the seven recipes above but
    // keeps the elements and tags.
    return new SmallBar(
      game,
      await FixtureWorld.create({ discovered, ...options, tables: { ...smallBarTables, ...tables } }),
    );
  }

  get coins(): number {
    return this.world.data.getCurrency('soft_currency');
  }

  get cards(): number {
    return this.world.data.getCurrency('hint_ticket');
  }

  moveTo(day: number, hour?: number): void {
    // An hour left out arrives as undefined and falls back to noon, so `moveTo(17)` means 17 June
    // at 12:00 local time.
    this.game.setDeviceTime(dayOfJune(day, hour));
  }

  /** Puts a feature's record of today into the save. */
  remember(section: string, record: object): void {
    // The day is taken at the moment of the call, so a later `moveTo` leaves the record as it is.
    // The record is spread last and may bring its own `dayKey` or `day` to stand for another day.
    this.world.data.saveOtherExtensionData(section, { dayKey: getTodayKey(), day: getTodayKey(), ...record });
  }

  close(): void {
    // AppRuntime is reached through its class and does not belong to this bar, so it has to be
    // cleared separately from the game.
    AppRuntime.clear();
    this.game.dispose();
  }
}
