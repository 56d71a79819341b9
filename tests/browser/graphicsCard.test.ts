import { afterAll, beforeAll, expect, inject, it } from 'vitest';
import { BrowserGame, closeBrowser, openPage } from './BrowserGame.ts';

declare global {
  interface Window {
    /** Of the game, which shows its canvas only with the first picture. */
    __canvas: HTMLCanvasElement;
    /** Takes the graphics card away and gives it back. */
    __card: WEBGL_lose_context;
  }
}

let usual: Buffer;

beforeAll(async () => {
  const game = await BrowserGame.openScene('drawing');
  usual = await game.page.screenshot();
  await game.close();
});
afterAll(closeBrowser);

async function expectUsualPicture(game: BrowserGame, when: string): Promise<void> {
  const seen = await game.page.screenshot();
  if (!seen.equals(usual)) await game.screenshot('graphics-card');
  expect(seen.equals(usual), when).toBe(true);
}

/** Runs in the page before the game, which then finds no WebGL but the given kind, or none at all. */
function offerOnly(kind: 'webgl' | null): void {
  const { getContext } = HTMLCanvasElement.prototype;
  HTMLCanvasElement.prototype.getContext = function (this: HTMLCanvasElement, ...args: [string]) {
    return args[0] === '2d' || args[0] === kind ? Reflect.apply(getContext, this, args) : null;
  } as typeof getContext;
}

/** Runs in the page before the game, whose graphics card is gone as soon as it is woken. */
function loseCardAtOnce(): void {
  const { getContext } = HTMLCanvasElement.prototype;
  HTMLCanvasElement.prototype.getContext = function (this: HTMLCanvasElement, ...args: [string]) {
    const context = Reflect.apply(getContext, this, args);
    if (args[0] === 'webgl2') {
      window.__canvas = this;
      window.__card = (context as WebGL2RenderingContext).getExtension('WEBGL_lose_context')!;
      window.__card.loseContext();
    }
    return context;
  } as typeof getContext;
}

it('draws the same where there is only the first WebGL', async () => {
  const game = await BrowserGame.openScene('drawing', {
    width: 540,
    height: 960,
    prepare: (context) => context.addInitScript(offerOnly, 'webgl' as const),
  });
  await expectUsualPicture(game, 'WebGL 1');
  await game.close();
});

it('comes back by itself whenever the graphics card was taken away', async () => {
  const game = await BrowserGame.openScene('drawing', {
    width: 540,
    height: 960,
    prepare: (context) => context.addInitScript(loseCardAtOnce),
  });
  const tell = (name: 'loseContext' | 'restoreContext') =>
    game.page.evaluate(async (order) => {
      const event = order === 'loseContext' ? 'webglcontextlost' : 'webglcontextrestored';
      const told = new Promise((resolve) => window.__canvas.addEventListener(event, resolve));
      window.__card[order]();
      await told;
    }, name);
  await tell('restoreContext');
  await game.run(0.1);
  await expectUsualPicture(game, 'lost while the game started');

  await tell('loseContext');
  await game.run(0.1);
  await tell('restoreContext');
  await game.run(0.1);
  await expectUsualPicture(game, 'lost while the game ran');

  await game.page.evaluate(() => window.__game.engine.appHidden());
  await tell('loseContext');
  await tell('restoreContext');
  await game.page.evaluate(() => window.__game.engine.appShown());
  await game.run(0.1);
  await expectUsualPicture(game, 'lost in the background');
  await game.close();
});

it('draws the same after the page had no size for a while', async () => {
  const game = await BrowserGame.openScene('drawing');
  const widths: number[] = [];
  for (const display of ['none', '']) {
    const width = await game.page.evaluate(async (value) => {
      document.getElementById('game')!.style.display = value;
      // The page tells of new sizes between two frames.
      for (let frame = 0; frame < 2; frame++) await new Promise(requestAnimationFrame);
      return document.querySelector('canvas')!.width;
    }, display);
    widths.push(width);
    await game.run(0.1);
  }
  expect(widths).toEqual([1, 540]);
  await expectUsualPicture(game, 'no size');
  await game.close();
});

it('draws pictures that are larger than the graphics card takes', async () => {
  const game = await BrowserGame.open('index.html', {
    width: 360,
    height: 640,
    prepare: (context) =>
      context.addInitScript(() => {
        const LONGEST = 1024;
        const { prototype } = WebGL2RenderingContext;
        const { getParameter, texImage2D } = prototype;
        prototype.getParameter = function (name) {
          return name === this.MAX_TEXTURE_SIZE ? LONGEST : getParameter.call(this, name);
        };
        prototype.texImage2D = function (this: WebGL2RenderingContext, ...args: unknown[]) {
          const picture = args.at(-1);
          const isTooLarge = picture instanceof ImageBitmap && Math.max(picture.width, picture.height) > LONGEST;
          if (!isTooLarge) Reflect.apply(texImage2D, this, args);
        } as typeof texImage2D;
      }),
  });
  await game.runUntil('loginBtn');
  await game.run(1);
  const { x, y } = await game.page.evaluate(() => window.__game.centerOf('loginBtn'));
  const [beside] = await game.pixels([[x - 60, y]]);
  expect(beside![0]! - beside![1]!).toBeGreaterThan(80);
  await game.screenshot('small-textures');
  await game.close();
});

/** Runs in the page before the game. */
function refuseShaders(): void {
  WebGL2RenderingContext.prototype.shaderSource = () => {};
}

it.each([
  ['there is no WebGL', offerOnly],
  ['the graphics card refuses the shader', refuseShaders],
])('tells the player when %s', async (_, prepare) => {
  const page = await openPage({ width: 270, height: 480 });
  await page.addInitScript(prepare, null);
  await page.goto(inject('pages'));
  await page.getByText('游戏画面无法显示').waitFor();
});
