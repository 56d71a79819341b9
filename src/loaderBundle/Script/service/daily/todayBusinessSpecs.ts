/**
 * Holds the fixed data of the daily board: the activities with the place each one leads to, the
 * chest tiers, and the bonus for a full board. Activities and tiers are tied to the saved state by
 * their ids, while a tier is reached by the mere number of activities done. Titles, descriptions
 * and labels repeat some of the numbers as plain text, so both must be changed together.
 */
export type BusinessActivityId =
  'daily_try' | 'cat_pet' | 'daily_fortune' | 'counter_order' | 'flavor_school' | 'street_idle' | 'street_banquet';

/** The place where an activity is done. */
export type BusinessJumpTarget =
  'merge' | 'shop_cat' | 'daily_fortune' | 'journal_today' | 'journal_signature' | 'food_street';

export interface BusinessActivitySpec {
  id: BusinessActivityId;
  title: string;
  desc: string;
  /** What its feature or its task pays for it; the board adds nothing for a single one. */
  coinEstimate?: string;
  jumpTarget: BusinessJumpTarget;
}

export interface ChestTierSpec {
  /**
   * Saved when the chest is paid; under a new id the same chest could be taken again that day.
   */
  tierId: string;
  /** Activities that must be done. */
  requiredCount: number;
  coins: number;
  hintTickets: number;
  label: string;
}

/**
 * The description of daily_try names the same 3.
 */
export const DAILY_TRY_ATTEMPTS = 3;
export const TODAY_BOARD_FULL_AD_BONUS_COINS = 200;
export const TODAY_BOARD_BONUS_AD = 'ad_today_board_bonus';

/**
 * The chests add up: a full day pays 30 + 50 = 80 coins and 1 hint ticket, before the bonus of 200
 * coins.
 */
export const TODAY_BUSINESS_CHEST_TIERS: readonly ChestTierSpec[] = [
  { tierId: 'chest_3', requiredCount: 3, coins: 30, hintTickets: 0, label: '3项 · 30币' },
  { tierId: 'chest_5', requiredCount: 5, coins: 0, hintTickets: 1, label: '5项 · 1配方卡' },
  { tierId: 'chest_7', requiredCount: 7, coins: 50, hintTickets: 0, label: '7项 · 50币' },
];

/**
 * With seven entries, chest_7 needs all of them; one fewer would put it out of reach.
 */
export const TODAY_BUSINESS_ACTIVITIES: readonly BusinessActivitySpec[] = [
  {
    id: 'daily_try',
    title: '吧台试手调饮',
    desc: '今日调制 3 次，到「任务」领奖',
    coinEstimate: '+45币',
    jumpTarget: 'merge',
  },
  {
    id: 'cat_pet',
    title: '撸猫奶盖',
    desc: '回吧台抚摸店猫奶盖 1 次以上',
    coinEstimate: '+15币',
    jumpTarget: 'shop_cat',
  },
  {
    id: 'daily_fortune',
    title: '今日饮品签',
    desc: '收下今日好签，重调它再得 60 币起',
    jumpTarget: 'daily_fortune',
  },
  {
    id: 'counter_order',
    title: '吧台暗号接单',
    desc: '根据客人线索调出 1 杯暗号饮品',
    coinEstimate: '+45~85币',
    jumpTarget: 'journal_today',
  },
  {
    id: 'flavor_school',
    title: '今日风味流派',
    desc: '选定风味流派并完成 1 杯对应特调',
    coinEstimate: '+15币/杯',
    jumpTarget: 'journal_signature',
  },
  {
    id: 'street_idle',
    title: '饮品街收分红',
    desc: '逛饮品街并领取 1 次挂机分红',
    jumpTarget: 'food_street',
  },
  {
    id: 'street_banquet',
    title: '饮品街主题派对',
    desc: '举办或结算 1 场饮品街主题派对',
    coinEstimate: '+50~150币',
    jumpTarget: 'food_street',
  },
];
