/*
 * Answers questions about the street's shops, projects, menus, idle income and daily party from
 * the configuration tables. The constructor cleans the street's tables and indexes most of them by
 * id or level, so lookups work on prepared rows. Single settings are instead asked of the settings
 * repository on each call, through two private readers that turn a missing value into empty text
 * or 0. Party questions go on to a separate object, which gets trimmed ids and the rotation
 * settings from here. Lookups for a missing row give undefined, 0 or empty text rather than
 * throwing.
 */
import { compareIds } from '../common/compareText';
import { HOUR_MS } from '../common/timeUnits';
import { toNonNegativeInteger } from '../model/records';
import type { ConfigManager } from './ConfigManager';
import type {
  FoodStreetBanquetCategoryRow,
  FoodStreetBanquetDimensionRow,
  FoodStreetBanquetRatingRow,
  FoodStreetBanquetTemplateRow,
  FoodStreetDishValueRow,
  FoodStreetProjectLevelRow,
  FoodStreetProjectRow,
  FoodStreetShopLevelRow,
  FoodStreetShopRow,
  FoodStreetSynergyRow,
} from './ConfigTypes';
import { cleanRows, indexRows, isRowEnabled } from './cleanRows';
import { FoodStreetPartyTables } from './FoodStreetPartyTables';
import { GameConfigRepo } from './GameConfigRepo';

const SECTION = 'food_street';
/**
 * Used only when the setting is missing or blank; a set 0 stays 0.
 */
const DEFAULT_NORMAL_CLAIM_MINUTES = 10;

/** The tables and settings of the drinks street. Its rows are cleaned: ids are trimmed, numbers whole and not negative. */
export class FoodStreetConfigRepo {
  private readonly settings: GameConfigRepo;
  private readonly party: FoodStreetPartyTables;
  /**
   * Disabled shops are kept here too, so that `isShopKnown` can tell them from unknown ones; other
   * readers go through `getShopById`.
   */
  private readonly shops: ReadonlyMap<string, FoodStreetShopRow>;
  private readonly businessTagsByDish = new Map<string, string>();
  private readonly shopLevels: ReadonlyMap<number, FoodStreetShopLevelRow>;
  private readonly projects: ReadonlyMap<string, FoodStreetProjectRow>;
  private readonly projectLevels: ReadonlyMap<number, FoodStreetProjectLevelRow>;
  private readonly dishValues: ReadonlyMap<string, FoodStreetDishValueRow>;
  private readonly synergies: readonly FoodStreetSynergyRow[];

  constructor(manager: ConfigManager) {
    this.settings = new GameConfigRepo(manager);
    const shops = cleanRows(
      manager.getTable('food_street_shops'),
      ['shop_id', 'theme_id', 'business_tag', 'shop_name', 'theme_name', 'exterior_asset_prefix'],
      ['unlock_completed_groups', 'max_shop_level'],
    );
    this.shops = indexRows(shops, 'shop_id');
    // Shops without a business tag are left out, as they have nothing to pass on to the drinks of
    // their theme. Disabled shops stay in, so their drinks keep a tag.
    const shopsByTheme = indexRows(
      shops.filter((shop) => shop.business_tag),
      'theme_id',
    );
    // Joins drink to theme to shop. If a drink has several entries with a matching shop, the last
    // one in the table decides its tag.
    for (const entry of cleanRows(manager.getTable('collection_entries'), ['dish_id', 'theme_id'])) {
      const shop = shopsByTheme.get(entry.theme_id);
      if (shop && entry.dish_id) this.businessTagsByDish.set(entry.dish_id, shop.business_tag);
    }
    const shopLevels = cleanRows(
      manager.getTable('food_street_shop_levels'),
      ['signboard_frame_asset'],
      [
        'shop_level',
        'required_completed_groups',
        'project_level_cap',
        'signature_slots',
        'support_slots',
        'major_upgrade_cost',
        'exterior_stage',
      ],
    );
    this.shopLevels = indexRows(shopLevels, 'shop_level');
    // Unlike shops, disabled projects are dropped before indexing, so no lookup can tell them from
    // unknown ones.
    const projects = manager.getTable('food_street_projects').filter(isRowEnabled);
    this.projects = indexRows(cleanRows(projects, ['project_id', 'project_name', 'icon']), 'project_id');
    const projectLevels = cleanRows(
      manager.getTable('food_street_project_levels'),
      [],
      ['project_level', 'required_shop_level', 'upgrade_cost', 'single_project_bonus_bp'],
    );
    this.projectLevels = indexRows(projectLevels, 'project_level');
    const dishValues = cleanRows(manager.getTable('food_street_dish_values'), ['rarity'], ['base_popularity']);
    this.dishValues = indexRows(dishValues, 'rarity');
    // Equal sort orders are settled by id, which keeps the order of synergies the same whatever
    // their order in the table.
    this.synergies = cleanRows(
      manager.getTable('food_street_synergies').filter(isRowEnabled),
      ['synergy_id', 'shop_id', 'synergy_name', 'dish_a_id', 'dish_b_id'],
      ['bonus_bp', 'sort_order'],
    ).sort((a, b) => a.sort_order - b.sort_order || compareIds(a.synergy_id, b.synergy_id));
    this.party = new FoodStreetPartyTables(manager);
  }

  /** The street's main switch. */
  isEnabled(): boolean {
    return this.settings.isOn(SECTION, 'enabled');
  }

  // ---------- shops ----------

  /** Whether there is such a shop, be it disabled. */
  isShopKnown(shopId: string): boolean {
    return this.shops.has(shopId.trim());
  }

  isShopEnabled(shopId: string): boolean {
    return this.getShopById(shopId) !== undefined;
  }

  /** A disabled shop reads as missing. */
  getShopById(shopId: string): FoodStreetShopRow | undefined {
    // A row without an `enabled` cell counts as enabled; only the check here hides a disabled shop
    // from the lookups built on this method.
    const shop = this.shops.get(shopId.trim());
    return shop && isRowEnabled(shop) ? shop : undefined;
  }

  getShopIds(): string[] {
    return [...this.shops.keys()].filter((id) => this.isShopEnabled(id));
  }

  /**
   * The level is made a whole number first, so 2.5 finds the row of level 2. A level without a row
   * gives undefined.
   */
  getShopLevel(level: number): FoodStreetShopLevelRow | undefined {
    return this.shopLevels.get(toNonNegativeInteger(level));
  }

  /**
   * An unknown or disabled shop gives 0, the same as a shop whose maximum is 0.
   */
  getShopMaxLevel(shopId: string): number {
    return this.getShopById(shopId)?.max_shop_level ?? 0;
  }

  /**
   * The key ends in the stage of the level's row, not in the level itself: prefix 'a_lv' with
   * stage 2 gives 'a_lv2'. A missing shop, prefix or level row, or a stage of 0, gives empty text.
   */
  getShopExteriorAssetKey(shopId: string, shopLevel: number): string {
    const prefix = this.getShopById(shopId)?.exterior_asset_prefix;
    const stage = this.getShopLevel(shopLevel)?.exterior_stage;
    return prefix && stage ? `${prefix}${stage}` : '';
  }

  // ---------- construction projects ----------

  getProjectIds(): string[] {
    return [...this.projects.keys()];
  }

  getProjectById(projectId: string): FoodStreetProjectRow | undefined {
    return this.projects.get(projectId.trim());
  }

  getProjectLevel(level: number): FoodStreetProjectLevelRow | undefined {
    return this.projectLevels.get(toNonNegativeInteger(level));
  }

  /**
   * Reads the bonus in the row of this level alone; nothing is summed over the levels below it.
   */
  getProjectBonusBp(level: number): number {
    return this.getProjectLevel(level)?.single_project_bonus_bp ?? 0;
  }

  // ---------- menus ----------

  /** The business of the shop whose collection theme holds the drink, also when that shop is disabled. */
  getDishBusinessTag(dishId: string): string {
    return this.businessTagsByDish.get(dishId.trim()) ?? '';
  }

  getDishBasePopularity(rarity: string): number {
    return this.dishValues.get(rarity.trim())?.base_popularity ?? 0;
  }

  /**
   * Keeps the sort order set in the constructor. It does not ask whether the shop is enabled, so a
   * disabled one still gets its synergies.
   */
  getShopSynergies(shopId: string): FoodStreetSynergyRow[] {
    const id = shopId.trim();
    return this.synergies.filter((synergy) => synergy.shop_id === id);
  }

  getSynergyBonusCapBp(): number {
    return this.getNumberConfig('synergy_bonus_cap_bp');
  }

  getMenuSignatureCandidateScope(): string {
    return this.getStringConfig('menu_signature_candidate_scope');
  }

  getMenuSupportCandidateScope(): string {
    return this.getStringConfig('menu_support_candidate_scope');
  }

  getMenuCandidateIgnoreCollectionGroups(): boolean {
    // Only 'true', in upper or lower case, and '1' switch this on; a missing setting means false.
    return ['true', '1'].includes(this.getStringConfig('menu_candidate_ignore_collection_groups').toLowerCase());
  }

  getMenuCandidateSortMode(): string {
    return this.getStringConfig('menu_candidate_sort_mode');
  }

  getMenuCandidateEqualValueOrder(): string {
    return this.getStringConfig('menu_candidate_equal_value_order');
  }

  // ---------- idle income ----------

  /** How long the street earns without a claim, after this many expansions. */
  getIdleCapMs(expansions: number): number {
    // With a default of 4 hours, a step of 4 and a maximum of 48, 3 expansions give 4 + 12 = 16
    // hours, and 20 give 84, cut to 48. A missing maximum reads as 0 and brings the cap to 0.
    const added = toNonNegativeInteger(expansions) * this.getNumberConfig('idle_cap_step_hours');
    const hours = this.getNumberConfig('idle_default_cap_hours') + added;
    return Math.min(this.getNumberConfig('idle_max_cap_hours'), hours) * HOUR_MS;
  }

  /** The expansions it takes to reach the longest cap. */
  getIdleMaxCapLevel(): number {
    const step = this.getNumberConfig('idle_cap_step_hours');
    const room = this.getNumberConfig('idle_max_cap_hours') - this.getNumberConfig('idle_default_cap_hours');
    // Rounded up because a last, partial step still counts: 44 hours of room by steps of 4 take 11
    // expansions, by steps of 5 take 9. A step of 0 would divide by zero, so it gives 0, as does a
    // default at or above the maximum.
    return step > 0 ? Math.ceil(Math.max(0, room) / step) : 0;
  }

  getIdleNormalMinMinutes(): number {
    // The fallback is chosen on the text, before it becomes a number: '0' is not empty and is
    // kept, whereas testing the number would turn it into 10.
    return toNonNegativeInteger(this.getStringConfig('idle_claim_normal_min_minutes') || DEFAULT_NORMAL_CLAIM_MINUTES);
  }

  /**
   * There is no default here, so a missing setting means 0 minutes, unlike the normal claim.
   */
  getIdleDoubleMinMinutes(): number {
    return this.getNumberConfig('idle_claim_double_min_minutes');
  }

  getIdleDoubleMultiplierBp(): number {
    return this.getNumberConfig('idle_claim_double_multiplier_bp');
  }

  // ---------- the daily party ----------

  /** `dayKey` is the clock's (`SystemTimeManager.getTodayKey`); with a date text every day has the first template. */
  getBanquetTemplateByDay(dayKey: string): FoodStreetBanquetTemplateRow | undefined {
    const anchorDate = this.getStringConfig('banquet_theme_rotation_anchor_date');
    return this.party.getTemplateByDay(dayKey, anchorDate, this.getNumberConfig('banquet_theme_rotation_cycle_days'));
  }

  getBanquetTemplateById(templateId: string): FoodStreetBanquetTemplateRow | undefined {
    // Trimmed here because the party tables compare ids exactly.
    return this.party.getTemplateById(templateId.trim());
  }

  getBanquetDimensions(templateId: string): FoodStreetBanquetDimensionRow[] {
    return this.party.getDimensions(templateId.trim());
  }

  /** The category of all drinks first, then one for each dimension that counts matches. */
  getBanquetCategories(templateId: string): FoodStreetBanquetCategoryRow[] {
    return this.party.getCategories(templateId.trim());
  }

  getBanquetRating(score: number): FoodStreetBanquetRatingRow | undefined {
    return this.party.getRating(score);
  }

  getBanquetRequiredDishCount(): number {
    return this.getNumberConfig('banquet_required_dish_count');
  }

  getBanquetRewardEquivalentMinutes(): number {
    return this.getNumberConfig('banquet_reward_equivalent_minutes');
  }

  getBanquetDoubleMultiplierBp(): number {
    return this.getNumberConfig('banquet_claim_double_multiplier_bp');
  }

  private getStringConfig(key: string): string {
    // A missing setting and a blank one both become empty text, so callers need to test for one
    // case only.
    return (this.settings.getValue(SECTION, key) ?? '').trim();
  }

  private getNumberConfig(key: string): number {
    // Fractions are cut and negative or unreadable text becomes 0, so a caller cannot tell a
    // missing setting from a set 0.
    return toNonNegativeInteger(this.getStringConfig(key));
  }
}
