import { Component, escapeRichText, type GameNode, type Label, type ProgressBar, type RichText } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { labelIn, palette, rowGround, setButtonText, setClaimable, setProgress } from '@loader/kit';
import type { TaskItemData } from '@loader/service/task/TaskViewData';
import GameUtil from '@loader/util/GameUtil';
import type { ListItem, ListItemView } from '../../comScrollView/ListScrollItem';

export interface TaskRow {
  task: TaskItemData;
  onClaim(): void;
  /** Lets the bar follow the task, or no longer. */
  onTrack(): void;
}

export const TASK_ROW_HEIGHT = 256;

const MARK_GAP = 34;
/** A long description becomes smaller until it keeps between title and bar. */
const DETAIL_SIZES = [32, 28, 26];
const DETAIL_HEIGHT = 104;
/** More rewards than these become smaller. */
const REWARDS_AT_FULL_SIZE = 2;
const CLAIMED_OPACITY = 150;

/** One task with its progress and reward, and the one thing that can be done with it now. */
export class TaskItem extends Component implements ListItemView<TaskRow> {
  content!: GameNode;
  titleLab!: Label;
  /** Beside the title of the task that the bar follows. */
  trackedMark!: GameNode;
  detailLab!: RichText;
  progressBar!: ProgressBar;
  progressLab!: Label;
  awardNode!: GameNode;
  /** Copied for each reward. */
  awardItemTemplate!: GameNode;
  claimBtn!: BaseButton;
  trackBtn!: BaseButton;
  /** In place of a button where there is nothing to do. */
  stateLab!: Label;

  initItem({ data }: ListItem<TaskRow>): void {
    if (!data) return;
    const { task } = data;
    rowGround(this.node, task.canClaim);
    this.content.opacity = task.isClaimed ? CLAIMED_OPACITY : 255;
    this.titleLab.string = task.title;
    this.trackedMark.active = task.isTracked;
    this.trackedMark.x = this.titleLab.node.x + this.titleLab.node.width + MARK_GAP;
    this.showDetail(describe(task));
    setProgress(this.progressBar, task.progress, task.isComplete);
    this.progressLab.string = task.progressText;
    this.progressLab.node.color = task.isComplete ? palette.green : palette.ink;
    this.showRewards(task);
    this.showAction(data);
  }

  private showDetail(text: string): void {
    const { detailLab } = this;
    detailLab.string = text;
    for (const size of DETAIL_SIZES) {
      detailLab.fontSize = size;
      detailLab.lineHeight = size + 6;
      if (detailLab.node.height <= DETAIL_HEIGHT) return;
    }
  }

  private showRewards({ rewards }: TaskItemData): void {
    const { awardNode } = this;
    while (awardNode.children.length < rewards.length) awardNode.addChild(this.awardItemTemplate.clone());
    awardNode.scale = Math.min(1, REWARDS_AT_FULL_SIZE / rewards.length);
    for (const [index, item] of awardNode.children.entries()) {
      const reward = rewards[index];
      item.active = reward !== undefined;
      if (!reward) continue;
      // "金币 x180（90+90）" is too long for one line: the sum of a bonus goes below.
      const [amount = '', sum = ''] = reward.label.replace('\n', ' ').split(/(?=（)/);
      labelIn(item, 'label').string = amount;
      labelIn(item, 'bonusLabel').string = sum;
      GameUtil.loadCurrencyIcon(reward.id, this.node, item.getChildByName('icon')!);
    }
  }

  private showAction({ task, onClaim, onTrack }: TaskRow): void {
    const canTrack = task.canTrack && !task.canClaim;
    this.claimBtn.node.active = task.canClaim;
    this.claimBtn.registerClickCallback(onClaim);
    setClaimable(this.claimBtn.node, task.canClaim);
    setButtonText(this.claimBtn, task.claimStateText);
    this.trackBtn.node.active = canTrack;
    this.trackBtn.registerClickCallback(onTrack);
    setButtonText(this.trackBtn, task.isManualTracked ? '取消追踪' : '追踪');
    this.stateLab.node.active = !task.canClaim && !canTrack;
    this.stateLab.string = task.isClaimed ? task.claimStateText : task.isTracked ? '追踪中' : '进行中';
    this.stateLab.node.color = task.isClaimed ? palette.green : palette.muted;
  }
}

/** Goals list what they ask for, with a tick at what has been found; other tasks say it in their own words. */
function describe({ scope, description, targetItems }: TaskItemData): string {
  if (scope !== 'goal') return escapeRichText(description);
  const names = targetItems.map(({ name, isComplete }) => {
    const text = escapeRichText(name);
    return isComplete ? `<color=${palette.green}><b>✓${text}</b></color>` : text;
  });
  return `目标：${names.join('、')}`;
}
