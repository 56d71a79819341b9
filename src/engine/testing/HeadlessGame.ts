import {
  type AssetKind,
  assets,
  EditBox,
  type EngineCounts,
  engine,
  type GameNode,
  type Host,
  input,
  installHost,
  type KeyValueStore,
  PlainTextMeasurer,
  type Point,
  Scene,
  type Size,
  type SystemInfo,
} from '@engine';
import { memoryStorage } from '../core/host/memoryStorage';
import { AudioRecorder, type PlayedSound } from './AudioRecorder';
import { findNode, pathOf, queryNode, textOf } from './findNode';
import { ManualClock, SeededRandom, START_OF_TESTS_MS } from './ManualClock';
import { memoryFiles } from './memoryFiles';
import { StandInAssets } from './StandInAssets';

const FRAME = 1 / 60;

export interface HeadlessOptions {
  /** Device pixels; 1080 x 1920 when left out. */
  frame?: Size;
  system?: SystemInfo | null;
  seed?: number;
  deviceNowMs?: number;
  /** Pictures and sounds that the test has not added are missing. */
  strictAssets?: boolean;
  /** Further parts of the machine, such as `http` or `miniGame`. */
  host?: Partial<Host>;
}

export interface LogLine {
  level: 'info' | 'warn' | 'error';
  text: string;
  parts: unknown[];
}

/**
 * The game without a screen, played like a player would:
 *
 *     const game = startHeadless();
 *     game.scene.addChild(makeShop());
 *     game.tap('BuyBtn');
 *     await game.run(0.5);
 *     expect(game.textOf('coins')).toBe('90');
 *
 * Errors thrown by components, timers and touch handlers surface in the driver call in which they happen.
 */
export class HeadlessGame {
  readonly storage: KeyValueStore = memoryStorage();
  /** Every sound played so far. */
  readonly sounds: PlayedSound[];
  readonly audio = new AudioRecorder();
  readonly logs: LogLine[] = [];
  readonly openedUrls: string[] = [];
  private readonly clock: ManualClock;
  private readonly standIns: StandInAssets;
  private readonly errors: unknown[] = [];
  private readonly hostBefore: Partial<Host>;

  constructor(options: HeadlessOptions) {
    this.clock = new ManualClock(options.deviceNowMs ?? START_OF_TESTS_MS);
    this.standIns = new StandInAssets(options.strictAssets ?? false);
    this.sounds = this.audio.played;
    const frame = options.frame ?? { width: 1080, height: 1920 };
    this.hostBefore = installHost({
      clock: this.clock,
      random: new SeededRandom(options.seed ?? 1),
      frame: { size: () => frame, safeArea: () => null },
      system: options.system ?? null,
      renderer: null,
      textInput: null,
      textMeasurer: new PlainTextMeasurer(),
      audio: this.audio,
      storage: this.storage,
      files: memoryFiles(),
      miniGame: null,
      nativeBridge: null,
      log: this.recordLog(),
      openUrl: (url) => this.openedUrls.push(url),
      reportError: (error) => this.errors.push(error),
      ...options.host,
    });
    engine.reset();
    assets.installLoader(this.standIns);
    engine.runScene(new Scene('scene'));
  }

  get scene(): Scene {
    const { scene } = engine;
    if (!scene) throw new Error('No scene is running');
    return scene;
  }

  /** "bundle/path" of every asset load so far; prefabs are not among them. */
  get loads(): readonly string[] {
    return this.standIns.loads;
  }

  /** Exactly one frame; all clocks move along. */
  step(dt = FRAME): void {
    if (engine.isHidden) throw new Error('The app is hidden and runs no frames; call show() first');
    this.clock.advance(dt);
    engine.step(dt);
    this.throwErrors();
  }

  /** Frames of 1/60 s; pending promises run after each. */
  async run(seconds: number): Promise<void> {
    await this.settle();
    let left = seconds;
    while (left > 1e-9) {
      // What floating-point sums leave over is no frame of its own.
      const dt = left < FRAME * 1.001 ? left : FRAME;
      this.step(dt);
      left -= dt;
      await this.settle();
    }
  }

  /** Pending promises and imports of prefabs, no frame. */
  async settle(): Promise<void> {
    do {
      await Promise.allSettled(assets.importing);
      await new Promise((resolve) => setImmediate(resolve));
    } while (assets.importing.size > 0);
    this.throwErrors();
  }

  setDeviceTime(ms: number): void {
    this.clock.setDeviceTime(ms);
  }

  hide(): void {
    engine.appHidden();
    this.throwErrors();
  }

  show(): void {
    engine.appShown();
    this.throwErrors();
  }

  /** "BuyBtn" at any depth, or "shopCard/BuyBtn". Visible nodes go before hidden ones. */
  find(nameOrPath: string): GameNode {
    return findNode(this.scene, nameOrPath);
  }

  query(nameOrPath: string): GameNode | null {
    return queryNode(this.scene, nameOrPath);
  }

  /** A real touch at the node's centre. Throws when it would reach a node that has nothing to do with this one. */
  tap(node: string | GameNode): void {
    const { x, y } = this.aimAt(node);
    this.tapAt(x, y);
  }

  tapAt(x: number, y: number): void {
    this.touchStart(x, y);
    this.touchEnd(x, y);
  }

  async hold(node: string | GameNode, seconds: number): Promise<void> {
    const { x, y } = this.aimAt(node);
    this.touchStart(x, y);
    await this.run(seconds);
    this.touchEnd(x, y);
  }

  /** One frame for each step; without `release` the finger stays down. */
  async drag(
    node: string | GameNode,
    dx: number,
    dy: number,
    options: { steps?: number; release?: boolean } = {},
  ): Promise<void> {
    const { steps = 10, release = true } = options;
    const { x, y } = this.aimAt(node);
    this.touchStart(x, y);
    for (let i = 1; i <= steps; i++) {
      this.touchMove(x + (dx * i) / steps, y + (dy * i) / steps);
      await this.run(FRAME);
    }
    if (release) this.touchEnd(x + dx, y + dy);
  }

  touchStart(x: number, y: number, id = 0): void {
    input.touchStart(id, x, y);
    this.throwErrors();
  }

  touchMove(x: number, y: number, id = 0): void {
    input.touchMove(id, x, y);
    this.throwErrors();
  }

  touchEnd(x: number, y: number, id = 0): void {
    input.touchEnd(id, x, y);
    this.throwErrors();
  }

  /** Replaces the text of an edit box as a player does: tap, type, leave. */
  type(node: string | GameNode, text: string): void {
    const at = this.resolve(node);
    this.tap(at);
    const box = at.getComponentInChildren(EditBox);
    if (!box) throw new Error(`"${pathOf(at)}" has no edit box`);
    box.typed(text);
    box.blur();
    this.throwErrors();
  }

  /** All visible label text below the node, in the order of the tree, parted by blanks. */
  textOf(node: string | GameNode): string {
    return textOf(this.resolve(node));
  }

  /** What lives right now; equal before and after something that cleans up behind itself. */
  counts(): EngineCounts {
    return engine.counts();
  }

  /**
   * A stand-in for a file. Plain data is enough: the content of a json, `{ width, height }` of a picture, or
   * `{ name: { width, height } }` of an atlas. A function is called for each load and may answer a promise.
   */
  addAsset(bundle: string, path: string, kind: AssetKind, value?: unknown): void {
    this.standIns.add(bundle, path, kind, value);
  }

  /** Ends everything and puts the host back. Errors that no call has shown yet are thrown here. */
  dispose(): void {
    if (running === this) running = null;
    engine.reset();
    engine.appShown();
    installHost(this.hostBefore);
    this.throwErrors();
  }

  private resolve(node: string | GameNode): GameNode {
    return typeof node === 'string' ? this.find(node) : node;
  }

  private aimAt(nodeOrName: string | GameNode): Point {
    const node = this.resolve(nodeOrName);
    const path = pathOf(node);
    if (!node.isValid) throw new Error(`"${node.name}" has been destroyed`);
    if (!node.scene) throw new Error(`"${path}" is not in the running scene`);
    for (let at: GameNode | null = node; at; at = at.parent) {
      if (!at.active) throw new Error(`"${path}" cannot be touched: "${pathOf(at)}" is not active`);
    }
    const box = node.worldBox();
    const point = { x: box.x + box.width / 2, y: box.y + box.height / 2 };
    const place = `the centre of "${path}" (${Math.round(point.x)}, ${Math.round(point.y)})`;
    const hit = input.hitAt(point.x, point.y);
    if (!hit) {
      const size = `${Math.round(box.width)} x ${Math.round(box.height)}`;
      throw new Error(`Nothing takes a touch at ${place}; its size is ${size}`);
    }
    if (!isAbove(hit, node) && !isAbove(node, hit)) throw new Error(`A touch at ${place} goes to "${pathOf(hit)}"`);
    const deaf = hit !== node && isAbove(hit, node) && !hit.listeners;
    if (deaf) throw new Error(`Nobody listens at ${place}; "${pathOf(hit)}" swallows the touch`);
    return point;
  }

  private recordLog(): Host['log'] {
    const write =
      (level: LogLine['level']) =>
      (...parts: unknown[]) =>
        void this.logs.push({ level, text: parts.map(String).join(' '), parts });
    return { info: write('info'), warn: write('warn'), error: write('error') };
  }

  private throwErrors(): void {
    if (this.errors.length === 0) return;
    const errors = this.errors.splice(0);
    throw errors.length === 1 ? errors[0] : new AggregateError(errors, errors.map(String).join('\n'));
  }
}

function isAbove(upper: GameNode, lower: GameNode): boolean {
  for (let node: GameNode | null = lower; node; node = node.parent) if (node === upper) return true;
  return false;
}

let running: HeadlessGame | null = null;

/** Starts with an empty running scene. A game that was not disposed of is ended first. */
export function startHeadless(options: HeadlessOptions = {}): HeadlessGame {
  running?.dispose();
  running = new HeadlessGame(options);
  return running;
}
