import { engine, type GameNode } from '@engine';
import { playUiSound } from '@loader/audio/playUiSound';
import { restartGameAfterSaveChange } from '@loader/boot/restartGameAfterSaveChange';
import { PlatformManager } from '@loader/channel/PlatformManager';
import type { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';
import { GameDataManager } from '@loader/data/GameDataManager';
import { fitPanel, setSwitch } from '@loader/kit';
import type { PlayerSettings } from '@loader/model/PlayerSettings';
import { GameSettingsService } from '@loader/settings/GameSettingsService';
import { StorageKey } from '@loader/settings/StorageKey';
import { StorageUtil } from '@loader/settings/StorageUtil';
import { openDialog } from '../commPre/openDialog';
import { openPrivacyPage } from './openPrivacyPage';
import { PRIVACY_URL, TERMS_URL } from './PrivacyDetailDialog';
import type { ProgressReset } from './ProgressReset';
import { requestNotice } from './requestNotice';
import type { SaveManagementDialog } from './SaveManagementDialog';

type SwitchedSetting = 'bgmEnabled' | 'sfxEnabled' | 'shakeEnabled';

const { HighPerformanceModeEnabled } = StorageKey.Type;
/** Space of the panel above and below its rows. */
const PANEL_TOP = 84;
const PANEL_BOTTOM = 44;

/** Sound, vibration and what else the channel lets the player set; only what it offers is shown. */
export class SetDialog extends BaseDialog {
  /** The rows, one below the other. */
  content!: GameNode;
  settingSwitches!: Record<SwitchedSetting, BaseButton>;
  highPerformanceRow!: GameNode;
  highPerformanceSwitch!: BaseButton;
  saveManagementRow!: BaseButton;
  functionRow!: GameNode;
  codeGiftButton!: BaseButton;
  resetProgressButton!: BaseButton;
  privacyRow!: GameNode;
  termsButton!: BaseButton;
  policyButton!: BaseButton;
  reset!: ProgressReset;
  private isOpeningSaves = false;

  override onLoad(): void {
    super.onLoad();
    this.showWhatChannelOffers();
    for (const [key, button] of this.switches()) button.registerClickCallback(() => this.toggleSetting(key));
    this.highPerformanceSwitch.registerClickCallback(() => this.toggleHighPerformance());
    this.saveManagementRow.registerClickCallback(() => void this.openSaveManagement());
    this.codeGiftButton.registerClickCallback(
      () => void openDialog('prefab/set/codeGiftDialog', this.node, (dialog) => dialog.showDialog()),
    );
    this.resetProgressButton.registerClickCallback(() => {
      if (!this.isOpeningSaves) this.reset.request();
    });
    this.termsButton.registerClickCallback(() => void openPrivacyPage(this.node, TERMS_URL));
    this.policyButton.registerClickCallback(() => void openPrivacyPage(this.node, PRIVACY_URL));
    this.refreshSwitches();
  }

  show(): void {
    this.saveManagementRow.node.active = hasSaveManagement();
    this.refreshSwitches();
    fitPanel(this.panelNode!, this.content, PANEL_TOP, PANEL_BOTTOM);
    this.showDialog();
  }

  override closeDialog(onClosed?: () => void): void {
    if (!this.reset.isRunning) super.closeDialog(onClosed);
  }

  private showWhatChannelOffers(): void {
    const { platform } = PlatformManager.instance;
    const canRedeem = platform.hasMethod('claimTapGiftCodeAward');
    this.highPerformanceRow.active = platform.hasMethod('setFrameRate');
    this.privacyRow.active = platform.hasMethod('ysAccept');
    this.codeGiftButton.node.active = canRedeem;
    this.resetProgressButton.node.active = platform.supportsGameProgressReset;
    this.functionRow.active = canRedeem || platform.supportsGameProgressReset;
  }

  private switches(): [SwitchedSetting, BaseButton][] {
    return Object.entries(this.settingSwitches) as [SwitchedSetting, BaseButton][];
  }

  private toggleSetting(key: SwitchedSetting): void {
    let settings: PlayerSettings;
    try {
      settings = GameSettingsService.setSetting(key, !GameSettingsService.getSettings()[key]);
    } catch (error) {
      engine.log.warn('[SetDialog] 保存设置失败', error);
      return;
    }
    if (key === 'shakeEnabled' && settings.shakeEnabled) GameSettingsService.vibrate('short');
    // The tap itself came while effects were still off.
    if (key === 'sfxEnabled' && settings.sfxEnabled) playUiSound('ui_button_primary');
    this.refreshSwitches();
  }

  private toggleHighPerformance(): void {
    try {
      StorageUtil.setKeyToValue(HighPerformanceModeEnabled, isHighPerformance() ? 0 : 1);
      PlatformManager.instance.platform.callUnique('setFrameRate');
    } catch (error) {
      engine.log.warn('[SetDialog] 保存高性能模式失败', error);
    }
    this.refreshSwitches();
  }

  private refreshSwitches(): void {
    const settings = GameSettingsService.getSettings();
    for (const [key, button] of this.switches()) setSwitch(button.node, settings[key]);
    setSwitch(this.highPerformanceSwitch.node, isHighPerformance());
  }

  private async openSaveManagement(): Promise<void> {
    if (this.isOpeningSaves || this.reset.isRunning || this.isDialogClosing) return;
    this.isOpeningSaves = true;
    const show = (dialog: SaveManagementDialog) => void dialog.show(restartGameAfterSaveChange);
    const isShown = await openDialog('prefab/set/saveManagementDialog', this.node, show);
    this.isOpeningSaves = false;
    if (!isShown && this.isValid) requestNotice('存档管理暂时无法打开，请重试。');
  }
}

/** Also true when the saves cannot be read: the player has to see that. */
function hasSaveManagement(): boolean {
  try {
    return GameDataManager.instance.getSaveManagement() !== null;
  } catch {
    return true;
  }
}

function isHighPerformance(): boolean {
  try {
    return StorageUtil.getKeyToValue(HighPerformanceModeEnabled, 1) === 1;
  } catch {
    return false;
  }
}
