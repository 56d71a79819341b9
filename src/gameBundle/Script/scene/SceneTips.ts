import { type GameNode, Graphics, type Label, type Point, stopTweensOf, tween } from '@engine';
import { DIALOG_LAYERS } from '@loader/common/layers';
import type { TipRequest } from '@loader/event/DialogRequests';
import { box, label, palette } from '@loader/kit';
import { notifyClosed } from '../prefab/commPre/notifyClosed';
import { readingSeconds } from '../prefab/commPre/readingSeconds';
import { TipBoxRText } from '../prefab/commPre/TipBoxRText';
import { bringToTop } from './bringToTop';
import { createFromPrefab } from './createFromPrefab';
import type { SceneStage } from './SceneStage';

const TIP_BOX = 'prefab/commPre/tipBoxRText';
const SHORT_TIP_SECONDS = 1.2;

const FALLBACK_SIZE = { width: 520, height: 72 };
/** Of the fallback above the merge button, and its place without one. */
const FALLBACK_RISE = 120;
const FALLBACK_PLACE = { x: 0, y: 160 };

type Tip = Exclude<TipRequest, string>;

/** Short news for the player. The first tip loads the tip box; without it, one tip shows on a plain panel. */
export class SceneTips {
  private tipBox: TipBoxRText | null = null;
  /** Tips that came while the tip box was loading. */
  private readonly waiting: Tip[] = [];
  private fallback: Label | null = null;

  constructor(private readonly stage: SceneStage) {}

  showTip(text: string, durationSeconds = SHORT_TIP_SECONDS): void {
    this.showGlobalTip({ text, durationSeconds });
  }

  showGlobalTip(request: TipRequest): void {
    const tip = typeof request === 'string' ? { text: request } : request;
    if (this.stage.isDisposed || !tip.text?.trim()) return;
    if (this.tipBox) {
      this.tipBox.addShowTip(tip);
      return;
    }
    this.waiting.push(tip);
    if (this.waiting.length === 1) void this.loadTipBox();
  }

  private async loadTipBox(): Promise<void> {
    const tipBox = await createFromPrefab(TIP_BOX, TipBoxRText, this.stage);
    const { comLayer, isDisposed } = this.stage;
    if (isDisposed) return;
    const waiting = this.waiting.splice(0);
    if (!tipBox) {
      this.showFallback(waiting[0]!);
      for (const tip of waiting) notifyClosed('提示', tip.callback);
      return;
    }
    tipBox.node.zIndex = DIALOG_LAYERS.tip;
    bringToTop(tipBox.node, comLayer);
    this.tipBox = tipBox;
    for (const tip of waiting) tipBox.addShowTip(tip);
  }

  private showFallback({ text, durationSeconds }: Tip): void {
    this.fallback ??= createFallback(this.stage.dialogLayer);
    const { fallback } = this;
    const panel = fallback.node.parent!;
    panel.position = this.resolveTipAnchorPosition();
    panel.active = true;
    fallback.string = text.trim();
    stopTweensOf(panel);
    tween(panel)
      .stay(readingSeconds(text, durationSeconds ?? SHORT_TIP_SECONDS))
      .call(() => {
        panel.active = false;
      })
      .start();
  }

  private resolveTipAnchorPosition(): Point {
    const { battleMain, dialogLayer } = this.stage;
    const button = battleMain?.getMergeButtonNode();
    if (!button?.isValid) return FALLBACK_PLACE;
    const { x, y } = dialogLayer.worldToLocal(button.worldPosition());
    return { x, y: y + FALLBACK_RISE };
  }
}

function createFallback(layer: GameNode): Label {
  const { width, height } = FALLBACK_SIZE;
  const panel = box(layer, { name: 'tip_panel', width, height, zIndex: DIALOG_LAYERS.plainTip, opacity: 235 });
  panel
    .addComponent(Graphics, { fillColor: palette.ink, fillAlpha: 230 })
    .rect(-width / 2, -height / 2, width, height)
    .fill();
  return label(panel, { name: 'tip_label', width: 480, size: 28, lineHeight: 34, color: palette.white });
}
