import { Component, engine, type GameNode, stopTweensOf, tween } from '@engine';
import { breakAtPauses } from '@loader/common/breakAtPauses';
import type { TipRequest } from '@loader/event/DialogRequests';
import { labelIn } from '@loader/kit';
import resourceManager from '@loader/resource/ResourceManager';
import { notifyClosed } from './notifyClosed';
import { readingSeconds } from './readingSeconds';
import { CurrencyCounter } from './received/CurrencyCounter';

const DEFAULT_SECONDS = 1.65;
const SHORTEST_SECONDS = 0.4;
const ENTER_SECONDS = 0.18;
const EXIT_SECONDS = 0.36;
const REFLOW_SECONDS = 0.22;
const MOST_TIPS = 3;

/** The stack hangs right below the counters, where it covers no card and as little as can be of a dialog. */
const STACK_BELOW_COUNTERS = 2;
const STACK_BELOW_TOP = 176;
/** Place of the newest tip in the box. */
const NEWEST_Y = 18;
const ENTER_OFFSET_Y = -34;
const EXIT_RISE = 118;
const GAP = 16;

/** A plate of this width leaves a dialog's closing button free. */
const LONGEST_LINE = 760;
const SHORTEST_LINE = 314;
const LOWEST_TEXT = 50;
const PLATE_MARGIN_X = 46;
const PLATE_MARGIN_Y = 24;

interface ShownTip {
  node: GameNode;
  /** Glides when the stack changes. */
  place: { y: number };
  /** Grows while the tip leaves. */
  rise: { y: number };
  isLeaving: boolean;
}

/** Short news on dark plates, the newest at the bottom; each fades in, stays until it can be read and rises away. */
export class TipBoxRText extends Component {
  /** Copied for each tip: a plate with the label "text". */
  tipItemModel!: GameNode;

  /** Oldest first. */
  private tips: ShownTip[] = [];

  /** Shows the tip at once. The callback runs then, too; a blank tip is dropped without it. */
  addShowTip(request: TipRequest, callback?: () => void): void {
    const tip = typeof request === 'string' ? { text: request } : request;
    const text = tip.text.trim();
    if (!text) return;
    const least = Math.max(SHORTEST_SECONDS, tip.durationSeconds || DEFAULT_SECONDS);
    this.showTip(text, readingSeconds(text, least));
    notifyClosed('提示', tip.callback ?? callback);
  }

  clear(): void {
    for (const tip of [...this.tips]) this.removeTip(tip);
  }

  override lateUpdate(): void {
    for (const { node, place, rise } of this.tips) node.setPosition(0, place.y + rise.y);
  }

  override onDestroy(): void {
    this.clear();
    resourceManager.destroyPrefab(this.node);
  }

  private showTip(text: string, seconds: number): void {
    const node = this.node.addChild(this.tipItemModel.clone());
    node.active = true;
    fitPlate(node, text);
    if (this.tips.length === 0) this.node.y = this.heightFor(NEWEST_Y + node.height / 2);
    const tip: ShownTip = { node, place: { y: NEWEST_Y + ENTER_OFFSET_Y }, rise: { y: 0 }, isLeaving: false };
    this.tips.push(tip);
    if (this.tips.length > MOST_TIPS) this.removeTip(this.tips[0]!);
    else this.reflow();
    this.animate(tip, seconds);
  }

  private animate(tip: ShownTip, seconds: number): void {
    const { node, rise } = tip;
    node.opacity = 0;
    node.scale = 0.92;
    tween(node)
      .to(ENTER_SECONDS, { opacity: 255 })
      .stay(seconds)
      .to(EXIT_SECONDS, { opacity: 0 })
      .call(() => this.removeTip(tip))
      .start();
    tween(node).to(0.16, { scale: 1.03 }, { easing: 'backOut' }).to(0.08, { scale: 1 }, { easing: 'sineOut' }).start();
    tween(rise)
      .delay(ENTER_SECONDS)
      .stay(seconds)
      .call(() => {
        tip.isLeaving = true;
      })
      .to(EXIT_SECONDS, { y: EXIT_RISE }, { easing: 'sineOut' })
      .start();
  }

  /** Lets the tips glide to their places, from the newest upwards. Those that are leaving only rise. */
  private reflow(): void {
    let y = NEWEST_Y;
    let below: GameNode | null = null;
    for (const { node, place, isLeaving } of [...this.tips].reverse()) {
      if (isLeaving) continue;
      if (below) y += (below.height + node.height) / 2 + GAP;
      below = node;
      stopTweensOf(place);
      tween(place).to(REFLOW_SECONDS, { y }, { easing: 'quartOut' }).start();
    }
    if (!below) return;
    stopTweensOf(this.node);
    tween(this.node)
      .to(REFLOW_SECONDS, { y: this.heightFor(y + below.height / 2) }, { easing: 'quartOut' })
      .start();
  }

  /** Where the box stands while its stack reaches so high in it. */
  private heightFor(stackTop: number): number {
    const counters = CurrencyCounter.lowestEdgeIn(this.node.parent!);
    if (counters !== null) return counters - STACK_BELOW_COUNTERS - stackTop;
    const { y, height } = engine.view.safeArea();
    return y + height - engine.view.visibleSize().height / 2 - STACK_BELOW_TOP - stackTop;
  }

  private removeTip(tip: ShownTip): void {
    this.tips = this.tips.filter((other) => other !== tip);
    stopTweensOf(tip.place);
    stopTweensOf(tip.rise);
    tip.node.destroy();
    this.reflow();
  }
}

/** Long texts wrap; the plate is as large as its text. */
function fitPlate(plate: GameNode, text: string): void {
  const label = labelIn(plate, 'text');
  label.string = text;
  if (label.node.width > LONGEST_LINE) label.string = breakAtPauses(text, Math.floor(LONGEST_LINE / label.fontSize));
  if (label.node.width > LONGEST_LINE) {
    // A clause has to be broken anyway; breaks at the pauses would only add lines.
    label.string = text;
    label.overflow = 'resizeHeight';
    label.node.width = LONGEST_LINE;
  }
  const width = Math.max(SHORTEST_LINE, label.node.width) + PLATE_MARGIN_X;
  plate.setContentSize(width, Math.max(LOWEST_TEXT, label.node.height) + PLATE_MARGIN_Y);
}
