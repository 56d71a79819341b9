import type { Component, GameNode, Point, SpriteFrame } from '@engine';
import type { DebugLogger } from '@loader/debug/DebugLogger';
import type { CulinaryRewardSnapshot } from '@loader/model/culinaryRecords';
import type { MergeResult } from '@loader/service/merge/MergeResult';
import type { MergePreview } from '@loader/service/merge/previewMerge';

export interface MergeLayerState {
  /** Contents of the slots; an empty slot holds an empty text or is missing at the end. */
  selectedInputIds: readonly string[];
  /** Two slots are filled and no merge runs. */
  canMerge: boolean;
}

/** How the merge layer reads and changes the board's selection and tells how a merge presentation goes on. */
export interface MergeLayerFunctions {
  getState(): MergeLayerState;
  /** Empties one slot; the others keep their places. */
  removeSelectedAt(slotIndex: number): void;
  previewMerge(elementIds: readonly string[]): MergePreview | null;
  /** After a success the selection is empty. */
  mergeSelected(): Promise<MergeResult>;
  /** Asks for a refresh in the next frame. */
  onStateChanged(): void;
  onMergeStarted(): void;
  /** The success dialog is up. */
  onMergeCompleted(resultId: string, inputIds: readonly string[]): Promise<void>;
  /** A presentation ended without a success dialog. */
  onMergePresentationFailed(): void;
  onMergeDialogClosed(): void;
  /** The player chose to see the encounter that the merge started. */
  onCulinaryEncounterRequested(rewards: readonly CulinaryRewardSnapshot[]): void;
  /** Puts the inputs of the last drink back into the slots. */
  onQuickRefillLastCup?(): boolean;
  showTip(text: string): void;
  playSfx(soundId: string): void;
  logger: DebugLogger;
}

/** The merge layer as the board drives it: slots, merge button and the presentation of a merge. */
export interface BoardMergeLayer extends Component {
  initialize(board: GameNode, functions: MergeLayerFunctions): void;
  refresh(): void;
  /** Flies the picture from its place in the world into the slot; `onDone` runs when it has landed. */
  playElementAdded(frame: SpriteFrame | null, from: Point, slotIndex: number, onDone: () => void): void;
  /** Shakes the slots: all of them are taken. */
  showFull(): void;
  requestMerge(): void;
  /** The next merge of these elements needs no second tap, even when its result is known. */
  armRepeatKeyForInputs(elementIds: readonly string[]): void;
  releasePresentation(): void;
  /** A presentation or a slot animation runs. */
  isInteractionLocked(): boolean;
  isPresentationActive(): boolean;
  /** The place of the cup. */
  getStageNode(): GameNode;
  getMergeButtonNode(): GameNode | null;
  getSlotNode(slotIndex: number): GameNode | null;
}
