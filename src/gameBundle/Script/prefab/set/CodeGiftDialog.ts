import type { EditBox } from '@engine';
import { PlatformManager } from '@loader/channel/PlatformManager';
import type { GiftClaimResult } from '@loader/channel/TapGiftClient';
import type { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';
import { showTip } from '../commPre/showTip';

/** Redeems a gift code through the channel. */
export class CodeGiftDialog extends BaseDialog {
  giftCodeEditBox!: EditBox;
  confirmButton!: BaseButton;

  override onLoad(): void {
    super.onLoad();
    this.confirmButton.registerClickCallback(() => this.claim());
  }

  private claim(): void {
    const code = this.giftCodeEditBox.string.trim();
    PlatformManager.instance.platform.callUnique('claimTapGiftCodeAward', code, ({ ok, message }: GiftClaimResult) => {
      showTip(message);
      if (ok && this.isValid) this.closeDialog();
    });
  }
}
