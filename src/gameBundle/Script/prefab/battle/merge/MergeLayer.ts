import { Component, engine, type GameNode, type Label, type Point, Sprite, type SpriteFrame } from '@engine';
import { AppRuntime } from '@loader/app/AppRuntime';
import { Texts } from '@loader/common/Texts';
import type { BaseButton } from '@loader/component/BaseButton';
import { RecipeConfigRepo } from '@loader/config/RecipeConfigRepo';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { paysForRepeatedCraft } from '@loader/features/barJournal';
import type { CulinaryRewardSnapshot } from '@loader/features/culinaryEncounters';
import { BundleName } from '@loader/resource/BundleName';
import type { MergeSuccess } from '@loader/service/MergeResult';
import GameUtil from '@loader/util/GameUtil';
import { createCulinaryRewardDialogData } from '../../commPre/createCulinaryRewardDialogData';
import type { BoardMergeLayer, MergeLayerFunctions } from '../BoardMergeLayer';
import { chooseDrinkSound } from './chooseDrinkSound';
import { FailureAttention } from './FailureAttention';
import { MergeEffect } from './MergeEffect';
import type { MergeMaterialSource } from './MergeMaterialSource';
import { MergeSuccessDialog } from './MergeSuccessDialog';
import { SlotTransitionAnimator } from './SlotTransitionAnimator';

const SMALLEST_MERGE = 2;
const EFFECT_Z = 300;
const SUCCESS_DIALOG_Z = 310;
/** A flight that never reports back locks the slots no longer than this. */
const TRANSITION_LIMIT_MS = 1200;
/** A merge does not wait longer for the pictures that fly in its effect. */
const PICTURE_LIMIT_MS = 800;
/** After this time a tap on the input blocker frees the screen, whatever is being presented. */
const BLOCKER_LIMIT_MS = 30_000;

interface MergeSlot {
  button: BaseButton;
  /** Shows the element; its parent is the filled look of the slot. */
  icon: GameNode;
}

/** The merge slots and the merge button, and the presentation of a merge from the tap to its closed dialog. */
export class MergeLayer extends Component implements BoardMergeLayer {
  slots!: readonly MergeSlot[];
  mergeButton!: BaseButton;
  mergeButtonLabel!: Label;
  /** Covers the screen from the start of a merge until its dialog is up. */
  inputBlocker!: GameNode;

  private battleMainNode!: GameNode;
  /** Null before the board has bound the layer and after its end. */
  private functions: MergeLayerFunctions | null = null;
  private attention: FailureAttention | null = null;
  private isPresenting = false;
  /** Number of the newest presentation: what is left of an older one no longer frees the screen. */
  private presentation = 0;
  private activeMergeEffect: MergeEffect | null = null;
  /** Slots whose element is on its way, by the timer that ends the wait for it. */
  private readonly flights = new Map<number, number>();
  /** Combination that merges at the next tap although its result is known. */
  private armedRepeatKey = '';
  /** On the monotonic clock; null while the blocker is down. */
  private inputBlockerShownAt: number | null = null;

  // ---------- life ----------

  initialize(board: GameNode, functions: MergeLayerFunctions): void {
    this.battleMainNode = board;
    this.functions = functions;
    this.attention ??= new FailureAttention(this.mergeButton.node);
    EventManager.targetOff(this);
    EventManager.on(
      GameEvent.UI_MERGE_FAILURE_EFFECT_REQUESTED,
      ({ uiEffect }) => this.applyMergeFailureUiEffect(uiEffect),
      this,
    );
    this.slots.forEach(({ button }, index) => {
      button.clickSoundId = 'ui_remove_slot';
      button.registerClickCallback(() => this.removeFromSlot(index));
    });
    this.mergeButton.registerClickCallback(() => this.requestMerge());
    this.lowerInputBlocker();
    this.refresh();
  }

  override onEnable(): void {
    this.inputBlocker.on('touchend', this.handleBlockerTouched, this);
  }

  override onDisable(): void {
    this.lowerInputBlocker();
    this.inputBlocker.offTarget(this);
  }

  override onDestroy(): void {
    this.functions = null;
    this.attention?.clear();
    EventManager.targetOff(this);
    for (const timer of this.flights.values()) engine.timers.clearTimeout(timer);
    this.flights.clear();
    this.isPresenting = false;
  }

  // ---------- what the board asks ----------

  isInteractionLocked(): boolean {
    return this.isPresenting || this.flights.size > 0;
  }

  isPresentationActive(): boolean {
    return this.isPresenting;
  }

  getLayerNode(): GameNode {
    return this.node;
  }

  getMergeButtonNode(): GameNode {
    return this.mergeButton.node;
  }

  getSlotNode(slotIndex: number): GameNode | null {
    return this.slots[slotIndex]?.button.node ?? null;
  }

  armRepeatKeyForInputs(elementIds: readonly string[]): void {
    this.armedRepeatKey = RecipeConfigRepo.normalizeInputKey(elementIds);
  }

  refresh(): void {
    const { functions } = this;
    if (!functions) return;
    const { selectedInputIds, canMerge } = functions.getState();
    const isLocked = this.isInteractionLocked();
    this.slots.forEach(({ button, icon }, index) => {
      const elementId = selectedInputIds[index] ?? '';
      const isFilled = elementId !== '';
      icon.active = isFilled && !this.flights.has(index);
      icon.parent!.active = icon.active;
      if (isFilled) void GameUtil.loadElementIcon(elementId, this.battleMainNode, icon, true);
      else icon.getComponent(Sprite)!.spriteFrame = null;
      button.setButtonInteractable(isFilled && !isLocked, false);
    });
    // An element on its way is too short a moment to turn the button grey and back.
    this.mergeButton.setButtonInteractable(!isLocked, this.isPresenting);
    if (this.isPresenting) this.mergeButtonLabel.string = '调制中';
    else if (!isLocked) this.mergeButtonLabel.string = canMerge ? MERGE_READY : MERGE_NEEDS_MORE;
  }

  applyMergeFailureUiEffect(uiEffect: string): void {
    const selected = this.functions?.getState().selectedInputIds ?? [];
    const filledSlots = this.slots.filter((_, index) => selected[index]).map(({ button }) => button.node);
    this.attention?.play(uiEffect, filledSlots);
  }

  // ---------- elements on their way ----------

  playElementAdded(spriteFrame: SpriteFrame | null, from: Point, slotIndex: number, onDone: () => void): void {
    const slot = this.slots[slotIndex];
    if (!slot) return;
    this.prepareMergeEffect();
    const flight = (onComplete: () => void) =>
      SlotTransitionAnimator.playElementToSlotAnimation({ spriteFrame, slotIcon: slot.icon, onComplete }, from);
    this.runTransition(slotIndex, flight, () => {
      SlotTransitionAnimator.playSlotReceiveAnimation(slot.button.node);
      onDone();
    });
  }

  private removeFromSlot(slotIndex: number): void {
    const { functions } = this;
    const elementId = functions?.getState().selectedInputIds[slotIndex];
    if (!functions || !elementId || this.isInteractionLocked()) return;
    const slotIcon = this.slots[slotIndex]!.icon;
    const spriteFrame = slotIcon.getComponent(Sprite)!.spriteFrame;
    const flight = (onComplete: () => void) =>
      SlotTransitionAnimator.playSlotRemoveAnimation({ spriteFrame, slotIcon, onComplete });
    this.runTransition(slotIndex, flight, () => {
      // A flight that took too long may end when the slot holds something else or is being merged.
      if (this.isPresenting || functions.getState().selectedInputIds[slotIndex] !== elementId) return;
      functions.removeSelectedAt(slotIndex);
      functions.onStateChanged();
    });
  }

  /** Locks the layer until the flight has ended, but not for ever; `onLanded` runs whenever it ends. */
  private runTransition(slotIndex: number, start: (onComplete: () => void) => void, onLanded: () => void): void {
    const { functions } = this;
    if (!functions) return;
    const timer = engine.timers.setTimeout(() => finish(), TRANSITION_LIMIT_MS);
    const finish = () => {
      engine.timers.clearTimeout(timer);
      if (this.flights.get(slotIndex) === timer) this.flights.delete(slotIndex);
      this.refresh();
    };
    this.flights.set(slotIndex, timer);
    this.refresh();
    try {
      start(() => {
        if (this.functions !== functions) return;
        onLanded();
        finish();
      });
    } catch (error) {
      functions.logger.warn('slot transition failed', { error });
      finish();
    }
  }

  // ---------- merging ----------

  requestMerge(): void {
    const { functions } = this;
    if (!functions || this.isInteractionLocked()) return;
    const { selectedInputIds, canMerge } = functions.getState();
    const inputIds = selectedInputIds.filter(Boolean);
    if (inputIds.length < SMALLEST_MERGE || !canMerge) functions.showTip(MERGE_NEEDS_MORE);
    else if (!this.warnOfKnownResult(functions, inputIds)) void this.presentMerge(functions, inputIds);
  }

  /** Once for each combination: the next tap merges. */
  private warnOfKnownResult(functions: MergeLayerFunctions, inputIds: readonly string[]): boolean {
    const preview = functions.previewMerge(inputIds);
    const key = RecipeConfigRepo.normalizeInputKey(inputIds);
    if (!preview?.isResultUnlocked || key === this.armedRepeatKey || paysForRepeatedCraft(preview.resultId)) {
      return false;
    }
    this.armedRepeatKey = key;
    functions.showTip(`您已经调制过「${preview.resultName}」啦，再点一次【调配】可现调一遍！`);
    return true;
  }

  private async presentMerge(functions: MergeLayerFunctions, inputIds: readonly string[]): Promise<void> {
    this.armedRepeatKey = '';
    this.isPresenting = true;
    this.presentation += 1;
    const { presentation } = this;
    let isDialogOpen = false;
    try {
      this.raiseInputBlocker();
      functions.onMergeStarted();
      this.refresh();
      isDialogOpen = await this.mergeAndShow(functions, inputIds, presentation);
    } catch (error) {
      if (this.functions === functions) functions.logger.warn('merge presentation failed', { error });
    }
    if (this.functions !== functions || isDialogOpen || this.presentation !== presentation) return;
    this.releasePresentation();
    functions.onMergePresentationFailed();
    functions.onStateChanged();
  }

  /** Answers whether the success dialog has opened. */
  private async mergeAndShow(
    functions: MergeLayerFunctions,
    inputIds: readonly string[],
    presentation: number,
  ): Promise<boolean> {
    const isBound = () => this.functions === functions;
    const materials = await this.takeMaterials(functions);
    if (!isBound()) return false;
    const result = await functions.mergeSelected();
    if (!isBound() || !result.ok) return false;
    try {
      await this.playSuccessEffect(functions, result, materials);
    } catch (error) {
      const { resultId } = result;
      functions.logger.warn('merge success effect failed; continue opening success dialog', { resultId, error });
    }
    if (!isBound()) return false;
    functions.onStateChanged();
    this.refresh();
    return this.openSuccessDialog(functions, result, inputIds, presentation);
  }

  /** Before the merge, which empties the slots. */
  private async takeMaterials(functions: MergeLayerFunctions): Promise<MergeMaterialSource[]> {
    const { selectedInputIds } = functions.getState();
    const icons = this.slots.flatMap(({ icon }, index) => {
      const elementId = selectedInputIds[index];
      return elementId ? [{ icon, load: GameUtil.loadElementIcon(elementId, this.battleMainNode, icon, true) }] : [];
    });
    await Promise.race([Promise.all(icons.map(({ load }) => load)), engine.timers.wait(PICTURE_LIMIT_MS)]);
    return icons.map(({ icon }) => ({
      sourceNode: icon,
      spriteFrame: icon.getComponent(Sprite)!.spriteFrame,
      sourceWorldPosition: icon.worldPosition(),
    }));
  }

  /** Has the effect's pictures ready when the first merge needs them. */
  private prepareMergeEffect(): void {
    if (!this.battleMainNode.getChildByName('mergeEffect')) void this.createMergeEffect();
  }

  private async createMergeEffect(): Promise<MergeEffect | null> {
    const path = 'prefab/battle/MergeEffect';
    const node = await GameUtil.createPrefabNode(path, this.battleMainNode, BundleName.GameBundle, EFFECT_Z);
    return node?.getComponent(MergeEffect) ?? null;
  }

  private async playSuccessEffect(
    functions: MergeLayerFunctions,
    { recipe, resultId }: MergeSuccess,
    materialSources: readonly MergeMaterialSource[],
  ): Promise<void> {
    const effect = await this.createMergeEffect();
    if (!effect || this.functions !== functions) return;
    const config = AppRuntime.getConfigRuntime();
    const styles = config.recipeResultPresentationRepo;
    const style = styles.getByStyleId((recipe.result_popup_style ?? '').trim()) ?? styles.getDefault();
    const drinkSound = chooseDrinkSound(config, recipe, resultId, style?.sfx_id ?? '');
    if (drinkSound) functions.playSfx(drinkSound);
    this.activeMergeEffect = effect;
    const playing = effect.play({ resultId, materialSources, playSfx: (soundId) => functions.playSfx(soundId) });
    // The materials have left their slots.
    this.refresh();
    await playing;
    if (this.activeMergeEffect === effect) this.activeMergeEffect = null;
  }

  private async openSuccessDialog(
    functions: MergeLayerFunctions,
    { resultId, culinaryRewards = [] }: MergeSuccess,
    inputIds: readonly string[],
    presentation: number,
  ): Promise<boolean> {
    const path = 'prefab/battle/MergeSuccessDialog';
    // One that is still there, perhaps just closing, gives way; it reports its own end.
    this.battleMainNode.getChildByName('mergeSuccessDialog')?.destroy();
    const node = await GameUtil.createPrefabNode(path, this.battleMainNode, BundleName.GameBundle, SUCCESS_DIALOG_Z);
    if (this.functions !== functions) return false;
    const dialog = node?.getComponent(MergeSuccessDialog);
    const handleClosed = (wantsEncounter: boolean, rewards: readonly CulinaryRewardSnapshot[]) => {
      if (this.functions !== functions) return;
      if (this.presentation === presentation) this.releasePresentation();
      functions.onMergeDialogClosed();
      functions.onStateChanged();
      if (wantsEncounter) functions.onCulinaryEncounterRequested(rewards);
      else requestRewardDialogs(rewards);
    };
    if (!dialog?.show(resultId, handleClosed, culinaryRewards)) {
      if (node) GameUtil.releaseNode(node);
      return false;
    }
    if (this.presentation === presentation) this.lowerInputBlocker();
    try {
      await functions.onMergeCompleted(resultId, inputIds);
    } catch (error) {
      functions.logger.warn('merge completion notification failed', { error });
    }
    return true;
  }

  releasePresentation(): void {
    this.isPresenting = false;
    this.lowerInputBlocker();
    this.refresh();
  }

  // ---------- the input blocker ----------

  private raiseInputBlocker(): void {
    this.inputBlocker.active = true;
    this.inputBlockerShownAt = engine.clock.nowMs();
  }

  private lowerInputBlocker(): void {
    if (this.inputBlocker.isValid) this.inputBlocker.active = false;
    this.inputBlockerShownAt = null;
  }

  /** Skips the effect; a blocker that nobody will lower any more gives way. */
  private handleBlockerTouched(): void {
    const { isPresenting, inputBlockerShownAt: shownAt } = this;
    const shownDuration = shownAt === null ? Number.POSITIVE_INFINITY : engine.clock.nowMs() - shownAt;
    const hasFunctions = this.functions !== null;
    if (isPresenting && hasFunctions && shownDuration <= BLOCKER_LIMIT_MS) {
      this.activeMergeEffect?.skip();
      return;
    }
    const state = { isPresenting, hasFunctions, shownDuration };
    engine.log.warn('[MergeLayer] 输入遮罩状态异常，玩家点击后已解除', state);
    this.lowerInputBlocker();
  }
}

const { mergeActionReady: MERGE_READY, mergeActionNeedMore: MERGE_NEEDS_MORE } = Texts.mainScene;

function requestRewardDialogs(rewards: readonly CulinaryRewardSnapshot[]): void {
  for (const reward of rewards) {
    const data = createCulinaryRewardDialogData(reward);
    if (data) EventManager.emit(GameEvent.UI_GET_ITEM_DIALOG_REQUESTED, { data, topPriority: true });
  }
}
