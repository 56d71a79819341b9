import { Prefab } from '@engine';
import { firstDrinkTables } from '@loader/service/testing/fixtureTables';
/** A prefab that loads, but cannot be built. */
export const brokenPrefab = (name: string) =>
  new Prefab(name, () => {
    throw new Error('broken');
  });

/** The table that gives every element of the small world a picture. Without one, nothing flies to a slot. */
export const withIcons = {
  element_icon_packages: firstDrinkTables.elements!.map(({ id }) => ({
    element_id: id!,
    bundle_name: 'itemIconsEarly',
    resource_key: id!,
  })),
};
