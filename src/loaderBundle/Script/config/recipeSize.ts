/** Fewer elements than this make no drink. */
export const SMALLEST_RECIPE = 2;
/** A recipe's row has columns for this many inputs. */
export const LARGEST_RECIPE = 4;
/** The board's slots, unless the tables say otherwise. */
export const DEFAULT_SLOT_COUNT = 4;
