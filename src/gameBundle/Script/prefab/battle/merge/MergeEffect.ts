import { Component, engine, type FlipBook, type FlipBookData, type GameNode, untilItComes } from '@engine';
import resourceManager from '@loader/resource/ResourceManager';
import type { MergeMaterialSource } from './MergeMaterialSource';
import { MergeShow } from './MergeShow';

/** A tap that has started the merge must not skip its effect as well. */
const SKIP_DELAY_MS = 220;

export interface MergeEffectOptions {
  resultId: string;
  /** In the order of the slots. */
  materialSources: readonly MergeMaterialSource[];
  playSfx: (soundId: string) => void;
}

/** How a drink is made: the materials dance over a fire and become a shape that is unveiled. A tap skips it. */
export class MergeEffect extends Component {
  fireSpineNode!: GameNode;
  fireSpine!: FlipBook;
  chargeSpineData: FlipBookData | null = null;
  hitSpineData: FlipBookData | null = null;

  private show: MergeShow | null = null;
  /** On the monotonic clock. */
  private playStartedAt = 0;

  get isPlaying(): boolean {
    return this.show !== null;
  }

  override onLoad(): void {
    this.node.active = false;
    this.loadPictures();
  }

  override onDestroy(): void {
    this.show?.end();
    resourceManager.destroyPrefab(this.node);
  }

  /** Settles when the effect has ended, was skipped or was destroyed; it never fails. */
  async play(options: MergeEffectOptions): Promise<void> {
    if (this.isPlaying || !this.isValid) return;
    this.playStartedAt = engine.clock.nowMs();
    this.node.active = true;
    const show = new MergeShow(this, options);
    this.show = show;
    await show.run();
    this.show = null;
    if (this.isValid) this.node.active = false;
  }

  /** Answers whether it has ended the effect. */
  skip(): boolean {
    if (!this.show || engine.clock.nowMs() - this.playStartedAt < SKIP_DELAY_MS) return false;
    return this.show.end();
  }

  private loadPictures(): void {
    const load = (path: string, use: (data: FlipBookData) => void) =>
      untilItComes(() => resourceManager.loadSpineAsync(path, this.node)).then(use, (error) => {
        if (this.isValid) engine.log.warn('[MergeEffect] invalid spine skeleton data', path, error);
      });
    void load('effects/charge', (data) => (this.chargeSpineData = data));
    void load('effects/hit', (data) => (this.hitSpineData = data));
    void load('effects/fire', (data) => {
      this.fireSpine.data = data;
      // A very first merge may have begun before its fire was there.
      if (this.isPlaying && !this.fireSpine.playing) this.fireSpine.play('fire', true);
    });
  }
}
