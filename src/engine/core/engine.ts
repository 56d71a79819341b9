import { countAssetReferences, freeUnwantedAssets } from './assets/Asset';
import { watchLoads } from './assets/loadWithTimeout';
import { Label } from './draw/Label';
import { RichText } from './draw/RichText';
import { typefaces } from './draw/TextMeasurer';
import { AppEvents } from './frame/AppEvents';
import { calmBeat, calmSlowBeat, slowBeat } from './frame/Beat';
import { frameLists } from './frame/FrameLists';
import { scheduler } from './frame/Scheduler';
import { timers } from './frame/timers';
import { host, type Log, type SystemInfo } from './host/Host';
import { drawQueue } from './RenderSeam';
import { input } from './touch/TouchInput';
import type { GameNode } from './tree/GameNode';
import { show } from './tree/lifecycle';
import type { Scene } from './tree/Scene';
import { tweenRunner } from './tween/tweenRunner';
import { view } from './ui/View';

/** What lives right now. */
export interface EngineCounts {
  /** In the running scene. */
  nodes: number;
  listeners: number;
  timers: number;
  tweens: number;
  assetRefs: number;
}

type SceneBuilder = () => Scene | Promise<Scene>;

/** The running game: one scene, one frame after the other. */
class Engine {
  readonly timers = timers;
  readonly view = view;
  readonly appEvents = new AppEvents();
  readonly clock = {
    /** Monotonic; for measuring lengths of time. */
    nowMs: () => host.clock.nowMs(),
    /** The device's date and time; the player may set it back. */
    deviceNowMs: () => host.clock.deviceNowMs(),
    /** Seconds of all frames so far. */
    frameTime: 0,
  };
  readonly random = { next: () => host.random.next() };

  private _scene: Scene | null = null;
  private hidden = false;
  private readonly scenes = new Map<string, SceneBuilder>();

  get scene(): Scene | null {
    return this._scene;
  }

  get system(): SystemInfo | null {
    return host.system;
  }

  get log(): Log {
    return host.log;
  }

  /** One frame. `dt` is the true time since the last one, in seconds. */
  step(dt: number): void {
    this.clock.frameTime += dt;
    slowBeat.advance(dt);
    calmSlowBeat.advance(calmBeat.advance(dt));
    scheduler.beginFrame();
    this.fitScene();
    frameLists.runStarts();
    tweenRunner.advance(dt);
    frameLists.runMovers(dt);
    scheduler.advance(dt);
    frameLists.run('update', dt);
    frameLists.run('lateUpdate', dt);
    watchLoads(dt);
    freeUnwantedAssets();
    drawQueue.drain(host.renderer, this._scene);
  }

  /** While it is set, the host runs no frames. */
  get isHidden(): boolean {
    return this.hidden;
  }

  /** The app has gone out of sight. Hosts may tell it more than once. */
  appHidden(): void {
    if (this.hidden) return;
    this.hidden = true;
    input.cancelAll();
    host.audio.setPaused?.(true);
    this.appEvents.send('hide');
  }

  appShown(): void {
    if (!this.hidden) return;
    this.hidden = false;
    host.audio.setPaused?.(false);
    this.appEvents.send('show');
  }

  onHide(fn: () => void, target?: object): void {
    this.appEvents.on('hide', fn, target);
  }

  onShow(fn: () => void, target?: object): void {
    this.appEvents.on('show', fn, target);
  }

  offAppEvents(target: object): void {
    this.appEvents.off(target);
  }

  registerScene(bundle: string, name: string, build: SceneBuilder): void {
    this.scenes.set(`${bundle}/${name}`, build);
  }

  /** Makes the scene; `runScene` shows it. */
  async loadScene(bundle: string, name: string): Promise<Scene> {
    return this.builderOf(bundle, name)();
  }

  async preloadScene(bundle: string, name: string): Promise<void> {
    this.builderOf(bundle, name);
  }

  /** Replaces the running scene at once; its nodes are destroyed with all hooks. */
  runScene(scene: Scene): void {
    this.endScene();
    this._scene = scene;
    scene.setRunning(true);
    input.setScene(scene);
    this.fitScene();
    show(scene);
  }

  /**
   * Begins again at the first scene inside the running process. The tree, timers, tweens and sounds end; the state of
   * modules and loaded bundles stay.
   */
  restart(): void {
    this.reset();
    this.loadScene('resources', 'start').then(
      (scene) => this.runScene(scene),
      (error) => host.reportError(error),
    );
  }

  /** Ends everything that acts. */
  reset(): void {
    this.endScene();
    for (const running of tweenRunner.running()) running.stop();
    scheduler.clear();
    slowBeat.reset();
    calmBeat.reset();
    calmSlowBeat.reset();
    host.audio.stopAll();
  }

  setMaxFps(fps: number): void {
    host.setMaxFps(fps);
  }

  openUrl(url: string): void {
    host.openUrl(url);
  }

  /** The typefaces have changed: all texts are measured again, those outside the scene when they come into it. */
  refreshTexts(): void {
    typefaces.version++;
    // Rich texts first, as they replace the labels of their pieces.
    for (const type of [RichText, Label]) {
      for (const text of this._scene?.getComponentsInChildren<RichText | Label>(type, true) ?? [])
        text.followTypefaces();
    }
  }

  /** Equal before and after something that cleans up behind itself. */
  counts(): EngineCounts {
    const counts = {
      nodes: 0,
      listeners: this.appEvents.size,
      timers: scheduler.count,
      tweens: tweenRunner.running().length,
      assetRefs: countAssetReferences(),
    };
    const visit = (node: GameNode): void => {
      counts.nodes++;
      counts.listeners += node.listeners?.size ?? 0;
      for (const child of node.children) visit(child);
    };
    if (this._scene) visit(this._scene);
    return counts;
  }

  private endScene(): void {
    const scene = this._scene;
    if (!scene) return;
    scene.destroy();
    scene.setRunning(false);
    this._scene = null;
    input.setScene(null);
  }

  private fitScene(): void {
    view.refresh();
    if (!this._scene) return;
    const { width, height } = view.visibleSize();
    this._scene.setContentSize(width, height);
  }

  private builderOf(bundle: string, name: string): SceneBuilder {
    const build = this.scenes.get(`${bundle}/${name}`);
    if (!build) throw new Error(`Scene "${name}" of bundle "${bundle}" is not registered`);
    return build;
  }
}

export const engine = new Engine();
