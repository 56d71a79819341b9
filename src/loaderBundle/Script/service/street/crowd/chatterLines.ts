import type { Point } from '@engine';
import type { AtmospherePeriod } from '../../ambience/AtmosphereTimePeriod';

/** Around these points passers-by talk of the shop; of two that are equally near the earlier one counts. */
export const SHOP_CHATTER_ANCHORS: readonly (Point & { shopId: string })[] = [
  { shopId: 'food_street_shop_cafe', x: 10, y: -162 },
  { shopId: 'food_street_shop_milk_tea', x: 350, y: -187 },
  { shopId: 'food_street_shop_teahouse', x: -382, y: -580 },
  { shopId: 'food_street_shop_juice_bar', x: -90, y: -620 },
  { shopId: 'food_street_shop_soda_shop', x: 168, y: -560 },
  { shopId: 'food_street_shop_sweet_drink', x: 410, y: -650 },
  { shopId: 'food_street_shop_hk_cafe', x: 373, y: 475 },
  { shopId: 'food_street_shop_kissaten', x: -365, y: 181 },
  { shopId: 'food_street_shop_nanyang', x: 25, y: 210 },
  { shopId: 'food_street_shop_new_chinese_tea', x: 375, y: 169 },
  { shopId: 'food_street_shop_world_drink', x: -367, y: -187 },
  { shopId: 'food_street_shop_cocktail_bar', x: -360, y: 850 },
  { shopId: 'food_street_shop_craft_beer', x: 30, y: 848 },
  { shopId: 'food_street_shop_wine_bar', x: 390, y: 801 },
  { shopId: 'food_street_shop_chinese_tavern', x: -380, y: 505 },
  { shopId: 'food_street_shop_izakaya', x: 20, y: 510 },
];

export const PERIOD_CHATTER_LINES: Readonly<Record<AtmospherePeriod, readonly string[]>> = {
  morning: ['早安，先来杯提神的~', '清晨这条街好香呀', '刚出炉的茶香真好闻'],
  day: ['今天喝点什么好呢？', '冰块多加两颗！', '午后来杯甜饮最治愈'],
  dusk: ['晚风吹着好舒服~', '下班来一杯犒劳自己', '夕阳下的饮品街真好看'],
  night: ['晚风配小酒真惬意~', '灯火亮起来好温馨！', '夜宵再来一杯热饮吧'],
};

export const POKE_CHATTER_LINES: readonly string[] = [
  '哎呀，被发现啦~',
  '干杯！今天也要开心~',
  '你也来逛饮品街吗？',
  '这家店的招牌超赞！',
  '推荐来杯冰冰凉的~',
];

export const dishLines = (name: string): string[] => [`这杯${name}真香！`, `想再来一杯${name}~`, `今天喝${name}刚刚好`];

export const shopLine = (name: string): string => `${name}今天好热闹！`;
