import { assets, GameNode, Prefab, SpriteFrame, textureFromPixels } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';

describe('assets', () => {
  let game: HeadlessGame;
  beforeEach(() => {
    game = startHeadless();
  });
  afterEach(() => game.dispose());

  it('gives up a load after 20 silent seconds, ignores its late answer and tries anew', async () => {
    const late = new SpriteFrame('late', { size: [1, 1] });
    let answer = (_: SpriteFrame) => {};
    let asked = 0;
    game.addAsset('icons', 'tea', 'spriteFrame', () => {
      asked++;
      return asked === 1 ? new Promise((resolve) => (answer = resolve)) : new SpriteFrame('tea', { size: [9, 9] });
    });
    const bundle = await assets.loadBundle('icons');
    const failure = bundle.load('tea', 'spriteFrame').catch((error: Error) => error.message);
    await game.run(19.9);
    expect(await Promise.race([failure, 'waiting'])).toBe('waiting');
    await game.run(0.2);
    expect(await failure).toContain('no answer for 20 s');
    const second = await bundle.load('tea', 'spriteFrame');
    answer(late);
    await game.settle();
    expect([asked, second.name, late.isValid]).toEqual([2, 'tea', false]);
    expect(await bundle.load('tea', 'spriteFrame')).toBe(second);
  });

  it('does not blame the line for the time the app was away', async () => {
    game.addAsset('icons', 'tea', 'spriteFrame', () => new Promise(() => {}));
    const bundle = await assets.loadBundle('icons');
    let failed = false;
    bundle.load('tea', 'spriteFrame').catch(() => {
      failed = true;
    });
    await game.settle();
    game.step(3600);
    await game.settle();
    expect(failed).toBe(false);
  });

  it('shares loads, and frees what nobody counts by the end of the frame', async () => {
    const bundle = await assets.loadBundle('icons');
    const [frame, same] = await Promise.all([bundle.load('tea', 'spriteFrame'), bundle.load('tea', 'spriteFrame')]);
    expect(same).toBe(frame);
    expect(game.loads).toEqual(['icons/tea']);
    frame.addRef().addRef().decRef();
    game.step();
    expect([frame.isValid, game.counts().assetRefs]).toEqual([true, 1]);
    frame.decRef();
    frame.addRef();
    game.step();
    expect(frame.isValid).toBe(true);
    frame.decRef();
    game.step();
    expect(frame.isValid).toBe(false);
    expect(await bundle.load('tea', 'spriteFrame')).not.toBe(frame);
  });

  it('imports prefabs when they are loaded, each with a root of its own name', async () => {
    const module = { default: new Prefab('mergeEffect', () => new GameNode('', { width: 5 })) };
    assets.registerPrefab('gameBundle', 'prefab/battle/MergeEffect', async () => module);
    const bundle = await assets.loadBundle('gameBundle');
    const prefab = (await bundle.load('prefab/battle/MergeEffect', 'prefab')) as Prefab;
    const [a, b] = [prefab.instantiate(), prefab.instantiate()];
    expect([a.name, a === b]).toEqual(['mergeEffect', false]);
    prefab.addRef().decRef();
    game.step();
    const again = (await bundle.load('prefab/battle/MergeEffect', 'prefab')) as Prefab;
    expect([prefab.isValid, again.isValid]).toEqual([false, true]);
    await expect(bundle.load('prefab/none', 'prefab')).rejects.toThrow('There is no prefab "prefab/none"');
  });

  it('knows all prefabs of a bundle once it is open; one registered by itself goes before them', async () => {
    const named = (name: string) => new Prefab(name, () => new GameNode(''));
    assets.registerPrefabs('gameBundle', async () => ({ 'prefab/a': named('a'), 'prefab/b': named('b') }));
    assets.registerPrefab('gameBundle', 'prefab/b', async () => ({ default: named('other b') }));
    const bundle = await assets.loadBundle('gameBundle');
    const prefabs = await Promise.all(['prefab/a', 'prefab/b'].map((path) => bundle.load(path, 'prefab')));
    expect(prefabs.map(({ name }) => name)).toEqual(['a', 'other b']);
    expect([bundle.has('prefab/a', 'prefab'), bundle.has('prefab/c', 'prefab')]).toEqual([true, false]);
  });

  it('refuses pixels that do not fill the picture', () => {
    expect(textureFromPixels(1, 2, new Uint8Array(8)).pixels?.rgba).toHaveLength(8);
    expect(() => textureFromPixels(2, 2, new Uint8Array(8))).toThrow('16 bytes');
  });
});
