import { engine } from '@engine';
import { GameDataManager } from '@loader/data/GameDataManager';
import type { CulinaryRewardSnapshot } from '@loader/model/culinaryRecords';
import { openDialog } from '../prefab/commPre/openDialog';
import type { CulinaryFlowDialog } from '../prefab/encounter/CulinaryFlowDialog';
import { FLOW_DIALOG_NAMES } from '../prefab/encounter/CulinaryFlowDialog';
import { requestCulinaryRewardDialogs } from '../prefab/encounter/createCulinaryRewardDialogData';
import { bringToTop } from './bringToTop';
import type { SceneStage } from './SceneStage';

/** Opens the encounter or wheel that waits for the player: after the merge that brought it, and when the scene starts. */
export class CulinaryFlows {
  private isOpening = false;

  constructor(private readonly stage: Pick<SceneStage, 'dialogLayer' | 'isDisposed'>) {}

  /** Its dialog is on its way. */
  get isBusy(): boolean {
    return this.isOpening;
  }

  /**
   * The rewards of the merge that has led here follow when the dialog has closed, or at once when none opens. Without a
   * merge the dialog comes by itself. Answers whether one shows.
   */
  async tryShowPendingCulinaryFlow(rewards?: readonly CulinaryRewardSnapshot[]): Promise<boolean> {
    const showRewards = () => {
      if (!this.stage.isDisposed) requestCulinaryRewardDialogs(rewards ?? []);
    };
    const isShown = await this.open(showRewards, rewards === undefined);
    if (!isShown) showRewards();
    return isShown;
  }

  private async open(onClosed: () => void, comesByItself: boolean): Promise<boolean> {
    const { dialogLayer, isDisposed } = this.stage;
    if (isDisposed || this.isOpening) return false;
    const { culinaryEncounterData, tutorialStateModel } = GameDataManager.instance;
    const type = culinaryEncounterData.getPendingResumeType();
    if (!type || !tutorialStateModel.isCompleted()) return false;
    const name = FLOW_DIALOG_NAMES[type];
    const show = (dialog: CulinaryFlowDialog) => {
      bringToTop(dialog.node, dialogLayer);
      dialog.comesByItself = comesByItself;
      if (dialog.isDialogShown || dialog.show(onClosed)) return true;
      engine.log.error(`[MainScene] ${name} 组件或待处理数据无效`);
      return false;
    };
    this.isOpening = true;
    try {
      return await openDialog(`prefab/encounter/${name}`, dialogLayer, show, { layer: 'encounter' });
    } finally {
      this.isOpening = false;
    }
  }
}
