import type { GameNode } from '@engine';
import { AppRuntime } from '@loader/app/AppRuntime';
import { DIALOG_LAYERS } from '@loader/common/layers';
import { BundleName } from '@loader/resource/BundleName';
import resourceManager from '@loader/resource/ResourceManager';
import type { MergeSuccess } from '@loader/service/merge/MergeResult';
import GameUtil from '@loader/util/GameUtil';
import { openDialog } from '../../commPre/openDialog';
import { chooseDrinkSound } from './chooseDrinkSound';
import { MergeEffect } from './MergeEffect';
import type { MergeMaterialSource } from './MergeMaterialSource';
import type { MergeDialogClosed, MergeSuccessDialog } from './MergeSuccessDialog';
import { SUCCESS_BACKDROP, SUCCESS_DIALOG } from './MergeSuccessDialog';

const EFFECT = 'prefab/battle/MergeEffect';

/** What a successful merge shows over the board: first its effect, then its dialog. */
export class MergeScreens {
  private activeMergeEffect: MergeEffect | null = null;
  private isPrepared = false;

  constructor(
    private readonly board: GameNode,
    private readonly playSfx: (soundId: string) => void,
  ) {}

  /** Loads what the first merge will show while the player still chooses. */
  prepare(): void {
    if (this.isPrepared) return;
    this.isPrepared = true;
    // Asking for an effect that is there already would show it.
    if (!this.board.getChildByName('mergeEffect')) void this.createEffect();
    for (const load of [
      resourceManager.loadPrefabAssetAsync(SUCCESS_DIALOG),
      resourceManager.loadSpriteFrameAsync(SUCCESS_BACKDROP, this.board),
    ]) {
      // Whoever needs it loads it again and says what is wrong.
      load.catch(() => {});
    }
  }

  /** Settles when the effect is over. `onStarted`: the materials have left their slots. */
  async playEffect(
    { recipe, resultId }: MergeSuccess,
    materialSources: readonly MergeMaterialSource[],
    onStarted: () => void,
  ): Promise<void> {
    const effect = await this.createEffect();
    if (!effect?.isValid) return;
    const config = AppRuntime.getConfigRuntime();
    const styles = config.recipeResultPresentationRepo;
    const style = styles.getByStyleId((recipe.result_popup_style ?? '').trim()) ?? styles.getDefault();
    const drinkSound = chooseDrinkSound(config, recipe, resultId, style?.sfx_id ?? '');
    if (drinkSound) this.playSfx(drinkSound);
    this.activeMergeEffect = effect;
    const playing = effect.play({ resultId, materialSources, playSfx: this.playSfx });
    onStarted();
    await playing;
    this.activeMergeEffect = null;
  }

  skipEffect(): void {
    this.activeMergeEffect?.skip();
  }

  /** Answers whether the dialog has opened. */
  async openDialog(
    { resultId, culinaryRewards, isNewDiscovery }: MergeSuccess,
    isWanted: () => boolean,
    onClosed: MergeDialogClosed,
  ): Promise<boolean> {
    // One that is still there, perhaps just closing, gives way; it reports its own end.
    this.board.getChildByName('mergeSuccessDialog')?.destroy();
    const show = (dialog: MergeSuccessDialog) =>
      isWanted() && dialog.show(resultId, onClosed, culinaryRewards, isNewDiscovery);
    const failureLog = `[MergeSuccessDialog] 构建合成成功界面失败：${resultId}`;
    const isOpen = await openDialog(SUCCESS_DIALOG, this.board, show, { layer: 'mergeSuccess', failureLog });
    if (isOpen && isNewDiscovery) this.playSfx('sfx_merge_success_new');
    return isOpen;
  }

  private async createEffect(): Promise<MergeEffect | null> {
    const node = await GameUtil.createPrefabNode(EFFECT, this.board, BundleName.GameBundle, DIALOG_LAYERS.ordinary);
    return node?.getComponent(MergeEffect) ?? null;
  }
}
