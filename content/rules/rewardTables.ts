import type { Volume } from '../generator/World.ts';
import { type TableRow, table } from './table.ts';

const fixedRewards = table(
  'reward_tables',
  [
    'reward_id',
    'reward_name',
    'source_type',
    'trigger_condition',
    'soft_currency',
    'hint_ticket',
    'energy',
    'unlock_feature_ids',
    'repeatable',
    'display_text',
  ],
  { unlock_element_ids: '' },
  `
reward_first_cook | 首次调制奖励 | tutorial | first_recipe_success | 40 | 0 | 0 |  | 0 | 第一次调制成功，奖励金币 x40。
reward_first_dish | 第一杯饮品奖励 | tutorial | discover_any_dish | 120 | 0 | 0 | task | 0 | 第一杯饮品出品，任务开放，奖励金币 x120。
reward_daily_try | 每日试手奖励 | daily_task | daily_try_3 | 45 | 0 | 0 |  | 1 | 今日试手完成，奖励金币 x45。
reward_daily_discover | 每日上新奖励 | daily_task | daily_new_1+daily_dish_1 | 200 | 0 | 0 |  | 1 | 今日上新完成，奖励金币 x200。
reward_ad_hint_ticket | 广告配方卡奖励 | ad_reward | ad_hint_ticket_shortage | 0 | 1 | 0 |  | 1 | 观看广告获得配方卡 x1。
reward_ad_energy | 广告体力奖励 | ad_reward | ad_energy_refill | 0 | 0 | 10 |  | 1 | 观看广告恢复体力 x10。
reward_ad_soft_currency | 广告金币奖励 | ad_reward | ad_soft_currency_shortage | 195 | 0 | 0 |  | 1 | 观看广告获得金币 x195。
reward_collection_category_drinks | 饮品一级分类图鉴奖励 | collection_category | complete_collection_category:collection_category_drinks | 300 | 0 | 0 |  | 0 | 集齐饮品全部二级分类，奖励金币 x300。
reward_collection_category_regional | 风味一级分类图鉴奖励 | collection_category | complete_collection_category:collection_category_regional | 250 | 0 | 0 |  | 0 | 集齐风味全部二级分类，奖励金币 x250。
reward_collection_category_tavern | 酒馆一级分类图鉴奖励 | collection_category | complete_collection_category:collection_category_tavern | 250 | 0 | 0 |  | 0 | 集齐酒馆全部二级分类，奖励金币 x250。
`,
);

/** What the lessons, adverts and the collection book pay. */
export function rewardTables(volumes: readonly Volume[]): TableRow<'reward_tables'>[] {
  const volumeRewards = volumes.map(({ groupId, name, coins }) => ({
    reward_id: `reward_${groupId}`,
    reward_name: `${name}图鉴奖励`,
    source_type: 'collection_group',
    trigger_condition: `complete_collection_group:${groupId}`,
    soft_currency: coins,
    hint_ticket: 0,
    energy: 0,
    unlock_element_ids: '',
    unlock_feature_ids: '',
    repeatable: 0,
    display_text: `集齐${name}，奖励金币 x${coins}。`,
  }));
  return [...fixedRewards, ...volumeRewards];
}
