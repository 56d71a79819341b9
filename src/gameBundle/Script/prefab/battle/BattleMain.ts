import { Component, engine, type GameNode, type Point, type RichText } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import { DEFAULT_SLOT_COUNT, SMALLEST_RECIPE } from '@loader/config/recipeSize';
import { GameDataManager } from '@loader/data/GameDataManager';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { componentOf } from '@loader/kit';
import resourceManager from '@loader/resource/ResourceManager';
import type { MainSceneViewData } from '@loader/service/drawer/MainSceneViewData';
import type { MergeResult } from '@loader/service/merge/MergeResult';
import { type Announcer, addAnnouncer, removeAnnouncer } from '../commPre/received/announcers';
import type { BarFeature } from './BarFeature';
import type { BattleMainDependencies } from './BattleMainDependencies';
import { BoardSelection } from './BoardSelection';
import { createDrawerCallbacks, createMergeLayerFunctions } from './boardCallbacks';
import type { CatCompanion } from './cat/CatCompanion';
import { createBarFeatures } from './createBarFeatures';
import type { BoardDrawer, FlyingElement } from './drawer/BoardDrawer';
import type { LeftShortcutLayer } from './entrances/LeftShortcutLayer';
import type { RightShortcutLayer } from './entrances/RightShortcutLayer';
import { isBoardCovered } from './isBoardCovered';
import { layOutBoard } from './layOutBoard';
import type { BoardMergeLayer } from './merge/BoardMergeLayer';
import { TaskTip } from './taskTip/TaskTip';
import type { TopStatusLayer } from './topStatus/TopStatusLayer';

const DATA_EVENTS = [
  GameEvent.STORAGE_PLAYER_STATE_SAVED,
  GameEvent.DISCOVERY_UPDATED,
  GameEvent.TIME_DAILY_REFRESHED,
  GameEvent.TASK_VIEW_UPDATED,
  // An advisor's seat changes prices.
  GameEvent.BAR_JOURNAL_UPDATED,
];

/**
 * The bar board: joins its parts to each other and to the rules, keeps what lies in the merge slots, and shows the
 * player's state again whenever it has changed.
 */
export class BattleMain extends Component implements Announcer {
  backgroundBase!: GameNode;
  /** The counter with the cup; its origin is the board's. */
  kitchenRenderings!: GameNode;
  topStatusLayer!: TopStatusLayer;
  rightShortcutLayerComponent!: RightShortcutLayer;
  leftShortcutLayerComponent!: LeftShortcutLayer;
  mergeLayerComponent!: BoardMergeLayer;
  ingredientDrawerLayerComponent!: BoardDrawer;
  taskNode!: GameNode;
  taskLab!: RichText;
  shopCatCompanion!: CatCompanion;
  barJournalEntryNode!: GameNode;
  todayBoardEntryNode!: GameNode;
  openingGiftEntryNode!: GameNode;
  legacyGiftEntryNode!: GameNode;

  private dependencies: BattleMainDependencies | null = null;
  private readonly selection = new BoardSelection();
  private taskTip: TaskTip | null = null;
  private features: BarFeature[] = [];
  private isMerging = false;
  /** What the last merge brought, until everything of it has been shown. */
  private lastMerge: MergeResult | null = null;
  private isRefreshDue = false;
  /** The scene as it was shown last. */
  private viewData: MainSceneViewData | null = null;

  // ---------- set-up ----------

  initialize(dependencies: BattleMainDependencies): void {
    this.dependencies = dependencies;
    const { node } = this;
    this.layOut();
    node.on('screenchanged', this.layOut, this);
    this.topStatusLayer.initialize(node);
    addAnnouncer(this);
    this.rightShortcutLayerComponent.initialize(node, componentOf(this.taskNode, BaseButton));
    this.leftShortcutLayerComponent.initialize(node);
    this.setUpTaskTip();
    this.mergeLayerComponent.initialize(node, createMergeLayerFunctions(this, dependencies));
    this.ingredientDrawerLayerComponent.initialize(node, createDrawerCallbacks(this, dependencies));
    this.features = createBarFeatures(this, dependencies);
    this.tellFeatures((feature) => feature.mount?.());
    this.tellFeatures((feature) => feature.layOut?.(node.height));
    this.listen();
    this.refreshImmediately();
  }

  getMissingBindingPaths(): string[] {
    const bindings = {
      BackgroundBase: this.backgroundBase,
      TopStatusLayer: this.topStatusLayer,
      RightShortcutLayer: this.rightShortcutLayerComponent,
      LeftShortcutLayer: this.leftShortcutLayerComponent,
      MergeLayerComponent: this.mergeLayerComponent,
      IngredientDrawerLayerComponent: this.ingredientDrawerLayerComponent,
      TaskNode: this.taskNode,
      TaskLab: this.taskLab,
    };
    return Object.entries(bindings).flatMap(([name, binding]) => (binding.isValid ? [] : [name]));
  }

  override onEnable(): void {
    this.requestRefresh();
  }

  override update(seconds: number): void {
    for (const feature of this.features) feature.tick?.(seconds);
  }

  override onDestroy(): void {
    EventManager.targetOff(this);
    removeAnnouncer(this);
    this.tellFeatures((feature) => feature.destroy?.());
    this.features = [];
    this.dependencies = null;
    resourceManager.destroyPrefab(this.node);
  }

  private setUpTaskTip(): void {
    this.taskTip = this.taskNode.addComponent(TaskTip, {
      text: this.taskLab,
      isCovered: () => this.isTaskFeedbackBlocked(),
      getTaskButton: () => this.getTutorialTargetNode('task'),
    });
  }

  private layOut(): void {
    const { y: below, height } = engine.view.safeArea();
    const above = engine.view.visibleSize().height - below - height;
    layOutBoard(this.node, this.node.height, { above, below });
    this.tellFeatures((feature) => feature.layOut?.(this.node.height));
  }

  private listen(): void {
    EventManager.targetOff(this);
    EventManager.on(GameEvent.STORAGE_PLAYER_STATE_LOADED, this.handlePlayerLoaded, this);
    for (const name of DATA_EVENTS) EventManager.on(name, this.requestRefresh, this);
  }

  private handlePlayerLoaded(): void {
    this.taskTip?.reset();
    this.requestRefresh();
  }

  // ---------- refresh ----------

  /** Shows the player's state in the next frame, however often it is asked. */
  requestRefresh(): void {
    if (!this.dependencies || this.isRefreshDue) return;
    this.isRefreshDue = true;
    this.scheduleOnce(this.refreshImmediately);
  }

  refreshImmediately(): void {
    this.isRefreshDue = false;
    this.unschedule(this.refreshImmediately);
    const rules = this.findRules();
    // A merge is shown to its end first; the merge layer asks for a refresh then.
    if (rules && !this.isMergePresentationActive()) this.refreshView(rules);
  }

  /** Null while the board must not look at the player's state, which may save it. */
  private findRules(): BattleMainDependencies | null {
    return GameDataManager.instance.isWaitingForRestart() ? null : this.dependencies;
  }

  private refreshView(rules: BattleMainDependencies): void {
    this.refreshDrawer();
    this.taskTip?.refresh(rules.isTaskEntryUnlocked() ? rules.buildTaskDialogViewData() : null);
    this.mergeLayerComponent.refresh();
    this.tellFeatures((feature) => feature.refresh?.());
  }

  refreshDrawer(): void {
    const rules = this.findRules();
    if (!rules) return;
    const selectedInputIds = this.selection.slotIds;
    const scene = rules.buildViewData({ ...rules.getRuntimeState(), selectedInputIds });
    this.viewData = scene;
    this.ingredientDrawerLayerComponent.refresh({
      elements: scene.allElements,
      categories: scene.categories,
      sortingModes: scene.sortingModes,
      activeSortingModeId: scene.activeSortingModeId,
      selectedInputIds,
    });
  }

  refreshTaskEntry(): void {
    this.rightShortcutLayerComponent.refreshTaskEntry();
  }

  // ---------- the merge slots ----------

  getSelectedInputIds(): string[] {
    return this.selection.slotIds;
  }

  countSelectedInputs(): number {
    return this.selection.filledIds.length;
  }

  /** Two slots are filled and no merge runs. */
  get canMerge(): boolean {
    return !this.isMerging && this.countSelectedInputs() >= SMALLEST_RECIPE;
  }

  canUseElementInMerge(elementId: string): boolean {
    return elementId !== '' && (this.dependencies?.canUseElementInMerge(elementId) ?? false);
  }

  /** Puts the element into the first empty slot; false when it cannot be used or the slots are full. */
  selectElement(rawElementId: string): boolean {
    const elementId = rawElementId.trim();
    if (!elementId || !this.dependencies) return false;
    const { logger } = this.dependencies;
    if (!this.canUseElementInMerge(elementId)) {
      logger.warn('failed to select element because it is locked', { elementId });
      return false;
    }
    if (this.countSelectedInputs() >= this.slotCount) {
      logger.warn('failed to select element because slots are full', { elementId });
      this.mergeLayerComponent.showFull();
      return false;
    }
    this.selection.add(elementId);
    return true;
  }

  removeSelectedAt(slotIndex: number): void {
    this.selection.removeAt(slotIndex);
  }

  clearSelected(): void {
    this.selection.replace([]);
  }

  /** Lets the picked element fly from its card into the slot. */
  playSelectedElementAdded(picked: FlyingElement, slotIndex: number, onDone: () => void): void {
    const { element, spriteFrame, sourceWorldPosition } = picked;
    this.tellFeatures((feature) => feature.onIngredientAdded?.(slotIndex, element.id));
    this.mergeLayerComponent.playElementAdded(spriteFrame, sourceWorldPosition, slotIndex, onDone);
  }

  /** Replaces the contents of the slots by a whole recipe, which then merges at the first tap. */
  quickFillInputs(elementIds: readonly string[], recipeName = ''): boolean {
    const { dependencies } = this;
    if (!dependencies || this.isMergeInteractionLocked()) return false;
    const usable = elementIds.map((id) => id.trim()).filter((id) => this.canUseElementInMerge(id));
    if (usable.length < SMALLEST_RECIPE) {
      dependencies.showTip?.('配方所需材料尚未全部解锁，无法自动填槽~');
      return false;
    }
    this.selection.replace(usable.slice(0, this.slotCount));
    this.mergeLayerComponent.armRepeatKeyForInputs(this.selection.slotIds);
    this.refreshImmediately();
    if (recipeName) dependencies.showTip?.(`已填入【${recipeName}】配方，点「开始调制」即可出品！`);
    return true;
  }

  private get slotCount(): number {
    return this.viewData?.slotCount ?? DEFAULT_SLOT_COUNT;
  }

  // ---------- merging ----------

  async mergeSelected(): Promise<MergeResult> {
    if (!this.dependencies || this.isMerging) return { ok: false, reason: 'empty_inputs' };
    this.isMerging = true;
    try {
      const result = await this.dependencies.executeMerge(this.selection.filledIds);
      if (result.ok) this.clearSelected();
      this.lastMerge = result;
      this.tellFeatures((feature) => feature.onMergeSettled?.(result));
      return result;
    } finally {
      this.isMerging = false;
    }
  }

  /** The merge and its dialog are over: the bar tells what it paid besides, and reacts. */
  finishMerge(): void {
    const result = this.lastMerge;
    this.lastMerge = null;
    if (result) this.tellFeatures((feature) => feature.onMergeShown?.(result));
  }

  requestMerge(): void {
    this.mergeLayerComponent.requestMerge();
  }

  releaseMergePresentation(): void {
    this.mergeLayerComponent.releasePresentation();
  }

  /** A presentation or a slot animation runs. */
  isMergeInteractionLocked(): boolean {
    return this.mergeLayerComponent.isInteractionLocked();
  }

  isMergePresentationActive(): boolean {
    return this.mergeLayerComponent.isPresentationActive();
  }

  /** What a merge earns is seen when its drink has been. */
  isAnnouncing(): boolean {
    return this.isMergePresentationActive();
  }

  /** It comes out of the cup. */
  originOf(): Point {
    return this.mergeLayerComponent.getStageNode().worldPosition();
  }

  /** The features of the bar take no taps now: a merge, a dialog or the tutorial's guide goes first. */
  isBarFeatureInteractionBlocked(): boolean {
    return this.isMergeInteractionLocked() || isBoardCovered(this.node, true);
  }

  /** Nobody would see now what the board has to celebrate. */
  isTaskFeedbackBlocked(): boolean {
    return this.isMergePresentationActive() || isBoardCovered(this.node);
  }

  /** A feature that fails is logged, and stops neither the board nor the others. */
  tellFeatures(tell: (feature: BarFeature) => void): void {
    for (const feature of this.features) {
      try {
        tell(feature);
      } catch (error) {
        engine.log.error('[BattleMain] a feature of the bar failed', error);
      }
    }
  }

  // ---------- what the tutorial and the tips point at ----------

  getMergeButtonNode(): GameNode | null {
    return this.mergeLayerComponent.getMergeButtonNode();
  }

  getNextAvailableSlotNode(): GameNode | null {
    return this.mergeLayerComponent.getSlotNode(this.selection.firstEmptySlot);
  }

  getTutorialTargetNode(rawKey: string): GameNode | null {
    const key = rawKey.trim();
    const inDrawer = this.ingredientDrawerLayerComponent.getTutorialTargetNode(key);
    if (inDrawer) return inDrawer;
    const slot = /^slot_([1-4])$/.exec(key)?.[1];
    if (slot) return this.mergeLayerComponent.getSlotNode(Number(slot) - 1);
    switch (key) {
      case 'wok_stage':
        return this.mergeLayerComponent.getStageNode();
      case 'cook_button':
        return this.getMergeButtonNode();
      case 'task':
      case 'task_button':
        return this.rightShortcutLayerComponent.getTaskButtonNode();
      case 'task_tracking':
        return this.taskNode;
      default:
        return null;
    }
  }
}
