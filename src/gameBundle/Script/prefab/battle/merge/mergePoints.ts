import type { Point } from '@engine';

/** Where the materials gather, over the cup. */
export const COOK_POINT: Point = { x: 10, y: 645 };
/** Where they become the drink. */
export const RESULT_POINT: Point = { x: 10, y: 690 };
/** Where the drink rises from. */
export const RESULT_START: Point = { x: 10, y: 586 };
/** Large enough to hide the cup's face, which would else look out of the drink. */
export const RESULT_SIZE = 300;
export const CHARGE_POINT: Point = { x: 46, y: 620 };
