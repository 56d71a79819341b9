import {
  type Color,
  Component,
  engine,
  type GameNode,
  type Label,
  type Point,
  Sprite,
  type SpriteFrame,
} from '@engine';
import { AppRuntime } from '@loader/app/AppRuntime';
import { Texts } from '@loader/common/Texts';
import type { BaseButton } from '@loader/component/BaseButton';
import { RecipeConfigRepo } from '@loader/config/RecipeConfigRepo';
import { SMALLEST_RECIPE } from '@loader/config/recipeSize';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { type ElementCategory, setButtonLook } from '@loader/kit';
import { paysForRepeatedCraft } from '@loader/service/journal/craftSettlement';
import type { MergeSuccess } from '@loader/service/merge/MergeResult';
import GameUtil from '@loader/util/GameUtil';
import { requestCulinaryRewardDialogs } from '../../encounter/createCulinaryRewardDialogData';
import type { BoardMergeLayer, MergeLayerFunctions } from './BoardMergeLayer';
import { FailureAttention } from './FailureAttention';
import type { MergeInputBlocker } from './MergeInputBlocker';
import type { MergeMaterialSource } from './MergeMaterialSource';
import { MergeScreens } from './MergeScreens';
import { SlotFlights } from './SlotFlights';
import { SlotTransitionAnimator } from './SlotTransitionAnimator';

const { mergeActionReady: READY, mergeActionNeedMore: NEEDS_MORE } = Texts.mainScene;
/** A merge does not wait longer for the pictures that fly in its effect. */
const PICTURE_LIMIT_MS = 800;
/** Deeper than on the cards, so that milk and sugar stand out. */
const SLOT_TINTS: Readonly<Record<ElementCategory, Color>> = {
  ingredient: '#A6E6C6',
  seasoning: '#CDBFF7',
  method: '#A9D8F6',
  flavor: '#FFCBA8',
  dish: '#FBBBD3',
};

export interface MergeSlot {
  button: BaseButton;
  /** Shows the element; its parent is the filled look of the slot. */
  icon: GameNode;
  /** The ground behind it. */
  tint: GameNode;
}

/** The merge slots and the merge button, and the presentation of a merge from the tap to its closed dialog. */
export class MergeLayer extends Component implements BoardMergeLayer {
  /** The place of the cup. */
  stageNode!: GameNode;
  slots!: readonly MergeSlot[];
  mergeButton!: BaseButton;
  mergeButtonLabel!: Label;
  inputBlocker!: MergeInputBlocker;

  private battleMainNode!: GameNode;
  /** Null before the board has bound the layer and after its end. */
  private functions: MergeLayerFunctions | null = null;
  private screens!: MergeScreens;
  private attention!: FailureAttention;
  private readonly flights = new SlotFlights(() => this.refresh());
  private isPresenting = false;
  /** Number of the newest presentation: what is left of an older one no longer frees the screen. */
  private presentation = 0;
  /** The combination that merges at the next tap although its result is known. */
  private armedRepeatKey = '';

  // ---------- life ----------

  initialize(board: GameNode, functions: MergeLayerFunctions): void {
    this.battleMainNode = board;
    this.functions = functions;
    this.screens = new MergeScreens(board, (soundId) => functions.playSfx(soundId));
    this.attention = new FailureAttention(this.mergeButton.node);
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
    this.inputBlocker.onSkip = () => {
      if (this.isPresenting) this.screens.skipEffect();
      return this.isPresenting;
    };
    this.refresh();
  }

  override onDestroy(): void {
    if (!this.functions) return;
    this.functions = null;
    this.isPresenting = false;
    this.flights.cancelAll();
    this.attention.clear();
    EventManager.targetOff(this);
  }

  // ---------- what the board asks ----------

  isInteractionLocked(): boolean {
    return this.isPresenting || this.flights.areRunning;
  }

  isPresentationActive(): boolean {
    return this.isPresenting;
  }

  getStageNode(): GameNode {
    return this.stageNode;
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
    const { elementConfigRepo } = AppRuntime.getConfigRuntime();
    this.slots.forEach(({ button, icon, tint }, index) => {
      const elementId = selectedInputIds[index] ?? '';
      const isFilled = elementId !== '';
      const isAtRest = isFilled && !this.flights.has(index);
      icon.active = isAtRest;
      icon.parent!.active = isAtRest;
      if (isFilled) void GameUtil.loadElementIcon(elementId, this.battleMainNode, icon, true);
      else icon.getComponent(Sprite)!.spriteFrame = null;
      if (isFilled) tint.color = SLOT_TINTS[elementConfigRepo.getById(elementId)?.category ?? 'ingredient'];
      button.setButtonInteractable(isFilled && !isLocked, false);
    });
    const isReady = canMerge && !isLocked;
    this.mergeButton.setButtonInteractable(!isLocked);
    this.mergeButtonLabel.string = this.isPresenting ? '调制中' : isReady ? READY : NEEDS_MORE;
    setButtonLook(this.mergeButton, isReady ? 'main' : 'plain');
  }

  private applyMergeFailureUiEffect(uiEffect: string): void {
    const selected = this.functions?.getState().selectedInputIds ?? [];
    const filledSlots = this.slots.filter((_, index) => selected[index]).map(({ button }) => button.node);
    this.attention.play(uiEffect, filledSlots);
  }

  // ---------- elements on their way ----------

  playElementAdded(spriteFrame: SpriteFrame | null, from: Point, slotIndex: number, onDone: () => void): void {
    const { functions } = this;
    const slot = this.slots[slotIndex];
    if (!functions || !slot) return;
    this.screens.prepare();
    this.flights.run(
      slotIndex,
      (onComplete) =>
        SlotTransitionAnimator.playElementToSlotAnimation({ spriteFrame, slotIcon: slot.icon, onComplete }, from),
      () => {
        if (this.functions !== functions) return;
        SlotTransitionAnimator.playSlotReceiveAnimation(slot.icon.parent!);
        onDone();
      },
    );
  }

  showFull(): void {
    this.attention.shake(this.slots.map(({ button }) => button.node));
  }

  private removeFromSlot(slotIndex: number): void {
    const { functions } = this;
    const elementId = functions?.getState().selectedInputIds[slotIndex];
    if (!functions || !elementId || this.isInteractionLocked()) return;
    const slotIcon = this.slots[slotIndex]!.icon;
    const { spriteFrame } = slotIcon.getComponent(Sprite)!;
    this.flights.run(
      slotIndex,
      (onComplete) => SlotTransitionAnimator.playSlotRemoveAnimation({ spriteFrame, slotIcon, onComplete }),
      () => {
        // A flight that took too long may end when the slot holds something else or is being merged.
        const isStillThere = functions.getState().selectedInputIds[slotIndex] === elementId;
        if (this.functions !== functions || this.isPresenting || !isStillThere) return;
        functions.removeSelectedAt(slotIndex);
        functions.onStateChanged();
      },
    );
  }

  // ---------- merging ----------

  requestMerge(): void {
    const { functions } = this;
    if (!functions || this.isInteractionLocked()) return;
    const { selectedInputIds, canMerge } = functions.getState();
    const inputIds = selectedInputIds.filter(Boolean);
    if (inputIds.length < SMALLEST_RECIPE || !canMerge) functions.showTip(NEEDS_MORE);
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
    functions.showTip(`您已经调制过「${preview.resultName}」啦，再点一次【开始调制】可现调一遍！`);
    return true;
  }

  private async presentMerge(functions: MergeLayerFunctions, inputIds: readonly string[]): Promise<void> {
    this.armedRepeatKey = '';
    this.isPresenting = true;
    this.presentation += 1;
    const { presentation } = this;
    let hasDialog = false;
    try {
      this.inputBlocker.raise();
      functions.onMergeStarted();
      this.refresh();
      hasDialog = await this.mergeAndShow(functions, inputIds, presentation);
    } catch (error) {
      if (this.functions === functions) functions.logger.warn('merge presentation failed', { error });
    }
    if (hasDialog || this.functions !== functions || this.presentation !== presentation) return;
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
    if (!result.ok || !isBound()) return false;
    const { resultId } = result;
    try {
      await this.screens.playEffect(result, materials, () => this.refresh());
    } catch (error) {
      functions.logger.warn('merge success effect failed; continue opening success dialog', { resultId, error });
    }
    if (!isBound()) return false;
    functions.onStateChanged();
    this.refresh();
    if (!(await this.openSuccessDialog(functions, result, presentation))) return false;
    if (this.presentation === presentation) this.inputBlocker.lower();
    try {
      await functions.onMergeCompleted(resultId, inputIds);
    } catch (error) {
      functions.logger.warn('merge completion notification failed', { error });
    }
    return true;
  }

  /** Before the merge, which empties the slots. */
  private async takeMaterials(functions: MergeLayerFunctions): Promise<MergeMaterialSource[]> {
    const { selectedInputIds } = functions.getState();
    const filledSlots = this.slots.filter((_, index) => selectedInputIds[index]);
    const pictures = this.slots.map(({ icon }, index) =>
      GameUtil.loadElementIcon(selectedInputIds[index] ?? '', this.battleMainNode, icon, true),
    );
    await Promise.race([Promise.all(pictures), engine.timers.wait(PICTURE_LIMIT_MS)]);
    const sources = filledSlots.map(({ icon }) => ({
      sourceNode: icon,
      spriteFrame: icon.getComponent(Sprite)!.spriteFrame,
      sourceWorldPosition: icon.worldPosition(),
    }));
    const invalidCount = sources.filter(({ spriteFrame }) => !spriteFrame).length;
    if (invalidCount > 0) {
      functions.logger.warn('merge effect source snapshot incomplete', { totalCount: sources.length, invalidCount });
    }
    return sources;
  }

  private openSuccessDialog(
    functions: MergeLayerFunctions,
    result: MergeSuccess,
    presentation: number,
  ): Promise<boolean> {
    const isBound = () => this.functions === functions;
    return this.screens.openDialog(result, isBound, (wantsEncounter, rewards) => {
      if (!isBound()) return;
      if (this.presentation === presentation) this.releasePresentation();
      functions.onMergeDialogClosed();
      functions.onStateChanged();
      if (wantsEncounter) functions.onCulinaryEncounterRequested(rewards);
      else requestCulinaryRewardDialogs(rewards);
    });
  }

  releasePresentation(): void {
    this.isPresenting = false;
    this.inputBlocker.lower();
    this.refresh();
  }
}
