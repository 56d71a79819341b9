import { dishTags, elementRow, type FixtureTables, recipeRow } from '../../testing/fixtureTables';

/** Three drinks that the player knows, and 柠檬茶 to find. 小周 first wants the coffee, then the milk tea. */
export const smallMenu: { tables: FixtureTables; discovered: string[] } = {
  discovered: ['water', 'leaf', 'bean', 'milk', 'lemon', 'black_tea', 'americano', 'milk_tea'],
  tables: {
    elements: [
      elementRow('water', '水', 'ingredient'),
      elementRow('leaf', '叶子', 'ingredient'),
      elementRow('bean', '豆子', 'ingredient'),
      elementRow('milk', '牛奶', 'ingredient', { purchase_price: 40 }),
      elementRow('lemon', '柠檬', 'seasoning', { purchase_price: 60 }),
      elementRow('black_tea', '红茶', 'dish', { tier: 2 }),
      elementRow('americano', '美式', 'dish', { tier: 4 }),
      elementRow('milk_tea', '奶茶', 'dish', { tier: 3 }),
      elementRow('lemon_tea', '柠檬茶', 'dish', { tier: 3 }),
    ],
    recipes: [
      recipeRow('black_tea', 'water', 'leaf'),
      recipeRow('americano', 'water', 'bean'),
      recipeRow('milk_tea', 'black_tea', 'milk'),
      recipeRow('lemon_tea', 'black_tea', 'lemon'),
    ],
    dish_context_tags: [
      dishTags('black_tea', { cuisine_domain: 'tea', flavor_tag: 'mellow' }),
      dishTags('americano', { cuisine_domain: 'coffee', flavor_tag: 'bitter', dining_scene_tag: 'morning' }),
      dishTags('milk_tea', { cuisine_domain: 'milk_tea', flavor_tag: 'creamy' }),
      dishTags('lemon_tea', { cuisine_domain: 'tea', flavor_tag: 'sour_sweet' }),
    ],
  },
};
