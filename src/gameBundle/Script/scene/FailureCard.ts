import type { Component } from '@engine';
import type { MergeFailureFeedback } from '@loader/service/MergeFailureFeedback';

/** The card that explains a failed merge; it builds itself on a bare node. */
export interface FailureCard extends Component {
  /** False when there is nothing to show. The callback tells once what the player wants to do with the slots. */
  show(feedback: MergeFailureFeedback, onClosed: (action: 'keep' | 'clear') => void): boolean;
}

/** Joins here: `MergeFailureResultDialog`. Without a card, a tip explains the failure. */
export const failureCardType: (new () => FailureCard) | null = null as (new () => FailureCard) | null;
