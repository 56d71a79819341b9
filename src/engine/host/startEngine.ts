import { FileAssetLoader } from '../assets/FileAssetLoader';
import { fetchCode } from '../assets/fetchCode';
import { assets } from '../core/assets/assets';
import { engine } from '../core/engine';
import { type Host, host, installHost } from '../core/host/Host';
import type { Scene } from '../core/tree/Scene';
import { view } from '../core/ui/View';
import { CanvasTextMeasurer } from '../render/CanvasTextMeasurer';
import { loadFirstFonts, loadFullFonts } from '../render/fonts';
import { GraphicsCard } from '../render/GraphicsCard';
import { PaintedAtlas } from '../render/PaintedAtlas';
import { SceneRenderer } from '../render/SceneRenderer';
import { browserHttp } from './browserHttp';
import { openBrowserStorage } from './browserStorage';
import { CanvasFrame } from './CanvasFrame';
import { DomTextInput } from './DomTextInput';
import { detectHost } from './detectHost';
import { detectSystem } from './detectSystem';
import { FrameLoop } from './FrameLoop';
import { HowlerAudio } from './HowlerAudio';
import { openPage } from './openPage';
import { listenToPointers } from './PointerInput';
import { WebViewFrames } from './WebViewFrames';
import { watchCard } from './watchCard';

declare global {
  interface Window {
    /** Offered by the page, which needs it before any of this code has come. */
    tryPageAgain?(): boolean;
  }
}

export interface StartOptions {
  /** Shown instead of the game's first scene. */
  scene?: () => Scene | Promise<Scene>;
  /** Bundles of the first screen. */
  firstBundles?: readonly string[];
  /** Parts of the machine to be replaced. */
  host?: Partial<Host>;
  /** Without a loop of its own the game moves only when `step` is called. */
  manualFrames?: boolean;
  /** The graphics card is gone for good, and so is the game. */
  onCardGone?(): void;
}

export interface RunningEngine {
  frame: CanvasFrame;
  canvas: HTMLCanvasElement;
  /** Draws the whole screen in the next frame, not only what has changed. */
  redraw(): void;
  /** One frame of `dt` seconds. */
  step(dt: number): void;
  /** Settles when all typefaces are there. */
  fonts: Promise<void>;
}

/** Brings the engine to life in an element of the page and runs the first scene. */
export async function startEngine(parent: HTMLElement, options: StartOptions = {}): Promise<RunningEngine> {
  const canvas = document.createElement('canvas');
  const frame = new CanvasFrame(parent);
  const pictures = new PaintedAtlas();
  const loader = new FileAssetLoader(pictures);
  // The page stands still while the graphics card wakes; files come meanwhile.
  for (const bundle of options.firstBundles ?? []) loader.prepare(bundle);
  const firstFonts = loadFirstFonts();
  const card = new GraphicsCard(canvas, frame.size());
  const textMeasurer = new CanvasTextMeasurer();
  const renderer = new SceneRenderer(card, pictures, textMeasurer);
  frame.stage.append(canvas);
  // Browsers take their time to show a canvas even when it is empty, so it comes with its first picture.
  void renderer.firstPicture.then(() => parent.prepend(frame.stage));
  await firstFonts;

  frame.onResize = (size) => {
    card.resize(size);
    renderer.redraw();
    view.version++;
  };
  frame.onResize(frame.size());
  const textInput = new DomTextInput(frame);
  const webViews = new WebViewFrames(frame);
  const beginAnew = () => {
    // A new start that has brought no picture is not repeated for ever.
    if ((frame.stage.isConnected && restartMiniGame()) || host.tryPageAgain()) return;
    engine.reset();
    frame.stage.remove();
    options.onCardGone?.();
  };
  const followCard = watchCard(card, beginAnew);
  const afterFrame = (dt: number) => {
    textInput.follow();
    webViews.follow(renderer.webViews);
    followCard(dt);
  };
  const loop = new FrameLoop(afterFrame);
  installHost({
    frame,
    renderer,
    textInput,
    textMeasurer,
    system: detectSystem(navigator),
    pageUrl: location.href,
    audio: new HowlerAudio((path) => loader.soundFiles('audioBundle', path), host.log),
    storage: openBrowserStorage(),
    http: browserHttp,
    setMaxFps: (fps) => loop.setMaxFps(fps),
    openUrl: openPage,
    fetchCode,
    tryPageAgain: () => window.tryPageAgain?.() ?? false,
    // The page counts them there.
    forgetPageTries: () => history.replaceState(null, ''),
    ...detectHost(window),
    ...options.host,
  });
  assets.installLoader(loader);
  listenToPointers(canvas, frame, textInput);

  // A megabyte that the first screen does without.
  const fonts = (options.manualFrames ? Promise.resolve() : renderer.firstPicture).then(() =>
    loadFullFonts(() => {
      textMeasurer.forget();
      renderer.forgetTexts();
      engine.refreshTexts();
    }),
  );
  if (options.scene) engine.runScene(await options.scene());
  else engine.restart();
  if (!options.manualFrames) loop.start();
  const step = (dt: number) => {
    engine.step(dt);
    afterFrame(dt);
  };
  return { frame, canvas, redraw: () => renderer.redraw(), step, fonts };
}

/** A mini game has no page of its own that could be loaded again; false where there is none, or it cannot do this. */
function restartMiniGame(): boolean {
  try {
    host.miniGame!.restartMiniProgramSync();
    return true;
  } catch {
    return false;
  }
}
