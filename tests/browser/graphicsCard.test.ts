/*
 * Breaks or limits WebGL in the browser and checks that the game draws the picture of an
 * undisturbed run, begins anew, or tells the player. The fault functions go through addInitScript,
 * which sends their source text into the page; so each must contain all it uses and can take
 * nothing from this module. What the tests need from them lies in the page's window. Pictures are
 * compared byte by byte with the screenshot from beforeAll, so a test that uses it must keep to
 * the same size.
 */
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
function offerOnly(kind: 'webgl' | 'webgl2' | null): void {
  const { getContext } = HTMLCanvasElement.prototype;
  HTMLCanvasElement.prototype.getContext = function (this: HTMLCanvasElement, ...args: [string]) {
    // 2D contexts stay available, as the game paints on such canvases too. For the rest, null is
    // what a browser answers for a kind it lacks.
    return args[0] === '2d' || args[0] === kind ? Reflect.apply(getContext, this, args) : null;
  } as typeof getContext;
}

/** Runs in the page before the game: the first canvas that it reads stays empty whatever is painted there. */
function loseFirstCanvas(): void {
  const { prototype } = CanvasRenderingContext2D;
  const { getImageData } = prototype;
  let lost: CanvasRenderingContext2D | null = null;
  prototype.getImageData = function (...args) {
    // The first context that is read is remembered for good, so reading it again gives transparent
    // black again. Only another canvas gives real pixels.
    lost ??= this;
    return lost === this ? new ImageData(args[2], args[3]) : getImageData.apply(this, args);
  };
}

/** Runs in the page before the game, whose first two frames end early. */
function failTwice(): void {
  const { prototype } = WebGL2RenderingContext;
  const { drawElements } = prototype;
  let draws = 0;
  // Draw 2 goes through and 3 throws, which ends the first frame halfway; 4 ends the second frame
  // at its first draw. From 5 on everything is drawn.
  prototype.drawElements = function (...args) {
    // The first warms up the card.
    if (++draws === 3 || draws === 4) throw new Error('on purpose');
    drawElements.apply(this, args);
  };
}

/** Runs in the page before the game, whose graphics card is gone as soon as it is woken. */
function loseCardAtOnce(): void {
  const { getContext } = HTMLCanvasElement.prototype;
  HTMLCanvasElement.prototype.getContext = function (this: HTMLCanvasElement, ...args: [string]) {
    const context = Reflect.apply(getContext, this, args);
    if (args[0] === 'webgl2') {
      window.__canvas = this;
      // The extension must be fetched before the loss, since a lost context answers getExtension
      // with null. The test later gives the card back through it.
      window.__card = (context as WebGL2RenderingContext).getExtension('WEBGL_lose_context')!;
      window.__card.loseContext();
    }
    return context;
  } as typeof getContext;
}

it.each([
  ['where there is only the first WebGL', offerOnly],
  ['after the browser has emptied its canvases', loseFirstCanvas],
])('draws the same %s', async (when, prepare) => {
  const game = await BrowserGame.openScene('drawing', {
    width: 540,
    height: 960,
    prepare: (context) => context.addInitScript(prepare, 'webgl' as const),
  });
  await expectUsualPicture(game, when);
  await game.close();
});

it('draws everything again after frames that have failed, and tells the fault once', async () => {
  const game = await BrowserGame.openScene('drawing', {
    width: 540,
    height: 960,
    prepare: (context) => context.addInitScript(failTwice),
  });
  // splice(0) reads the list and empties it, so the error made on purpose does not stay in the
  // page. Two frames threw, yet one entry is expected.
  const errors = await game.page.evaluate(() => (window.__game.errors as string[]).splice(0));
  expect(errors).toEqual([expect.stringContaining('on purpose')]);
  await expectUsualPicture(game, 'the frame after an error');
  await game.close();
});

it('comes back by itself whenever the graphics card was taken away', async () => {
  const game = await BrowserGame.openScene('drawing', {
    width: 540,
    height: 960,
    prepare: (context) => context.addInitScript(loseCardAtOnce),
  });
  // Resolves once the page has heard of the change. The listener is added before the order is
  // given, so the event cannot be missed. After restoreContext it comes only if the default action
  // of the loss was prevented; otherwise this wait would not end.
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

  // Unlike above, no step runs between the loss and the return, so the game gets no frame in which
  // to see that its card is missing.
  await game.page.evaluate(() => window.__game.engine.appHidden());
  await tell('loseContext');
  await tell('restoreContext');
  await game.page.evaluate(() => window.__game.engine.appShown());
  await game.run(0.1);
  await expectUsualPicture(game, 'lost in the background');
  await game.close();
});

/** Runs in the page before the game, which can then not ask for a lost graphics card to come back. */
function keepCardLost(): void {
  // A browser restores a lost context only when the default action of webglcontextlost was
  // prevented.
  Event.prototype.preventDefault = () => {};
}

it('outlives the graphics process, and begins anew or tells the player when its card does not come back', async () => {
  // In a browser of its own, as one that has lost the process may refuse its pages a card for minutes.
  await closeBrowser();
  const size = { width: 540, height: 960 };
  const game = await BrowserGame.openScene('drawing', size);
  const openLosing = () =>
    BrowserGame.open('index.html', { ...size, prepare: (context) => context.addInitScript(keepCardLost) });
  const [losing, hopeless] = [await openLosing(), await openLosing()];
  // The history entry now says that three starts were just tried, so this page is expected to tell
  // the player, while losing, without such an entry, loads again.
  await hopeless.page.evaluate(() => history.replaceState({ tries: 3, triedAt: Date.now() }, ''));
  // WebGL context events do not bubble; window hears them only while capturing.
  await game.page.evaluate(() =>
    window.addEventListener('webglcontextrestored', () => Object.assign(window, { __cardIsBack: true }), true),
  );

  const session = await game.page.context().browser()!.newBrowserCDPSession();
  // An error in answer to the order is dropped; the wait below shows whether the card was lost and
  // came back.
  await session.send('Browser.crashGpuProcess').catch(() => {});
  await game.page.waitForFunction(() => '__cardIsBack' in window, null, { timeout: 60_000 });
  await game.run(0.1);
  await expectUsualPicture(game, 'after the graphics process');

  await hopeless.run(6);
  expect(await hopeless.page.innerText('#game')).toContain('游戏画面无法显示');
  // The page goes while it is being stepped.
  await Promise.all([losing.page.waitForEvent('load'), losing.run(6).catch(() => {})]);
  await closeBrowser();
});

/** Runs in the page before the game, which goes on only when the process of its first graphics card has died. */
function outliveFirstCard(): void {
  const { getContext } = HTMLCanvasElement.prototype;
  HTMLCanvasElement.prototype.getContext = function (this: HTMLCanvasElement, ...args: [string]) {
    const context = Reflect.apply(getContext, this, args);
    if (args[0] !== 'webgl2') return context;
    HTMLCanvasElement.prototype.getContext = getContext;
    const gl = context as WebGL2RenderingContext;
    const program = gl.createProgram();
    console.info('has a card');
    // isProgram waits for the graphics process and turns false once the context is lost. Nothing
    // else in the page can run meanwhile, so the game gets a context that is already dead while
    // the events are still to come. The listener below is therefore early enough.
    while (gl.isProgram(program));
    this.addEventListener('webglcontextrestored', () => Object.assign(window, { __cardIsBack: true }));
    return gl;
  } as typeof getContext;
}

it('waits for its card when the graphics process dies while the game starts', async () => {
  await closeBrowser();
  const game = await BrowserGame.openScene('drawing', {
    width: 540,
    height: 960,
    async prepare(context) {
      await context.addInitScript(outliveFirstCard);
      const session = await context.browser()!.newBrowserCDPSession();
      // The first console message of the context sets off the crash, which is why outliveFirstCard
      // writes one. Anything written earlier would crash the process too soon.
      context.once('console', () => session.send('Browser.crashGpuProcess').catch(() => {}));
    },
  });
  await game.page.waitForFunction(() => '__cardIsBack' in window);
  await game.run(0.1);
  await expectUsualPicture(game, 'after the start');
  await closeBrowser();
});

it('begins anew when the graphics process has died without a word', async () => {
  const game = await BrowserGame.open('index.html', { width: 540, height: 960 });
  await game.page.evaluate(() => {
    // A lost context answers getParameter with null, but here no webglcontextlost comes, so the
    // game has to notice by asking. The change is made in the running page only, so the next start
    // is without it.
    WebGL2RenderingContext.prototype.getParameter = () => null;
  });
  // The page goes while it is being stepped.
  await Promise.all([game.page.waitForEvent('load'), game.run(8).catch(() => {})]);
  await game.page.context().close();
});

it('a mini game starts anew without its card, unless such a start has brought no picture', async () => {
  const game = await BrowserGame.openScene('drawing', {
    width: 540,
    height: 960,
    prepare: async (context) => {
      await context.addInitScript(loseCardAtOnce);
      await context.addInitScript(() => {
        const restartMiniProgramSync = () => document.body.append('restarted');
        // A global tt makes the game take the page for a mini game. Restarting only adds a word to
        // the page, which stays open, so the restarts can be counted.
        Object.assign(window, { tt: { getSystemInfoSync: () => ({}), restartMiniProgramSync } });
      });
    },
  });
  const restarts = async () => (await game.page.innerText('body')).match(/restarted/g)?.length ?? 0;
  // With the card back a picture can be drawn, so the next loss leads to a restart, asked for once
  // within six seconds.
  await game.page.evaluate(() => window.__card.restoreContext());
  await game.run(0.1);
  await game.page.evaluate(() => window.__card.loseContext());
  await game.run(6);
  expect(await restarts()).toBe(1);
  // Both scripts run again in the new page: the card is lost at once and this time not given back.
  // A restart from here would meet the same start again, and so on without end.
  await game.reload();
  await game.run(6);
  expect(await restarts()).toBe(0);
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
  // The canvas keeps a width of one pixel, not zero, while its parent is hidden.
  expect(widths).toEqual([1, 540]);
  await expectUsualPicture(game, 'no size');
  await game.close();
});

it('draws pictures that are larger than the graphics card takes', async () => {
  const game = await BrowserGame.open('index.html', {
    width: 360,
    height: 640,
    prepare: async (context) => {
      await context.addInitScript(offerOnly, 'webgl' as const);
      await context.addInitScript(() => {
        const LONGEST = 1024;
        // The browsers of such cards may not even know this name.
        Reflect.deleteProperty(window, 'WebGL2RenderingContext');
        const { prototype } = WebGLRenderingContext;
        const { getParameter, texImage2D } = prototype;
        prototype.getParameter = function (name) {
          return name === this.MAX_TEXTURE_SIZE ? LONGEST : getParameter.call(this, name);
        };
        // A bitmap of 1500 by 600 is dropped without an error and leaves its texture unfilled; one
        // of 1024 by 1024 passes. The forms of texImage2D that take a picture have it as their
        // last argument.
        prototype.texImage2D = function (this: WebGLRenderingContext, ...args: unknown[]) {
          const picture = args.at(-1);
          const isTooLarge = picture instanceof ImageBitmap && Math.max(picture.width, picture.height) > LONGEST;
          if (!isTooLarge) Reflect.apply(texImage2D, this, args);
        } as typeof texImage2D;
      });
    },
  });
  await game.runUntil('loginBtn');
  await game.run(1);
  const { x, y } = await game.page.evaluate(() => window.__game.centerOf('loginBtn'));
  // Left of the button's centre red must exceed green by more than 80. Black, white or grey would
  // give about 0, so a missing button picture is noticed.
  const [beside] = await game.pixels([[x - 60, y]]);
  expect(beside![0]! - beside![1]!).toBeGreaterThan(80);
  await game.screenshot('small-textures');
  await game.close();
});

it.each([
  ['there is no WebGL', null, () => {}],
  [
    'the graphics card refuses the shader',
    'webgl2' as const,
    () => {
      WebGL2RenderingContext.prototype.shaderSource = () => {};
    },
  ],
  [
    'the graphics card cannot count far enough',
    'webgl' as const,
    () => {
      // Without extensions the first WebGL has no 32-bit indices, so a draw call reaches no vertex
      // beyond number 65535.
      WebGLRenderingContext.prototype.getExtension = () => null;
    },
  ],
])('tells the player when %s', async (_, kind, prepare) => {
  const page = await openPage({ width: 270, height: 480 });
  await page.addInitScript(offerOnly, kind);
  await page.addInitScript(prepare);
  await page.goto(inject('pages'));
  await page.getByText('游戏画面无法显示').waitFor();
});
