import { Component, engine, type GameNode, type Label } from '@engine';
import { describeFailure, isStoreFull } from '@loader/boot/describeFailure';
import { restartOnTap } from '@loader/boot/restartOnTap';
import { PlatformManager } from '@loader/channel/PlatformManager';
import { clamp } from '@loader/common/clamp';
import { formatText } from '@loader/common/formatText';
import { Texts } from '@loader/common/Texts';
import { toErrorMessage } from '@loader/common/toErrorMessage';
import type { ElementRevealRequest } from '@loader/event/DialogRequests';
import { GameEvent } from '@loader/event/GameEvent';
import { componentOf } from '@loader/kit';
import { BundleName } from '@loader/resource/BundleName';
import resourceManager from '@loader/resource/ResourceManager';
import { syncAmbientAudioForAtmosphere } from '@loader/service/ambience/ambientSound';
import type { ElementActionResult } from '@loader/service/element/ElementActionResult';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import GameUtil from '@loader/util/GameUtil';
import { BattleMain } from '../prefab/battle/BattleMain';
import type { BattleMainRules, BattleMainSceneCallbacks } from '../prefab/battle/BattleMainDependencies';
import { addDebugEntry } from './addDebugEntry';
import { CommonDialogs } from './CommonDialogs';
import { CulinaryFlows } from './CulinaryFlows';
import { fetchBarScenery } from './fetchBarScenery';
import { createMainSceneRuntimeContext } from './MainSceneRuntimeContext';
import { MergeFailures } from './MergeFailures';
import type { PlayerDataSync } from './PlayerDataSync';
import { RewardDialogs } from './RewardDialogs';
import type { SceneStage } from './SceneStage';
import { SceneTips } from './SceneTips';
import { MainSceneTutorial } from './tutorial/MainSceneTutorial';

/** Each slot has its own note, "ui_pick_slot_1" to this one. */
const LAST_SLOT_SOUND = 4;

/** Hosts the whole game screen: the board, and above it everything that the rest of the game asks for on the bus. */
export class MainScene extends Component implements SceneStage {
  /** Reads "loading" until the board stands, or why it never will. */
  label!: Label;
  /** Goes on with the loading screen until the board covers it. */
  backdrop!: GameNode;
  dialogLayer!: GameNode;
  comLayer!: GameNode;
  playerDataSync!: PlayerDataSync;

  battleMain: BattleMain | null = null;
  readonly tutorial = new MainSceneTutorial(this);
  isDisposed = false;
  readonly runtimeContext = createMainSceneRuntimeContext();
  readonly tips = new SceneTips(this);
  readonly rewardDialogs: RewardDialogs = new RewardDialogs(
    this,
    () => this.commonDialogs.isTopPriorityDialogShowing,
    (soundId) => this.runtimeContext.playSfx(soundId),
  );
  readonly commonDialogs = new CommonDialogs(this, () => this.rewardDialogs.showNextGetItemDialog());
  private readonly culinaryFlows = new CulinaryFlows(this);
  private readonly mergeFailures = new MergeFailures(this, this.runtimeContext);

  override onLoad(): void {
    this.playerDataSync.showTip = (text) => this.tips.showTip(text);
    reportFeedLaunch();
    this.initializeSceneAsync().catch((error) => {
      engine.log.error('[MainScene] initialization failed', error);
      if (!this.isDisposed) this.showInitializationHint(error);
    });
  }

  override onDestroy(): void {
    this.isDisposed = true;
    this.runtimeContext.events.targetOff(this);
    this.rewardDialogs.dispose();
    this.tutorial.dispose();
    resourceManager.destroyPrefab(this.node);
  }

  // ---------- start ----------

  private async initializeSceneAsync(): Promise<void> {
    const { runtimeContext } = this;
    // The board has things to say as soon as it stands.
    this.registerRuntimeEvents();
    const rules = runtimeContext.createBattleMainDependencies();
    await Promise.all([runtimeContext.prepareDailyRuntimeState(), fetchBarScenery(this.node)]);
    if (this.isDisposed) return;
    await this.loadBattleMain(rules);
    if (this.isDisposed) return;
    await this.tutorial.initializeTutorialFlow();
    if (this.isDisposed) return;
    await this.culinaryFlows.tryShowPendingCulinaryFlow();
    if (this.isDisposed) return;
    this.playMainBgm();
    runtimeContext.emitMainSceneReady();
    await this.playerDataSync.begin();
  }

  private async loadBattleMain(rules: BattleMainRules): Promise<void> {
    const node = await GameUtil.createPrefabNode('prefab/battle/battleMain', this.dialogLayer, BundleName.GameBundle);
    if (this.isDisposed) return;
    if (!node) throw new Error('吧台加载失败');
    const board = componentOf(node, BattleMain);
    board.initialize({ ...rules, ...this.createBoardCallbacks() });
    const missingPaths = board.getMissingBindingPaths();
    if (missingPaths.length > 0) rules.logger.warn('battle main prefab has missing bindings', { missingPaths });
    this.battleMain = board;
    addDebugEntry(node, this.dialogLayer);
    this.backdrop.destroy();
    this.label.node.active = false;
  }

  private createBoardCallbacks(): Partial<BattleMainSceneCallbacks> {
    const playUi = (soundId: string) => this.runtimeContext.playUiSound(soundId);
    return {
      ...this.tutorial.boardCallbacks,
      onCulinaryEncounterRequested: (rewards) => void this.culinaryFlows.tryShowPendingCulinaryFlow(rewards),
      isDialogComing: () => this.culinaryFlows.isBusy || this.rewardDialogs.isBusy,
      showTip: (text) => this.tips.showTip(text),
      playSfx: (soundId) => this.runtimeContext.playSfx(soundId),
      playIngredientClickSound: () => playUi('ui_chip_toggle'),
      playIngredientSelectSound: (slotIndex) => {
        playUi(`ui_pick_slot_${clamp(slotIndex + 1, 1, LAST_SLOT_SOUND)}`);
      },
      playCupPokeSound: () => playUi('ui_cup_poke'),
    };
  }

  private playMainBgm(): void {
    try {
      this.runtimeContext.playBgm('music/bgm');
      syncAmbientAudioForAtmosphere(true);
      this.runtimeContext.prepareEffects();
    } catch (error) {
      this.runtimeContext.getLogger('MainSceneAudio').warn('failed to play main bgm', { error });
    }
  }

  private showInitializationHint(error: unknown): void {
    const { label } = this;
    if (isStoreFull(error)) {
      const { status, hint } = describeFailure(error);
      Object.assign(label, { string: `${status}\n${hint}`, fontSize: 40, lineHeight: 56 });
    } else {
      const reason = toErrorMessage(error ?? 'unknown error');
      Object.assign(label, { string: formatText(Texts.mainScene.initFailed, reason), fontSize: 30, lineHeight: 38 });
    }
    label.node.active = true;
    // With a board the player may try to go on.
    restartOnTap(this.battleMain ? label.node : this.dialogLayer);
  }

  // ---------- requests from the rest of the game ----------

  private registerRuntimeEvents(): void {
    const { events } = this.runtimeContext;
    events.on(
      GameEvent.UI_GET_ITEM_DIALOG_REQUESTED,
      ({ data, onClosed, topPriority }) => {
        void this.rewardDialogs.enqueueGetItemDialog(data, onClosed, topPriority);
      },
      this,
    );
    events.on(
      GameEvent.UI_COMMON_DIALOG_REQUESTED,
      ({ data, onClosed }) => void this.commonDialogs.openCommonDialog(data, onClosed),
      this,
    );
    events.on(
      GameEvent.UI_TOP_PRIORITY_DIALOG_REQUESTED,
      ({ data, onClosed }) => void this.commonDialogs.openTopPriorityDialog(data, onClosed),
      this,
    );
    events.on(GameEvent.UI_TIP_REQUESTED, (request) => this.tips.showGlobalTip(request), this);
    events.on(GameEvent.ELEMENT_REVEAL_REQUESTED, this.handleElementRevealRequested, this);
    events.on(GameEvent.FOOD_STREET_MAIN_SHOWN, () => this.setBoardActive(false), this);
    events.on(GameEvent.FOOD_STREET_MAIN_CLOSING, () => this.setBoardActive(true), this);
    events.on(GameEvent.MERGE_FAILED, (failure) => this.mergeFailures.handleMergeFailed(failure), this);
  }

  private handleElementRevealRequested({ elementId, onCompleted }: ElementRevealRequest): void {
    onCompleted?.(this.revealElement(elementId.trim()));
  }

  private revealElement(elementId: string): ElementActionResult {
    if (!elementId) return { ok: false, reason: 'invalid_element', elementId };
    try {
      return this.runtimeContext.revealLockedElement(elementId);
    } catch (error) {
      engine.log.error('[MainScene] 锁定元素揭示请求失败', error);
      return { ok: false, reason: 'runtime_unavailable', elementId };
    }
  }

  /** Nothing of the board is seen behind the food street. */
  private setBoardActive(isActive: boolean): void {
    if (this.battleMain?.isValid) this.battleMain.node.active = isActive;
  }
}

/** Some channels count launches that come straight from their feed. */
function reportFeedLaunch(): void {
  const { platform } = PlatformManager.instance;
  if (!platform.hasMethod('checkDouYinTuiJinLiuScene')) return;
  platform.callUnique('checkDouYinTuiJinLiuScene', SystemTimeManager.getNowSec(), platform.getUserId());
}
