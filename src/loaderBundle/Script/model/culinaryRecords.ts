/** From the common to the rare: 街坊, 名店, 传世. */
export const CULINARY_GRADES = ['I', 'II', 'III'] as const;
export type CulinaryGrade = (typeof CULINARY_GRADES)[number];

/** Effects that pay later. The order is that of the wheel's slots for the second spin. */
export const DELAYED_EFFECT_TYPES = [
  'purchase_discount',
  'purchase_gift',
  'task_bonus',
  'new_dish_bounty',
  'exploration_ticket',
  'mentorship_promise',
  'encounter_acceleration',
  'encounter_coin_bonus',
] as const;
export type DelayedEffectType = (typeof DELAYED_EFFECT_TYPES)[number];

export function isDelayedEffectType(effectType: string): effectType is DelayedEffectType {
  return (DELAYED_EFFECT_TYPES as readonly string[]).includes(effectType);
}

/** One reward, fixed when an encounter or wheel is built and paid unchanged at its settlement. */
export interface CulinaryRewardSnapshot {
  /** Coins that replace an unlock keep the id of that unlock. */
  readonly effectId: string;
  /** An unlock type, a delayed type, "coins", "hint_ticket", or "delayed_unlock" for the notice of a kept promise. */
  readonly effectType: string;
  readonly tierId: CulinaryGrade;
  /** Coins, cards, a rate in basis points, or what one use pays; 0 for unlocks. */
  readonly value: number;
  /** Uses of a delayed effect. */
  readonly count: number;
  /** What a delayed effect is worth over all its uses. */
  readonly remainingValue?: number;
  /** Cap on the uses; 0 or absent is none. */
  readonly maxStackCount?: number;
  readonly targetElementIds: readonly string[];
  readonly unlockSource?: string;
  readonly displayText: string;
  readonly iconKey: string;
}

export interface CulinaryEncounterOption {
  readonly optionId: string;
  /** "premium" is paid with an advert. */
  readonly optionType: 'free' | 'premium';
  readonly sortOrder: number;
  readonly reward: CulinaryRewardSnapshot;
}

export interface CulinaryPendingEncounter {
  readonly instanceId: string;
  readonly encounterId: string;
  /** The merge that caused it; both empty after a restart. */
  readonly triggerElementId: string;
  readonly triggerRecipeId: string;
  readonly tierId: CulinaryGrade;
  readonly title: string;
  readonly storyText: string;
  readonly artKey: string;
  /** Three, in the order in which they were drawn. */
  readonly freeOptions: readonly CulinaryEncounterOption[];
  readonly premiumOption: CulinaryEncounterOption;
}

export interface CulinaryWheelSlot {
  /** 1..8, clockwise from the pointer */
  readonly slotIndex: number;
  readonly wheelRewardId: string;
  readonly weight: number;
  readonly reward: CulinaryRewardSnapshot;
  readonly secondSpinReward?: CulinaryRewardSnapshot;
}

/** What a wheel has to give: eight slots, or in "fallback" mode a few options and no plate. */
export interface CulinaryWheelBuild {
  readonly mode: 'normal' | 'fallback';
  readonly slots: readonly CulinaryWheelSlot[];
  readonly fallbackFreeOptions: readonly CulinaryEncounterOption[];
  readonly fallbackPremiumOption: CulinaryEncounterOption | null;
}

export interface CulinaryPendingWheel extends CulinaryWheelBuild {
  readonly instanceId: string;
  /** Empty after a restart. */
  readonly triggerElementId: string;
  /** Spins settled: 0, 1 or 2. */
  readonly spinCount: number;
  readonly firstSpinStarted: boolean;
  /** Where the free spin landed; 0 before it and without a plate. */
  readonly firstSpinSlotIndex: number;
}

/** A delayed effect in the queue. */
export interface CulinaryEffectInstance {
  readonly effectInstanceId: string;
  readonly effectId: string;
  /** Type, grade and value are not saved: the launch takes them from the table. Until then the type is empty. */
  readonly effectType: string;
  readonly tierId: CulinaryGrade;
  readonly value: number;
  readonly remainingCount: number;
  readonly remainingValue?: number;
  readonly targetElementIds: readonly string[];
  /** What granted it; both empty after a restart. */
  readonly sourceInstanceId: string;
  readonly sourceOptionId: string;
}

export interface CulinaryDailyState {
  /** Day key the counts belong to. */
  readonly date: string;
  /** Encounters and wheels. */
  readonly encounterCount: number;
  /** Adverts for an encounter's fourth option and for second spins. */
  readonly adCount: number;
  readonly wheelAdCount: number;
}

/** A finished task that takes one use of a task bonus when it is claimed. */
export interface CulinaryTaskBonusBinding {
  readonly taskId: string;
  readonly effectInstanceId: string;
}
