import type { ConfigManager } from './ConfigManager';
import type {
  AdRewardRuleRow,
  ConfigTables,
  CurrencyPurchaseRuleRow,
  CurrencyRow,
  FailedAttemptRuleRow,
  FailHintGroupRow,
  HintRuleRow,
  HintTextRow,
  RewardTableRow,
  TableName,
  TaskPresentationStyleRow,
  TaskRecommendationRuleRow,
  TaskRow,
  TaskTrackingRuleRow,
  TaskVisibilityRuleRow,
  TutorialStepRow,
  TutorialUnlockRow,
} from './ConfigTypes';
import { GameConfigRepo } from './GameConfigRepo';

/** Answers rule questions from the gameplay tables. Records are handed out unchanged, in table order. */
export class GameplayConfigRepo {
  private readonly gameConfig: GameConfigRepo;

  constructor(private readonly manager: ConfigManager) {
    this.gameConfig = new GameConfigRepo(manager);
  }

  getTasks(): readonly TaskRow[] {
    return this.manager.getTable('tasks');
  }

  getDailyTasks(): TaskRow[] {
    return this.getTasks().filter((task) => task.task_scope === 'daily');
  }

  getTutorialTasks(): TaskRow[] {
    return this.getTasks().filter((task) => task.task_scope === 'tutorial');
  }

  getTaskPresentationStyles(): readonly TaskPresentationStyleRow[] {
    return this.manager.getTable('task_presentation_styles');
  }

  getTaskPresentationStyleById(id: string): TaskPresentationStyleRow | undefined {
    return this.find('task_presentation_styles', 'presentation_style_id', id);
  }

  getTaskTrackingRules(): readonly TaskTrackingRuleRow[] {
    return this.manager.getTable('task_tracking_rules');
  }

  getTaskVisibilityRules(): readonly TaskVisibilityRuleRow[] {
    return this.manager.getTable('task_visibility_rules');
  }

  getTaskRecommendationRules(): readonly TaskRecommendationRuleRow[] {
    return this.manager.getTable('task_recommendation_rules');
  }

  getTutorialSteps(): readonly TutorialStepRow[] {
    return this.manager.getTable('tutorial_steps');
  }

  getTutorialUnlocks(): readonly TutorialUnlockRow[] {
    return this.manager.getTable('tutorial_unlocks');
  }

  getCurrencies(): readonly CurrencyRow[] {
    return this.manager.getTable('currencies');
  }

  getCurrencyById(id: string): CurrencyRow | undefined {
    return this.find('currencies', 'currency_id', id);
  }

  /** What a new player starts with, by currency id. */
  getInitialCurrencies(): Record<string, number> {
    return Object.fromEntries(this.getCurrencies().map((row) => [row.currency_id, row.initial_amount]));
  }

  getInitialEnergyAmount(): number {
    return this.getCurrencyById('energy')?.initial_amount ?? 0;
  }

  isEnergyEnabled(): boolean {
    return this.gameConfig.isOn('economy', 'energy_enabled');
  }

  getRewardById(id: string): RewardTableRow | undefined {
    return this.find('reward_tables', 'reward_id', id);
  }

  /** The rule whether it is enabled or not. */
  getAdRewardRuleById(id: string): AdRewardRuleRow | undefined {
    return this.find('ad_reward_rules', 'ad_reward_id', id);
  }

  getEnabledAdRewardRules(): AdRewardRuleRow[] {
    return this.manager.getTable('ad_reward_rules').filter((rule) => Number(rule.enabled) > 0);
  }

  getCurrencyPurchaseRuleById(id: string): CurrencyPurchaseRuleRow | undefined {
    return this.find('currency_purchase_rules', 'purchase_id', id);
  }

  getEnabledCurrencyPurchaseRules(): CurrencyPurchaseRuleRow[] {
    return this.manager.getTable('currency_purchase_rules').filter((rule) => Number(rule.enabled) > 0);
  }

  getHintRules(): readonly HintRuleRow[] {
    return this.manager.getTable('hint_rules');
  }

  /** The texts of exactly this level. */
  getHintTextsByGroup(hintGroup: string, hintLevel: number): HintTextRow[] {
    return this.manager
      .getTable('hint_texts')
      .filter((row) => row.hint_group === hintGroup && Number(row.hint_level) === hintLevel);
  }

  getFailHintGroupById(id: string): FailHintGroupRow | undefined {
    return this.find('fail_hint_groups', 'fail_group_id', id);
  }

  getFailedAttemptRule(failCount: number): FailedAttemptRuleRow | undefined {
    return this.manager
      .getTable('failed_attempt_rules')
      .find((rule) => Number(rule.fail_count_min) <= failCount && failCount <= Number(rule.fail_count_max));
  }

  private find<K extends TableName>(table: K, column: keyof ConfigTables[K], id: string): ConfigTables[K] | undefined {
    return this.manager.getTable(table).find((row) => row[column] === id);
  }
}
