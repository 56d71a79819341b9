import { records } from './table.ts';

/** The seasonal goals: a first drink that anybody can afford, and two worth working for. */
export const SEASONS = records(
  ['tag', 'name', 'drinks'],
  `
spring_festival | 春节 | brown_sugar_milk_tea|red_grape_juice|strong_baijiu
lantern_festival | 元宵 | pearl_milk|sweet_douhua|rice_wine
spring_outing | 春游 | strawberry_juice|apple_toast|cheese_strawberry_tea
qingming | 清明 | fresh_leaf_tea|longjing_tea|biluochun_tea
grain_rain | 谷雨 | jasmine_flower_tea|jasmine_milk_tea|tieguanyin_tea
dragon_boat | 端午 | mung_bean_soup|red_bean_sweet_soup|huadiao_wine
summer_solstice | 夏至 | iced_orange_juice|sour_plum_soup|watermelon_slush
qixi | 七夕 | strawberry_slush|grape_juice|plum_pineapple_tea
mid_autumn | 中秋 | apple_black_tea|osmanthus_tea|osmanthus_rice_wine
autumn_harvest | 秋收 | apple_juice|barley_tea|peanut_soy_milk
double_ninth | 重阳 | chrysanthemum_tea|chrysanthemum_puer|aged_yellow_wine
frost_descent | 霜降 | hot_apple_juice|jiang_black_tea|pear_fungus_soup
winter_solstice | 冬至 | ginger_milk_tea|ginger_brown_soup|mulled_wine
laba | 腊八 | red_bean_milk_tea|stone_mill_soy_milk|white_fungus_soup
little_new_year | 小年 | sweet_soy_milk|vanilla_milk|dark_sugar_pearl_milk
new_year_day | 元旦 | lemon_sparkling_water|cherry_cola|sparkling_wine
`,
);
