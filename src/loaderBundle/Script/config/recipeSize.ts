/** Fewer elements than this make no drink. */
export const SMALLEST_RECIPE = 2;
/** The board's slots, unless the tables say otherwise. */
export const DEFAULT_SLOT_COUNT = 4;
