import { GameDataManager } from '../../../data/GameDataManager';
import { type FoodStreetRecord, normalizeFoodStreetRecord } from '../../../model/FoodStreetData';

export interface ShopPlan {
  /** Default 1. */
  level?: number;
  projects?: Readonly<Record<string, number>>;
  signature?: readonly string[];
  support?: readonly string[];
}

export type StreetPlan = Readonly<Record<string, ShopPlan>>;

/** `streetRecord({ [CAFE]: { level: 2, signature: [MOCHA] } })`; nothing is checked. */
export function streetRecord(plan: StreetPlan, idle: Partial<FoodStreetRecord['idle']> = {}): FoodStreetRecord {
  const shops = Object.entries(plan);
  return normalizeFoodStreetRecord({
    shops: Object.fromEntries(shops.map(([id, { level = 1, projects }]) => [id, { level, projects }])),
    menus: Object.fromEntries(
      shops.flatMap(([id, { signature, support }]) => (signature || support ? [[id, { signature, support }]] : [])),
    ),
    idle,
  });
}

/** Makes it the player's street. */
export function buildStreet(plan: StreetPlan, idle: Partial<FoodStreetRecord['idle']> = {}): void {
  if (!GameDataManager.instance.saveFoodStreet(streetRecord(plan, idle))) throw new Error('the street breaks a rule');
}

/** All three projects at one level. */
export const projectsAt = (level: number) => ({ tableware: level, plating: level, service: level });
