/*
 * Turns a discovery into rewards, progress and, when due, a waiting encounter or wheel. The rules
 * are resolved first, and a discovery that does not count leaves before anything changes. The rest
 * happens inside one settlement, where delayed effects pay before the progress moves. An
 * acceleration in force can bring an encounter ahead of the interval; otherwise a weighted roll
 * chooses between encounter and wheel. The steps share the culinary record, and both kinds of
 * result end by counting for the day and resetting the progress.
 */
import { GameDataManager } from '../../data/GameDataManager';
import { warnDataError } from '../../data/warnDataError';
import type { CulinaryEffectInstance, CulinaryGrade, CulinaryRewardSnapshot } from '../../model/culinaryRecords';
import { buildPendingCulinaryEncounterWithRetry, type EncounterRequest } from './buildEncounter';
import { buildPendingCulinaryWheel, type WheelCause } from './buildWheel';
import { createCulinaryInstanceId, culinaryRecord, culinaryTables, logCulinaryFlow } from './culinaryRuntime';
import { ensureCulinaryDailyState } from './dailyLimits';
import { freshDraw, pickWeighted } from './draws';
import { advancePromise, payEffectInForce, trySettlement } from './payments';
import { createCulinaryTargetResolutionContext } from './targets';
import { type CulinaryDiscovery, resolveTriggerRules, type TriggerRules } from './triggerRules';

const RECENT_ENCOUNTERS_KEPT = 10;

/** Uniform draws in [0, 1). */
export interface TriggerRolls {
  /** encounter or wheel */
  type: number;
  /**
   * Decides the grade of an ordinary encounter; an acceleration that is ready replaces it with its
   * own tier.
   */
  grade: number;
  /** everything else of an encounter */
  seed: number;
}

export interface CulinaryTriggerResult {
  ok: boolean;
  /** What now waits for the player because of this discovery. */
  type: 'none' | 'encounter' | 'wheel';
  /**
   * Absent when a discovery simply does not count or brings nothing. `invalid_config` can come
   * together with paid rewards, when an accelerated encounter could not be built.
   */
  reason?: 'not_initialized' | 'invalid_config' | 'storage_failed';
  /** What delayed effects paid for it, in that order. */
  appliedRewards: CulinaryRewardSnapshot[];
}

type Outcome = Omit<CulinaryTriggerResult, 'appliedRewards'>;

/** After a discovery: pays the effects that wait for one, counts it, and brings an encounter or a wheel when one is due. */
export function handleSynthesizedElementCulinaryEncounter(
  discovery: CulinaryDiscovery,
  rolls: TriggerRolls = { type: freshDraw(), grade: freshDraw(), seed: freshDraw() },
): CulinaryTriggerResult {
  // This assertion stands outside the settlement, so its failure is thrown and not turned into a
  // refusal.
  const data = GameDataManager.instance;
  data.assertPlayerDataWritable();
  if (!data.isInitialized()) {
    logCulinaryFlow('数据未初始化，跳过检测');
    return refuse('not_initialized');
  }
  const rules = resolveTriggerRules(discovery, rolls.grade);
  if (rules === 'invalid_config') return refuse(rules);
  if (rules === 'ineligible') return { ok: true, type: 'none', appliedRewards: [] };

  // Runs before the settlement, so that the count compared with the limit belongs to the current
  // day.
  ensureCulinaryDailyState();
  // Payments and progress share one settlement, so a save that fails undoes them together and is
  // reported as `storage_failed`. A failed accelerated build is an ordinary return value here, so
  // the rewards paid before it stand.
  const result = trySettlement('handle synthesized element culinary encounter', () => {
    const appliedRewards = [
      ...(rules.isDish ? payEffectInForce('new_dish_bounty') : []),
      ...payEffectInForce('exploration_ticket'),
      ...advancePromise('mentorship_promise'),
    ];
    return { ...advanceTowardsEncounter(discovery, rules, rolls), appliedRewards };
  });
  if (!result) return refuse('storage_failed');
  logCulinaryFlow('奇遇检测完成并已保存', { resultId: discovery.resultId, type: result.type });
  return result;
}

function refuse(reason: CulinaryTriggerResult['reason']): CulinaryTriggerResult {
  return { ok: false, type: 'none', reason, appliedRewards: [] };
}

/** Progress stands still at the day's limit; it goes on, past the interval, while the last encounter still waits. */
function advanceTowardsEncounter(discovery: CulinaryDiscovery, rules: TriggerRules, rolls: TriggerRolls): Outcome {
  const record = culinaryRecord();
  // The countdown runs even when the limit or a waiting encounter blocks the rest. Whether the day
  // still has room is read before the progress is recorded, as it decides if this discovery adds 1
  // or 0.
  const acceleration = advanceAcceleration();
  const canTrigger = record.canTriggerEncounterToday(rules.dailyLimit);
  const { unifiedProgress } = record.recordSynthesizedElementProgress(canTrigger ? 1 : 0);
  const limitBlock = canTrigger ? 'none' : 'daily_limit';
  const blockedBy = record.hasPendingCulinaryFlow() ? 'pending_flow' : limitBlock;
  const { resultId: triggerElementId, recipeId: triggerRecipeId } = discovery;
  logCulinaryFlow('开始推进奇遇进度', {
    triggerElementId,
    unifiedProgress,
    acceleration: acceleration?.tierId,
    blockedBy,
  });
  // With an interval of 10, a progress that goes from 9 to 10 triggers, and so does one that had
  // grown to 12 during a wait. A ready acceleration needs no interval, but a block stops it as
  // well.
  if (blockedBy !== 'none' || !(acceleration || unifiedProgress >= rules.interval)) return { ok: true, type: 'none' };

  const grade: CulinaryGrade = acceleration?.tierId ?? rules.grade;
  const context = createCulinaryTargetResolutionContext();
  const request = { triggerElementId, triggerRecipeId, grade, seed: rolls.seed, context };
  // Goes past the weighted choice, so an acceleration cannot end in a wheel.
  if (acceleration) return startAcceleratedEncounter(request, acceleration);
  const type = pickWeighted(['encounter', 'wheel'] as const, (kind) => rules.weights[kind], rolls.type);
  if (type === 'wheel') return startWheel(request, 'wheel_config_failed');
  return startEncounter(request) ? { ok: true, type: 'encounter' } : startWheel(request, 'encounter_build_failed');
}

/** Counts the acceleration in force down, and answers it when it is ready: its last use waits for the encounter. */
function advanceAcceleration(): CulinaryEffectInstance | undefined {
  const effect = culinaryRecord().getCurrentEffect('encounter_acceleration');
  if (!effect) return undefined;
  // The tier recorded in the effect must agree with the rule in the tables: tier II expects
  // `after_new_element_count_force_grade_ii_encounter`. On a mismatch the effect is neither
  // counted down nor used, and the discovery goes on in the ordinary way.
  const expectedRule = `after_new_element_count_force_grade_${effect.tierId.toLowerCase()}_encounter`;
  if (culinaryTables().getEffectById(effect.effectId)?.target_rule !== expectedRule) {
    warnDataError(`invalid culinary acceleration config: effect=${effect.effectId}, tier=${effect.tierId}`);
    return undefined;
  }
  // With 3 uses left, two discoveries bring it to 1. The third finds it ready and leaves that use
  // for `startAcceleratedEncounter` to consume.
  if (effect.remainingCount === 1) return effect;
  culinaryRecord().consumeCurrentEffect('encounter_acceleration', effect.effectInstanceId);
  return undefined;
}

function startAcceleratedEncounter(request: EncounterRequest, { effectInstanceId }: CulinaryEffectInstance): Outcome {
  // The last use is consumed after a successful build and not before, so on failure the effect
  // stays ready for the next discovery.
  if (!startEncounter(request)) {
    warnDataError(`culinary acceleration encounter build failed: effect=${effectInstanceId}, tier=${request.grade}`);
    return { ok: false, type: 'none', reason: 'invalid_config' };
  }
  culinaryRecord().consumeCurrentEffect('encounter_acceleration', effectInstanceId);
  return { ok: true, type: 'encounter' };
}

/** False when none can be built. */
function startEncounter(request: EncounterRequest): boolean {
  const encounter = buildPendingCulinaryEncounterWithRetry(request);
  if (!encounter) return false;
  const record = culinaryRecord();
  record.setPendingEncounter(encounter);
  record.setSmokeStreak(encounter.tierId === 'I' ? record.getSmokeStreak() + 1 : 0);
  record.recordRecentEncounter(encounter.encounterId, RECENT_ENCOUNTERS_KEPT);
  countFlow();
  return true;
}

/**
 * Needs just the element and the context of the request; its grade and seed have no part in a
 * wheel.
 */
function startWheel({ triggerElementId, context }: EncounterRequest, cause: WheelCause): Outcome {
  const identity = { instanceId: createCulinaryInstanceId(triggerElementId, 'wheel'), triggerElementId };
  culinaryRecord().setPendingWheel(buildPendingCulinaryWheel(identity, context, cause));
  countFlow();
  return { ok: true, type: 'wheel' };
}

/**
 * Shared by encounters and wheels, so both use up the day's limit. The progress starts from 0 and
 * not from the surplus: 12 at an interval of 10 does not carry 2 over.
 */
function countFlow(): void {
  culinaryRecord().recordEncounterTriggered();
  culinaryRecord().setUnifiedProgress(0);
}
