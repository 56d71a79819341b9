import { type TableRow, table } from './table.ts';

/** The shops of the street, one for each theme of the collection book. */
export const foodStreetShops = table(
  'food_street_shops',
  ['theme_id', 'business_tag', 'shop_name', 'theme_name', 'max_shop_level'],
  {
    shop_id: '',
    enabled: 1,
    unlock_completed_groups: 1,
    exterior_asset_prefix: '',
    signboard_text_asset: '',
    sort_order: 0,
    design_note: '',
  },
  `
collection_drinks_cafe | cafe | 咖啡馆 | 咖啡 | 5
collection_drinks_milk_tea | milk_tea | 奶茶店 | 奶茶 | 5
collection_drinks_teahouse | teahouse | 茶馆 | 名茶 | 5
collection_drinks_juice_bar | juice_bar | 果饮铺 | 果饮 | 5
collection_drinks_soda_shop | soda_shop | 汽水铺 | 汽水 | 5
collection_drinks_sweet_drink | sweet_drink | 甜饮铺 | 甜饮 | 5
collection_regional_hk_cafe | hk_cafe | 港式冰室 | 港式 | 3
collection_regional_kissaten | kissaten | 日式喫茶 | 喫茶 | 4
collection_regional_nanyang | nanyang | 南洋饮品 | 南洋 | 4
collection_regional_new_chinese_tea | new_chinese_tea | 新中式茶饮 | 茶饮 | 5
collection_regional_world_drink | world_drink | 异国特饮 | 异国 | 4
collection_tavern_cocktail_bar | cocktail_bar | 鸡尾酒吧 | 调酒 | 5
collection_tavern_craft_beer | craft_beer | 精酿馆 | 精酿 | 4
collection_tavern_wine_bar | wine_bar | 葡萄酒馆 | 酒窖 | 3
collection_tavern_chinese_tavern | chinese_tavern | 中式酒馆 | 酒肆 | 5
collection_tavern_izakaya | izakaya | 居酒屋 | 酒屋 | 4
`,
).map((shop, index) => ({
  ...shop,
  shop_id: `food_street_shop_${shop.business_tag}`,
  exterior_asset_prefix: `food_street_${shop.business_tag}_lv`,
  signboard_text_asset: shop.theme_id,
  sort_order: index + 1,
}));

/** What it takes to reach a level, and what a shop may do while it has it. */
export const foodStreetShopLevels = table(
  'food_street_shop_levels',
  [
    'shop_level',
    'required_completed_groups',
    'project_level_cap',
    'signature_slots',
    'support_slots',
    'major_upgrade_cost',
    'exterior_stage',
    'signboard_frame_asset',
  ],
  { design_note: '' },
  `
1 | 1 | 10 | 1 | 1 | 0 | 1 | lv1
2 | 2 | 20 | 2 | 1 | 40000 | 2 | lv2
3 | 3 | 30 | 2 | 2 | 90000 | 3 | lv3
4 | 4 | 40 | 3 | 2 | 160000 | 4 | lv4
5 | 5 | 50 | 3 | 3 | 250000 | 5 | lv5
`,
);

/** The word of each shop in the names of its interior pictures. */
const INTERIOR_WORDS: Readonly<Record<string, string>> = {
  cafe: 'Cafe',
  milk_tea: 'MilkTea',
  teahouse: 'TeaHouse',
  juice_bar: 'Juice',
  soda_shop: 'Soda',
  sweet_drink: 'SweetDrink',
  hk_cafe: 'HkCafe',
  kissaten: 'Kissaten',
  nanyang: 'Nanyang',
  new_chinese_tea: 'NewChineseTea',
  world_drink: 'WorldDrink',
  cocktail_bar: 'CocktailBar',
  craft_beer: 'CraftBeer',
  wine_bar: 'WineBar',
  chinese_tavern: 'ChineseTavern',
  izakaya: 'Izakaya',
};

/** Five interiors for every shop, also above its highest level. */
export const foodStreetShopLevelAssets = foodStreetShops.flatMap((shop, shopIndex) =>
  foodStreetShopLevels.map(({ shop_level }, levelIndex) => ({
    asset_id: `${shop.shop_id}_level_${shop_level}`,
    shop_id: shop.shop_id,
    shop_level,
    interior_asset: `bg_.${INTERIOR_WORDS[shop.business_tag]}Shop_${shop_level}`,
    sort_order: shopIndex * foodStreetShopLevels.length + levelIndex + 1,
    design_note: '',
  })),
);

/** In the order of the upgrade screen. */
export const foodStreetProjects = table(
  'food_street_projects',
  ['project_id', 'project_name', 'initial_level', 'gain_bp_per_level', 'icon', 'sort_order'],
  { design_note: '' },
  `
tableware | 器皿 | 0 | 200 | icon_food_street_tableware | 1
plating | 装饰 | 0 | 200 | icon_food_street_plating | 2
service | 服务 | 0 | 200 | icon_food_street_service | 3
`,
);

const PROJECT_LEVELS = 50;
const PROJECT_LEVELS_PER_SHOP_LEVEL = 10;

export const foodStreetProjectLevels = Array.from(
  { length: PROJECT_LEVELS },
  (_, index): TableRow<'food_street_project_levels'> => {
    const level = index + 1;
    const shopLevel = Math.ceil(level / PROJECT_LEVELS_PER_SHOP_LEVEL);
    return {
      project_level: level,
      required_shop_level: shopLevel,
      upgrade_cost: 10 * level ** 2,
      single_project_bonus_bp: 200 * level,
      visual_stage: shopLevel,
      design_note: '',
    };
  },
);

/** How much a drink draws by its rarity. */
export const foodStreetDishValues = table(
  'food_street_dish_values',
  ['rarity', 'rarity_name', 'base_popularity', 'sort_order'],
  { design_note: '' },
  `
common | 普通 | 10 | 1
uncommon | 少见 | 12 | 2
rare | 稀有 | 14 | 3
epic | 史诗 | 17 | 4
legendary | 传说 | 20 | 5
`,
);
