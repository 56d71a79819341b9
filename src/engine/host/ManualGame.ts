import { engine } from '../core/engine';
import { host } from '../core/host/Host';
import type { GameNode } from '../core/tree/GameNode';
import { findNode, queryNode, textOf } from '../testing/findNode';
import { ManualClock, SeededRandom, START_OF_TESTS_MS } from '../testing/ManualClock';
import { placeOnPage } from './ScreenPlaces';
import { type RunningEngine, type StartOptions, startEngine } from './startEngine';

const FRAME = 1 / 60;

/** The game in a real browser with time in the hands of a test. */
export class ManualGame {
  readonly engine = engine;
  readonly host = host;

  private constructor(
    private readonly clock: ManualClock,
    private readonly running: RunningEngine,
    readonly errors: readonly string[],
  ) {}

  static async start(parent: HTMLElement, options: StartOptions = {}): Promise<ManualGame> {
    const clock = new ManualClock(START_OF_TESTS_MS);
    const errors: string[] = [];
    const running = await startEngine(parent, {
      ...options,
      manualFrames: true,
      host: {
        clock,
        random: new SeededRandom(1),
        reportError: (error) => {
          errors.push(error instanceof Error ? `${error.stack}` : String(error));
        },
      },
    });
    await running.fonts;
    return new ManualGame(clock, running, errors);
  }

  /** Frames of 1/60 s; what the page is waiting for may arrive between them. */
  async run(seconds: number): Promise<void> {
    for (let frames = Math.max(1, Math.round(seconds * 60)); frames > 0; frames--) {
      this.clock.advance(FRAME);
      this.running.step(FRAME);
      await new Promise((resolve) => setTimeout(resolve));
    }
  }

  /** The game goes to the background and comes back after that time, in which there are no frames. */
  beAway(seconds: number): void {
    engine.appHidden();
    this.clock.advance(seconds);
    engine.appShown();
  }

  /** Draws the whole screen in the next frame. */
  redraw(): void {
    this.running.redraw();
  }

  has(nameOrPath: string): boolean {
    return engine.scene !== null && queryNode(engine.scene, nameOrPath)?.activeInHierarchy === true;
  }

  textOf(nameOrPath: string): string {
    return textOf(this.find(nameOrPath));
  }

  /** The middle of a node's box on the page, in CSS pixels. */
  centerOf(nameOrPath: string): { x: number; y: number } {
    const place = placeOnPage(this.running.frame, this.find(nameOrPath));
    const corner = this.running.canvas.getBoundingClientRect();
    return { x: corner.left + place.x + place.width / 2, y: corner.top + place.y + place.height / 2 };
  }

  private find(nameOrPath: string): GameNode {
    if (!engine.scene) throw new Error('No scene is running');
    return findNode(engine.scene, nameOrPath);
  }
}
