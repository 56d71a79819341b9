import type { ConfigRuntime } from '../../config/ConfigRuntime';
import type { RewardTableRow, TutorialStepRow } from '../../config/ConfigTypes';
import { compareInputs } from '../../config/compareInputs';
import { splitIds } from '../../config/splitIds';
import type { GameDataManager } from '../../data/GameDataManager';
import { settlePlayerChange } from '../../data/settlePlayerChange';
import { COINS, HINT_TICKETS } from '../../model/currencyIds';
import { resolveFirstDishInputs } from './firstDishInputs';
import type { TutorialHandleResult, TutorialReward } from './TutorialHandleResult';
import { toTutorialStepViewData } from './TutorialStepViewData';

/** The event that completes a step, by what the step requires. */
const COMPLETING_EVENTS: Readonly<Record<string, string>> = {
  tap_continue: 'tap_continue',
  tap_confirm: 'unlock_popup_confirmed',
  add_to_slot: 'element_added_to_slot',
  select_recommend_tab: 'recommend_tab_selected',
  element_purchase: 'element_purchased',
  discover_any_dish: 'discover_any_dish',
  long_press_element: 'long_press_element',
};
const REWARD_CURRENCIES = [COINS, HINT_TICKETS] as const;
const ELEMENT_TARGET = /^element_(?!scroll$)(.+)$/;

/** What the scene reports to the tutorial. */
export interface TutorialEvent {
  event: string;
  resultId?: string;
  elementId?: string;
}

/** What the board has to do before a guided add or merge step is shown. */
export interface TutorialSlotAlignment {
  /** The current step moved; ask for it again. */
  changed: boolean;
  /** Slots to empty: their elements do not belong to the guided recipe. */
  foreignSlotIndexes: number[];
}

/** Steps that lead to one guided merge, the merge included. Slots are never stored, so they are done in one go. */
interface MergeGroup {
  steps: readonly TutorialStepRow[];
  inputIds: readonly string[];
  resultId: string | undefined;
}

const isCheckpoint = (step: TutorialStepRow) => step.save_checkpoint > 0;
const isMergeStep = (step: TutorialStepRow) => step.required_action === 'tap';
const targetElementOf = (step: TutorialStepRow) => ELEMENT_TARGET.exec(step.target_component.trim())?.[1];

/** Leads a new player through the steps of the "tutorial_steps" table. Everything it knows lies in the player's data. */
export class TutorialService {
  private readonly steps: readonly TutorialStepRow[];

  constructor(
    private readonly config: ConfigRuntime,
    private readonly data: GameDataManager,
  ) {
    this.steps = [...config.gameplayConfigRepo.getTutorialSteps()].sort((a, b) => a.order - b.order);
  }

  /**
   * Called once per scene start. The slots are empty then, so the player goes back to the step after the last
   * checkpoint. Whoever owns a drink without any tutorial progress has played before and is done.
   */
  initialize(): void {
    const { tutorialStateModel: tutorial } = this.data;
    if (tutorial.isCompleted()) return;
    if (tutorial.isPristine() && this.ownsAnyDish()) {
      this.save(() => tutorial.markCompleted());
      return;
    }
    const checkpoint = this.steps
      .map((step) => isCheckpoint(step) && tutorial.isStepDone(step.step_id))
      .lastIndexOf(true);
    const unsafe = this.steps.slice(checkpoint + 1).map((step) => step.step_id);
    this.keepDoneSteps((stepId) => !unsafe.includes(stepId));
  }

  getCurrentStep(): TutorialStepRow | null {
    const { tutorialStateModel: tutorial } = this.data;
    if (tutorial.isCompleted()) return null;
    return this.steps.find((step) => !tutorial.isStepDone(step.step_id)) ?? null;
  }

  handleEvent(event: TutorialEvent): TutorialHandleResult {
    const step = this.getCurrentStep();
    if (!step) return this.answer(false);
    if (event.event === 'merge_completed') return this.handleMerge(step, event.resultId);
    const target = targetElementOf(step);
    const isMeant = COMPLETING_EVENTS[step.required_action] === event.event;
    const isTarget = event.elementId === undefined || event.elementId === target;
    return isMeant && isTarget ? this.complete([step]) : this.answer(false);
  }

  /** Completes what the player owns the outcome of already: the event was lost when the game was closed. */
  recoverFromRuntimeState(): TutorialHandleResult {
    const current = this.getCurrentStep();
    const steps = current ? this.steps.slice(this.steps.indexOf(current)) : [];
    const firstOpen = steps.findIndex((step) => !this.isOutcomeOwned(step));
    const owned = firstOpen < 0 ? steps : steps.slice(0, firstOpen);
    return owned.length > 0 ? this.complete(owned) : this.answer(false);
  }

  skipCurrentStep(): TutorialHandleResult {
    const step = this.getCurrentStep();
    return step && step.skip_allowed > 0 ? this.complete([step]) : this.answer(false);
  }

  /**
   * Brings a guided add or merge step in line with what lies in the slots: names the slots to empty because their
   * elements do not belong to the guided recipe, and moves to the step that adds the first element still missing.
   * To be asked before such a step is shown, since it blocks all other input. The step of the first drink lets nothing
   * else in either, so it too names what does not belong to it.
   */
  alignWithSlots(selectedInputIds: readonly string[]): TutorialSlotAlignment {
    const current = this.getCurrentStep();
    if (current?.required_action === 'discover_any_dish') {
      const firstDishInputs = resolveFirstDishInputs(this.config);
      const { extraIndexes } = compareInputs(firstDishInputs, selectedInputIds);
      return { changed: false, foreignSlotIndexes: firstDishInputs.length > 0 ? extraIndexes : [] };
    }
    const group = current && this.mergeGroupOf(current);
    const isGuided = current && (current.required_action === 'add_to_slot' || isMergeStep(current));
    if (!group || !isGuided) return { changed: false, foreignSlotIndexes: [] };

    const { missingIds, extraIndexes } = compareInputs(group.inputIds, selectedInputIds);

    const reached = group.steps.slice(0, group.steps.indexOf(current) + 1);
    const addSteps = reached.filter((step) => step.required_action === 'add_to_slot');
    const isMissing = (step: TutorialStepRow) => missingIds.includes(targetElementOf(step) ?? '');
    const undone = new Set(addSteps.filter(isMissing).map((step) => step.step_id));
    const filled = addSteps.filter((step) => !isMissing(step)).map((step) => step.step_id);
    const changed = this.keepDoneSteps((stepId) => !undone.has(stepId), filled);
    return { changed, foreignSlotIndexes: extraIndexes };
  }

  private handleMerge(step: TutorialStepRow, resultId: string | undefined): TutorialHandleResult {
    const group = this.mergeGroupOf(step);
    if (!group) return this.answer(false);
    if (resultId === group.resultId) return this.complete(group.steps.slice(group.steps.indexOf(step)));
    // Another drink came out and the slots are empty now.
    return this.answer(this.alignWithSlots([]).changed);
  }

  private complete(steps: readonly TutorialStepRow[]): TutorialHandleResult {
    const { tutorialStateModel: tutorial } = this.data;
    const rewards = this.save(() => {
      for (const step of steps) tutorial.markStepDone(step.step_id);
      if (steps.some((step) => step.next_step_id === 'tutorial_complete')) tutorial.markCompleted();
      return steps.map((step) => this.payReward(step.reward_ref.trim())).filter((reward) => reward !== undefined);
    });
    const paidIds = rewards.flatMap(({ items }) => items.filter((item) => item.type === 'currency'));
    if (paidIds.length > 0) this.data.emitCurrencyChanged(paidIds.map((item) => item.id));
    return {
      ...this.answer(true, rewards),
      completedStepId: steps.at(-1)?.step_id,
      ...(tutorial.isCompleted() && { tutorialCompleted: true }),
    };
  }

  /** Each reward is paid once, ever. */
  private payReward(rewardRef: string): TutorialReward | undefined {
    const reward = rewardRef ? this.config.gameplayConfigRepo.getRewardById(rewardRef) : undefined;
    if (!reward || !this.data.tutorialStateModel.markRewardClaimed(rewardRef)) return undefined;
    const items = rewardItemsOf(reward);
    for (const { type, id, count } of items) {
      if (type === 'currency') this.data.playerStateModel.addCurrency(id, count);
    }
    return { items, text: reward.display_text.trim() };
  }

  private isOutcomeOwned(step: TutorialStepRow): boolean {
    const { discoveryModel } = this.data;
    const group = this.mergeGroupOf(step);
    if (group) return group.resultId !== undefined && discoveryModel.has(group.resultId);
    if (step.required_action === 'element_purchase') return discoveryModel.has(targetElementOf(step) ?? '');
    return step.required_action === 'discover_any_dish' && this.ownsAnyDish();
  }

  private ownsAnyDish(): boolean {
    const isDish = (id: string) => this.config.elementConfigRepo.getById(id)?.category === 'dish';
    return this.data.discoveryModel.getSnapshot().some(isDish);
  }

  /** The steps between two checkpoints, when they end in a merge. */
  private mergeGroupOf(step: TutorialStepRow): MergeGroup | undefined {
    const index = this.steps.indexOf(step);
    const start = this.steps.slice(0, index).map(isCheckpoint).lastIndexOf(true) + 1;
    const end = this.steps.findIndex((other, position) => position >= index && isCheckpoint(other));
    const steps = this.steps.slice(start, end + 1);
    const lastStep = steps.at(-1);
    if (!lastStep || !isMergeStep(lastStep)) return undefined;
    const addSteps = steps.filter((other) => other.required_action === 'add_to_slot');
    const inputIds = addSteps.map(targetElementOf).filter((id) => id !== undefined);
    return { steps, inputIds, resultId: this.config.recipeConfigRepo.getByInputs(inputIds)?.result.trim() };
  }

  /** Drops and adds done steps and saves when that changed anything; rewards already paid stay paid. */
  private keepDoneSteps(isKept: (stepId: string) => boolean, added: readonly string[] = []): boolean {
    const { tutorialStateModel: tutorial } = this.data;
    const state = tutorial.toData();
    const doneStepIds = [...new Set([...state.doneStepIds.filter(isKept), ...added])];
    if (doneStepIds.join() === state.doneStepIds.join()) return false;
    this.save(() => tutorial.hydrate({ ...state, doneStepIds }));
    return true;
  }

  private save<T>(change: () => T): T {
    return settlePlayerChange(this.data, change, () => this.data.savePlayerState());
  }

  private answer(changed: boolean, rewards: TutorialReward[] = []): TutorialHandleResult {
    return { changed, rewards, currentStep: toTutorialStepViewData(this.getCurrentStep()) };
  }
}

function rewardItemsOf(reward: RewardTableRow): TutorialReward['items'] {
  const currencies = REWARD_CURRENCIES.map((id) => ({ type: 'currency', id, count: Math.floor(reward[id]) }));
  const features = splitIds(reward.unlock_feature_ids).map((id) => ({ type: 'feature', id, count: 1 }));
  return [...currencies.filter((item) => item.count > 0), ...features];
}
