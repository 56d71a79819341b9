/*
 * Works out which groups of open shops give the street a fame bonus. The specs are fixed data;
 * evaluateStreetCombos checks each requirement against the record, joins the results into combos,
 * and sums the bonuses of the complete ones up to a cap. It changes nothing, so it can be called
 * at any time, also without a record.
 */
import type { FoodStreetRecord } from '../../../model/FoodStreetData';
import { getShopStars } from '../streetPerks';

/**
 * Limits the sum, not the single combo: all eight together would give 63.
 */
export const STREET_COMBO_MAX_BONUS_PERCENT = 35;

export interface StreetComboRequirement {
  shopId: string;
  shopName: string;
  /**
   * Must be at least 1. A shop that is not open has level 0, so a minimum of 0 would be met
   * without it.
   */
  minLevel: number;
}

/** Shops that raise the whole street's fame while all of them are open. */
export interface StreetComboSpec {
  /**
   * Becomes part of the signature, so it should hold neither a comma nor a colon.
   */
  id: string;
  title: string;
  tagline: string;
  bonusPercent: number;
  requirements: readonly StreetComboRequirement[];
}

export interface StreetComboStatus {
  spec: StreetComboSpec;
  active: boolean;
  /**
   * Counts the requirements not met, whether the shop is closed or its level is too low.
   */
  missingCount: number;
  shopStatuses: (StreetComboRequirement & { currentLevel: number; met: boolean })[];
}

export interface StreetComboEvaluation {
  combos: StreetComboStatus[];
  activeCount: number;
  totalCount: number;
  /**
   * The sum before the cap, so it can exceed `cappedBonusPercent`.
   */
  rawBonusPercent: number;
  cappedBonusPercent: number;
  /** Changes whenever the active combos do: "combo_morning_duo:6". */
  signature: string;
}

/**
 * Without a minimum, an open shop is enough. The business must be the ending of the shop's id in
 * the tables.
 */
function shop(business: string, shopName: string, minLevel = 1): StreetComboRequirement {
  return { shopId: `food_street_shop_${business}`, shopName, minLevel };
}

/**
 * The order here is the order of the combos in the result and of the ids in the signature. A shop
 * may serve several combos, as the café does at level 1 and again at level 2.
 */
export const STREET_COMBO_SPECS: readonly StreetComboSpec[] = [
  {
    id: 'combo_morning_duo',
    title: '☕ 晨间醒神联名',
    tagline: '早八咖啡配奶香，全街早高峰人气暴涨',
    bonusPercent: 6,
    requirements: [shop('cafe', '咖啡馆'), shop('milk_tea', '奶茶店')],
  },
  {
    id: 'combo_fresh_summer',
    title: '🍉 鲜果冰爽联名',
    tagline: '现榨鲜果碰上冰镇气泡，逛街回头率拉满',
    bonusPercent: 6,
    requirements: [shop('juice_bar', '果饮铺'), shop('soda_shop', '汽水铺')],
  },
  {
    id: 'combo_tea_heritage',
    title: '🍵 东方茶韵联名',
    tagline: '老派功夫茶遇上新中式鲜茶，茶客排起长队',
    bonusPercent: 7,
    requirements: [shop('teahouse', '茶馆'), shop('new_chinese_tea', '新中式茶饮')],
  },
  {
    id: 'combo_sweet_afternoon',
    title: '🍮 午后松弛联名',
    tagline: '甜饮配昭和喫茶风味，三点一刻最治愈角落',
    bonusPercent: 7,
    requirements: [shop('sweet_drink', '甜饮铺'), shop('kissaten', '日式喫茶')],
  },
  {
    id: 'combo_regional_tour',
    title: '🌴 港风南洋联名',
    tagline: '冻柠茶与南洋椰香隔街呼应，烟火气十足',
    bonusPercent: 8,
    requirements: [shop('hk_cafe', '港式冰室'), shop('nanyang', '南洋饮品')],
  },
  {
    id: 'combo_world_fusion',
    title: '🌍 环球风味联名',
    tagline: '2星精品咖啡携手异国特饮，变身打卡地标',
    bonusPercent: 8,
    requirements: [shop('cafe', '咖啡馆', 2), shop('world_drink', '异国特饮', 2)],
  },
  {
    id: 'combo_night_tavern',
    title: '🍸 微醺夜街联名',
    tagline: '入夜灯牌齐亮，调酒与精酿承包整条夜宵街',
    bonusPercent: 9,
    requirements: [shop('cocktail_bar', '鸡尾酒吧'), shop('craft_beer', '精酿馆')],
  },
  {
    id: 'combo_grand_cellar',
    title: '🍶 三巷酒肆联名',
    tagline: '酒窖、中式酒馆与居酒屋三强合璧的终极名片',
    bonusPercent: 12,
    requirements: [shop('wine_bar', '葡萄酒馆'), shop('chinese_tavern', '中式酒馆'), shop('izakaya', '居酒屋')],
  },
];

/** A shop counts as soon as the record holds it, whether or not the tables still enable it. */
export function evaluateStreetCombos(record: FoodStreetRecord | null): StreetComboEvaluation {
  const combos = STREET_COMBO_SPECS.map((spec): StreetComboStatus => {
    const shopStatuses = spec.requirements.map((requirement) => {
      // Without a record, or without this shop in it, the level falls to 0 and the requirement is
      // not met.
      const opened = record?.shops[requirement.shopId];
      const currentLevel = opened ? getShopStars(opened) : 0;
      return { ...requirement, currentLevel, met: currentLevel >= requirement.minLevel };
    });
    const missingCount = shopStatuses.filter(({ met }) => !met).length;
    return { spec, active: missingCount === 0, missingCount, shopStatuses };
  });
  const active = combos.filter((combo) => combo.active).map(({ spec }) => spec);
  const rawBonusPercent = active.reduce((sum, spec) => sum + spec.bonusPercent, 0);
  // For example, 6 + 6 + 7 = 19 stays as it is, while 55 becomes 35.
  const cappedBonusPercent = Math.min(STREET_COMBO_MAX_BONUS_PERCENT, rawBonusPercent);
  return {
    combos,
    activeCount: active.length,
    totalCount: combos.length,
    rawBonusPercent,
    cappedBonusPercent,
    signature: `${active.map(({ id }) => id).join(',')}:${cappedBonusPercent}`,
  };
}
