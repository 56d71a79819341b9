import { GameNode, type Rect } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import tutorialGuideLayer from '../../../prefab/tutorialGuide/tutorialGuideLayer';
import { TutorialGuideLayer } from './TutorialGuideLayer';

let game: HeadlessGame;
let guide: TutorialGuideLayer;
let target: GameNode;
let other: GameNode;
let taps: string[];

beforeEach(async () => {
  game = startHeadless();
  taps = [];
  target = tappable('target', 0, 0);
  other = tappable('other', 300, 300);
  guide = game.scene.addChild(tutorialGuideLayer.instantiate()).getComponent(TutorialGuideLayer)!;
  await game.run(0.1);
});
afterEach(() => game.dispose());

function tappable(name: string, x: number, y: number): GameNode {
  const node = game.scene.addChild(new GameNode(name, { x, y, width: 100, height: 60 }));
  node.on('touchend', () => taps.push(name));
  return node;
}

/** What a piece of the mask covers, or null when it covers nothing. */
function covered(name: string): Rect | null {
  const { x, y, width, height } = game.find(name).boxIn(game.scene);
  return width > 0 && height > 0 ? { x, y, width, height } : null;
}

const pieces = () => ['MaskTop', 'MaskBottom', 'MaskLeft', 'MaskRight'].map(covered);
const isShown = (name: string) => game.query(name)?.activeInHierarchy ?? false;
const WHOLE_SCREEN = { x: -540, y: -960, width: 1080, height: 1920 };

describe('the light', () => {
  beforeEach(() => {
    guide.node.active = true;
  });

  it('leaves out the target and follows it, as far as its frame stays on the screen', () => {
    guide.mask.showSpotlight(target, { padding: 10 });
    expect(pieces()).toEqual([
      { x: -540, y: 40, width: 1080, height: 920 },
      { x: -540, y: -960, width: 1080, height: 920 },
      { x: -540, y: -40, width: 480, height: 80 },
      { x: 60, y: -40, width: 480, height: 80 },
    ]);
    target.setPosition(-520, -950);
    game.step();
    expect(pieces()).toEqual([
      { x: -540, y: -910, width: 1080, height: 1870 },
      { x: -540, y: -960, width: 1080, height: 20 },
      { x: -540, y: -940, width: 20, height: 30 },
      { x: -460, y: -940, width: 1000, height: 30 },
    ]);
  });

  it('goes out with its target', () => {
    guide.mask.showSpotlight(target, { maskOpacity: 90 });
    target.destroy();
    game.step();
    expect(pieces()).toEqual([WHOLE_SCREEN, null, null, null]);
    expect([game.find('MaskTop').opacity, isShown('FocusFramePrimary')]).toEqual([90, false]);
  });

  it.each([
    [0, 0],
    [300, 255],
    [-5, 0],
    [Number.POSITIVE_INFINITY, 150],
    [undefined, 150],
  ])('with a mask of %s dims the screen by %i', (maskOpacity, opacity) => {
    guide.mask.showSpotlight(target, { maskOpacity });
    expect(game.find('MaskLeft').opacity).toBe(opacity);
  });

  it('falls on one of two targets and frames the other', () => {
    guide.mask.showDoubleSpotlight(target, other, 0);
    expect(covered('FocusFramePrimary')).toEqual({ x: -50, y: -30, width: 100, height: 60 });
    expect(covered('FocusFrameSecondary')).toEqual({ x: 250, y: 270, width: 100, height: 60 });
    expect(covered('MaskTop')!.y).toBe(30);
  });

  it('can lie anywhere without a frame', () => {
    guide.mask.showSpotlight(null, { rect: { x: 0, y: 0, width: 50, height: 40 }, hidesFrame: true });
    expect([covered('MaskRight')?.x, isShown('FocusFramePrimary')]).toEqual([50, false]);
  });

  it('beats on after a ripple', async () => {
    guide.mask.showSpotlight(target, { pulse: true });
    guide.mask.playClickRipple({ x: 200, y: 100 });
    expect([isShown('ClickPulseHintRing'), game.find('ClickPulse').x]).toEqual([false, 200]);
    await game.run(1);
    expect([isShown('ClickPulseHintRing'), game.find('ClickPulse').x]).toEqual([true, 0]);
    guide.mask.showSpotlight(target);
    guide.mask.playClickRipple();
    await game.run(1);
    expect(isShown('ClickPulse')).toBe(false);
  });
});

describe('a touch', () => {
  const seize = () =>
    guide.showSpotlight({ target, text: '点', gesture: 'tap', onTargetTap: () => taps.push('guide') });

  it('on the target goes to the guide alone; beside it nothing hears', () => {
    seize();
    game.tapAt(0, 0);
    game.tapAt(300, 300);
    expect(taps).toEqual(['guide']);
  });

  it('reaches the game when the guide only invites, and when it has gone', () => {
    guide.showSoftHand({ target, text: '看' });
    game.tapAt(0, 0);
    seize();
    guide.hide();
    game.tapAt(0, 0);
    expect(taps).toEqual(['target', 'target']);
  });

  it('may carry the target to its place', async () => {
    guide.showForceDrag({ from: target, to: other, text: '拖', onDropped: () => taps.push('dropped') });
    await game.drag('DragTouchProxy', 100, 100);
    expect(taps).toEqual([]);
    await game.drag('DragTouchProxy', 300, 300);
    expect(taps).toEqual(['dropped']);
  });
});

describe('a dialog', () => {
  const ask = (skippable: boolean) =>
    guide.showDialog({
      text: '你好',
      target,
      skippable,
      onContinue: () => taps.push('continue'),
      onSkip: () => taps.push('skip'),
    });

  it('waits beside its target for an answer, which may be a tap on the target', async () => {
    ask(false);
    await game.run(0.3);
    game.tapAt(300, 300);
    expect([taps, game.textOf(guide.node)]).toEqual([[], '你好 继续']);
    game.tapAt(0, 0);
    game.tap('ContinueButton');
    expect(taps).toEqual(['continue', 'continue']);
    expect(game.find('DialogPanel').boxIn(target).y).toBeGreaterThan(target.height / 2);
  });

  it('can be skipped when the step allows it', () => {
    ask(true);
    game.tap('SkipButton');
    expect(taps).toEqual(['skip']);
  });
});
