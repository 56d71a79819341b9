/** The bundles that hold everything the game loads. */
export const BundleName = {
  Resources: 'resources',
  LoaderBundle: 'loaderBundle',
  GameBundle: 'gameBundle',
  AudioBundle: 'audioBundle',
  ItemIconsEarly: 'itemIconsEarly',
  ItemIconsMid: 'itemIconsMid',
  ItemIconsLate: 'itemIconsLate',
  ItemIconsPost1: 'itemIconsPost1',
  ItemIconsPost2: 'itemIconsPost2',
  ItemIconsPost3: 'itemIconsPost3',
  ItemIconsPost4: 'itemIconsPost4',
  CulinaryEncounterBundle: 'culinaryEncounterBundle',
  FoodStreetShopBundle: 'foodStreetShopBundle',
  MergeFailureBundle: 'mergeFailureBundle',
} as const;

export type BundleName = (typeof BundleName)[keyof typeof BundleName];

const names: ReadonlySet<string> = new Set(Object.values(BundleName));

export function isRegisteredBundle(name: string): name is BundleName {
  return names.has(name);
}
