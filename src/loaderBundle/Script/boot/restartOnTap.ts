import { engine, type GameNode, host } from '@engine';
import { AppRuntime } from '../app/AppRuntime';

/** For a screen that tells of a failed start. */
export function restartOnTap(screen: GameNode): void {
  screen.once('touchend', () => {
    host.forgetPageTries();
    AppRuntime.clear();
    engine.restart();
  });
}
