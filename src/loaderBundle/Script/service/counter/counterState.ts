/*
 * Translates between the saved counter section and a clean state object that the counter's
 * features work on. Loading checks and repairs every field, taking day-bound values from today's
 * view and lasting ones from the stored record. Callers load a state, change it in place and hand
 * it back to be saved whole. Nothing is cached here, so a state kept across another change would
 * overwrite that change when saved.
 */
import { emitBarJournalUpdated, readFeatureRecord, writeFeatureRecord } from '../../data/ExtensionSectionStore';
import { tryToStore } from '../../data/tryChange';
import {
  asList,
  asRecord,
  normalizeStringList,
  toFiniteNumber,
  toNonNegativeInteger,
  toText,
  toTrimmedText,
  toTrimmedTexts,
} from '../../model/records';
import { viewToday } from '../shared/barClock';
import { isStillKnown } from '../shared/barPlayer';
import { elementName } from '../shared/barTables';
import { DECOR_SLOTS, type DecorSlot, findDecor } from './decorCatalog';
import { findTagLabel } from './orderWords';
import { findSchool } from './schoolSpecs';
import { SIGNATURE_FLAVOR_STYLES, SIGNATURE_PREFIXES, SIGNATURE_TAGLINES } from './signatureWords';

const SECTION = 'phase2Bar';

/**
 * Reading enforces this too, keeping the first three usable signatures.
 */
export const SIGNATURE_DRINK_MAX_COUNT = 3;
/** Also for an open order, and for a stored one that names no coins. */
export const COUNTER_ORDER_SINGLE_TAG_COINS = 45;
const FEWEST_ORDER_COINS = 30;

/** One tag that the ordered drink must carry. */
export interface OrderCriterion {
  /**
   * The tag column, such as 'cuisine_domain', with value 'coffee' and the label '咖啡' for display.
   */
  field: string;
  value: string;
  label: string;
}

/**
 * Valid only with an id and either criteria or fallback drinks; anything else is read as no order.
 */
export interface CounterOrder {
  orderId: string;
  guestPersona: string;
  quote: string;
  criteria: OrderCriterion[];
  /** Before the decor's bonus. */
  baseCoins: number;
  /** Only in an open order, which has no criteria: any of these drinks will do. */
  fallbackDishIds?: string[];
}

export interface SignatureDrink {
  id: string;
  baseDrinkId: string;
  baseDrinkName: string;
  flavorStyleId: string;
  prefixId: string;
  taglineId: string;
  createdAtMs: number;
}

/** Orders, signatures, schools and decor. What is named "daily" or "today", and the order, end with their day. */
export interface Phase2BarState {
  dayKey: string;
  completedOrdersToday: number;
  dailyRerollCount: number;
  dailyExtraOrderAds: number;
  /** Orders since the last recipe card. */
  orderStreakCount: number;
  totalOrdersCompleted: number;
  /**
   * Null when none has been drawn today, when the stored one was unusable, or when the day's
   * orders are used up.
   */
  activeOrder: CounterOrder | null;
  signatures: SignatureDrink[];
  /** Empty only without signatures. */
  featuredSignatureId: string;
  dailyFeaturedCraftClaimed: boolean;
  dailyShareClaimed: boolean;
  /**
   * Outlasts the day, unlike the count and the lock below. Empty when no known school is chosen.
   */
  activeFlavorBuffId: string;
  dailyFlavorBuffCount: number;
  dailyFlavorBuffLocked: boolean;
  ownedDecorIds: string[];
  equippedDecorBySlot: Partial<Record<DecorSlot, string>>;
}

/** Today's record. Loading never writes: a new day reaches the save with the next change. */
export function loadCounterState(): Phase2BarState {
  const stored = readFeatureRecord(SECTION);
  // Daily fields must be read from today and never from stored, or yesterday's counts and claims
  // would carry over into the new day.
  const { dayKey, today } = viewToday(stored);
  const signatures = readSignatures(stored.signatures);
  // Falls back to the first signature when the stored id names none that is left, for instance
  // after its drink was lost.
  const featured = signatures.find(({ id }) => id === toTrimmedText(stored.featuredSignatureId)) ?? signatures[0];
  const dailyFlavorBuffCount = toNonNegativeInteger(today.dailyFlavorBuffCount);
  // Unknown ids are hidden from the state here and put back on saving.
  const ownedDecorIds = normalizeStringList(stored.ownedDecorIds).filter(findDecor);
  return {
    dayKey,
    completedOrdersToday: toNonNegativeInteger(today.completedOrdersToday),
    dailyRerollCount: toNonNegativeInteger(today.dailyRerollCount),
    dailyExtraOrderAds: toNonNegativeInteger(today.dailyExtraOrderAds),
    orderStreakCount: toNonNegativeInteger(stored.orderStreakCount),
    totalOrdersCompleted: toNonNegativeInteger(stored.totalOrdersCompleted),
    activeOrder: readOrder(today.activeOrder),
    signatures,
    featuredSignatureId: featured?.id ?? '',
    dailyFeaturedCraftClaimed: Boolean(today.dailyFeaturedCraftClaimed),
    dailyShareClaimed: Boolean(today.dailyShareClaimed),
    activeFlavorBuffId: findSchool(toText(stored.activeFlavorBuffId))?.id ?? '',
    dailyFlavorBuffCount,
    dailyFlavorBuffLocked: Boolean(today.dailyFlavorBuffLocked) || dailyFlavorBuffCount > 0,
    ownedDecorIds,
    equippedDecorBySlot: readEquippedDecor(stored.equippedDecorBySlot, ownedDecorIds),
  };
}

/** Decor that only a later version sells stays the player's. */
export function saveCounterState(state: Phase2BarState, silent = false): void {
  // Read from the save again because the state no longer holds them: ['decor_mat_menu', 'gone']
  // loads as the menu alone and is still written back with both.
  const unknownDecor = normalizeStringList(readFeatureRecord(SECTION).ownedDecorIds).filter((id) => !findDecor(id));
  writeFeatureRecord(SECTION, { ...state, ownedDecorIds: [...state.ownedDecorIds, ...unknownDecor] });
  // Silent saves suit an order stored merely because it was shown, where a journal update would
  // announce a change the player did not make.
  if (!silent) emitBarJournalUpdated();
}

/** Saves the record, in one commit with whatever else belongs to the change. False when nothing was stored. */
export function commitCounterState(state: Phase2BarState, alongWith?: () => void): boolean {
  // The extra step runs before the save and is not awaited, so it has to finish its writes
  // synchronously to share the commit.
  return tryToStore(() => {
    alongWith?.();
    saveCounterState(state);
  });
}

function readOrder(value: unknown): CounterOrder | null {
  const stored = asRecord(value);
  // An open order passes as well, since it stores an empty list of criteria and not a missing one.
  if (!Array.isArray(stored.criteria)) return null;
  // Missing texts get defaults, and criteria without a field or value are dropped. Stored coins of
  // 0 count as missing and become 45, whereas 10 is raised to the minimum of 30.
  const order: CounterOrder = {
    orderId: toText(stored.orderId),
    guestPersona: toText(stored.guestPersona) || '吧台熟客',
    quote: toText(stored.quote),
    criteria: stored.criteria
      .map(asRecord)
      .map(({ field, value, label }) => ({
        field: toText(field),
        value: toText(value),
        label: toText(label) || findTagLabel(toText(field), toText(value)),
      }))
      .filter(({ field, value }) => field && value),
    baseCoins: Math.max(
      FEWEST_ORDER_COINS,
      Math.floor(toFiniteNumber(stored.baseCoins) || COUNTER_ORDER_SINGLE_TAG_COINS),
    ),
  };
  // Set only when a list was stored, so that an ordinary order does not gain the member.
  if (Array.isArray(stored.fallbackDishIds)) order.fallbackDishIds = toTrimmedTexts(stored.fallbackDishIds);
  return order.orderId && (order.criteria.length > 0 || order.fallbackDishIds?.length) ? order : null;
}

function readSignatures(value: unknown): SignatureDrink[] {
  // Spreading the stored entry first keeps members this code does not know. Filtering comes before
  // the cut to three, so an unusable entry cannot take the place of a good one.
  return asList(value)
    .map(asRecord)
    .map((stored) => ({
      ...stored,
      id: toText(stored.id),
      baseDrinkId: toText(stored.baseDrinkId),
      baseDrinkName: toText(stored.baseDrinkName) || elementName(toText(stored.baseDrinkId)),
      flavorStyleId: toText(stored.flavorStyleId) || SIGNATURE_FLAVOR_STYLES[0].id,
      prefixId: toText(stored.prefixId) || SIGNATURE_PREFIXES[0].id,
      taglineId: toText(stored.taglineId) || SIGNATURE_TAGLINES[0].id,
      createdAtMs: toNonNegativeInteger(stored.createdAtMs),
    }))
    .filter(({ id, baseDrinkId }) => id && baseDrinkId && isStillKnown(baseDrinkId))
    .slice(0, SIGNATURE_DRINK_MAX_COUNT);
}

function readEquippedDecor(value: unknown, ownedIds: readonly string[]): Phase2BarState['equippedDecorBySlot'] {
  const equipped: Phase2BarState['equippedDecorBySlot'] = {};
  // Walks the known slots and not the stored keys, so entries for unknown slots disappear.
  for (const slot of DECOR_SLOTS) {
    const id = toTrimmedText(asRecord(value)[slot]);
    // A piece must be both owned and made for this slot: a counter mat stored under the ceiling is
    // left out, and the ceiling then counts as empty.
    if (ownedIds.includes(id) && findDecor(id)?.slot === slot) equipped[slot] = id;
  }
  return equipped;
}
