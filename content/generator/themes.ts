/** A theme of the collection book: its dishes stand in `content/dishes/<tag>.txt` and are sold by the shop of that tag. */
export interface ThemeSpec {
  tag: string;
  /** "collection_drinks_cafe" */
  id: string;
  type: 'drinks' | 'regional' | 'tavern';
  typeName: string;
  name: string;
  coverDishId: string;
  /** Number of dishes in each volume of the first release. */
  volumeSizes: readonly number[];
  /** Coins for each of them, once it is complete. */
  volumeCoins: readonly number[];
  /** What most of its dishes are; a row says "d:..." or "c:..." where it differs. */
  domain: string;
  cuisine: string;
}

const TYPE_NAMES = { drinks: '饮品', regional: '风味', tavern: '酒馆' } as const;

function theme(
  type: ThemeSpec['type'],
  tag: string,
  name: string,
  coverDishId: string,
  [domain, cuisine]: [string, string],
  volumeSizes: number[],
  volumeCoins: number[],
): ThemeSpec {
  const id = `collection_${type}_${tag}`;
  return { tag, id, type, typeName: TYPE_NAMES[type], name, coverDishId, volumeSizes, volumeCoins, domain, cuisine };
}

const six = (size: number) => Array.from({ length: 6 }, () => size);

/** In the order of the book. */
export const THEMES: readonly ThemeSpec[] = [
  theme('drinks', 'cafe', '咖啡', 'black_coffee', ['coffee', 'western'], six(24), [120, 130, 135, 135, 140, 140]),
  theme(
    'drinks',
    'milk_tea',
    '奶茶',
    'milk_tea',
    ['milk_tea', 'china'],
    [22, 22, 22, 21, 21, 24],
    [115, 120, 125, 120, 125, 140],
  ),
  theme('drinks', 'teahouse', '名茶', 'chrysanthemum_tea', ['tea', 'china'], six(24), [130, 140, 140, 140, 140, 140]),
  theme(
    'drinks',
    'juice_bar',
    '果饮',
    'lemonade',
    ['fruit', 'mixed'],
    [24, 23, 23, 23, 23, 24],
    [125, 125, 130, 130, 135, 140],
  ),
  theme(
    'drinks',
    'soda_shop',
    '汽水',
    'virgin_strawberry_daiquiri',
    ['soda', 'western'],
    [24, 24, 23, 23, 24],
    [130, 135, 130, 135, 140],
  ),
  theme(
    'drinks',
    'sweet_drink',
    '甜饮',
    'chocolate_milk',
    ['dessert_drink', 'china'],
    [21, 21, 20, 20, 20, 24],
    [110, 120, 120, 120, 120, 140],
  ),
  theme('regional', 'hk_cafe', '港式', 'iced_lemon_tea_hk', ['milk_tea', 'hongkong'], [23, 23, 24], [125, 130, 135]),
  theme('regional', 'kissaten', '喫茶', 'coffee_milk', ['coffee', 'japan'], [22, 22, 22, 24], [120, 130, 130, 135]),
  theme(
    'regional',
    'nanyang',
    '南洋',
    'calamansi_juice',
    ['coffee', 'southeast_asia'],
    [23, 22, 22, 24],
    [130, 125, 130, 140],
  ),
  theme(
    'regional',
    'new_chinese_tea',
    '茶饮',
    'cold_brew_black_tea',
    ['tea', 'china'],
    [24, 23, 23, 23, 23, 24],
    [130, 130, 130, 130, 135, 140],
  ),
  theme('regional', 'world_drink', '异国', 'tea_lemonade', ['tea', 'western'], [20, 19, 19, 19], [115, 115, 120, 120]),
  theme(
    'tavern',
    'cocktail_bar',
    '调酒',
    'screwdriver',
    ['spirits', 'western'],
    six(24),
    [135, 140, 140, 140, 140, 140],
  ),
  theme('tavern', 'craft_beer', '精酿', 'cider', ['beer', 'western'], [21, 21, 21, 20], [120, 125, 125, 125]),
  theme('tavern', 'wine_bar', '酒窖', 'red_wine', ['wine', 'western'], [21, 21, 20], [125, 130, 125]),
  theme(
    'tavern',
    'chinese_tavern',
    '酒肆',
    'rice_wine',
    ['chinese_liquor', 'china'],
    [19, 18, 18, 18, 24],
    [115, 115, 115, 115, 140],
  ),
  theme('tavern', 'izakaya', '酒屋', 'makgeolli', ['sake_soju', 'japan'], [23, 23, 23, 24], [130, 135, 135, 140]),
];
