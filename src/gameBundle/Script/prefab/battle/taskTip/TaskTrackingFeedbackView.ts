/*
 * Plays one piece of task feedback at a time: the text slides in for a newly tracked task, ticks
 * rise over reached targets, or a stamp and a ring mark a finished task. `show` first calls
 * `stop`, which clears whatever the last feedback left. Marks fade out by themselves but their
 * nodes stay until `stop`, so the caller has to call it when the time for the feedback is over.
 */
import { type GameNode, Graphics, type RichText, stopTweensOf, tween } from '@engine';
import { box, bundlePicture, palette, picture, title } from '@loader/kit';
import type { TaskFeedback } from './TaskTrackingFeedbackTracker';
import { TextBounds } from './textBounds';

const SLIDE = 28;
const STAMP_WIDTH = 66;
const STAMP_GAP = 10;
const RING_THICKNESS = 8;
const RING_RADIUS = 38;

/** Shows on the line of the tracked task what has just been reached. */
export class TaskTrackingFeedbackView {
  private marks: GameNode | null = null;
  /**
   * Kept apart from `marks` because it hangs on the task button, not on the bar, and has to be
   * destroyed separately.
   */
  private ring: GameNode | null = null;
  /**
   * The resting place, taken before any slide has moved the text, to which `stop` returns it.
   */
  private readonly textX: number;

  constructor(
    private readonly bar: GameNode,
    private readonly text: RichText,
    private readonly getTaskButton: () => GameNode | null,
  ) {
    this.textX = text.node.x;
  }

  show({ kind, task, completedTargetIds }: TaskFeedback): void {
    this.stop();
    if (kind === 'tracking_updated') {
      this.slideIn();
      return;
    }
    const marks = box(this.bar, { name: 'TaskFeedbackOverlay', zIndex: 10 });
    this.marks = marks;
    const bounds = new TextBounds(this.text.node, this.bar);
    // The title is looked up before the targets, in the order of the text, so that a target's name
    // inside the title is not taken for the target.
    const titleBox = bounds.findNext(task.title);
    if (kind === 'task_completed') {
      // When the title is not found the stamp is left out, but the button still gets its ring.
      if (titleBox) stamp(marks, titleBox.x, titleBox.y + titleBox.height / 2, this.bar.width);
      this.ringTaskButton();
      return;
    }
    for (const { id, name } of task.targetItems) {
      // Looked up also for targets that get no tick, so that the search passes over their names in
      // order.
      const place = bounds.findNext(name || id);
      if (place && completedTargetIds.includes(id)) tick(marks, place.x + place.width / 2, place.y + place.height);
    }
  }

  /** Ends every animation and puts the text back. */
  stop(): void {
    this.marks?.destroy();
    this.marks = null;
    this.ring?.destroy();
    this.ring = null;
    const { node } = this.text;
    // The tween must end before the position is put back, or it would go on moving the text.
    stopTweensOf(node);
    node.x = this.textX;
    node.opacity = 255;
  }

  private slideIn(): void {
    const { node } = this.text;
    node.x = this.textX + SLIDE;
    node.opacity = 0;
    tween(node).to(0.32, { x: this.textX, opacity: 255 }, { easing: 'sineOut' }).start();
  }

  /** Leads the eye to where the reward waits. */
  private ringTaskButton(): void {
    const button = this.getTaskButton();
    if (!button?.activeInHierarchy) return;
    // Behind the button, whose name lies over its lower edge.
    const ring = box(button, { name: 'TaskRewardRing', y: 4, zIndex: -1, opacity: 0, scale: 0.96 });
    const { width, height } = button;
    const line = ring.addComponent(Graphics, { strokeColor: palette.pink, lineWidth: RING_THICKNESS });
    line.roundRect(-width / 2, -height / 2, width, height, RING_RADIUS).stroke();
    this.ring = ring;
    // Takes 1.21 seconds in all, within the 1.6 that `TaskTip` gives a finished task.
    tween(ring)
      .delay(0.18)
      .to(0.18, { opacity: 255, scale: 1 })
      .delay(0.45)
      .to(0.4, { opacity: 0, scale: 1.05 })
      .start();
  }
}

/** A tick that pops up over a target's name and floats away. */
function tick(parent: GameNode, x: number, top: number): void {
  // Starts small and transparent, 12 above the name. The steps add up to 1.05 seconds, less than
  // the 1.2 for a reached target.
  const { node } = picture(parent, 'icon-tick', { x, y: top + 12, width: 40, height: 40, opacity: 0, scale: 0.7 });
  tween(node)
    .to(0.13, { opacity: 255, scale: 1.08 }, { easing: 'sineOut' })
    .to(0.13, { scale: 1 }, { easing: 'sineInOut' })
    .delay(0.04)
    .by(0.55, { y: 5 }, { easing: 'sineOut' })
    .to(0.2, { opacity: 0 })
    .start();
}

/** "完成", stamped to the left of the title, or above it when there is no room. */
function stamp(parent: GameNode, titleLeft: number, titleMiddle: number, barWidth: number): void {
  const half = STAMP_WIDTH / 2;
  const besides = titleLeft - STAMP_GAP - half;
  // On a bar 1000 wide the left edge is -500. A title at -300 puts the stamp's centre at -343 and
  // its edge at -376, which fits. A title at -450 would need -526, so the stamp goes to -467,
  // flush with the edge, and 40 higher.
  const hasRoom = besides - half >= -barWidth / 2;
  const x = hasRoom ? besides : half - barWidth / 2;
  const y = hasRoom ? titleMiddle : titleMiddle + 40;
  // Begins 14 above its place and enlarged, so that the first tween brings it down like a stamp.
  const node = box(parent, { name: 'CompletionStamp', x, y: y + 14, angle: 9, scale: 1.15 });
  // Until the seal has been loaded for the first time.
  const ground = box(node, { name: 'StampFallback' }).addComponent(Graphics, { fillColor: palette.pink });
  ground.roundRect(-30, -25, 60, 50, 8).fill();
  bundlePicture(node, { name: 'Seal', path: 'ui/mainUI/MainUI1/icon_seal', width: 74, height: 64 });
  title(node, { text: '完成', size: 28, color: palette.white });
  tween(node)
    .to(0.18, { y, scale: 0.96 }, { easing: 'sineIn' })
    .to(0.12, { y: y + 3, scale: 1.04 }, { easing: 'sineOut' })
    .to(0.14, { y, scale: 1 }, { easing: 'sineInOut' })
    .stay(0.85)
    .to(0.2, { opacity: 0 })
    .start();
}
