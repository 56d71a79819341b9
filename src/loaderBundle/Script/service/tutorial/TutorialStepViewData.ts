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
