import { normalizeStringList } from './PlayerStateModel';
import { asRecord } from './records';

export interface TutorialStateData {
  completed: boolean;
  doneStepIds: string[];
  flags: string[];
  /** Rewards already paid; an id never leaves the list. */
  claimedRewardRefs: string[];
}

const STEP_DONE_SUFFIX = '_done';

/** The player's progress through the tutorial. Which step is current follows from it and the table of steps. */
export class TutorialStateModel {
  private state: TutorialStateData = { completed: false, doneStepIds: [], flags: [], claimedRewardRefs: [] };

  hydrate(record?: unknown): void {
    const source = asRecord(record);
    this.state = {
      completed: source.completed === true,
      doneStepIds: normalizeStringList(source.doneStepIds),
      flags: normalizeStringList(source.flags),
      claimedRewardRefs: normalizeStringList(source.claimedRewardRefs),
    };
  }

  /** An independent copy; `hydrate` brings it back. */
  toData(): TutorialStateData {
    const { completed, doneStepIds, flags, claimedRewardRefs } = this.state;
    return {
      completed,
      doneStepIds: [...doneStepIds],
      flags: [...flags],
      claimedRewardRefs: [...claimedRewardRefs],
    };
  }

  isCompleted(): boolean {
    return this.state.completed;
  }

  /** No tutorial progress at all. */
  isPristine(): boolean {
    const { completed, doneStepIds, flags, claimedRewardRefs } = this.state;
    return !completed && doneStepIds.length + flags.length + claimedRewardRefs.length === 0;
  }

  isStepDone(stepId: string): boolean {
    return this.state.doneStepIds.includes(stepId);
  }

  /** A done step also counts as the flag of its id followed by "_done". */
  hasFlag(flag: string): boolean {
    if (this.state.flags.includes(flag)) return true;
    return flag.endsWith(STEP_DONE_SUFFIX) && this.isStepDone(flag.slice(0, -STEP_DONE_SUFFIX.length));
  }

  isRewardClaimed(rewardRef: string): boolean {
    return this.state.claimedRewardRefs.includes(rewardRef);
  }

  markStepDone(stepId: string): boolean {
    return addNew(this.state.doneStepIds, stepId);
  }

  setFlag(flag: string): boolean {
    return addNew(this.state.flags, flag);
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
