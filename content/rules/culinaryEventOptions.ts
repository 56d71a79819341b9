import { culinaryEncounters, WHEEL_ENCOUNTER_ID } from './culinaryEncounters.ts';
import { type TableRow, table } from './table.ts';

/** In the order in which the draw of an effect type begins. */
export const DELAYED_EFFECT_TYPES = [
  'purchase_discount',
  'purchase_gift',
  'task_bonus',
  'new_dish_bounty',
  'exploration_ticket',
  'mentorship_promise',
  'encounter_acceleration',
  'encounter_coin_bonus',
] as const;

const UNREAD = {
  enabled: 1,
  narrative_text: '',
  priority_rule: '',
  option_track: '',
  snapshot_required_fields: '',
  instance_limit: '' as const,
  mutual_exclusion_group: '',
  design_note: '',
};

/** Four free options, of which a visit shows three, and one behind an advert. */
function optionsOf(encounterId: string): TableRow<'culinary_event_options'>[] {
  const isWheel = encounterId === WHEEL_ENCOUNTER_ID;
  const own = { ...UNREAD, encounter_id: encounterId, wheel_fallback_only: isWheel ? 1 : 0 };
  const free = table(
    'culinary_event_options',
    ['option_order', 'effect_type', 'candidate_category', 'option_title', 'player_result_template'],
    {
      ...own,
      option_id: '',
      option_access: 'free_candidate',
      effect_type_pool: '',
      candidate_tier_rule: 'encounter_grade_band_then_lower_band',
      instance_sample_count: 3,
      selection_rule: 'sample_three_distinct_categories_from_four_candidates',
      grade_rule: 'encounter_grade',
      payout_mode: 'immediate_unlock',
    },
    `
1 | unlock_ingredient | ingredient | 原料点拨 | 解锁原料：{target_name}
2 | unlock_seasoning | seasoning | 小料点拨 | 解锁小料：{target_name}
3 | unlock_method | method | 工艺点拨 | 解锁工艺：{target_name}
4 | unlock_flavor | flavor | 风格点拨 | 解锁风格：{target_name}
`,
  );
  return [
    ...free.map((option) => ({ ...option, option_id: `${encounterId}_free_candidate_${option.option_order}` })),
    {
      ...own,
      option_id: `${encounterId}_premium_ad`,
      option_order: 5,
      option_access: 'rewarded_ad',
      effect_type: 'dynamic_delayed_ad_pool',
      effect_type_pool: DELAYED_EFFECT_TYPES.join('|'),
      candidate_category: '',
      candidate_tier_rule: '',
      instance_sample_count: 1,
      selection_rule: isWheel
        ? 'second_spin_roll_from_eight_delayed_effects'
        : 'state_priority_then_random_exclude_previous_type',
      grade_rule: isWheel ? 'fixed_grade_ii' : 'same_as_encounter_grade',
      payout_mode: 'queued_delayed',
      option_title: '专属好礼',
      player_result_template: '{resolved_effect_player_text}',
    },
  ];
}

export const culinaryEventOptions = culinaryEncounters.flatMap((encounter) => optionsOf(encounter.encounter_id));
