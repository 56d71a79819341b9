import { type GameNode, type Label, type ProgressBar, stopTweensOf, tween } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { GameDataManager } from '@loader/data/GameDataManager';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { getCulinaryDayCount } from '@loader/service/encounter/dailyLimits';
import { getCulinaryProgressShare } from '@loader/service/encounter/effectCards';
import type { BarFeature } from '../battle/BarFeature';
import { openDialog } from '../commPre/openDialog';
import { dayCountColor } from './dayCountText';

const EFFECT_DIALOG = 'prefab/encounter/culinaryEffectDialog';
/** A whole turn of the ring takes the longer time. */
const RING_SECONDS = { shortest: 0.18, longest: 0.5 };
const SMALLEST_MOVE = 0.001;

export interface CulinaryEntryNodes {
  culinaryEffectButton: BaseButton;
  culinaryProgressBar: ProgressBar;
  culinaryCountLabel: Label;
}

/** The entrance "奇遇": today's count, and a ring that fills towards the next encounter. */
export class CulinaryEntry implements BarFeature {
  /** A merge is being presented; the ring must not give its outcome away. */
  private isDeferred = false;

  constructor(
    private readonly nodes: CulinaryEntryNodes,
    private readonly board: GameNode,
  ) {}

  mount(): void {
    const failureLog = '[RightShortcutLayer] 加载奇遇效果弹窗失败';
    const open = () => void openDialog(EFFECT_DIALOG, this.board, (dialog) => dialog.show(), { failureLog });
    this.nodes.culinaryEffectButton.registerClickCallback(open);
    EventManager.on(GameEvent.STORAGE_PLAYER_STATE_LOADED, this.showAtOnce, this);
    EventManager.on(GameEvent.TIME_DAILY_REFRESHED, this.showAtOnce, this);
    EventManager.on(GameEvent.STORAGE_PLAYER_STATE_SAVED, this.showChange, this);
    this.showAtOnce();
  }

  onMergeStarted(): void {
    this.isDeferred = true;
    stopTweensOf(this.nodes.culinaryProgressBar);
  }

  onMergePresented(): void {
    this.isDeferred = false;
    this.showChange();
  }

  onEncounterEntered(): void {
    this.showRing({ isAnimated: true });
  }

  destroy(): void {
    EventManager.targetOff(this);
  }

  private showAtOnce(): void {
    this.showCount();
    this.showRing({});
  }

  private showChange(): void {
    if (this.isDeferred) return;
    this.showCount();
    this.showRing({
      isAnimated: true,
      isFull: GameDataManager.instance.culinaryEncounterData.hasPendingCulinaryFlow(),
    });
  }

  private showCount(): void {
    const today = getCulinaryDayCount();
    const label = this.nodes.culinaryCountLabel;
    label.string = `${today.count}/${today.limit}`;
    label.node.color = dayCountColor(today);
  }

  private showRing({ isAnimated = false, isFull = false }): void {
    const ring = this.nodes.culinaryProgressBar;
    const share = getCulinaryProgressShare();
    ring.node.parent!.active = share !== null;
    stopTweensOf(ring);
    const progress = isFull && share !== null ? 1 : (share ?? 0);
    const move = Math.abs(progress - ring.progress);
    if (!isAnimated || move <= SMALLEST_MOVE) {
      ring.progress = progress;
      return;
    }
    const seconds = Math.max(RING_SECONDS.shortest, RING_SECONDS.longest * move);
    tween(ring).to(seconds, { progress }, { easing: 'sineInOut' }).start();
  }
}
