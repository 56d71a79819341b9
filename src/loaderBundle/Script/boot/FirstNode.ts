import {
  Component,
  engine,
  type GameNode,
  type Label,
  loadCode,
  type ProgressBar,
  Sprite,
  stopTweensByTag,
  tween,
} from '@engine';
import { Texts } from '../common/Texts';
import { EventManager } from '../event/EventManager';
import { BundleName } from '../resource/BundleName';
import resourceManager from '../resource/ResourceManager';
import { describeFailure } from './describeFailure';
import type { ReportProgress } from './LaunchProgress';
import { LoadingProgress } from './LoadingProgress';
import { restartOnTap } from './restartOnTap';

const TITLE_TWEEN_TAG = 12051001;
const BREATH_SECONDS = 0.9;

/** The loading screen: runs the launch and shows how far it is. */
export class FirstNode extends Component {
  progressBar: ProgressBar | null = null;
  /** Status line. */
  progressLab: Label | null = null;
  titleNode: GameNode | null = null;
  gameHintLab: Label | null = null;
  /** Starts the launch by itself. */
  autoStart = true;

  private started = false;
  private readonly progress = new LoadingProgress();

  override start(): void {
    this.playTitleWaiting();
    if (!this.autoStart || this.started) return;
    this.started = true;
    void this.loadTitlePicture();
    this.boot().catch((error: unknown) => this.showFailure(error));
  }

  override onDestroy(): void {
    EventManager.targetOff(this.node);
    resourceManager.destroyPrefab(this.node);
  }

  setProgress(ratio: number, status?: string): void {
    if (this.progressBar?.isValid) this.progressBar.progress = ratio;
    if (status !== undefined) this.setStatus(status);
  }

  setStatus(text: string): void {
    if (this.progressLab?.isValid) this.progressLab.string = text;
  }

  setHint(text: string): void {
    if (this.gameHintLab?.isValid) this.gameHintLab.string = text;
  }

  private async boot(): Promise<void> {
    this.setProgress(0, Texts.launchScene.initializing);
    // Fetched only now, so that the player sees this screen first.
    const { runLaunch } = await loadCode('launch', () => import('./runLaunch'));
    const { startupTip } = await runLaunch(this.node, this.report);
    this.setHint(startupTip);
  }

  private readonly report: ReportProgress = (step, progress, message) => {
    const { ratio, status } = this.progress.take({ step, progress, message });
    this.setProgress(ratio, status);
  };

  /** The screen stays until the player starts the game again. */
  private showFailure(error: unknown): void {
    engine.log.error('[FirstNode] boot failed', error);
    const { status, hint } = describeFailure(error);
    this.setProgress(1, status);
    this.setHint(hint);
    restartOnTap(this.node);
  }

  private async loadTitlePicture(): Promise<void> {
    const sprite = this.titleNode?.getComponent(Sprite);
    if (!sprite) return;
    try {
      const frame = await resourceManager.loadSpriteFrameAsync('ui/firstUI/fbeedc', this.node, BundleName.LoaderBundle);
      if (sprite.isValid) sprite.spriteFrame = frame;
    } catch (error) {
      if (sprite.isValid) engine.log.warn('[FirstNode] 标题图片加载失败：fbeedc', error);
    }
  }

  private playTitleWaiting(): void {
    const { titleNode } = this;
    if (!titleNode) return;
    const { y, scaleX, scaleY } = titleNode;
    const easing = 'sineInOut';
    stopTweensByTag(TITLE_TWEEN_TAG);
    tween(titleNode)
      .to(BREATH_SECONDS, { y: y + 12, scaleX: scaleX + 0.035, scaleY: scaleY + 0.035, opacity: 230 }, { easing })
      .to(BREATH_SECONDS, { y, scaleX, scaleY, opacity: 255 }, { easing })
      .repeatForever()
      .tag(TITLE_TWEEN_TAG)
      .start();
  }
}
