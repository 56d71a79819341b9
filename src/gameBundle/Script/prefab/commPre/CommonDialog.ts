import { escapeRichText, type GameNode, type Label, type RichText } from '@engine';
import { Texts } from '@loader/common/Texts';
import type { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';
import type { CommonDialogButton, CommonDialogData } from '@loader/event/DialogRequests';
import { buttonLabel, fitPanel, setButtonText } from '@loader/kit';
import type { CulinaryEffectStrip } from './CulinaryEffectStrip';
import { notifyClosed } from './notifyClosed';

const DEFAULT_TITLE = '提示';
/** Space of the panel above and below its content. */
const PANEL_TOP = 88;
const PANEL_BOTTOM = 52;
/** How far the caption makes room for the seconds behind it. */
const CAPTION_SHIFT = 34;

/** A title, a text and up to two buttons: questions, notices and errors of every screen. */
export class CommonDialog extends BaseDialog {
  /** Text, effect strip and buttons, one below the other. */
  content!: GameNode;
  titleLabel!: Label;
  contentRichText!: RichText;
  leftBtn!: BaseButton;
  rightBtn!: BaseButton;
  /** On the right button: the seconds until it can be tapped. */
  waitTimeLab!: Label;
  closeButton!: BaseButton;
  effectStrip!: CulinaryEffectStrip;

  private onClosed: (() => void) | null = null;
  private isMaskCloseEnabled = false;
  private secondsLeft = 0;

  override onLoad(): void {
    super.onLoad();
    this.onBlankTap(() => {
      if (this.isMaskCloseEnabled) this.closeDialog();
    });
  }

  /** Opens the dialog under a node of the caller's. */
  open(parent: GameNode, data: CommonDialogData, onClosed?: () => void): void {
    if (this.node.parent !== parent) parent.addChild(this.node);
    if (data.zIndex) this.node.zIndex = data.zIndex;
    this.show(data, onClosed);
  }

  /** Opens the dialog where it stands. `onClosed` runs once, however the dialog goes. */
  show(data: CommonDialogData, onClosed?: () => void): void {
    this.onClosed = onClosed ?? null;
    this.comesByItself = data.comesByItself === true;
    const { content = '', leftButton, rightButton } = data;
    this.isMaskCloseEnabled = data.maskCloseEnabled === true;
    this.titleLabel.string = data.title || DEFAULT_TITLE;
    this.contentRichText.string = data.contentIsRichText ? content : escapeRichText(content);
    this.contentRichText.node.active = content !== '';
    this.closeButton.node.active = data.closeButtonVisible === true;
    this.effectStrip.show(data, this.node);
    const isQuestion = leftButton !== undefined || rightButton?.callback !== undefined;
    const canRefuse = leftButton?.visible ?? isQuestion;
    this.setUpButton(this.leftBtn, Texts.mainScene.dialogCancel, canRefuse, leftButton);
    // There is always a way out.
    const canAgree = rightButton?.visible !== false || !canRefuse;
    this.setUpButton(this.rightBtn, Texts.mainScene.dialogConfirm, canAgree, rightButton);
    this.startWaiting(Math.ceil(data.waitTime ?? 0));
    fitPanel(this.panelNode!, this.content, PANEL_TOP, PANEL_BOTTOM);
    this.showDialog();
  }

  protected override onDialogDestroy(): void {
    notifyClosed('提示弹窗', this.onClosed);
  }

  private setUpButton(
    button: BaseButton,
    defaultText: string,
    isShown: boolean,
    options: CommonDialogButton = {},
  ): void {
    const { text, closeOnClick = true, callback } = options;
    setButtonText(button, text || defaultText);
    button.node.active = isShown;
    button.registerClickCallback(() => {
      if (this.isDialogClosing) return;
      try {
        callback?.();
      } finally {
        if (closeOnClick) this.closeDialog();
      }
    });
  }

  /** Gives the player time to think before a step that cannot be taken back. */
  private startWaiting(seconds: number): void {
    if (seconds <= 0) return;
    this.secondsLeft = seconds;
    buttonLabel(this.rightBtn).node.x = -CAPTION_SHIFT;
    this.waitTimeLab.node.active = true;
    this.rightBtn.setButtonInteractable(false);
    this.showSecondsLeft();
    this.addSecondTimerCallback(this.countDown);
  }

  private countDown(): void {
    if (this.secondsLeft === 0) return;
    this.secondsLeft--;
    this.showSecondsLeft();
    if (this.secondsLeft > 0) return;
    this.waitTimeLab.node.active = false;
    buttonLabel(this.rightBtn).node.x = 0;
    this.rightBtn.setButtonInteractable(true);
  }

  private showSecondsLeft(): void {
    this.waitTimeLab.string = `(${this.secondsLeft})`;
  }
}
