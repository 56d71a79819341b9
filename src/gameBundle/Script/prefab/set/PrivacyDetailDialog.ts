import type { Label, WebView } from '@engine';
import { BuildSettings } from '@loader/common/BuildSettings';
import { httpUrl } from '@loader/common/httpUrl';
import type { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';

export const { PRIVACY_URL, TERMS_URL } = BuildSettings;

/** Shows the privacy policy or the user agreement. */
export class PrivacyDetailDialog extends BaseDialog {
  webView!: WebView;
  /** Shown when the build names no page. */
  missingLabel!: Label;
  closeButton!: BaseButton;

  override onLoad(): void {
    super.onLoad();
    this.closeButton.registerClickCallback(() => this.closeDialog());
  }

  showPrivacyUrl(address: string): void {
    const url = httpUrl(address)?.href ?? '';
    this.webView.url = url;
    this.missingLabel.node.active = !url;
    this.showDialog();
  }
}
