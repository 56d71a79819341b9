// What lies above what, from lowest to highest. Only the children of one node cover each other by these numbers.

/** Of the main scene. */
export const SCENE_LAYERS = {
  backdrop: 0,
  /** The board, the street and their dialogs. */
  dialogs: 100,
  /** A start that fails has to be read. */
  loadingLabel: 200,
  /** The tutorial's guide, tips, and dialogs that must not wait behind others. */
  top: 1000,
} as const;

/** Of the bar's board, below its dialogs. */
export const BOARD_LAYERS = {
  debugEntry: 60,
  entries: 80,
  cat: 82,
  slots: 100,
  cupSpeech: 240,
} as const;

/** Of everything that opens. */
export const DIALOG_LAYERS = {
  /** On the testers' panel. */
  test: 1,
  /** On the street, above its resource bar. */
  fameSupplement: 10,
  /** What shows a tip when the tip box is missing. */
  plainTip: 150,
  /** Whatever names no other layer; the street too. */
  ordinary: 300,
  mergeSuccess: 310,
  /** Opened from the ordinary dialog of the effects. */
  effectSupplement: 310,
  encounter: 320,
  reward: 330,
  fortune: 340,
  streetGuide: 340,
  journal: 342,
  regularGuest: 345,
  cat: 346,
  businessBoard: 346,
  gift: 348,
  streetPerks: 360,
  streetCombos: 360,
  blackboard: 365,
  startupQuestion: 9999,
  tip: 10_000,
} as const;

export type DialogLayer = keyof typeof DIALOG_LAYERS;
