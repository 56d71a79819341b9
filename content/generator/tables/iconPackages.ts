import type { Row, World } from '../World.ts';

interface IconPackage {
  highestTier: number;
  id: string;
  bundle: string;
  directory: string;
  dishes: number;
  fallback: string;
}

const UNKNOWN_FIRST = 'unknown_icon_then_retry';

/** Icons come in bundles that load as the player gets on. */
export const ICON_PACKAGES: readonly IconPackage[] = [
  {
    highestTier: 2,
    id: 'icon_early',
    bundle: 'itemIconsEarly',
    directory: 'early',
    dishes: 0,
    fallback: 'block_first_play_until_loaded',
  },
  {
    highestTier: 4,
    id: 'icon_mid',
    bundle: 'itemIconsMid',
    directory: 'mid',
    dishes: 49,
    fallback: 'direct_load_retry',
  },
  { highestTier: 8, id: 'icon_late', bundle: 'itemIconsLate', directory: 'late', dishes: 289, fallback: UNKNOWN_FIRST },
  {
    highestTier: 9,
    id: 'icon_post_1',
    bundle: 'itemIconsPost1',
    directory: 'post_1',
    dishes: 720,
    fallback: UNKNOWN_FIRST,
  },
  {
    highestTier: 10,
    id: 'icon_post_2',
    bundle: 'itemIconsPost2',
    directory: 'post_2',
    dishes: 1080,
    fallback: UNKNOWN_FIRST,
  },
  {
    highestTier: 12,
    id: 'icon_post_3',
    bundle: 'itemIconsPost3',
    directory: 'post_3',
    dishes: 1440,
    fallback: UNKNOWN_FIRST,
  },
];

export function iconPackageOf(tier: number): IconPackage {
  return ICON_PACKAGES.find((entry) => tier <= entry.highestTier) ?? ICON_PACKAGES.at(-1)!;
}

export function iconPackageRows({ elements }: World): Row[] {
  return elements.map(({ id, name, category, tier }) => {
    const pack = iconPackageOf(tier);
    return {
      element_id: id,
      display_name: name,
      category,
      tier,
      package_id: pack.id,
      bundle_name: pack.bundle,
      resource_key: id,
      source_filename: `${id}.png`,
      source_directory: `generated/drink_icons_${pack.directory}`,
      min_unlocked_dish_count: pack.dishes,
      prefetch_at_dish_count: 0,
      fallback_policy: pack.fallback,
      reason: '',
      size_bytes: 0,
      sha256: '',
    };
  });
}
