import { GameNode } from './GameNode';

/** The root of what is on the screen. It is as large as the visible area, and its origin is the centre. */
export class Scene extends GameNode {
  private running = false;

  override get isRunningScene(): boolean {
    return this.running;
  }

  /** For the engine, which runs one scene at a time. */
  setRunning(running: boolean): void {
    this.running = running;
  }
}
