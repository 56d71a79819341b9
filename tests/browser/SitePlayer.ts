import type { GameNode } from '@engine';
import type { Page } from 'playwright-core';
import { expect, vi } from 'vitest';
import { openPage, type PageOptions } from './BrowserGame.ts';

const PATIENTLY = { timeout: 90_000, interval: 20 };

/** Plays a served page over a line that may fail. The game's time passes only while the player looks. */
export class SitePlayer {
  private constructor(readonly page: Page) {}

  static async open(address: string, options: PageOptions = {}): Promise<SitePlayer> {
    const page = await openPage({ width: 270, height: 480, ...options });
    await page.goto(`${address}?manualClock`, { waitUntil: 'commit' });
    return new SitePlayer(page);
  }

  close(): Promise<void> {
    return this.page.context().close();
  }

  /** What shows after a few more frames: the nodes that have a picture, and all texts. */
  look(): Promise<string[]> {
    return this.page.evaluate(async () => {
      await window.__game.run(0.05);
      const shown = (node: GameNode): string[] => {
        if (!node.active) return [];
        const parts = node.components as readonly { string?: string; spriteFrame?: unknown }[];
        const own = parts.flatMap(({ string, spriteFrame }) => string || (spriteFrame ? node.name : []));
        return [...own, ...node.children.flatMap(shown)];
      };
      const faces = [...document.fonts].filter(({ status }) => status === 'loaded').map(({ family }) => family);
      return [...shown(window.__game.engine.scene!), ...faces];
    });
  }

  /** A name that is given several times must show as often. */
  async waitToSee(names: readonly string[]): Promise<void> {
    const count = (all: readonly string[], name: string) => all.filter((other) => other === name).length;
    await this.patiently(async () => {
      const shown = await this.look();
      expect(names.filter((name) => count(shown, name) < count(names, name))).toEqual([]);
    });
  }

  /** Taps whichever of the nodes is there until the last one comes. */
  async tapThrough(...nodes: string[]): Promise<void> {
    const aim = nodes.pop()!;
    await this.patiently(async () => {
      await this.look();
      const found = await this.page.evaluate((names) => names.find((name) => window.__game.has(name)), [aim, ...nodes]);
      if (found === aim) return;
      if (found) {
        const { x, y } = await this.page.evaluate((name) => window.__game.centerOf(name), found);
        await this.page.mouse.click(x, y);
      }
      throw new Error(`"${aim}" has not come`);
    });
  }

  logIn(): Promise<void> {
    return this.tapThrough('loginBtn', 'battleMain');
  }

  /** Goes on trying also while the page loads itself again. */
  patiently(attempt: () => Promise<void>): Promise<void> {
    return vi.waitFor(attempt, PATIENTLY);
  }
}
