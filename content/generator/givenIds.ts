/** Ids that the game's code knows by name, besides the tools: it words failed combinations by them. */
const POWDER_IDS = [
  'coffee_powder',
  'cocoa_powder',
  'matcha_powder',
  'malt_powder',
  'cinnamon_powder',
  'agar_powder',
  'tapioca_starch',
  'glutinous_rice_flour',
  'millet_flour',
  'lotus_root_starch',
  'kudzu_starch',
  'salep_flour',
] as const;

const TEA_CAKE_IDS = ['puer_cake', 'ripe_puer_cake'] as const;
const COLD_WATER_IDS = ['water', 'warm_water', 'ice_water'] as const;

/** Other ids that failure cards, tutorial, fortunes and the debug panel name. */
const OTHER_IDS = [
  'water',
  'fire',
  'ice',
  'black_tea_leaf',
  'coffee_bean',
  'hot_water',
  'black_tea',
  'milk',
  'milk_tea',
  'soda_water',
  'lemon_juice',
  'sugar',
  'syrup',
  'honey',
  'rock_sugar',
  'brown_sugar',
  'brown_sugar_dark',
  'sugar_cube',
  'palm_sugar',
  'maple_syrup',
  'maltose',
  'shake',
  'stir',
  'boil',
  'stir_fry',
  'green_tea_leaf',
  'roasted_barley',
  'jianbing',
] as const;

export const NAMED_IDS: readonly string[] = [
  ...new Set<string>([...POWDER_IDS, ...TEA_CAKE_IDS, ...COLD_WATER_IDS, ...OTHER_IDS]),
];

/** What the failure cards say can never work: as the whole recipe (`exact`) or as a part of one. */
export const FAILING_COMBINATIONS: readonly { ids: readonly string[]; exact: boolean; card: string }[] = [
  ...POWDER_IDS.flatMap((powder) =>
    COLD_WATER_IDS.map((water) => ({ ids: [powder, water], exact: true, card: '结块' })),
  ),
  ...TEA_CAKE_IDS.flatMap((cake) =>
    COLD_WATER_IDS.map((water) => ({ ids: [cake, water], exact: true, card: '没泡开的茶饼' })),
  ),
  { ids: ['milk', 'soda_water'], exact: false, card: '分层的杯' },
  { ids: ['water', 'ice_water'], exact: false, card: '混杂的杯' },
];
