/** What the player calls the categories of elements. */
export const CATEGORY_NAMES: ReadonlyMap<string, string> = new Map([
  ['ingredient', '原料'],
  ['seasoning', '小料'],
  ['method', '工艺'],
  ['flavor', '风格'],
  ['dish', '饮品'],
]);
