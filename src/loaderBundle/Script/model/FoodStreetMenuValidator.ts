import { emptyMap } from './records';

export const MENU_SLOT_TYPES = ['signature', 'support'] as const;

/** Signature slots take only drinks of the shop's own business, support slots any. */
export type MenuSlotType = (typeof MENU_SLOT_TYPES)[number];

/** Dish ids in the order of the slots, without holes. */
export type FoodStreetMenu = Record<MenuSlotType, string[]>;

/** What the menu rules need to know of the tables, of the player and of the record that holds the menus. */
export interface FoodStreetMenuValidationContext {
  openedShopIds: ReadonlySet<string>;
  /** Whether there is such a shop, be it disabled. */
  isShopKnown(shopId: string): boolean;
  isShopEnabled(shopId: string): boolean;
  /** None when the shop's level has no row. */
  getSlotCounts(shopId: string): Record<MenuSlotType, number> | undefined;
  getShopBusinessTag(shopId: string): string;
  getDishInfo(dishId: string): { category: string; enabled: boolean; businessTag: string } | undefined;
  isDishUnlocked(dishId: string): boolean;
}

export interface MenuInspection {
  /** The menus without whatever breaks a rule. */
  menus: Record<string, FoodStreetMenu>;
  /** One for each thing that was left out, for the log. */
  errors: string[];
}

/** The rules that every stored menu obeys. */
export class FoodStreetMenuValidator {
  constructor(private readonly context: FoodStreetMenuValidationContext) {}

  /** A drink that stands on two menus stays with the shop whose id sorts first, for which the income counts it. */
  inspect(menus: Readonly<Record<string, FoodStreetMenu>>): MenuInspection {
    const inspection: MenuInspection = { menus: emptyMap(), errors: [] };
    const served = new Set<string>();
    for (const shopId of Object.keys(menus).sort()) {
      if (!this.context.isShopKnown(shopId)) {
        // A later version has opened it.
        inspection.menus[shopId] = menus[shopId]!;
        continue;
      }
      const isOpen = this.context.openedShopIds.has(shopId) && this.context.isShopEnabled(shopId);
      const slots = isOpen ? this.context.getSlotCounts(shopId) : undefined;
      if (!slots) {
        inspection.errors.push(`${shopId}: is no open shop`);
        continue;
      }
      const menu: FoodStreetMenu = { ...menus[shopId], signature: [], support: [] };
      for (const type of MENU_SLOT_TYPES) {
        const dishIds = menus[shopId]?.[type];
        if (!Array.isArray(dishIds)) inspection.errors.push(`${shopId}: has no ${type} list`);
        for (const [index, dishId] of (Array.isArray(dishIds) ? dishIds : []).entries()) {
          const fault = index < slots[type] ? this.findFault(shopId, type, dishId, served) : 'has no slot';
          if (fault) {
            inspection.errors.push(`${shopId}: ${type} "${dishId}" ${fault}`);
          } else {
            menu[type].push(dishId);
            served.add(dishId);
          }
        }
      }
      inspection.menus[shopId] = menu;
    }
    return inspection;
  }

  private findFault(shopId: string, type: MenuSlotType, dishId: string, served: ReadonlySet<string>): string | null {
    const dish = this.context.getDishInfo(dishId);
    if (dish && (dish.category !== 'dish' || !dish.enabled)) return 'is no drink';
    if (!this.context.isDishUnlocked(dishId)) return 'is not discovered';
    // A later version knows what this one doesn't, and may have put it anywhere.
    const isOwnBusiness =
      !dish || (dish.businessTag !== '' && dish.businessTag === this.context.getShopBusinessTag(shopId));
    if (type === 'signature' && !isOwnBusiness) return 'is of another business';
    return served.has(dishId) ? 'is on a menu already' : null;
  }
}
