import { firstText } from '../../common/firstText';
import type { FailHintGroupRow } from '../../config/ConfigTypes';
import type { ElementConfigRepo } from '../../config/ElementConfigRepo';
import type { GameplayConfigRepo } from '../../config/GameplayConfigRepo';
import type { RecipeConfigRepo } from '../../config/RecipeConfigRepo';
import type { MergeFailedPayload } from '../../event/EventPayloadMap';
import { toTrimmedTexts } from '../../model/records';
import { defaultFailGroupId, heaviestHintText } from './hintTexts';
import type { MergeFailureOutput } from './MergeFailureOutcome';
import { buildMergeFailureOutput } from './MergeFailureOutcome';

const MERGE_FAILURE_REASON_TEXTS: Readonly<Record<string, string>> = {
  empty_inputs: '先放入原料，再点调制试试看。',
  invalid_input: '这份原料还没准备好，先换一份能调制的原料。',
  recipe_not_found: '这几样放在一起还差点章法，换个搭配试试。',
  config_missing: '这款饮品的配置还没备齐，先试试别的组合。',
};

/** The explanation of one failed merge. */
export interface MergeFailureFeedback {
  inputs: string[];
  /** The odd cup that came out; only when no recipe was found. */
  failureOutput?: MergeFailureOutput;
  text: string;
  failGroupId: string;
  hintGroup: string;
  hintLevel: number;
  responseType: string;
  /** "soft_shake", "hint_chip_glow", "hint_button_red_dot" or "hint_button_pulse" */
  uiEffect: string;
}

/** Turns a failed merge into what the player reads and sees about it. */
export class MergeFailureFeedbackService {
  constructor(
    private readonly gameplay: GameplayConfigRepo,
    private readonly recipes: RecipeConfigRepo,
    private readonly elements: ElementConfigRepo,
  ) {}

  build(failure: MergeFailedPayload): MergeFailureFeedback {
    const rule = this.gameplay.getFailedAttemptRule(Math.max(1, Math.floor(failure.failCount) || 1));
    const hintLevel = Math.max(0, Math.floor(rule?.hint_level ?? 0));
    const group = this.resolveFailGroup(failure);
    const hintGroup = firstText(group?.hint_group, group?.fail_group_id, 'basic_pair');
    const hint = hintLevel > 0 ? heaviestHintText(this.gameplay, hintGroup, hintLevel) : undefined;
    const failureOutput =
      failure.reason === 'recipe_not_found'
        ? buildMergeFailureOutput(failure.inputs, this.recipes.getAll(), this.elements.getAll())
        : undefined;
    return {
      inputs: [...failure.inputs],
      ...(failureOutput && { failureOutput }),
      text: firstText(
        hint?.text,
        group?.default_text,
        MERGE_FAILURE_REASON_TEXTS[failure.reason],
        MERGE_FAILURE_REASON_TEXTS.recipe_not_found,
      ),
      failGroupId: firstText(group?.fail_group_id, 'basic_pair'),
      hintGroup,
      hintLevel,
      responseType: firstText(rule?.response_type, 'normal_fail_text'),
      uiEffect: firstText(rule?.ui_effect, 'soft_shake'),
    };
  }

  private resolveFailGroup({ failHintGroup, inputs, reason }: MergeFailedPayload): FailHintGroupRow | undefined {
    const byInputCount = () => this.gameplay.getFailHintGroupById(defaultFailGroupId(inputs.length));
    const suggested = failHintGroup.trim();
    if (suggested) return this.gameplay.getFailHintGroupById(suggested) ?? byInputCount();

    const ids = toTrimmedTexts(inputs);
    if (new Set(ids).size < ids.length) return this.gameplay.getFailHintGroupById('duplicate_input') ?? byInputCount();

    const basic = this.gameplay.getFailHintGroupById('basic_pair');
    const isAboutElements = reason === 'invalid_input' || reason === 'config_missing';
    return isAboutElements ? basic : (byInputCount() ?? basic);
  }
}
