import { expect, it } from 'vitest';
import { buildWorld } from './buildWorld.ts';
import { familyRows } from './drinkFamilies.ts';

const TAGS = 'tea brew fresh daily';

const ELEMENTS = {
  'elements/base': 'water | 水 | start | 清。\nsoda_water | 苏打水 | 100@3 | 刺。',
  'elements/tea': 'oolong_leaf | 乌龙茶叶 | 100@3 | 绿。\nblack_tea | 红茶 | oolong_leaf+water | 红。',
  'elements/dairy': 'milk | 牛奶 | 40@1 | 白。',
  'elements/fruit': 'plum | 李子 | 100@3 | 酸。\npear | 梨子 | 60@1 | 脆。',
  'elements/spirit': 'rye_malt | 黑麦芽 | 100@3 | 焦。\nlager_yeast | 拉格酵母 | 100@3 | 静。',
  'elements/tool': 'gaiwan | 盖碗 | 120@3 | 烫。\njuicer | 榨汁机 | 60@1 | 转。',
};

it.each([
  ['a leaf in the pot that the name says', '盖碗乌龙 | oolong_leaf+gaiwan', true],
  ['a leaf in the pot, with water', '盖碗乌龙 | oolong_leaf+gaiwan+water', false],
  ['a brewed tea in the pot', '盖碗乌龙 | black_tea+gaiwan', false],
  ['a milk tea of brewed tea', '乌龙奶茶 | black_tea+milk', true],
  ['a milk tea of leaves', '乌龙奶茶 | oolong_leaf+milk', false],
  ['a milk tea with what its name adds', '李子奶茶 | other_milk_tea+plum', true],
  ['a milk tea with two things that its name adds', '李子梨奶茶 | other_milk_tea+plum+pear', true],
  ['a juice of a fruit', '李子汁 | plum+juicer', true],
  ['a juice of two fruits', '李子梨汁 | plum+pear', false],
  ['a juice of two fruits from the juicer', '李子梨汁 | plum+pear+juicer', true],
  ['a beer of a malt and its yeast', '黑麦拉格 | rye_malt+lager_yeast', true],
  ['a beer that nothing ferments', '黑麦拉格 | rye_malt+water', false],
  ['a soda of two things', '李梨气泡水 | plum+pear+soda_water', true],
])('judges %s', (_case, drink, follows) => {
  const { world } = buildWorld(
    new Map(
      Object.entries({
        ...ELEMENTS,
        'dishes/milk_tea': `other_milk_tea | 奶茶 | black_tea+milk | 软。 | ${TAGS}\ndrink | ${drink} | 香。 | ${TAGS}`,
      }),
    ),
  );
  expect(familyRows(world).flatMap(({ departures }) => departures.map(({ id }) => id))).toEqual(
    follows ? [] : ['drink'],
  );
});
