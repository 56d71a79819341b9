import { host } from '@engine';
import type { EventBus } from '../event/EventManager';
import { GameEvent } from '../event/GameEvent';
import type { DiscoveryModel } from '../model/DiscoveryModel';
import type { PlayerStateModel } from '../model/PlayerStateModel';
import { asRecord, type PlainRecord } from '../model/records';

/** The game data manager as the bar's and the street's features see it. */
export interface BarJournalBridge {
  isInitialized(): boolean;
  /** The stored value of a section, or null. */
  getOtherExtensionData(section: string): unknown;
  /** Whether the value is stored. */
  saveOtherExtensionData(section: string, value: unknown): boolean;
  readonly discoveryModel: DiscoveryModel;
  readonly playerStateModel: PlayerStateModel;
  addCurrency(currencyId: string, amount: number): boolean;
  consumeCurrency(currencyId: string, amount: number): boolean;
  getCurrency(currencyId: string): number;
  savePlayerState(): void;
  afterCommit(tell: () => void): void;
}

/** Where features keep their records on the device while no account is loaded. */
export const FALLBACK_KEYS = {
  dailyFortune: 'tevrn_daily_drink_fortune_v1',
  regularGuestStory: 'tevrn_regular_guest_story_v1',
  shopCatNaigai: 'tevrn_shop_cat_naigai_v1',
  barJournal: 'tevrn_bar_journal_v1',
  phase2Bar: 'tevrn_phase2_bar_v1',
  phase3Street: 'tevrn_phase3_street_v1',
  streetBlackboard: 'tevrn_street_blackboard_v1',
  todayBusiness: 'tevrn_today_business_v1',
  v11Retention: 'tevrn_v11_retention_v1',
  v11Telemetry: 'tevrn_v11_telemetry_v1',
} as const;
/** Only earlier versions wrote it. */
const RETIRED_KEY = 'tevrn_atmosphere_settings_v1';

/** A feature's name in the save. */
export type FeatureSection = keyof typeof FALLBACK_KEYS;

let registeredBridge: BarJournalBridge | null = null;
let registeredEvents: EventBus | null = null;
let onSectionWritten: (section: string) => void = () => {};

/** Without a bus the one registered before stays. */
export function registerBarJournalBridge(bridge: BarJournalBridge, events?: EventBus): void {
  registeredBridge = bridge;
  registeredEvents = events ?? registeredEvents;
}

export function getRegisteredBarJournalBridge(): BarJournalBridge | null {
  return registeredBridge;
}

export function emitBarJournalUpdated(): void {
  registeredEvents?.emit(GameEvent.BAR_JOURNAL_UPDATED, {});
}

/** A feature's record: from the save once an account is loaded, else from its own key on the device. */
export function readExtensionSection(section: string, fallbackKey: string): unknown {
  if (registeredBridge?.isInitialized()) return registeredBridge.getOtherExtensionData(section);
  try {
    return JSON.parse(host.storage?.getItem(fallbackKey) || 'null');
  } catch {
    return null;
  }
}

/** Answers whether the record is stored. Whatever pays or costs something writes inside `tryChange`. */
export function writeExtensionSection(section: string, fallbackKey: string, value: unknown): boolean {
  const bridge = registeredBridge?.isInitialized() ? registeredBridge : null;
  const isStored = bridge ? bridge.saveOtherExtensionData(section, value) : writeToDevice(fallbackKey, value);
  if (bridge) bridge.afterCommit(() => onSectionWritten(section));
  else onSectionWritten(section);
  return isStored;
}

/** Empty when the feature has stored nothing, or something that is no record. */
export function readFeatureRecord(section: FeatureSection): PlainRecord {
  return asRecord(readExtensionSection(section, FALLBACK_KEYS[section]));
}

export function writeFeatureRecord(section: FeatureSection, record: object): boolean {
  return writeExtensionSection(section, FALLBACK_KEYS[section], record);
}

/** The one listener that hears of every written section, after its commit. */
export function setExtensionSectionListener(listener: (section: string) => void): void {
  onSectionWritten = listener;
}

function writeToDevice(key: string, value: unknown): boolean {
  try {
    host.storage?.setItem(key, JSON.stringify(value));
    return host.storage != null;
  } catch {
    return false;
  }
}

export function clearExtensionLocalFallbackCaches(): void {
  for (const key of [...Object.values(FALLBACK_KEYS), RETIRED_KEY]) {
    try {
      host.storage?.removeItem(key);
    } catch {
      // the next launch reads the account's own sections anyway
    }
  }
}
