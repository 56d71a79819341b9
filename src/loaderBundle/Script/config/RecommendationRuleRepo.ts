import type { ConfigManager } from './ConfigManager';
import type { RecommendationRuleRow } from './ConfigTypes';

/** The rules that recommend elements for the slots, in table order. */
export class RecommendationRuleRepo {
  constructor(private readonly manager: ConfigManager) {}

  getAll(): readonly RecommendationRuleRow[] {
    return this.manager.tryGetTable('recommendation_rules');
  }
}
