import { afterAll, beforeAll, describe, expect, inject, it, vi } from 'vitest';
import { launchChromium } from '../launchChromium.ts';
import { SCRIPT_PAGE } from '../scriptPage.ts';
import { BrowserGame, closeBrowser } from './BrowserGame.ts';

const RED = [255, 0, 0];
const GREEN = [0, 255, 0];
const BLUE = [0, 0, 255];
const WHITE = [255, 255, 255];
const BLACK = [0, 0, 0];

describe('drawing', () => {
  let game: BrowserGame;
  beforeAll(async () => {
    game = await BrowserGame.openScene('drawing', { width: 1080, height: 1920 });
    await game.screenshot('drawing');
  });
  afterAll(async () => {
    await game.close();
    await closeBrowser();
  });

  /** Points in the scene's space: the origin is the middle of the screen, y points up. */
  const expectColors = async (expected: Record<string, [x: number, y: number, color: number[]]>) => {
    const points = Object.values(expected).map(([x, y]) => [540 + x, 960 - y] as const);
    const seen = await game.pixels(points);
    const names = Object.keys(expected);
    const rounded = (color: number[]) => color.map((channel) => Math.round(channel / 8) * 8);
    expect(Object.fromEntries(names.map((name, index) => [name, rounded(seen[index]!)]))).toEqual(
      Object.fromEntries(names.map((name) => [name, rounded(expected[name]![2])])),
    );
  };

  it('tints a picture with its own colour only, and stretches it over the box', () =>
    expectColors({
      'red, tinted blue': [-390, 700, BLACK],
      'blue, tinted blue': [-210, 700, BLUE],
      'beside the box': [-190, 700, WHITE],
    }));

  it('keeps the rim of a nine-slice', () =>
    expectColors({
      corner: [-49.5, 749.5, RED],
      'left rim': [-49.5, 700, RED],
      'inside, near the left rim': [-46.5, 700, GREEN],
      'inside, near the top rim': [100, 746.5, GREEN],
      'right rim': [249.5, 700, RED],
      middle: [100, 700, GREEN],
    }));

  it('cuts off what lies outside a mask', () =>
    expectColors({
      inside: [-210, 400, [0, 170, 0]],
      outside: [-190, 400, WHITE],
    }));

  it('draws grey, adds light, and multiplies opacity down the tree', () =>
    expectColors({
      grey: [100, 400, [76, 76, 76]],
      glow: [300, 400, [128, 0, 128]],
      'quarter of black': [300, 100, [191, 191, 191]],
    }));

  it('draws smooth rings', () =>
    expectColors({
      line: [100, 100, RED],
      hole: [0, 100, WHITE],
      'inner edge': [87, 100, WHITE],
      'outer edge': [113, 100, WHITE],
    }));

  it('paints texts with their outline, in the middle of the node', async () => {
    // The character is a box, so its middle is empty and its sides are ink between two outlines.
    const row = await game.pixels(Array.from({ length: 560 }, (_, x) => [260 + x, 1260] as const));
    const isRed = ([red, green]: number[]) => red! > 200 && green! < 60;
    const isInk = ([red]: number[]) => red! < 60;
    expect(row.filter(isInk).length).toBeGreaterThan(40);
    expect(row.findIndex(isRed)).toBeLessThan(row.findIndex(isInk));
    const left = row.findIndex((color) => !(color[1]! > 200));
    const right = row.length - 1 - [...row].reverse().findIndex((color) => !(color[1]! > 200));
    expect(Math.abs(left + right - 560)).toBeLessThan(20);
  });

  it('ends at whole pixels beside the bars of a wide window', async () => {
    const size = { width: 1920, height: 1080 };
    const wide = await BrowserGame.openScene('drawing', size);
    const seen = await wide.pixels([656, 657, 1262, 1263].map((x) => [x, 1000] as const));
    const bar = [0x25, 0x12, 0x30];
    expect(seen).toEqual([bar, WHITE, WHITE, bar]);
    // A tap there may close a dialog.
    expect(await wide.page.evaluate(() => document.elementFromPoint(9, 9)?.tagName)).toBe('CANVAS');
    await wide.close();
  });

  it('fills each pixel of its place in a zoomed window, which ends within a CSS pixel', async () => {
    // Under an emulated density the browser rounds all places to CSS pixels.
    const browser = await launchChromium('--force-device-scale-factor=1.75', '--window-size=1382,802');
    const page = await browser.newPage({ viewport: null });
    await page.goto(new URL(`${SCRIPT_PAGE}?scene=drawing`, inject('pages')).href);
    await page.waitForFunction(() => '__game' in window);
    await page.evaluate(() => window.__game.run(0.1));
    const [place, drawn] = await page.evaluate(async () => {
      const canvas = document.querySelector('canvas')!;
      const [entry] = await new Promise<ResizeObserverEntry[]>((resolve) =>
        new ResizeObserver(resolve).observe(canvas, { box: 'device-pixel-content-box' }),
      );
      // The types of the browsers that the game is written for lack it.
      const { inlineSize, blockSize } = Reflect.get(entry!, 'devicePixelContentBoxSize')[0];
      return [
        [inlineSize, blockSize],
        [canvas.width, canvas.height],
      ];
    });
    expect(drawn).toEqual(place);
    await browser.close();
  });

  it('hears what a phone covers, also when the browser tells it late', async () => {
    const phone = await BrowserGame.openScene('drawing', { width: 360, height: 800 });
    const safeArea = () => phone.page.evaluate(() => window.__game.engine.view.safeArea());
    expect(await safeArea()).toMatchObject({ y: 0, height: 2400 });
    const { version } = await phone.page.evaluate(() => window.__game.engine.view);
    const device = await phone.page.context().newCDPSession(phone.page);
    await device.send('Emulation.setSafeAreaInsetsOverride', { insets: { top: 50, bottom: 30 } });
    await vi.waitFor(async () => expect(await safeArea()).toMatchObject({ y: 90, height: 2160 }));
    expect(await phone.page.evaluate(() => window.__game.engine.view.version)).toBeGreaterThan(version);
    await phone.close();
  });
});
