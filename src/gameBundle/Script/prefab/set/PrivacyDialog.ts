import type { GameNode } from '@engine';
import { PlatformManager } from '@loader/channel/PlatformManager';
import type { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';
import { openPrivacyPage } from './openPrivacyPage';
import { PRIVACY_URL, TERMS_URL } from './PrivacyDetailDialog';

/** Asks for consent to the terms before the game starts. */
export class PrivacyDialog extends BaseDialog {
  termsButton!: BaseButton;
  policyButton!: BaseButton;
  cancelButton!: BaseButton;
  confirmButton!: BaseButton;
  private onAccept = () => {};
  private onReject = () => {};
  private onClosed = () => {};

  override onLoad(): void {
    super.onLoad();
    this.termsButton.registerClickCallback(() => void openPrivacyPage(this.node, TERMS_URL));
    this.policyButton.registerClickCallback(() => void openPrivacyPage(this.node, PRIVACY_URL));
    this.cancelButton.registerClickCallback(() => this.answer(this.onReject));
    this.confirmButton.registerClickCallback(() => {
      const { platform } = PlatformManager.instance;
      if (platform.hasMethod('agreePrivacy')) platform.callUnique('agreePrivacy');
      this.answer(this.onAccept);
    });
  }

  setupStartupCallbacks(onAccept: () => void, onReject: () => void): void {
    this.onAccept = onAccept;
    this.onReject = onReject;
  }

  open(parent: GameNode, onClosed: () => void): void {
    this.node.parent = parent;
    this.onClosed = onClosed;
    this.showDialog();
  }

  protected override onDialogDestroy(): void {
    this.onClosed();
  }

  private answer(callback: () => void): void {
    callback();
    this.closeDialog();
  }
}
