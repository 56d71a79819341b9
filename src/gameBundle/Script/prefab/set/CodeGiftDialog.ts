import type { EditBox } from '@engine';
import { PlatformManager } from '@loader/channel/PlatformManager';
import type { GiftClaimResult } from '@loader/channel/TapGiftClient';
import type { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';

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
      EventManager.emit(GameEvent.UI_TIP_REQUESTED, { text: message });
      if (ok && this.isValid) this.closeDialog();
    });
  }
}
