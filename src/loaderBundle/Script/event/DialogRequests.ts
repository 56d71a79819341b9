import type { GetItemDialogItemType } from '../common/GameDefine';
import type { ElementActionResult } from '../service/element/ElementActionResult';

/** One of the two buttons of a common dialog. */
export interface CommonDialogButton {
  text?: string;
  visible?: boolean;
  closeOnClick?: boolean;
  callback?: () => void;
}

/** What a common or top-priority dialog shows. */
export interface CommonDialogData {
  title?: string;
  content?: string;
  contentIsRichText?: boolean;
  closeButtonVisible?: boolean;
  maskCloseEnabled?: boolean;
  /** Seconds that the dialog counts down. */
  waitTime?: number;
  leftButton?: CommonDialogButton;
  rightButton?: CommonDialogButton;
  /** 300 when absent or 0. */
  zIndex?: number;
  culinaryEffectId?: string;
  culinaryEffectText?: string;
  /** As in `BaseDialog`. */
  comesByItself?: boolean;
}

export interface GetItemDialogItem {
  id: string;
  type: GetItemDialogItemType;
  count: number;
  displayText?: string;
}

/** What a reward dialog shows. */
export interface GetItemDialogData {
  items: GetItemDialogItem[];
  tipText?: string;
  showGoButton?: boolean;
  goButtonText?: string;
  onGoButtonClick?: () => void;
  culinaryEffectId?: string;
  culinaryEffectText?: string;
  /** As in `BaseDialog`. */
  comesByItself?: boolean;
}

export type TipRequest = string | { text: string; durationSeconds?: number; callback?: () => void };

export interface ElementRevealRequest {
  elementId: string;
  onCompleted?: (result: ElementActionResult) => void;
}
