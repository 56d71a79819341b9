import { BundleName } from '../resource/BundleName';

/** Packages that may have to come over the network when they are first needed. */
export const LATE_ITEM_ICON_BUNDLE_NAMES: readonly string[] = [
  BundleName.ItemIconsLate,
  BundleName.ItemIconsPost1,
  BundleName.ItemIconsPost2,
  BundleName.ItemIconsPost3,
  BundleName.ItemIconsPost4,
];

/** Channels that say nothing have all icons on the device. */
const skipByDefault = true;
let skipLateIconCheck = skipByDefault;

/** When on, late icons load directly instead of showing the placeholder until they are asked for by name. */
export function setSkipLateIconCheck(skip: boolean): void {
  skipLateIconCheck = skip;
}

export function shouldSkipLateIconCheck(): boolean {
  return skipLateIconCheck;
}

export function isLateItemIconBundle(bundle: string | null): boolean {
  return bundle !== null && LATE_ITEM_ICON_BUNDLE_NAMES.includes(bundle);
}

/** Runs before every choice of a channel. */
export function resetItemIconLoadPolicy(): void {
  skipLateIconCheck = skipByDefault;
}
