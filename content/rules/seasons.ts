import { records } from './table.ts';

/** The seasonal goals: a first drink that anybody can afford, and two worth working for. */
export const SEASONS = records(
  ['tag', 'name', 'drinks'],
  `
spring_festival | 春节 | zero_orange_glow|osmanthus_rice_wine|strong_baijiu
lantern_festival | 元宵 | caramel_milk_tea|taro_pearl_milk_tea|rice_wine
spring_outing | 春游 | orange_juice|strawberry_lemonade|cheese_strawberry_tea
qingming | 清明 | chrysanthemum_tea|longjing_tea|biluochun_tea
grain_rain | 谷雨 | honey_chrysanthemum_tea|jasmine_milk_tea|tieguanyin_tea
dragon_boat | 端午 | iced_black_tea|mung_bean_soup|huadiao_wine
summer_solstice | 夏至 | lemon_sparkling_water|watermelon_slush|sour_plum_soup
qixi | 七夕 | strawberry_milk_tea|cherry_cola|peach_sparkling_wine
mid_autumn | 中秋 | apple_black_tea|osmanthus_rice_wine|tieguanyin_tea
autumn_harvest | 秋收 | apple_juice|peanut_soy_milk|cheese_grape_tea
double_ninth | 重阳 | chrysanthemum_tea|chrysanthemum_milk_tea|aged_yellow_wine
frost_descent | 霜降 | hot_apple_juice|jiang_black_tea|pear_fungus_soup
winter_solstice | 冬至 | sweet_warm_milk|ginger_milk_tea|mulled_wine
laba | 腊八 | honey_lemon_black_tea|five_grain_soy_milk|white_fungus_soup
little_new_year | 小年 | chocolate_milk|honey_milk_tea|dark_sugar_pearl_milk
new_year_day | 元旦 | lemon_sparkling_water|cherry_cola|sparkling_wine
`,
);
