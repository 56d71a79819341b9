import type { Point } from '@engine';
import type { AtmospherePeriod } from '../../ambience/AtmosphereTimePeriod';
import { SHOP_PLACES } from '../shopPlaces';

/** Of two that are equally near the earlier one counts. */
export const SHOP_CHATTER_ANCHORS: readonly (Point & { shopId: string })[] = SHOP_PLACES.map(
  ({ shopId, chatter: [x, y] }) => ({ shopId, x, y }),
);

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
