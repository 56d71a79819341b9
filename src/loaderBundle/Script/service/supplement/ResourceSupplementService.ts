import type { ConfigRuntime } from '../../config/ConfigRuntime';
import type { AdRewardRuleRow, CurrencyPurchaseRuleRow } from '../../config/ConfigTypes';
import type { GameDataManager } from '../../data/GameDataManager';
import { settlePlayerChange } from '../../data/settlePlayerChange';
import { FunnelTelemetryService } from '../../debug/FunnelTelemetryService';
import { COINS, FAME, HINT_TICKETS } from '../../model/currencyIds';
import { toNonNegativeInteger } from '../../model/records';
import { SystemTimeManager } from '../../time/SystemTimeManager';
import { computeV11SoftCurrencyAdReward } from '../shared/EconomyPolicyV11';
import { getFoodStreetMainPerkSummary } from '../street/streetPerks';
import { taskRuntimeService } from '../task/TaskRuntimeService';
import { type ResourceSupplementOptionData, ResourceSupplementOptionType } from './ResourceSupplementOptionData';
import { isUnlockConditionMet } from './unlockCondition';

export type SupplementRefusal = 'unavailable' | 'invalid_config' | 'daily_limit' | 'cooldown' | 'insufficient_currency';

export type SupplementResult =
  | { ok: true; currencyId: string; amount: number }
  /** `costCurrencyId`: the currency that is short. */
  | { ok: false; reason: SupplementRefusal; costCurrencyId?: string };

/** The amount that an advert of a feature pays, or 0 when it does not pay this currency. */
export type AdRewardAmountCalculator = (rule: AdRewardRuleRow) => number;

export interface SupplementAvailability {
  usedCount: number;
  cooldownUntil: number;
  cooldownSecondsRemaining: number;
  isLimitReached: boolean;
}

interface CurrencyReward {
  currencyId: string;
  amount: number;
}

/** The currencies that a reward row has a column for. */
const REWARD_COLUMNS = [COINS, HINT_TICKETS, 'energy'] as const;
/** Currencies whose advert pays more as the player gets on. */
const SHOWN_AMOUNTS: readonly string[] = [COINS, FAME];

/** The ways to obtain one currency, and what happens when the player takes one. */
export class ResourceSupplementService {
  constructor(
    private readonly config: ConfigRuntime,
    private readonly data: GameDataManager,
    readonly currencyId: string,
    private readonly calculateAmount?: AdRewardAmountCalculator,
  ) {}

  /** Adverts first, then exchanges, both in table order. */
  buildOptions(): ResourceSupplementOptionData[] {
    const { gameplayConfigRepo } = this.config;
    const adverts = gameplayConfigRepo.getEnabledAdRewardRules().flatMap((rule) => this.buildAdOption(rule));
    const exchanges = gameplayConfigRepo.getEnabledCurrencyPurchaseRules().flatMap((rule) => this.buildExchange(rule));
    return [...adverts, ...exchanges];
  }

  /** What the advert pays at this moment; 0 when it does not pay this currency. */
  resolveAdRewardAmount(rule: AdRewardRuleRow): number {
    const reward = this.resolveAdReward(rule);
    if (reward?.currencyId !== this.currencyId || !this.isUnlocked(rule)) return 0;
    if (rule.reward_action_type !== 'currency_grant') return toNonNegativeInteger(this.calculateAmount?.(rule));
    if (this.currencyId !== COINS) return reward.amount;
    const { totalStars } = getFoodStreetMainPerkSummary();
    return computeV11SoftCurrencyAdReward(this.data.discoveryModel.count, totalStars);
  }

  resolveAvailability(type: ResourceSupplementOptionType, id: string, dailyLimit: number): SupplementAvailability {
    const usedCount = toNonNegativeInteger(this.data.playerStateModel.getSnapshot().dailyCounters[dailyKey(type, id)]);
    const cooldownUntil = toNonNegativeInteger(this.data.playerStateModel.getCounter(cooldownKey(type, id)));
    return {
      usedCount,
      cooldownUntil,
      cooldownSecondsRemaining: Math.max(0, Math.ceil((cooldownUntil - SystemTimeManager.getNowMs()) / 1000)),
      isLimitReached: dailyLimit > 0 && usedCount >= dailyLimit,
    };
  }

  /** Pays one currency for another. An error means that it could not be saved and nothing has changed. */
  purchaseCurrency(purchaseId: string): SupplementResult {
    taskRuntimeService.prepareDailyState();
    const rule = this.config.gameplayConfigRepo.getCurrencyPurchaseRuleById(purchaseId.trim());
    if (!rule || !this.isUnlocked(rule)) return { ok: false, reason: 'unavailable' };
    if (!this.isValidExchange(rule)) return { ok: false, reason: 'invalid_config' };
    const refusal = this.refuseUse(ResourceSupplementOptionType.CurrencyPurchase, rule.purchase_id, rule.daily_limit);
    if (refusal) return refusal;
    const { cost_currency_id: costCurrencyId, cost_amount, target_amount } = rule;
    const player = this.data.playerStateModel;
    if (!player.hasCurrency(costCurrencyId, cost_amount)) {
      return { ok: false, reason: 'insufficient_currency', costCurrencyId };
    }
    return this.grant(target_amount, [costCurrencyId], () => {
      player.consumeCurrency(costCurrencyId, cost_amount);
      this.recordUse(ResourceSupplementOptionType.CurrencyPurchase, rule.purchase_id, rule.cooldown_seconds);
    });
  }

  /**
   * Pays for an advert that was watched or a share that was completed. `amount` is what the player was shown when the
   * advert began; `cooldownSeconds` replaces the rule's own.
   */
  claimAdReward(adRewardId: string, { amount, cooldownSeconds }: { amount?: number; cooldownSeconds?: number } = {}) {
    taskRuntimeService.prepareDailyState();
    const rule = this.config.gameplayConfigRepo.getAdRewardRuleById(adRewardId.trim());
    const currentAmount = rule ? this.resolveAdRewardAmount(rule) : 0;
    if (!rule || currentAmount === 0) return { ok: false, reason: 'unavailable' } satisfies SupplementResult;
    const type = ResourceSupplementOptionType.AdReward;
    const refusal = this.refuseUse(type, rule.ad_reward_id, rule.daily_limit);
    if (refusal) return refusal;
    const result = this.grant(amount ?? currentAmount, [], () =>
      this.recordUse(type, rule.ad_reward_id, cooldownSeconds ?? rule.cooldown_seconds),
    );
    FunnelTelemetryService.recordAdView(rule.ad_reward_id);
    return result;
  }

  private grant(amount: number, changedCurrencyIds: readonly string[], change: () => void): SupplementResult {
    settlePlayerChange(
      this.data,
      () => {
        this.data.playerStateModel.addCurrency(this.currencyId, amount);
        change();
      },
      () => this.data.savePlayerState(),
    );
    this.data.emitCurrencyChanged([...changedCurrencyIds, this.currencyId]);
    return { ok: true, currencyId: this.currencyId, amount };
  }

  private refuseUse(type: ResourceSupplementOptionType, id: string, dailyLimit: number): SupplementResult | undefined {
    const { isLimitReached, cooldownSecondsRemaining } = this.resolveAvailability(type, id, dailyLimit);
    if (isLimitReached) return { ok: false, reason: 'daily_limit' };
    return cooldownSecondsRemaining > 0 ? { ok: false, reason: 'cooldown' } : undefined;
  }

  private recordUse(type: ResourceSupplementOptionType, id: string, cooldownSeconds: number): void {
    const player = this.data.playerStateModel;
    const cooldownMs = toNonNegativeInteger(cooldownSeconds) * 1000;
    player.incrementDailyCounter(dailyKey(type, id));
    player.setCounter(cooldownKey(type, id), cooldownMs > 0 ? SystemTimeManager.getNowMs() + cooldownMs : 0);
  }

  private buildAdOption(rule: AdRewardRuleRow): ResourceSupplementOptionData[] {
    const displayRewardAmount = this.resolveAdRewardAmount(rule);
    if (displayRewardAmount === 0) return [];
    const option = this.buildOption(ResourceSupplementOptionType.AdReward, rule.ad_reward_id, rule.daily_limit);
    return [SHOWN_AMOUNTS.includes(this.currencyId) ? { ...option, displayRewardAmount } : option];
  }

  private buildExchange(rule: CurrencyPurchaseRuleRow): ResourceSupplementOptionData[] {
    if (!this.isUnlocked(rule) || !this.isValidExchange(rule)) return [];
    return [this.buildOption(ResourceSupplementOptionType.CurrencyPurchase, rule.purchase_id, rule.daily_limit)];
  }

  private buildOption(type: ResourceSupplementOptionType, id: string, dailyLimit: number) {
    const { usedCount, cooldownUntil } = this.resolveAvailability(type, id, dailyLimit);
    return { id, type, usedCount, cooldownUntil };
  }

  private isUnlocked(rule: { enabled: number; unlock_condition: string }): boolean {
    return rule.enabled > 0 && isUnlockConditionMet(this.config.gameConfigRepo, rule.unlock_condition);
  }

  private isValidExchange(rule: CurrencyPurchaseRuleRow): boolean {
    const isComplete = rule.cost_currency_id !== '' && rule.cost_amount > 0 && rule.target_amount > 0;
    return isComplete && rule.target_currency_id === this.currencyId;
  }

  /** The reward row goes before the rule's own grant; of its currencies the first in the order of "currencies" counts. */
  private resolveAdReward(rule: AdRewardRuleRow): CurrencyReward | undefined {
    const { gameplayConfigRepo } = this.config;
    const row = rule.reward_id ? gameplayConfigRepo.getRewardById(rule.reward_id) : undefined;
    for (const { currency_id: currencyId } of gameplayConfigRepo.getCurrencies()) {
      const column = REWARD_COLUMNS.find((name) => name === currencyId);
      const amount = row && column ? toNonNegativeInteger(row[column]) : 0;
      if (amount > 0) return { currencyId, amount };
    }
    const amount = toNonNegativeInteger(rule.reward_amount);
    return rule.reward_currency_id && amount > 0 ? { currencyId: rule.reward_currency_id, amount } : undefined;
  }
}

const dailyKey = (type: ResourceSupplementOptionType, id: string) => `resource_supplement_daily:${type}:${id}`;
const cooldownKey = (type: ResourceSupplementOptionType, id: string) =>
  `resource_supplement_cooldown_until:${type}:${id}`;
