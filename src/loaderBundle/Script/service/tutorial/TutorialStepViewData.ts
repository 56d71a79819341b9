import type { TutorialStepRow } from '../../config/ConfigTypes';
/** The current tutorial step as the scene shows it. */
export interface TutorialStepViewData {
  stepId: string;
  targetComponent: string;
  /** "dialog", "spotlight", "force_drag", "soft_hand" or "task_hint" */
  guideType: string;
  dialogText: string;
  requiredAction: string;
  skippable: boolean;
}

export function toTutorialStepViewData(step: TutorialStepRow | null): TutorialStepViewData | null {
  if (!step) return null;
  return {
    stepId: step.step_id.trim(),
    targetComponent: step.target_component.trim(),
    guideType: step.guide_type.trim() || 'dialog',
    dialogText: step.dialog_text.trim(),
    requiredAction: step.required_action.trim(),
    skippable: step.skip_allowed > 0,
  };
}
