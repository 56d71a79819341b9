import { AppRuntime } from '@loader/app/AppRuntime';
import type { ConfigRuntime } from '@loader/config/ConfigRuntime';
import type { ElementRow } from '@loader/config/ConfigTypes';
import { resolveNewBadgeKeepCount } from '@loader/config/newBadgeKeepCount';
import { GameDataManager } from '@loader/data/GameDataManager';
import type { DebugLogger } from '@loader/debug/DebugLogger';
import { EventManager } from '@loader/event/EventManager';
import type { MergeFailedPayload } from '@loader/event/EventPayloadMap';
import { GameEvent } from '@loader/event/GameEvent';
import type { MainSceneRuntimeState } from '@loader/service/drawer/MainSceneRuntimeState';
import { MainSceneViewDataBuilder } from '@loader/service/drawer/MainSceneViewDataBuilder';
import type { ElementActionResult } from '@loader/service/element/ElementActionResult';
import { ElementDetailQueryService } from '@loader/service/element/ElementDetailQueryService';
import type { ElementDetailView, ElementRecipeView } from '@loader/service/element/ElementDetailView';
import { ElementUnlockService } from '@loader/service/element/ElementUnlockService';
import { DiscountedPurchaseQuotes, getCulinaryPurchaseQuote } from '@loader/service/element/purchaseQuote';
import { type HintRequestResult, HintRequestService } from '@loader/service/failure/HintRequestService';
import {
  type MergeFailureFeedback,
  MergeFailureFeedbackService,
} from '@loader/service/failure/MergeFailureFeedbackService';
import { MergePipeline } from '@loader/service/merge/MergePipeline';
import { MergeService } from '@loader/service/merge/MergeService';
import { type MergePreview, previewMerge } from '@loader/service/merge/previewMerge';
import { RecipeQueryService } from '@loader/service/merge/RecipeQueryService';
import { taskRuntimeService } from '@loader/service/task/TaskRuntimeService';
import type { TaskItemData, TaskViewData } from '@loader/service/task/TaskViewData';
import { findTaskRelatedElementIds } from '@loader/service/task/taskRelatedElements';
import { canAddFirstDishInput } from '@loader/service/tutorial/firstDishInputs';
import type { TutorialHandleResult } from '@loader/service/tutorial/TutorialHandleResult';
import {
  type TutorialEvent,
  TutorialService,
  type TutorialSlotAlignment,
} from '@loader/service/tutorial/TutorialService';
import type { TutorialStepViewData } from '@loader/service/tutorial/TutorialStepViewData';
import { toTutorialStepViewData } from '@loader/service/tutorial/TutorialStepViewData';
import type { BattleMainRules } from '../prefab/battle/BattleMainDependencies';

/** Joins the main scene and its board to the rules. Services are made per call and keep nothing of the game. */
export class MainSceneRuntimeContext {
  readonly events = EventManager;

  /** Also gives the player what the tables grant to everybody by now. */
  createBattleMainDependencies(): BattleMainRules {
    const { config } = this;
    const { gameplayConfigRepo } = config;
    const hasNewDefaults = this.data.applyConfiguredEconomyDefaults(
      gameplayConfigRepo.getInitialCurrencies(),
      gameplayConfigRepo.getInitialEnergyAmount(),
    );
    if (!this.grantStartingElements() && hasNewDefaults) this.data.runUnplayed(() => this.data.savePlayerState());

    const quotes = new DiscountedPurchaseQuotes(config.elementConfigRepo);
    const viewDataBuilder = new MainSceneViewDataBuilder(config);
    const mergeService = new MergeService(config, this.data, this.events, () =>
      this.prepareDailyState('failed to reset daily task state'),
    );
    const mergePipeline = new MergePipeline(
      mergeService,
      GameDataManager.instance,
      AppRuntime.getDebugRuntime().logger,
    );
    return {
      buildViewData: (state) => viewDataBuilder.build(state),
      getRuntimeState: () => {
        // A reset that goes on without a restart has taken them away.
        this.grantStartingElements();
        return this.getRuntimeState(quotes);
      },
      executeMerge: (elementIds) => mergePipeline.execute(elementIds),
      getElementDetail: (elementId) => this.getElementDetail(elementId),
      getElementSourceRecipeHint: (elementId) => this.getElementSourceRecipeHint(elementId),
      canUseElementInMerge: (elementId) => this.unlocks().canUseInMerge(elementId),
      purchaseLockedElement: (elementId) => this.unlocks().purchaseLockedElement(elementId),
      revealLockedElement: (elementId) => this.revealLockedElement(elementId),
      isRecipeInputRevealed: (recipeId, elementId) => this.unlocks().isRecipeInputRevealed(recipeId, elementId),
      revealRecipeInput: (recipeId, elementId) => this.unlocks().revealRecipeInput(recipeId, elementId),
      previewMerge: (elementIds) => this.previewMergeRecipe(elementIds),
      buildTaskDialogViewData: () => this.buildTaskDialogViewData(),
      isTaskEntryUnlocked: () => this.isTaskEntryUnlocked(),
      logger: this.getLogger('MainScene'),
    };
  }

  /** Answers whether any was missing; then the player's state has been saved with them. */
  private grantStartingElements(): boolean {
    const wasMissing = this.unlocks().unlockConfiguredInitialElements().length > 0;
    if (wasMissing) this.data.runUnplayed(() => this.data.savePlayerStateAndDiscovery());
    return wasMissing;
  }

  /** Moves the daily tasks and counters to today; a failure is only logged. */
  async prepareDailyRuntimeState(): Promise<void> {
    this.prepareDailyState('failed to prepare daily runtime state');
  }

  getLogger(area: string): DebugLogger {
    return AppRuntime.getDebugRuntime().logger.child(area);
  }

  prepareEffects(): void {
    AppRuntime.getAudioRuntime().audioManager.prepareEffects();
  }

  playUiSound(soundId: string): void {
    AppRuntime.getAudioRuntime().audioManager.playUi(soundId);
  }

  playSfx(soundId: string): void {
    AppRuntime.getAudioRuntime().audioManager.playSfx(soundId);
  }

  playBgm(soundId: string): void {
    AppRuntime.getAudioRuntime().audioManager.playBgm(soundId);
  }

  emitMainSceneReady(): void {
    this.events.emit(GameEvent.SCENE_MAIN_READY, {});
  }

  getElementConfig(elementId: string): ElementRow | undefined {
    return this.config.elementConfigRepo.getById(elementId.trim());
  }

  revealLockedElement(elementId: string): ElementActionResult {
    return this.unlocks().revealLockedElement(elementId);
  }

  /** With the price of today in place of the list price. */
  getElementDetail(elementId: string): ElementDetailView | undefined {
    const { discoveredRecipeIds } = this.data.playerStateModel.getSnapshot();
    const detail = new ElementDetailQueryService(this.config).build(elementId, discoveredRecipeIds);
    if (!detail?.isPurchasable) return detail;
    const { costAmount } = getCulinaryPurchaseQuote(detail.purchasePrice, detail.elementId);
    const sourceHintText = detail.sourceHintText.replace(String(detail.purchasePrice), String(costAmount));
    return { ...detail, purchasePrice: costAmount, sourceHintText };
  }

  getElementSourceRecipeHint(elementId: string): ElementRecipeView | undefined {
    return new ElementDetailQueryService(this.config).buildSourceRecipeHint(elementId);
  }

  buildMergeFailureFeedback(failure: MergeFailedPayload): MergeFailureFeedback {
    const { gameplayConfigRepo, recipeConfigRepo, elementConfigRepo } = this.config;
    return new MergeFailureFeedbackService(gameplayConfigRepo, recipeConfigRepo, elementConfigRepo).build(failure);
  }

  requestHint(inputs: readonly string[], failHintGroup: string): HintRequestResult {
    const { gameplayConfigRepo, recipeConfigRepo } = this.config;
    const recipeQuery = new RecipeQueryService(recipeConfigRepo);
    const service = new HintRequestService(gameplayConfigRepo, recipeQuery, this.data.playerStateModel, this.data);
    return service.request({ inputs, failHintGroup });
  }

  previewMergeRecipe(elementIds: readonly string[]): MergePreview | null {
    return previewMerge(this.config, this.data, elementIds);
  }

  buildTaskDialogViewData(): TaskViewData {
    return taskRuntimeService.buildViewData();
  }

  isTaskEntryUnlocked(): boolean {
    return taskRuntimeService.isTaskEntryUnlocked();
  }

  /** What the guide puts right by itself follows from what has been played, and is no play of its own. */
  initializeTutorial(): void {
    this.data.runUnplayed(() => this.tutorial().initialize());
  }

  getCurrentTutorialStep(): TutorialStepViewData | null {
    return toTutorialStepViewData(this.tutorial().getCurrentStep());
  }

  handleTutorialEvent(event: TutorialEvent): TutorialHandleResult {
    return this.tutorial().handleEvent(event);
  }

  recoverTutorialFromRuntimeState(): TutorialHandleResult {
    return this.data.runUnplayed(() => this.tutorial().recoverFromRuntimeState());
  }

  skipCurrentTutorialStep(): TutorialHandleResult {
    return this.tutorial().skipCurrentStep();
  }

  /** To be asked before a guided add or merge step is shown: see `TutorialService.alignWithSlots`. */
  alignTutorialWithSlots(selectedInputIds: readonly string[]): TutorialSlotAlignment {
    return this.tutorial().alignWithSlots(selectedInputIds);
  }

  /** While the tutorial asks for the first drink, nothing else may go into the slots. */
  canAddTutorialInput(elementId: string, selectedInputIds: readonly string[]): boolean {
    const isFirstDrink = this.getCurrentTutorialStep()?.requiredAction === 'discover_any_dish';
    return !isFirstDrink || canAddFirstDishInput(this.config, elementId, selectedInputIds);
  }

  /** One showing of a new element's badge less; a failing save is only logged. */
  consumeNewElementBadge(elementId: string): void {
    const { playerStateModel } = this.data;
    const id = elementId.trim();
    if (!playerStateModel.getSnapshot().newElementIds.includes(id)) return;
    try {
      playerStateModel.consumeNewElementBadgeDisplay(id, resolveNewBadgeKeepCount(this.config, id));
      this.data.savePlayerState();
    } catch (error) {
      this.getLogger('NewElementBadge').warn('failed to clear new element badge', { elementId: id, error });
    }
  }

  private getRuntimeState(quotes: DiscountedPurchaseQuotes): MainSceneRuntimeState {
    const player = this.data.playerStateModel.getSnapshot();
    const discoveredIds = this.data.discoveryModel.getSnapshot();
    const taskView = this.buildTaskDialogViewData();
    const tasks = taskView.categories.flatMap((category) => category.tasks);
    return {
      discoveredIds,
      discoveredRecipeIds: player.discoveredRecipeIds,
      recentElementIds: player.recentElementIds,
      elementUseCounts: player.elementUseCounts,
      favoriteElementIds: player.favoriteElementIds,
      newElementIds: player.newElementIds,
      revealedLockedElementIds: player.revealedLockedElementIds,
      exhaustedElementIds: player.exhaustedElementIds,
      taskRelatedElementIds: this.findTaskRelatedElementIds(tasks, discoveredIds),
      trackingTaskId: taskView.trackingTask?.id ?? '',
      trackingTaskComplete: taskView.trackingTask?.isComplete ?? false,
      trackingTaskClaimed: taskView.trackingTask?.isClaimed ?? false,
      visibleTaskIds: [...new Set(tasks.map((task) => task.id))],
      sortingModeId: player.sortingModeId,
      purchaseQuotesById: quotes.get(discoveredIds),
    };
  }

  private findTaskRelatedElementIds(tasks: readonly TaskItemData[], discoveredIds: readonly string[]): string[] {
    if (!this.isTaskEntryUnlocked()) return [];
    const open = tasks.filter((task) => !task.isComplete && !task.isClaimed).map((task) => task.id);
    return findTaskRelatedElementIds(this.config, new Set(open), new Set(discoveredIds));
  }

  private prepareDailyState(failureMessage: string): void {
    try {
      taskRuntimeService.prepareDailyState();
    } catch (error) {
      this.getLogger('TaskDailyReset').warn(failureMessage, { error });
    }
  }

  private get config(): ConfigRuntime {
    return AppRuntime.getConfigRuntime();
  }

  private get data(): GameDataManager {
    return GameDataManager.instance;
  }

  private unlocks(): ElementUnlockService {
    return new ElementUnlockService(this.config, this.data);
  }

  private tutorial(): TutorialService {
    return new TutorialService(this.config, this.data);
  }
}

export function createMainSceneRuntimeContext(): MainSceneRuntimeContext {
  return new MainSceneRuntimeContext();
}
