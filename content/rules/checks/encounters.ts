import { DELAYED_EFFECT_TYPES } from '../culinaryEventOptions.ts';
import { type Fail, type GameTables, listOf, sum } from './GameTables.ts';

const GRADES = ['I', 'II', 'III'];
const UNLOCK_TYPES = ['unlock_ingredient', 'unlock_seasoning', 'unlock_method', 'unlock_flavor'];
/** Paid when no element is left to give. */
const COINS_FOR_AN_ELEMENT = 160;
/** Shown when no other visit fits. */
const LAST_RESORT = 'encounter_neighborhood_tasting';
/** Settings that are read as something else than the whole numbers of their section. */
const DECIMAL_SETTINGS = ['ad_value_min_aeu', 'ad_value_average_target'];

/** Visits to the bar, what they offer, and the prize wheel. */
export function checkEncounters(tables: GameTables, fail: Fail): void {
  checkSettings(tables, fail);
  checkVisits(tables, fail);
  checkEffects(tables, fail);
  checkWheel(tables, fail);
}

function checkSettings({ game_config, culinary_event_options: options }: GameTables, fail: Fail): void {
  const settings = new Map(
    game_config.filter(({ section }) => section === 'culinary_encounter').map(({ key, value }) => [key, value]),
  );
  const complain = (key: string, message: string) => fail('game_config', `culinary_encounter/${key}`, message);
  for (const [key, value] of settings) {
    if (typeof value === 'number' && !Number.isInteger(value) && !DECIMAL_SETTINGS.includes(key)) {
      complain(key, 'a part of a number stops the encounters');
    }
  }
  const sources = listOf(String(settings.get('excluded_unlock_sources') ?? ''));
  if (sources.length === 0 || sources.includes(String(settings.get('eligible_unlock_source')))) {
    complain('excluded_unlock_sources', 'is empty or holds the source that counts');
  }
  const types = listOf(String(settings.get('ordinary_free_category_pool') ?? ''));
  for (const option of options.filter((row) => row.option_access === 'free_candidate')) {
    if (option.selection_rule !== settings.get('ordinary_free_selection_rule') || !types.includes(option.effect_type)) {
      fail('culinary_event_options', option.option_id, 'is not what the settings allow');
    }
  }
  if (settings.get('ordinary_ad_effect_pool') !== DELAYED_EFFECT_TYPES.join('|')) {
    complain('ordinary_ad_effect_pool', 'holds other types than the options');
  }
  for (const key of ['common', 'uncommon', 'rare', 'epic', 'legendary'].map((rarity) => `grade_weights_${rarity}`)) {
    const weights = listOf(String(settings.get(key) ?? '')).map(Number);
    if (weights.length !== 3 || !(sum(weights) > 0)) complain(key, 'three weights');
  }
}

function checkVisits(tables: GameTables, fail: Fail): void {
  const { culinary_encounters: visits, culinary_event_options: options } = tables;
  const preferred = new Set(tables.culinary_element_context_tags.flatMap((row) => listOf(row.preferred_event_ids)));
  for (const { encounter_id: id, presentation_type: type, enabled, base_weight: weight } of visits) {
    const complain = (message: string) => fail('culinary_encounters', id, message);
    const own = options.filter((option) => option.encounter_id === id && option.enabled);
    const free = own.filter((option) => option.option_access === 'free_candidate');
    if (own.length !== 5 || new Set(free.map((option) => option.candidate_category)).size !== 4) {
      complain('needs four free options of four categories and one behind an advert');
    }
    if (type === 'card' && (!enabled || weight === 0)) complain('never comes');
    if (type === 'card' && !preferred.has(id)) complain('no discovery leads to it');
    if (type === 'wheel' && preferred.has(id)) complain('the wheel comes by itself');
  }
  if (visits.filter((visit) => visit.presentation_type === 'wheel').length !== 1) {
    fail('culinary_encounters', '', 'there is one wheel');
  }
  if (!visits.some((visit) => visit.encounter_id === LAST_RESORT && visit.presentation_type === 'card')) {
    fail('culinary_encounters', LAST_RESORT, 'has to stay: it comes when nothing else fits');
  }
}

function checkEffects({ culinary_effects: effects }: GameTables, fail: Fail): void {
  for (const type of [...UNLOCK_TYPES, ...DELAYED_EFFECT_TYPES]) {
    const grades = effects.filter((effect) => effect.effect_type === type && effect.enabled).map(({ grade }) => grade);
    if (grades.join() !== GRADES.join()) fail('culinary_effects', type, 'has one effect for each grade');
  }
  for (const effect of effects) {
    const complain = (message: string) => fail('culinary_effects', effect.effect_id, message);
    const { effect_type: type, amount, duration_count: times } = effect;
    const [min, max] = [effect.target_value_min, effect.target_value_max];
    if (type === 'new_dish_bounty' || type === 'encounter_coin_bonus') {
      if (amount * times !== min || min !== max) complain(`${times} times ${amount} coins are not its value`);
    }
    if (type === 'encounter_acceleration' && !effect.target_rule.includes(`_grade_${effect.grade.toLowerCase()}_`)) {
      complain('the rule names another grade');
    }
    if (UNLOCK_TYPES.includes(type) && effect.fallback_amount !== COINS_FOR_AN_ELEMENT)
      complain(`${COINS_FOR_AN_ELEMENT} coins stand in for an element`);
  }
}

/** Slots alternate between a lower and a higher grade of each category, and run through the delayed types. */
function checkWheel({ culinary_wheel_rewards: slots, culinary_effects: effects }: GameTables, fail: Fail): void {
  const effectOf = (id: string) => effects.find((effect) => effect.effect_id === id);
  if (slots.length !== 8) fail('culinary_wheel_rewards', '', 'the wheel has eight places');
  slots.forEach((slot, index) => {
    const first = effectOf(slot.effect_id);
    const second = effectOf(slot.second_spin_effect_id);
    const right =
      slot.slot_index === index + 1 &&
      slot.enabled === 1 &&
      slot.weight > 0 &&
      first?.effect_type === UNLOCK_TYPES[Math.floor(index / 2)] &&
      first?.grade === GRADES[index % 2] &&
      second?.effect_type === DELAYED_EFFECT_TYPES[index] &&
      second?.grade === 'II';
    if (!right) fail('culinary_wheel_rewards', slot.wheel_reward_id, 'one wrong place stops the wheel');
  });
}
