import { GameNode, Prefab } from '@engine';
import type { HeadlessGame } from '@engine/testing';
import { BaseDialog } from '@loader/component/BaseDialog';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { endGame } from '../../scene/testing/endGame';
import { startMainScene } from '../../scene/testing/startMainScene';
import { openDialog } from './openDialog';

/** Its node is not named as its path. */
const PATH = 'prefab/Note';
const prefab = new Prefab('note', () => new GameNode('note').addComponent(BaseDialog).node);

let game: HeadlessGame;
let parent: GameNode;

beforeEach(async () => {
  ({ game } = await startMainScene({}, (headless) => headless.addAsset('gameBundle', PATH, 'prefab', prefab)));
  parent = game.find('battleMain').addChild(new GameNode('holder'));
});
afterEach(() => endGame(game));

async function open(...[show, options]: [Parameters<typeof openDialog<BaseDialog>>[2], object?]): Promise<boolean> {
  const opening = openDialog(PATH, parent, show, options);
  await game.run(0.05);
  return opening;
}

it('ends a closing dialog, with what waits for its end, and opens a new one on the given layer', async () => {
  await open((dialog) => dialog.showDialog());
  const first = parent.children[0]!;
  const onClosed = vi.fn();
  first.getComponent(BaseDialog)!.closeDialog(onClosed);
  expect(await open((dialog) => dialog.showDialog(), { layer: 'journal' })).toBe(true);
  await game.run(1);
  expect(onClosed).toHaveBeenCalledOnce();
  expect([first.isValid, parent.children.map(({ zIndex }) => zIndex)]).toEqual([false, [342]]);
});

it.each([
  ['show answers false', () => false, {}],
  ['show throws', () => JSON.parse('{'), {}],
  ['its opener has gone', () => true, { opener: { isValid: false } }],
])('leaves no node when %s', async (_, show, options) => {
  expect([await open(show, options), parent.children]).toEqual([false, []]);
});
