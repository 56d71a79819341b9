import { engine, type Point } from '@engine';
import { DIALOG_LAYERS } from '@loader/common/layers';
import { Texts } from '@loader/common/Texts';
import type { GetItemDialogData } from '@loader/event/DialogRequests';
import { GetItemDialog } from '../prefab/commPre/GetItemDialog';
import { notifyClosed } from '../prefab/commPre/notifyClosed';
import { type Announcer, addAnnouncer, removeAnnouncer } from '../prefab/commPre/received/announcers';
import { bringToTop } from './bringToTop';
import { createFromPrefab } from './createFromPrefab';
import type { SceneStage } from './SceneStage';

interface RewardRequest {
  data: GetItemDialogData;
  onClosed?: () => void;
  topPriority: boolean;
  /** Answers the requester whether the dialog was shown. */
  settle(isShown: boolean): void;
}

/** Shows reward dialogs one after the other, in the order of the requests. */
export class RewardDialogs implements Announcer {
  private readonly queue: RewardRequest[] = [];
  /** Requests made while a close callback runs; they come next, so that a chain of rewards stays together. */
  private readonly followUps: RewardRequest[] = [];
  /** Until it begins to close. */
  private announced: RewardRequest | null = null;
  /** Where the rewards of the last dialogs stood, by their ids. */
  private readonly origins = new Map<string, Point>();
  private isShowing = false;
  private isReportingClose = false;

  constructor(
    private readonly stage: SceneStage,
    private readonly mustWait: () => boolean,
    private readonly playSfx: (soundId: string) => void,
  ) {
    addAnnouncer(this);
  }

  isAnnouncing(currencyId: string): boolean {
    const requests = [this.announced, ...this.queue, ...this.followUps];
    return requests.some((request) => request?.data.items?.some(({ id }) => id === currencyId));
  }

  originOf(currencyId: string): Point | null {
    return this.origins.get(currencyId) ?? null;
  }

  /** A reward dialog is open or on its way. */
  get isBusy(): boolean {
    return this.isShowing;
  }

  /** Settles when the dialog's turn has come, with false when it could not be shown. */
  enqueueGetItemDialog(data: GetItemDialogData, onClosed?: () => void, topPriority = false): Promise<boolean> {
    if (this.stage.isDisposed) return Promise.resolve(false);
    return new Promise((settle) => {
      const request = { data, onClosed, topPriority, settle };
      if (this.isReportingClose) this.followUps.push(request);
      else this.queue.push(request);
      this.showNextGetItemDialog();
    });
  }

  showNextGetItemDialog(): void {
    if (this.stage.isDisposed || this.isShowing || this.isReportingClose || this.mustWait()) return;
    const request = this.queue.shift();
    if (request) void this.show(request);
  }

  /** Nobody waits for an answer that cannot come any more. */
  dispose(): void {
    removeAnnouncer(this);
    for (const request of [...this.queue.splice(0), ...this.followUps.splice(0)]) request.settle(false);
  }

  private async show(request: RewardRequest): Promise<void> {
    this.isShowing = true;
    this.announced = request;
    this.origins.clear();
    const dialog = await this.createDialog(request);
    const isShown = dialog !== null && this.tryToShow(dialog, request);
    request.settle(isShown);
    if (isShown) this.playSfx('sfx_merge_show');
    if (!dialog) this.finish(request);
  }

  private async createDialog({ data, topPriority }: RewardRequest): Promise<GetItemDialog | null> {
    const { stage } = this;
    if (!data.items?.length) return null;
    const dialog = await createFromPrefab('prefab/commPre/getItemDialog', GetItemDialog, stage);
    if (!dialog) {
      stage.tips.showTip(Texts.mainScene.getItemDialogPrefabMissing);
      return null;
    }
    dialog.node.zIndex = DIALOG_LAYERS.reward;
    bringToTop(dialog.node, topPriority ? stage.comLayer : stage.dialogLayer);
    return dialog;
  }

  /** A dialog that cannot show its rewards goes at once, and reports that itself. */
  private tryToShow(dialog: GetItemDialog, request: RewardRequest): boolean {
    try {
      dialog.onTaken = ({ id }, icon) => {
        this.origins.set(id, icon.node.worldPosition());
        this.announced = null;
      };
      dialog.show(request.data, () => this.finish(request));
      return true;
    } catch (error) {
      engine.log.error('[MainScene] 打开领奖弹窗失败', error);
      dialog.node.destroy();
      return false;
    }
  }

  private finish({ onClosed }: RewardRequest): void {
    if (this.stage.isDisposed) return;
    this.isShowing = false;
    this.announced = null;
    this.isReportingClose = true;
    notifyClosed('领奖弹窗', onClosed);
    this.isReportingClose = false;
    this.queue.unshift(...this.followUps.splice(0));
    this.showNextGetItemDialog();
  }
}
