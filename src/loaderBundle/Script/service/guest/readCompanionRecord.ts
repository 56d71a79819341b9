import { host } from '@engine';
import { AppRuntime } from '../../app/AppRuntime';
import { FALLBACK_KEYS, type FeatureSection, readExtensionSection } from '../../data/ExtensionSectionStore';
import { GameDataManager } from '../../data/GameDataManager';
import { asRecord, type PlainRecord } from '../../model/records';

/**
 * The stored record of the guests or the cat; an empty one when there is none. Early versions kept both on the device
 * under a key for each account, which is still read while no account is loaded.
 */
export function readCompanionRecord(section: FeatureSection): PlainRecord {
  const fallbackKey = FALLBACK_KEYS[section];
  const stored = readExtensionSection(section, fallbackKey);
  if (stored || GameDataManager.instance.isInitialized()) return asRecord(stored);
  try {
    return asRecord(JSON.parse(host.storage?.getItem(getScopedStorageKey(fallbackKey)) || 'null'));
  } catch {
    return {};
  }
}

function getScopedStorageKey(key: string): string {
  try {
    const { platform } = AppRuntime.getChannelRuntime();
    const scope = [platform.channelId.trim() || 'default', platform.getSdkId().trim() || 'guest'];
    return [key, ...scope.map(encodeURIComponent)].join(':');
  } catch {
    return key;
  }
}
