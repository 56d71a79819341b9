import { tryParseJson } from '../../data/GameDataTypes';
import { toTrimmedTexts } from '../../model/records';
import { readPreference, writePreference } from '../../settings/devicePreferences';
import { countLoginDays, loadRetentionState } from '../daily/retentionState';
import { discoveredIds, loadedPlayer } from '../shared/barPlayer';
import { loadedTables } from '../shared/barTables';
import { BAR_FEATURE_SPECS, type BarFeatureId, type BarFeatureSpec } from './barFeatureSpecs';

/** Both belong to the device: a reset of the game leaves them. */
const ANNOUNCED_KEY = 'drink_bar_feature_announced_v1';
const UNLOCK_ALL_KEY = 'drink_bar_feature_gm_unlock_all_v1';

/** The street's blackboard needs both. */
const BLACKBOARD_LOGIN_DAYS = 2;
const BLACKBOARD_DISHES = 3;

export interface BarFeatureProgressSnapshot {
  unlockedDishCount: number;
  openedShopCount: number;
  cumulativeLoginDays: number;
  isLegacyGrandfathered: boolean;
  gmForceUnlockAll: boolean;
}

/** Opens the bar's features to a new player one by one. Long-time players and the debug switch find all of them open. */
export class BarFeatureUnlockService {
  /** Null until the first check of a run. */
  private static announced: Set<string> | null = null;
  private static unlocksAll: boolean | null = null;

  static getSpec(featureId: BarFeatureId): BarFeatureSpec | null {
    return BAR_FEATURE_SPECS.find((spec) => spec.id === featureId) ?? null;
  }

  static isGmForceUnlockAll(): boolean {
    this.unlocksAll ??= readPreference(UNLOCK_ALL_KEY) === '1';
    return this.unlocksAll;
  }

  static setGmForceUnlockAll(isOn: boolean): void {
    this.unlocksAll = isOn;
    writePreference(UNLOCK_ALL_KEY, isOn ? '1' : '');
  }

  static getProgressSnapshot(): BarFeatureProgressSnapshot {
    const elements = loadedTables()?.elementConfigRepo;
    const shops = Object.values(loadedPlayer()?.foodStreetData.getData().shops ?? {});
    const logins = loadRetentionState();
    return {
      unlockedDishCount: discoveredIds().filter((id) => !elements || elements.getById(id)?.category === 'dish').length,
      openedShopCount: shops.filter((shop) => shop.level > 0).length,
      cumulativeLoginDays: countLoginDays(logins),
      isLegacyGrandfathered: logins.isLegacyGrandfathered,
      gmForceUnlockAll: this.isGmForceUnlockAll(),
    };
  }

  static isFeatureUnlocked(featureId: BarFeatureId, progress = BarFeatureUnlockService.getProgressSnapshot()): boolean {
    const spec = this.getSpec(featureId);
    return (
      !spec ||
      isExempt(progress) ||
      progress.cumulativeLoginDays >= spec.requiredLoginDays ||
      progress.unlockedDishCount >= spec.requiredDishes ||
      progress.openedShopCount >= (spec.requiredOpenedShops ?? Number.POSITIVE_INFINITY)
    );
  }

  /** What is still missing; empty for an open feature. */
  static getLockHint(featureId: BarFeatureId, progress = BarFeatureUnlockService.getProgressSnapshot()): string {
    const spec = this.getSpec(featureId);
    if (!spec || this.isFeatureUnlocked(featureId, progress)) return '';
    const { title, requiredLoginDays, requiredDishes, requiredOpenedShops } = spec;
    const days = `累计登录第 ${requiredLoginDays} 天（还差 ${requiredLoginDays - progress.cumulativeLoginDays} 天）`;
    const dishes = `或再解锁 ${requiredDishes - progress.unlockedDishCount} 款饮品开放「${title}」`;
    return requiredOpenedShops
      ? `${days}，或开张 ${requiredOpenedShops} 家饮品街店铺，${dishes}`
      : `${days}，${dishes}（${progress.unlockedDishCount}/${requiredDishes}）`;
  }

  static getBlackboardUnlockStatus(
    hasOpenedShop: boolean,
    progress = BarFeatureUnlockService.getProgressSnapshot(),
  ): { unlocked: boolean; reason: string } {
    const missing = describeBlackboardLock(hasOpenedShop, progress);
    return { unlocked: missing === '', reason: missing && `「主推黑板」暂未开放：${missing}` };
  }

  /** The texts of the features that opened since the last call. What is open when a run starts is no news. */
  static consumeNewlyUnlockedAnnouncements(progress = BarFeatureUnlockService.getProgressSnapshot()): string[] {
    const isFirstCheck = this.announced === null;
    this.announced ??= new Set(toTrimmedTexts(tryParseJson(readPreference(ANNOUNCED_KEY))));
    const announced = this.announced;
    const opened = BAR_FEATURE_SPECS.filter(({ id }) => !announced.has(id) && this.isFeatureUnlocked(id, progress));
    for (const { id } of opened) announced.add(id);
    if (opened.length > 0) writePreference(ANNOUNCED_KEY, JSON.stringify([...announced]));
    return isFirstCheck ? [] : opened.map((spec) => spec.unlockToast);
  }

  /** A restart keeps this module loaded: the next run reads the device again. */
  static startRun(): void {
    this.announced = null;
    this.unlocksAll = null;
  }

  /** As on a device that has never run the game. */
  static resetState(): void {
    this.announced = null;
    writePreference(ANNOUNCED_KEY, '');
    this.setGmForceUnlockAll(false);
  }
}

function isExempt(progress: BarFeatureProgressSnapshot): boolean {
  return progress.gmForceUnlockAll || progress.isLegacyGrandfathered;
}

function describeBlackboardLock(hasOpenedShop: boolean, progress: BarFeatureProgressSnapshot): string {
  if (!hasOpenedShop) return '请先在街区开张至少 1 家饮品店后再开启~';
  if (isExempt(progress)) return '';
  const { cumulativeLoginDays: days, unlockedDishCount: dishes } = progress;
  const lacksDays = days < BLACKBOARD_LOGIN_DAYS;
  const lacksDishes = dishes < BLACKBOARD_DISHES;
  const count = `${dishes}/${BLACKBOARD_DISHES} 款`;
  if (lacksDays && lacksDishes) {
    return `需累计登录第 ${BLACKBOARD_LOGIN_DAYS} 天且解锁 ${BLACKBOARD_DISHES} 款饮品（当前第 ${days} 天，已解锁 ${count}）`;
  }
  if (lacksDays) return `累计登录第 ${BLACKBOARD_LOGIN_DAYS} 天后开放（明天再来即可开启~）`;
  return lacksDishes ? `还需再解锁 ${BLACKBOARD_DISHES - dishes} 款成品饮品（当前 ${count}）` : '';
}
