import type { World, WorldElement } from './World.ts';

/**
 * Drinks that are called alike are made alike, so that whoever has made one can make the next; what varies is what the
 * name names.
 */
interface DrinkFamily {
  /** Which names belong to it; a drink is of the first family that fits. */
  names: RegExp;
  /**
   * The ways to make one, each a list of ids and of words from `WORDS`. "own" is another drink of the family, and a last
   * "+" stands for whatever else the name names.
   */
  ways: readonly string[];
}

const RICHER = 'own +';

const FAMILIES: Readonly<Record<string, DrinkFamily>> = {
  冷萃: { names: /冷萃/, ways: ['steeped cold_steep', RICHER] },
  盖碗: { names: /^盖碗/, ways: ['leaf gaiwan'] },
  紫砂: { names: /^紫砂/, ways: ['leaf zisha_teapot'] },
  功夫: { names: /^功夫/, ways: ['leaf gongfu_style'] },
  炭焙: { names: /^炭焙/, ways: ['leaf charcoal_bake'] },
  围炉: { names: /^围炉/, ways: ['leaf hearth_simmer', 'tea hearth_simmer', 'tea hearth_simmer +'] },
  手冲: { names: /手冲/, ways: ['bean pour_over_kettle', RICHER] },
  法压: { names: /法压/, ways: ['bean french_press', RICHER] },
  虹吸: { names: /虹吸/, ways: ['bean siphon', 'bean vacuum_brew +', RICHER] },
  冰滴: { names: /冰滴/, ways: ['bean drip_on_ice', 'bean cold_drip_tower +', RICHER] },
  沙冰: { names: /沙冰$/, ways: ['ice_blend +', RICHER] },
  雪顶苏打: { names: /雪顶苏打$/, ways: ['soda_water vanilla_ice_cream +'] },
  拿铁: { names: /拿铁$/, ways: ['espresso +', 'tea milk', 'leaf milk', RICHER] },
  美式: { names: /美式(咖啡)?$/, ways: ['espresso hot_water', RICHER] },
  摩卡: { names: /摩卡$/, ways: ['latte cocoa_powder', RICHER] },
  卡布奇诺: { names: /卡布奇诺$/, ways: ['latte milk_foam', RICHER] },
  奶绿: { names: /奶绿$/, ways: ['jasmine_tea milk', RICHER] },
  // Leaves steeped in fresh milk; any other milk tea begins with brewed tea.
  鲜奶茶: { names: /鲜奶茶$/, ways: ['leaf dairy', 'leaf dairy +', RICHER] },
  奶茶: { names: /奶茶$/, ways: ['tea dairy', 'tea dairy +', RICHER] },
  柠檬水: { names: /柠水$|柠檬水$/, ways: ['lemon water', 'lemon hot_water', RICHER] },
  鲜果水: { names: /鲜果水$/, ways: ['plant water'] },
  酸奶昔: { names: /酸奶昔$/, ways: ['yogurt +'] },
  奶昔: { names: /奶昔$/, ways: ['vanilla_ice_cream +', 'milk blender +', RICHER] },
  果昔: { names: /果昔$/, ways: ['blender +'] },
  汁: { names: /汁$/, ways: ['plant juicer', 'plant plant juicer', RICHER] },
  气泡水: { names: /气泡水$|苏打$/, ways: ['fizzy +', 'soda_maker +', RICHER] },
  可乐: { names: /可乐$/, ways: ['cola_syrup +', RICHER] },
  高球: { names: /高球$/, ways: ['whiskies soda_water', RICHER] },
  沙瓦: { names: /沙瓦$/, ways: ['rice_shochu soda_water +'] },
  梅酒: { names: /梅酒$/, ways: ['plum alcohol', 'plum alcohol +', RICHER] },
  马格利: { names: /马格利$/, ways: ['rice_wine korean_style', 'grain nuruk_yeast +', RICHER] },
  干红和干白: { names: /干[红白]$/, ways: ['grape ferment', 'grape barrel_age'] },
  起泡酒: { names: /起泡酒$/, ways: ['sparkling_wine +', RICHER] },
  啤酒: {
    names: /啤酒?$|艾尔$|IPA$|世涛$|波特$|拉格$|赛松$/,
    ways: ['hopped_wort yeast', 'malt yeast', 'grain yeast', 'beer +'],
  },
};

type Test = (element: WorldElement) => boolean;

const named =
  (pattern: RegExp): Test =>
  ({ name }) =>
    pattern.test(name);
const from =
  (...files: string[]): Test =>
  ({ family }) =>
    files.includes(family);
const LEAF = named(/茶叶$|茶饼$|砖茶$|茶砖$|芽头$/);
const BEAN = named(/咖啡豆$|咖啡粉$|深烘豆$|咖啡果皮$/);

/** Words for anything of a kind. */
const WORDS: Readonly<Record<string, Test>> = {
  leaf: (thing) => thing.family === 'tea' && (LEAF(thing) || thing.id.endsWith('matcha_powder')),
  tea: (thing) => thing.tags?.domain === 'tea' || (thing.family === 'tea' && /茶$|茶汤$|茶胆$|茶底$/.test(thing.name)),
  bean: BEAN,
  steeped: (thing) => LEAF(thing) || BEAN(thing),
  dairy: from('dairy'),
  plant: (thing) => from('fruit', 'herb_root')(thing) || thing.name.endsWith('葡萄'),
  fizzy: named(/^(苏打水|汤力水|气泡矿泉水)$/),
  whiskies: named(/威士忌$/),
  plum: named(/梅$/),
  grain: from('grain_nut'),
  grape: named(/葡萄$/),
  malt: named(/麦芽$/),
  yeast: (thing) => thing.id === 'ferment' || thing.name.endsWith('酵母'),
  alcohol: ({ family, tags }) => family === 'spirit' || tags?.domain === 'sake_soju',
  beer: ({ tags }) => tags?.domain === 'beer',
};

export interface FamilyRow {
  family: string;
  follow: number;
  /** Those that are made in another way. */
  departures: readonly WorldElement[];
}

/** How many drinks of each family are made as their family is, and which are not. */
export function familyRows({ dishes, byId }: World): FamilyRow[] {
  const rows = Object.keys(FAMILIES).map((family) => ({ family, follow: 0, departures: [] as WorldElement[] }));
  const families = Object.values(FAMILIES);
  for (const dish of dishes) {
    const index = families.findIndex(({ names }) => names.test(dish.name));
    const family = families[index];
    if (!family) continue;
    const inputs = dish.inputs.flatMap((id) => byId.get(id) ?? []);
    if (family.ways.some((way) => isMadeSo(inputs, way.split(' '), family.names))) rows[index]!.follow += 1;
    else rows[index]!.departures.push(dish);
  }
  return rows;
}

function isMadeSo(inputs: readonly WorldElement[], words: readonly string[], names: RegExp): boolean {
  const [word, ...others] = words;
  if (word === undefined) return inputs.length === 0;
  if (word === '+') return inputs.length > 0;
  const fits = (input: WorldElement) =>
    word === 'own' ? names.test(input.name) : (WORDS[word]?.(input) ?? input.id === word);
  return inputs.some(
    (input) =>
      fits(input) &&
      isMadeSo(
        inputs.filter((other) => other !== input),
        others,
        names,
      ),
  );
}
