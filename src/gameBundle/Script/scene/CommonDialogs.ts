import { engine, type GameNode } from '@engine';
import { DIALOG_LAYERS } from '@loader/common/layers';
import { Texts } from '@loader/common/Texts';
import type { CommonDialogData } from '@loader/event/DialogRequests';
import GameUtil from '@loader/util/GameUtil';
import { CommonDialog } from '../prefab/commPre/CommonDialog';
import { notifyClosed } from '../prefab/commPre/notifyClosed';
import { bringToTop } from './bringToTop';
import { createFromPrefab } from './createFromPrefab';
import type { SceneStage } from './SceneStage';

/**
 * Shows one common dialog at a time: a new request replaces the dialog that is open. Every requester hears once that its
 * dialog has gone, also when it was replaced or never came.
 */
export class CommonDialogs {
  private shown: CommonDialog | null = null;
  private loading = 0;
  /** Number of the latest request. */
  private version = 0;
  private topPriorityCount = 0;

  constructor(
    private readonly stage: SceneStage,
    /** Reward dialogs wait for this. */
    private readonly onTopPriorityClosed: () => void,
  ) {}

  /** A dialog is open or on its way. */
  get isBusy(): boolean {
    return this.loading > 0 || this.shown !== null;
  }

  get isTopPriorityDialogShowing(): boolean {
    return this.topPriorityCount > 0;
  }

  openCommonDialog(data: CommonDialogData, onClosed?: () => void): Promise<void> {
    const { tutorial, comLayer, dialogLayer } = this.stage;
    return this.open(data, onClosed, tutorial.hasActiveTutorialSession() ? comLayer : dialogLayer);
  }

  openTopPriorityDialog(data: CommonDialogData, onClosed?: () => void): Promise<void> {
    this.topPriorityCount++;
    const finish = () => {
      this.topPriorityCount--;
      notifyClosed('提示弹窗', onClosed);
      this.onTopPriorityClosed();
    };
    return this.open(data, finish, this.stage.comLayer);
  }

  private async open(data: CommonDialogData, onClosed: (() => void) | undefined, layer: GameNode): Promise<void> {
    const { stage } = this;
    const version = ++this.version;
    this.loading++;
    this.shown?.node.destroy();
    const dialog = await createFromPrefab('prefab/commPre/commonDialog', CommonDialog, stage);
    this.loading--;
    if (dialog && !stage.isDisposed && version === this.version) {
      this.shown = dialog;
      dialog.node.zIndex = data.zIndex || DIALOG_LAYERS.ordinary;
      bringToTop(dialog.node, layer);
      this.show(dialog, data, onClosed);
      return;
    }
    if (dialog) GameUtil.releaseNode(dialog.node);
    else if (version === this.version) stage.tips.showTip(Texts.mainScene.commonDialogPrefabMissing);
    this.finish(onClosed);
  }

  /** A dialog that cannot show its data goes at once, and reports that itself. */
  private show(dialog: CommonDialog, data: CommonDialogData, onClosed: (() => void) | undefined): void {
    try {
      dialog.show(data, () => {
        if (this.shown === dialog) this.shown = null;
        this.finish(onClosed);
      });
    } catch (error) {
      engine.log.error('[MainScene] 打开提示弹窗失败', error);
      dialog.node.destroy();
    }
  }

  private finish(onClosed: (() => void) | undefined): void {
    if (this.stage.isDisposed) return;
    notifyClosed('提示弹窗', onClosed);
  }
}
