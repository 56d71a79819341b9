import { type Fail, type GameTables, listOf, sum } from './GameTables.ts';

const CURRENCIES = ['soft_currency', 'hint_ticket', 'energy', 'fame'];
const VOLUME_COINS = 10_105;
/** Terms of conditions that the game answers itself instead of looking up a setting. */
const RUNTIME_TERMS = ['wheel_first_spin_resolved=true', 'food_street_opened_shop_count>0'];
/** What the bar assumes where a rule is missing, so a rule has to say the same. */
const BAR_LIMITS: Readonly<Record<string, number>> = {
  ad_shop_cat_treat: 999999,
  ad_shop_cat_instant_return: 999999,
  ad_daily_fortune_reroll: 3,
  ad_regular_guest_extra_visit: 2,
  ad_regular_guest_encore_boost: 2,
  ad_counter_order_extra: 2,
};

/** Currencies, what adverts and purchases give, and what the collection book pays. */
export function checkEconomy(tables: GameTables, fail: Fail): void {
  const { currencies, ad_reward_rules: adverts, currency_purchase_rules: purchases, reward_tables: rewards } = tables;
  if (currencies.map((currency) => currency.currency_id).join() !== CURRENCIES.join()) {
    fail('currencies', '', `are ${CURRENCIES.join(', ')}, in this order`);
  }
  checkConditions(tables, fail);

  const groups = new Map<string, number>();
  for (const advert of adverts) {
    const { ad_reward_id: id, daily_limit: limit, shared_daily_limit_group: group } = advert;
    const complain = (message: string) => fail('ad_reward_rules', id, message);
    if (!advert.unlock_condition.startsWith('ads_enabled=true')) complain('is offered without adverts');
    if (!advert.placement_id) complain('has no place');
    if (BAR_LIMITS[id] !== undefined && BAR_LIMITS[id] !== limit) complain(`the bar knows the limit ${BAR_LIMITS[id]}`);
    const reward = rewards.find((row) => row.reward_id === advert.reward_id);
    const amount = reward && [reward.soft_currency, reward.hint_ticket, reward.energy].find((coins) => coins > 0);
    if (reward && amount !== advert.reward_amount) complain(`gives ${advert.reward_amount}, its reward ${amount}`);
    if (!group) continue;
    groups.set(group, (groups.get(group) ?? 0) + limit);
    if (groups.get(group)! > Number(advert.shared_daily_limit)) complain(`${group} allows fewer than its rules`);
  }
  const givingFame = adverts.filter((row) => listOf(row.reward_currency_id).includes('fame') && row.reward_amount);
  if (givingFame.length !== 1) fail('ad_reward_rules', '', 'one advert alone gives fame by itself');

  for (const purchase of purchases) {
    const { purchase_id: id, target_currency_id: target, cost_amount: cost, target_amount: amount } = purchase;
    if (target === 'fame') fail('currency_purchase_rules', id, 'fame is earned, not bought');
    if (!(cost > 0 && amount > 0)) fail('currency_purchase_rules', id, 'costs or gives nothing');
  }

  const firstVolumes = tables.collection_groups.filter((volume) => volume.member_count > 0);
  const firstRewards = new Set(firstVolumes.map((volume) => volume.reward_id));
  const volumeRewards = rewards.filter((reward) => firstRewards.has(reward.reward_id));
  const coins = sum(volumeRewards.map((reward) => reward.soft_currency));
  if (coins !== VOLUME_COINS) {
    fail('reward_tables', '', `the first volumes pay ${coins} coins instead of ${VOLUME_COINS}`);
  }
  for (const category of tables.collection_category_rewards) {
    const themes = tables.collection_themes.filter((theme) => theme.theme_type === category.category_type).length;
    const reward = rewards.find((row) => row.reward_id === category.reward_id);
    if (themes !== category.subcategory_count || !reward?.soft_currency) {
      fail('collection_category_rewards', category.category_id, 'miscounts its themes or pays nothing');
    }
  }
}

/** A term reads a setting: "section.key=value", or the key alone in "economy". */
function checkConditions(tables: GameTables, fail: Fail): void {
  const settings = new Set(tables.game_config.map(({ section, key }) => `${section}.${key}`));
  const conditions = [
    ...tables.ad_reward_rules.map((row) => ['ad_reward_rules', row.ad_reward_id, row.unlock_condition] as const),
    ...tables.currency_purchase_rules.map(
      (row) => ['currency_purchase_rules', row.purchase_id, row.unlock_condition] as const,
    ),
  ];
  for (const [table, row, condition] of conditions) {
    for (const term of condition.split('&')) {
      const [key = '', value] = term.split('=');
      const isKnown = settings.has(key.includes('.') ? key : `economy.${key}`) && /^(true|false)$/.test(value ?? '');
      if (!isKnown && !RUNTIME_TERMS.includes(term)) fail(table, row, `no setting answers "${term}"`);
    }
  }
}
