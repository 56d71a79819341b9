import { type Fail, type GameTables, joins, sum } from './GameTables.ts';

/** Coins of a player after the first lesson, before the tasks of the lesson are claimed. */
const COINS_AFTER_LESSON = 120;
/** What the lesson has the player make, and how the dialogs call it. */
const LESSON_RECIPES: Readonly<Record<string, string>> = {
  hot_water: 'fire+water',
  black_tea: 'black_tea_leaf+hot_water',
  milk_tea: 'black_tea+milk',
};
const LESSON_NAMES: Readonly<Record<string, string>> = {
  water: '水',
  hot_water: '热水',
  black_tea_leaf: '红茶叶',
  black_tea: '红茶',
  milk: '牛奶',
  milk_tea: '奶茶',
  fire: '火',
};

/** The first lesson, hints and what failures say. */
export function checkLessons(tables: GameTables, fail: Fail): void {
  checkSteps(tables, fail);
  checkLessonDrinks(tables, fail);
  checkLessonCoins(tables, fail);
  checkHints(tables, fail);
}

function checkSteps({ tutorial_steps: steps, tutorial_unlocks: unlocks, elements }: GameTables, fail: Fail): void {
  steps.forEach((step, index) => {
    const next = steps[index + 1]?.step_id ?? 'tutorial_complete';
    if (step.next_step_id !== next) fail('tutorial_steps', step.step_id, `is followed by ${next}`);
    const named = /^(?:element_purchased=|element_|slot_has_|unlock_element=)(.+)$/;
    for (const cell of [step.target_component, step.trigger_condition]) {
      const id = named.exec(cell)?.[1];
      if (id && !elements.some((element) => element.id === id))
        fail('tutorial_steps', step.step_id, `no element ${id}`);
    }
  });
  const done = new Set(['default', 'passive_system', ...steps.map((step) => `${step.step_id}_done`)]);
  for (const unlock of unlocks) {
    if (!done.has(unlock.unlock_condition)) fail('tutorial_unlocks', unlock.unlock_id, 'waits for no step');
  }
}

function checkLessonDrinks({ elements, recipes }: GameTables, fail: Fail): void {
  for (const [result, key] of Object.entries(LESSON_RECIPES)) {
    if (recipes.find((recipe) => recipe.result === result)?.recipe_key !== key) {
      fail('recipes', `recipe_${result}`, `the lesson makes it of ${key}`);
    }
  }
  for (const [id, name] of Object.entries(LESSON_NAMES)) {
    if (elements.find((element) => element.id === id)?.name !== name)
      fail('elements', id, `the lesson calls it ${name}`);
  }
}

/** The steps pay exactly the price of the milk before it is bought, and nothing else can be had for it. */
function checkLessonCoins({ tutorial_steps: steps, elements, reward_tables: rewards }: GameTables, fail: Fail): void {
  const price = elements.find((element) => element.id === 'milk')?.purchase_price ?? 0;
  const paid = steps.map((step) => rewards.find((reward) => reward.reward_id === step.reward_ref)?.soft_currency ?? 0);
  const milkStep = steps.findIndex((step) => step.target_component === 'element_milk');
  const beforeMilk = sum(paid.slice(0, milkStep));
  const left = sum(paid) - price;
  if (beforeMilk !== price)
    fail('tutorial_steps', 'tutorial_step_011', `milk costs ${price}, the player has ${beforeMilk}`);
  if (left !== COINS_AFTER_LESSON) {
    fail('tutorial_steps', '', `the lesson leaves ${left} coins instead of ${COINS_AFTER_LESSON}`);
  }
  const cheap = elements.find(
    (element) => element.purchasable && element.id !== 'milk' && element.purchase_price <= price,
  );
  if (cheap) fail('elements', cheap.id, 'could be bought with the coins for the milk');
}

function checkHints(tables: GameTables, fail: Fail): void {
  const { hint_rules: hints, locked_element_hint_rules: reveals, failed_attempt_rules: failures } = tables;
  for (const hint of hints) {
    const reveal = reveals.find((rule) => rule.rule_id === hint.hint_rule_id);
    if (reveal && (reveal.cost_currency !== hint.cost_currency || reveal.cost_amount !== hint.cost_amount)) {
      fail('hint_rules', hint.hint_rule_id, 'costs something else in locked_element_hint_rules');
    }
    if (hint.hint_rule_id === 'ticket_medium' || hint.trigger_condition === 'player_click_hint') {
      fail('hint_rules', hint.hint_rule_id, 'offers a hint that the bar does not give');
    }
  }
  if (tables.fail_hint_groups.some((group) => group.fail_group_id === 'hidden_recipe')) {
    fail('fail_hint_groups', 'hidden_recipe', 'hidden recipes have no text of their own');
  }
  const bands = failures.map((rule) => [rule.fail_count_min, rule.fail_count_max] as const);
  if (!joins(bands, 1, 99)) fail('failed_attempt_rules', '', 'the numbers of failures do not join from 1 to 99');
  for (const group of ['basic_pair', 'advanced_triplet', 'master_quad', 'hidden_recipe']) {
    if (!tables.hint_texts.some((text) => text.hint_group === group)) fail('hint_texts', group, 'has no text');
  }
}
