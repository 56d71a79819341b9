import type { AtmospherePeriod } from './AtmosphereTimePeriod';

// The cup's bubble holds one line of 14 characters.
const ONE_INGREDIENT = '再添一样原料，就能开始调啦~';
const READY_TO_MIX = '这组搭配看起来会很好喝！';

const PERIOD_LINES: Readonly<Record<AtmospherePeriod, readonly string[]>> = {
  morning: ['早安掌柜，我已经擦亮啦！', '来杯咖啡，叫醒小眼皮~', '清晨第一口，要留给热茶~'],
  day: ['日头正好，给我加点冰嘛！', '午后配点甜的，才有力气~', '果茶还是气泡水？都想要！'],
  dusk: ['下班啦，犒劳自己一杯吧~', '晚霞的颜色，好像蜜桃茶！', '捧杯暖的，陪太阳下山~'],
  night: ['睡前小酌，微醺就好~', '热可可和花茶，都很好梦~', '星星上班啦，吧台不打烊！'],
};

const GENERAL_LINES = [
  '掌柜的，今天想喝点什么？',
  '咕嘟咕嘟，灵感冒泡啦！',
  '几分糖、多少冰，都听你的~',
  '没试过的原料，放进来嘛！',
  '摇一摇更好喝，我不怕晕~',
  '杯杯就位，随时开工！',
  '猜猜看，下一杯什么味道？',
];

/** What the cup says to a poke. With something in the slots, every other quip is about that. */
export function pickContextualQuip(quipIndex: number, selectedCount: number, period: AtmospherePeriod): string {
  if (selectedCount > 0 && quipIndex % 2 === 0) return selectedCount === 1 ? ONE_INGREDIENT : READY_TO_MIX;
  const lines = [...PERIOD_LINES[period], ...GENERAL_LINES];
  return lines[quipIndex % lines.length]!;
}
