import type { MergeFailureOutput } from './MergeFailureOutcome';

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
