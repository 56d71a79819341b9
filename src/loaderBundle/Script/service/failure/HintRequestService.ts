import { firstText } from '../../common/firstText';
import { Texts } from '../../common/Texts';
import type { HintRuleRow, RecipeRow } from '../../config/ConfigTypes';
import type { GameplayConfigRepo } from '../../config/GameplayConfigRepo';
import { SMALLEST_RECIPE } from '../../config/recipeSize';
import type { GameDataManager } from '../../data/GameDataManager';
import { payForChange } from '../../data/settlePlayerChange';
import type { PlayerStateModel } from '../../model/PlayerStateModel';
import { toNonNegativeInteger, toTrimmedTexts } from '../../model/records';
import type { RecipeQueryService } from '../merge/RecipeQueryService';
import { defaultFailGroupId, heaviestHintText } from './hintTexts';

export interface HintRequest {
  inputs: readonly string[];
  failHintGroup?: string;
  /** Selects the hint rule; "player_click_hint" when absent. */
  trigger?: string;
}

export type HintRefusal = 'need_inputs' | 'hint_unavailable' | 'insufficient_currency';

export interface HintRequestResult {
  ok: boolean;
  title: string;
  text: string;
  hintLevel: number;
  /** May be "none". */
  costCurrency: string;
  costAmount: number;
  remainingCurrency: number;
  recipeId?: string;
  failHintGroup?: string;
  reason?: HintRefusal;
}

interface HintCost {
  costCurrency: string;
  costAmount: number;
}

const FREE: HintCost = { costCurrency: '', costAmount: 0 };

/** Answers a request for a hint about the combination in the slots and charges what its rule costs. */
export class HintRequestService {
  constructor(
    private readonly gameplay: GameplayConfigRepo,
    private readonly recipeQuery: RecipeQueryService,
    private readonly playerState: PlayerStateModel,
    private readonly dataManager: GameDataManager,
  ) {}

  request({ inputs, failHintGroup = '', trigger = '' }: HintRequest): HintRequestResult {
    const ids = toTrimmedTexts(inputs);
    if (ids.length < SMALLEST_RECIPE) return this.refuse('need_inputs', '先放入至少 2 个原料，再查看提示。');
    const rule = this.resolveRule(trigger.trim() || 'player_click_hint');
    if (!rule) return this.refuse('hint_unavailable', '提示规则暂未配置。');

    const recipe = this.recipeQuery.findRecipe(ids) ?? this.recipeQuery.findClosestFailureRecipe(ids);
    const failGroupId = firstText(failHintGroup, recipe?.fail_hint_group, defaultFailGroupId(ids.length));
    const hintLevel = Math.max(1, Number(rule.hint_level) || 0);
    const text = this.resolveText(failGroupId, hintLevel, recipe);

    const costAmount = toNonNegativeInteger(rule.cost_amount);
    const cost: HintCost = { costCurrency: rule.cost_currency.trim(), costAmount };
    const refusal = this.charge(cost);
    if (refusal) return refusal;
    return {
      ok: true,
      title: costAmount > 0 ? '配方卡提示' : '免费提示',
      text,
      hintLevel,
      ...cost,
      remainingCurrency: this.balanceOf(cost.costCurrency),
      ...(recipe && { recipeId: recipe.id }),
      failHintGroup: failGroupId,
    };
  }

  private resolveRule(trigger: string): HintRuleRow | undefined {
    const rules = this.gameplay.getHintRules();
    const [lowest] = rules
      .filter((rule) => rule.trigger_condition.trim() === trigger)
      .sort((a, b) => a.hint_level - b.hint_level);
    return lowest ?? rules.find((rule) => rule.hint_rule_id === 'ticket_medium');
  }

  private resolveText(failGroupId: string, hintLevel: number, recipe: RecipeRow | undefined): string {
    const group = this.gameplay.getFailHintGroupById(failGroupId);
    const hintGroup = firstText(group?.hint_group, failGroupId);
    return firstText(
      heaviestHintText(this.gameplay, hintGroup, hintLevel)?.text,
      recipe?.hint,
      group?.default_text,
      '这组搭配有方向了，可以换一种工艺、小料或品类再试。',
    );
  }

  /** Nothing when the cost is paid and saved, else the refusal. */
  private charge(cost: HintCost): HintRequestResult | undefined {
    const { costCurrency, costAmount } = cost;
    if (costCurrency === '' || costCurrency === 'none' || costAmount === 0) return undefined;
    try {
      if (payForChange(this.dataManager, costCurrency, costAmount)) return undefined;
      return this.refuse('insufficient_currency', '配方卡不足，可以通过资源补充入口获取配方卡。', cost);
    } catch {
      return this.refuse('hint_unavailable', Texts.mainScene.hintNotReady);
    }
  }

  private balanceOf(currencyId: string): number {
    return this.playerState.getCurrency(currencyId);
  }

  private refuse(reason: HintRefusal, text: string, cost = FREE): HintRequestResult {
    const remainingCurrency = this.balanceOf(cost.costCurrency);
    return { ok: false, title: '提示', text, hintLevel: 0, ...cost, remainingCurrency, reason };
  }
}
