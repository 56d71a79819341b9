import { Component, escapeRichText, type GameNode, type RichText, stopTweensOf, tween } from '@engine';
import type { TaskViewData } from '@loader/service/task/TaskViewData';
import { type TaskFeedback, type TaskFeedbackKind, TaskTrackingFeedbackTracker } from './TaskTrackingFeedbackTracker';
import { TaskTrackingFeedbackView } from './TaskTrackingFeedbackView';
import { taskTipText } from './taskTipText';

const FEEDBACK_SECONDS: Readonly<Record<TaskFeedbackKind, number>> = {
  tracking_updated: 1,
  target_completed: 1.2,
  task_completed: 1.6,
};
const LOOK_AGAIN_SECONDS = 0.2;

const TEXT_WIDTH = { alone: 910, besideMark: 740 };
/** The last one may take two lines. */
const TEXT_SIZES = [36, 33, 30, 28];
const LINE_GAP = 4;
/** The higher one takes all the room between the entrances and the drawer. */
export const PLATE_HEIGHT = { oneLine: 74, twoLines: 86 };

/**
 * The line above the drawer that says what the tracked task still wants, and celebrates its steps. What happens behind
 * a dialog is celebrated when the dialog has gone.
 */
export class TaskTip extends Component {
  text!: RichText;
  /** Something lies over the line. */
  isCovered!: () => boolean;
  getTaskButton!: () => GameNode | null;

  private readonly tracker = new TaskTrackingFeedbackTracker();
  private view!: TaskTrackingFeedbackView;
  private waiting: TaskFeedback[] = [];
  private playing: TaskFeedback | null = null;

  override onAttached(): void {
    this.view = new TaskTrackingFeedbackView(this.node, this.text, () => this.getTaskButton());
  }

  /** Without tasks the line is hidden. */
  refresh(tasks: TaskViewData | null): void {
    const task = tasks?.trackingTask ?? null;
    const emptyText = tasks?.trackingEmptyText.trim() ?? '';
    this.node.active = task !== null || emptyText !== '';
    const canClaim = task?.canClaim ?? false;
    this.node.getChildByName('ClaimableMark')!.active = canClaim;
    const text = task ? taskTipText(task) : escapeRichText(emptyText);
    this.setText(`<b>${text}</b>`, canClaim ? TEXT_WIDTH.besideMark : TEXT_WIDTH.alone);
    const news = this.tracker.observe(task);
    if (!task) this.forgetFeedback();
    else if (news.length > 0) this.celebrate(news);
  }

  /** The next task is not compared with the last one. */
  reset(): void {
    this.tracker.observe(null);
    this.forgetFeedback();
  }

  override onDisable(): void {
    this.reset();
  }

  private setText(text: string, width: number): void {
    const { text: label } = this;
    if (text === label.string) return;
    this.view.stop();
    this.node.height = PLATE_HEIGHT.oneLine;
    label.maxWidth = 0;
    label.string = text;
    for (const size of TEXT_SIZES) {
      label.fontSize = size;
      label.lineHeight = size + LINE_GAP;
      if (label.node.width <= width) return;
    }
    label.maxWidth = width;
    this.node.height = PLATE_HEIGHT.twoLines;
  }

  // ---------- feedback ----------

  /** News make older ones that still run or wait uninteresting. */
  private celebrate(news: readonly TaskFeedback[]): void {
    if (this.playing) this.waiting = [];
    this.endPlaying();
    this.waiting.push(...news);
    this.schedule(this.lookAround, LOOK_AGAIN_SECONDS);
    this.playNext();
  }

  private playNext(): void {
    this.endPlaying();
    if (this.isCovered()) return;
    this.dropOutdated();
    this.playing = this.waiting.shift() ?? null;
    if (!this.playing) {
      this.unschedule(this.lookAround);
      return;
    }
    this.view.show(this.playing);
    tween(this)
      .stay(FEEDBACK_SECONDS[this.playing.kind])
      .call(() => this.playNext())
      .start();
  }

  /** A dialog may open while something plays; it is played again when the dialog has gone. */
  private lookAround(): void {
    const isCovered = this.isCovered();
    if (this.playing && isCovered) {
      this.waiting.unshift(this.playing);
      this.endPlaying();
    } else if (!this.playing && !isCovered) {
      this.playNext();
    }
  }

  /** Only the tracked task counts, and of its slides only the last. */
  private dropOutdated(): void {
    const own = this.waiting.filter(({ task }) => task.id === this.tracker.trackedTaskId);
    const lastSlide = own.filter(({ kind }) => kind === 'tracking_updated').at(-1);
    this.waiting = own.filter((feedback) => feedback.kind !== 'tracking_updated' || feedback === lastSlide);
  }

  private forgetFeedback(): void {
    this.waiting = [];
    this.endPlaying();
    this.unschedule(this.lookAround);
  }

  private endPlaying(): void {
    this.playing = null;
    stopTweensOf(this);
    this.view.stop();
  }
}
