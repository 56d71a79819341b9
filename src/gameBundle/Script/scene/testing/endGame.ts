import type { HeadlessGame } from '@engine/testing';
import { AppRuntime } from '@loader/app/AppRuntime';
import { vi } from 'vitest';

/** After a test: the next one finds no game, no runtime and no spy of it. */
export function endGame(game: HeadlessGame): void {
  vi.restoreAllMocks();
  AppRuntime.clear();
  game.dispose();
}
