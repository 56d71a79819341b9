import type { AtmospherePeriod } from '../ambience/AtmosphereTimePeriod';
import { pickBySeed } from '../shared/hashString';

export interface FortuneTagSpec {
  grade: string;
  luckTag: string;
  poem: string;
}

const FORTUNE_TAG_SPECS: Record<AtmospherePeriod, readonly FortuneTagSpec[]> = {
  morning: [
    { grade: '上上签', luckTag: '宜早起开张 · 宜大胆尝新', poem: '第一缕阳光落进杯里，你今天的好运已经满上了。' },
    { grade: '晨露签', luckTag: '宜推窗透气 · 忌空腹赶路', poem: '趁叶尖的露水还没干，先替自己慢慢调上一杯吧。' },
    { grade: '顺遂签', luckTag: '宜按部就班 · 忌手忙脚乱', poem: '清早这一杯喝得稳当，你要办的事都会顺顺当当。' },
  ],
  day: [
    { grade: '上上签', luckTag: '宜呼朋引伴 · 宜加料加冰', poem: '日头正好，杯子正满，你想见的人正在来的路上。' },
    { grade: '沁爽签', luckTag: '宜忙里偷闲 · 忌心浮气躁', poem: '午后的困意交给这一杯，你只管听杯沿叮当作响。' },
    { grade: '吉庆签', luckTag: '宜举杯道喜 · 忌独自逞强', poem: '把下午这杯分给身边的人，你的喜事会多出一份。' },
  ],
  dusk: [
    { grade: '晚霞签', luckTag: '宜抬头看云 · 忌埋头加班', poem: '天边打翻了一罐橘子酱，正好给你这杯添点颜色。' },
    { grade: '上上签', luckTag: '宜准时收工 · 宜犒劳自己', poem: '街灯一盏盏亮起来，你等的好消息就压在杯底下。' },
    { grade: '惬意签', luckTag: '宜绕路散步 · 忌来去匆匆', poem: '晚风不赶时间，你也捧着这杯再多坐一小会儿吧。' },
  ],
  night: [
    { grade: '微醺签', luckTag: '宜浅尝慢饮 · 忌贪杯熬夜', poem: '月亮在杯子里轻轻晃，你的心事也跟着变得很轻。' },
    { grade: '上上签', luckTag: '宜对星许愿 · 宜说真心话', poem: '今夜的星星都来捧场，喝完这杯你就会心想事成。' },
    { grade: '治愈签', luckTag: '宜早些歇息 · 忌胡思乱想', poem: '今天你已经做得很好，剩下的夜就交给这一杯吧。' },
  ],
};

/** Drawn for the period of the moment, also after a claim: only the drink stays. */
export function getFortuneTagSpec(dayKey: string, period: AtmospherePeriod, rerollCount: number): FortuneTagSpec {
  return pickBySeed(FORTUNE_TAG_SPECS[period], `${dayKey}:${period}:${rerollCount}`)!;
}
