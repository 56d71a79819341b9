import { asRecord, normalizeStringList } from './records';

export interface TutorialStateData {
  completed: boolean;
  doneStepIds: string[];
  /** Rewards already paid; an id never leaves the list. */
  claimedRewardRefs: string[];
}

const STEP_DONE_SUFFIX = '_done';

/** The player's progress through the tutorial. Which step is current follows from it and the table of steps. */
export class TutorialStateModel {
  private state: TutorialStateData = { completed: false, doneStepIds: [], claimedRewardRefs: [] };

  hydrate(record?: unknown): void {
    const source = asRecord(record);
    this.state = {
      completed: source.completed === true,
      doneStepIds: normalizeStringList(source.doneStepIds),
      claimedRewardRefs: normalizeStringList(source.claimedRewardRefs),
    };
  }

  /** An independent copy; `hydrate` brings it back. */
  toData(): TutorialStateData {
    const { completed, doneStepIds, claimedRewardRefs } = this.state;
    return { completed, doneStepIds: [...doneStepIds], claimedRewardRefs: [...claimedRewardRefs] };
  }

  isCompleted(): boolean {
    return this.state.completed;
  }

  /** No tutorial progress at all. */
  isPristine(): boolean {
    const { completed, doneStepIds, claimedRewardRefs } = this.state;
    return !completed && doneStepIds.length + claimedRewardRefs.length === 0;
  }

  isStepDone(stepId: string): boolean {
    return this.state.doneStepIds.includes(stepId);
  }

  /** The tables name a done step by its id followed by "_done". */
  hasFlag(flag: string): boolean {
    return flag.endsWith(STEP_DONE_SUFFIX) && this.isStepDone(flag.slice(0, -STEP_DONE_SUFFIX.length));
  }

  markStepDone(stepId: string): boolean {
    return addNew(this.state.doneStepIds, stepId);
  }

  markRewardClaimed(rewardRef: string): boolean {
    return addNew(this.state.claimedRewardRefs, rewardRef);
  }

  markCompleted(): boolean {
    if (this.state.completed) return false;
    this.state.completed = true;
    return true;
  }
}

function addNew(list: string[], id: string): boolean {
  if (!id || list.includes(id)) return false;
  list.push(id);
  return true;
}
