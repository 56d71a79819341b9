import { engine, type GameNode, type Point, Sprite } from '@engine';
import { Texts } from '@loader/common/Texts';
import { BaseDialog } from '@loader/component/BaseDialog';
import { GameDataManager } from '@loader/data/GameDataManager';
import { MainSceneElementFilterMode } from '@loader/service/drawer/MainSceneViewData';
import type { TutorialHandleResult, TutorialReward } from '@loader/service/tutorial/TutorialHandleResult';
import type { TutorialEvent } from '@loader/service/tutorial/TutorialService';
import type { TutorialStepViewData } from '@loader/service/tutorial/TutorialStepViewData';
import type { BattleMain } from '../../prefab/battle/BattleMain';
import type { BattleMainSceneCallbacks } from '../../prefab/battle/BattleMainDependencies';
import { firstEmptySlot } from '../../prefab/battle/BoardSelection';
import type { BoardDrawer } from '../../prefab/battle/drawer/BoardDrawer';
import { type Announcer, addAnnouncer, removeAnnouncer } from '../../prefab/commPre/received/announcers';
import { TutorialGuideLayer } from '../../prefab/tutorialGuide/TutorialGuideLayer';
import { createFromPrefab } from '../createFromPrefab';
import type { MainScene } from '../MainScene';
import { createTutorialRewardDialogData } from './createTutorialRewardDialogData';
import { DrawerCardFinder } from './DrawerCardFinder';
import { elementOf, showTutorialStep } from './showTutorialStep';

const GUIDE = 'prefab/tutorialGuide/tutorialGuideLayer';
/** Pause before another try to show a step whose target is not there yet. */
const LOOK_AGAIN_SECONDS = 0.2;
const WRONG_INPUT_TEXT = '这一步要调奶茶，请放入：红茶、牛奶。其他原料先不要放。';

/**
 * Leads a new player through the first drinks. Every frame it compares what the screen shows with the step that the
 * player is at: a guide comes when nothing else wants attention, and goes when something does. So no dialog, merge or
 * lost event can leave the player in front of a guide that cannot be followed.
 */
export class MainSceneTutorial implements Announcer {
  readonly boardCallbacks: Partial<BattleMainSceneCallbacks> = {
    onMergeCompleted: async (resultId) => this.reportMerge(resultId),
    onIngredientFilterModeSelected: () => this.reportRecommendations(),
    canSelectIngredientForTutorial: (elementId, slotIds) =>
      this.scene.runtimeContext.canAddTutorialInput(elementId, slotIds),
    onIngredientTutorialSelectionRejected: () => this.explainFirstDrink(),
    onIngredientSelectedForTutorial: (elementId) => this.reportAdded(elementId),
    shouldBlockIngredientClickForTutorial: () => this.step?.requiredAction === 'long_press_element',
    isPriorityIngredientPurchase: () => this.step?.requiredAction === 'element_purchase',
    onIngredientPurchased: (elementId) => this.report({ event: 'element_purchased', elementId }),
    onIngredientDetailOpened: (elementId) => this.report({ event: 'long_press_element', elementId }),
  };

  private step: TutorialStepViewData | null = null;
  /** Paid, but not shown yet. */
  private readonly rewards: TutorialReward[] = [];
  private guide: TutorialGuideLayer | null = null;
  /** The drawer card that the guide points at. */
  private shownCard: GameNode | null = null;
  /** The player has read this step's dialog and now does what it says. */
  private readStepId = '';
  private lookAgainAt = 0;
  /** The element that the guide has sent to its slot is on its way: guide and guard stay as they are. */
  private isSending = false;
  private lastResultId = '';
  private readonly cards = new DrawerCardFinder(() => this.drawer);

  constructor(private readonly scene: MainScene) {}

  /** Once per scene, when the board stands. Settles when the first guide may be seen. */
  async initializeTutorialFlow(): Promise<void> {
    const { scene } = this;
    const context = scene.runtimeContext;
    this.attempt('start', () => context.initializeTutorial());
    this.goTo(context.getCurrentTutorialStep());
    if (!this.step) return;
    const guide = await createFromPrefab(GUIDE, TutorialGuideLayer, scene);
    if (scene.isDisposed) return;
    if (guide) scene.comLayer.addChild(guide.node);
    this.guide = guide;
    addAnnouncer(this);
    scene.schedule(this.follow);
  }

  dispose(): void {
    removeAnnouncer(this);
  }

  isAnnouncing(currencyId: string): boolean {
    return this.rewards.some(({ items }) => items.some(({ id }) => id === currencyId));
  }

  /** Its dialog knows. */
  originOf(): null {
    return null;
  }

  /** Common dialogs then go to the layer of the guide. */
  hasActiveTutorialSession(): boolean {
    return this.step !== null;
  }

  // ---------- what the screen shows ----------

  private readonly follow = (): void => {
    const { guide, rewards, scene } = this;
    const board = scene.battleMain;
    if (!board) return;
    this.isSending &&= board.isMergeInteractionLocked();
    if (this.isSending) return;
    if (this.isSomethingElseShown(board)) this.hideGuide();
    else if (rewards.length > 0) this.showRewards();
    else if (!this.step) this.finish();
    else if (guide?.isShown) {
      if (this.shownCard && !this.cards.isStillThere(this.shownCard)) this.hideGuide();
    } else if (engine.clock.frameTime >= this.lookAgainAt) {
      this.lookAgainAt = engine.clock.frameTime + LOOK_AGAIN_SECONDS;
      this.attempt('guide', () => this.showNextStep(board));
    }
  };

  private get drawer(): BoardDrawer | null {
    return this.scene.battleMain?.ingredientDrawerLayerComponent ?? null;
  }

  private isSomethingElseShown(board: BattleMain): boolean {
    const { commonDialogs, comLayer, dialogLayer, rewardDialogs } = this.scene;
    return (
      !board.node.active ||
      // Looking for the next step may save.
      GameDataManager.instance.isWaitingForRestart() ||
      board.isMergeInteractionLocked() ||
      rewardDialogs.isBusy ||
      commonDialogs.isBusy ||
      [board.node, dialogLayer, comLayer].some(holdsDialog)
    );
  }

  private hideGuide(): void {
    if (this.guide?.isShown) this.guide.hide();
    this.shownCard = null;
  }

  private showRewards(): void {
    const data = createTutorialRewardDialogData(this.rewards.splice(0));
    if (data) void this.scene.rewardDialogs.enqueueGetItemDialog(data);
  }

  /** Shows what to do next, after a look at what the player owns already and what lies in the slots. */
  private showNextStep(board: BattleMain): void {
    const context = this.scene.runtimeContext;
    this.apply(context.recoverTutorialFromRuntimeState());
    this.reportRecommendations();
    if (this.rewards.length > 0) return;
    this.tidySlots(board);
    const { guide, step } = this;
    if (!guide || !step || step.stepId === this.readStepId) return;
    const elementId = elementOf(step);
    const target = elementId ? this.cards.find(elementId) : this.otherTarget(board, step);
    if (elementId && !target) return;
    const isShown = showTutorialStep(guide, step, target?.activeInHierarchy ? target : null, board, {
      addElement: (from) => this.addElement(board, elementId, from),
      startMerge: () => {
        // The button itself hears nothing of the tap.
        context.playUiSound('ui_button_primary');
        board.requestMerge();
      },
      answerDialog: () => this.answerDialog(step),
      skip: () => this.attempt('skip', () => this.apply(context.skipCurrentTutorialStep())),
    });
    if (isShown && elementId) this.shownCard = target;
  }

  /** What is said about a new element is said beside its card, when that is in sight. */
  private otherTarget(board: BattleMain, { requiredAction, targetComponent }: TutorialStepViewData): GameNode | null {
    if (requiredAction !== 'tap_confirm') return board.getTutorialTargetNode(targetComponent);
    // The drawer has waited for the merge to end.
    board.refreshImmediately();
    const { drawer } = this;
    if (!drawer?.isElementTargetReady(this.lastResultId)) return null;
    return drawer.getElementTargetNode(this.lastResultId, 'item');
  }

  private tidySlots(board: BattleMain): void {
    const context = this.scene.runtimeContext;
    const { changed, foreignSlotIndexes } = context.alignTutorialWithSlots(board.getSelectedInputIds());
    for (const slotIndex of foreignSlotIndexes) board.removeSelectedAt(slotIndex);
    if (foreignSlotIndexes.length > 0) board.requestRefresh();
    if (changed) this.goTo(context.getCurrentTutorialStep());
  }

  private finish(): void {
    // The guide has asked for the recommendations, which hide what can be bought.
    if (this.drawer?.isFilterModeActive(MainSceneElementFilterMode.Recommend)) this.drawer.showAllElements();
    this.scene.unschedule(this.follow);
    this.dispose();
    this.guide?.node.destroy();
    this.guide = null;
  }

  // ---------- what the player does ----------

  private addElement(board: BattleMain, elementId: string, from?: Point): void {
    if (board.isMergeInteractionLocked()) return;
    const context = this.scene.runtimeContext;
    const slotIndex = firstEmptySlot(board.getSelectedInputIds());
    const icon = this.drawer?.getElementTargetNode(elementId);
    context.playUiSound('ui_pick_element');
    if (!icon || !board.selectElement(elementId)) {
      board.requestRefresh();
      return;
    }
    context.consumeNewElementBadge(elementId);
    const spriteFrame = icon.getComponentInChildren(Sprite)?.spriteFrame ?? null;
    const picked = { element: { id: elementId }, spriteFrame, sourceWorldPosition: from ?? icon.worldPosition() };
    this.isSending = true;
    board.playSelectedElementAdded(picked, slotIndex, () => {
      this.hideGuide();
      board.requestRefresh();
      this.reportAdded(elementId);
    });
  }

  private answerDialog({ stepId, requiredAction }: TutorialStepViewData): void {
    if (requiredAction === 'tap_continue') this.report({ event: 'tap_continue' });
    else if (requiredAction === 'tap_confirm') this.report({ event: 'unlock_popup_confirmed' });
    else {
      this.readStepId = stepId;
      this.hideGuide();
    }
  }

  private explainFirstDrink(): void {
    const { commonDialogs } = this.scene;
    if (commonDialogs.isBusy) return;
    void commonDialogs.openTopPriorityDialog({
      content: WRONG_INPUT_TEXT,
      closeButtonVisible: false,
      maskCloseEnabled: false,
      leftButton: { visible: false },
      rightButton: { text: Texts.mainScene.dialogConfirm, closeOnClick: true },
    });
  }

  // ---------- progress ----------

  private reportAdded(elementId: string): void {
    this.report({ event: 'element_added_to_slot', elementId });
  }

  private reportMerge(resultId: string): void {
    this.lastResultId = resultId;
    this.report({ event: 'merge_completed', resultId });
    const isDish = this.scene.runtimeContext.getElementConfig(resultId)?.category === 'dish';
    if (isDish) this.report({ event: 'discover_any_dish', resultId });
  }

  private reportRecommendations(): void {
    const isMeant = this.step?.requiredAction === 'select_recommend_tab';
    const isActive = this.drawer?.isFilterModeActive(MainSceneElementFilterMode.Recommend);
    if (isMeant && isActive) this.report({ event: 'recommend_tab_selected' });
  }

  private report(event: TutorialEvent): void {
    if (this.step) this.attempt(event.event, () => this.apply(this.scene.runtimeContext.handleTutorialEvent(event)));
  }

  private apply({ changed, rewards, currentStep }: TutorialHandleResult): void {
    if (!changed) return;
    this.rewards.push(...rewards);
    this.goTo(currentStep);
  }

  private goTo(step: TutorialStepViewData | null): void {
    const board = this.scene.battleMain;
    this.step = step;
    this.lookAgainAt = 0;
    this.hideGuide();
    this.drawer?.setTutorialRecommendedElement(step?.requiredAction === 'element_purchase' ? elementOf(step) : '');
    // Steps open the tasks, and the last ones point at them.
    board?.refreshTaskEntry();
    board?.refreshImmediately();
  }

  /** Progress that cannot be saved has not been made; the step is offered again. */
  private attempt(action: string, run: () => void): void {
    try {
      run();
    } catch (error) {
      this.scene.runtimeContext.getLogger('Tutorial').warn('tutorial progress could not be saved', { action, error });
    }
  }
}

const holdsDialog = (layer: GameNode) =>
  layer.children.some((child) => child.activeInHierarchy && child.getComponent(BaseDialog) !== null);
