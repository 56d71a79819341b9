import { coloredText, palette } from '@loader/kit';
import type { ShopUpgradeState, UpgradeCondition } from '@loader/service/street/shopUpgrade';
import {
  DISCOUNT_PERCENT_PER_STAR,
  DISCOVERY_COINS_PER_STAR,
  getFoodStreetMainPerkSummary,
  MAX_DISCOUNT_PERCENT,
  MAX_DISCOVERY_COINS,
} from '@loader/service/street/streetPerks';

export interface UpgradeTexts {
  nextShop: string;
  effect: string;
  /** Rich text. */
  cost: string;
  button: string;
}

const AT_MAXIMUM = '已满级';

/** Rich text: "12/20", the first number green once it is enough. */
export function describeCondition({ current, required, isMet }: UpgradeCondition): string {
  return `${coloredText(String(current), isMet ? palette.green : palette.pink)}/${required}`;
}

export function describeUpgrade(state: ShopUpgradeState): UpgradeTexts {
  const { shop, currentLevel, nextLevel } = state;
  if (state.isMaxLevel) {
    const effect = `${AT_MAXIMUM}\n${inLine([discountOf(currentLevel), coinsOf(currentLevel)])}`;
    return { nextShop: AT_MAXIMUM, effect, cost: AT_MAXIMUM, button: AT_MAXIMUM };
  }
  if (!state.configValid) {
    return { nextShop: `${nextLevel}级配置缺失`, effect: '目标等级配置异常', cost: '配置异常', button: '无法晋级' };
  }
  return {
    nextShop: `${nextLevel}级${shop.name}`,
    effect: describeGains(state),
    cost: describeCondition(state.fameCondition),
    button: '晋 级',
  };
}

/** What the shop gains, and below it what the bar gains while its perks can still grow. */
function describeGains({ shop: { levelRow }, nextLevelRow = levelRow }: ShopUpgradeState): string {
  const gain = (name: string, column: 'signature_slots' | 'support_slots' | 'project_level_cap') =>
    nextLevelRow[column] > levelRow[column] && `${name}+${nextLevelRow[column] - levelRow[column]}`;
  const { purchaseDiscountPercent, discoveryBonusCoins } = getFoodStreetMainPerkSummary();
  const lines = [
    [gain('招牌位', 'signature_slots'), gain('配套位', 'support_slots'), gain('项目上限', 'project_level_cap')],
    [
      purchaseDiscountPercent < MAX_DISCOUNT_PERCENT && discountOf(1),
      discoveryBonusCoins < MAX_DISCOVERY_COINS && coinsOf(1),
    ],
  ];
  return lines.map(inLine).filter(Boolean).join('\n') || '解锁下一等级经营能力';
}

const discountOf = (stars: number) => `进货-${DISCOUNT_PERCENT_PER_STAR * stars}%`;
const coinsOf = (stars: number) => `新品+${DISCOVERY_COINS_PER_STAR * stars}币`;
const inLine = (parts: readonly (string | false)[]) => parts.filter(Boolean).join('  ');
