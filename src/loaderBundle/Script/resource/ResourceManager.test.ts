import { type Asset, GameNode, Prefab } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { beforeEach, describe, expect, test } from 'vitest';
import { BundleName } from './BundleName';
import { ResourceManager } from './ResourceManager';

const { GameBundle, ItemIconsLate, LoaderBundle } = BundleName;

let game: HeadlessGame;
let manager: ResourceManager;
let owner: GameNode;

beforeEach(() => {
  game = startHeadless({ strictAssets: true });
  for (const path of ['ui/tea', 'ui/milk']) game.addAsset(GameBundle, path, 'spriteFrame');
  manager = new ResourceManager();
  owner = game.scene.addChild(new GameNode('owner'));
});

describe('what a node keeps alive', () => {
  test('two requests share one load and count twice, until the node lets go of everything', async () => {
    const [frame, same] = await Promise.all([
      manager.loadSpriteFrameAsync('ui/tea', owner),
      manager.loadSpriteFrameByPathAsync(' ui\\tea.PNG', owner),
    ]);
    expect([same === frame, frame.refCount, game.loads.length]).toEqual([true, 2, 1]);
    const milk = await manager.loadSpriteFrameAsync('ui/milk', owner);
    manager.releasePrefabAsset('ui/milk', 'spriteFrame', owner, GameBundle);
    expect([milk.refCount, frame.refCount]).toEqual([0, 2]);
    manager.destroyPrefab(owner);
    manager.destroyPrefab(owner);
    expect(frame.refCount).toBe(0);
  });

  test('a load that ends after its owner is refused and keeps nothing alive', async () => {
    let arrived: Asset | null = null;
    game.addAsset(GameBundle, 'ui/late', 'spriteFrame');
    const late = manager.loadSpriteFrameAsync('ui/late', owner);
    manager.destroyPrefab(owner);
    await expect(late).rejects.toThrow('资源归属节点已失效: ui/late');
    arrived = await manager.loadRawAssetAsync('ui/late', 'spriteFrame', GameBundle);
    expect(arrived.refCount).toBe(0);
    owner.destroy();
    await expect(manager.loadSpriteFrameAsync('ui/tea', owner)).rejects.toThrow('资源归属节点无效');
  });

  test('copies of one prefab each hold it', async () => {
    game.addAsset(GameBundle, 'prefab/cup', 'prefab', new Prefab('cup', () => new GameNode('cup')));
    const prefab = await manager.loadPrefabAssetAsync('prefab/cup');
    const cups = [1, 2, 3].map(() => manager.instantiatePrefab(prefab));
    manager.destroyPrefab(cups[0]!);
    expect(prefab.refCount).toBe(2);

    const broken = new Prefab('broken', () => {
      throw new Error('no cup');
    });
    expect(() => manager.instantiatePrefab(broken)).toThrow('instantiatePrefab, Path=broken, Error=no cup');
    expect(broken.refCount).toBe(0);
  });
});

test('assets of the whole game are counted apart', async () => {
  game.addAsset(LoaderBundle, 'localconfig/tea', 'json', [1]);
  const table = await manager.loadJsonAssetAsync('localconfig/tea', LoaderBundle);
  await manager.loadJsonAssetAsync('localconfig/tea', LoaderBundle);
  expect([table.refCount, manager.staticResList]).toEqual([2, [table]]);
  manager.releaseStaticAsset('localconfig/tea', 'json', LoaderBundle);
  manager.releaseAllStaticAssets();
  expect([table.refCount, manager.staticResList]).toEqual([0, []]);
});

test('a failed load says what was asked for and is tried again', async () => {
  await expect(manager.loadSpriteFrameAsync('ui/lemon', owner)).rejects.toThrow('loadAsset, Path=ui/lemon, Error=');
  game.addAsset(GameBundle, 'ui/lemon', 'spriteFrame');
  await expect(manager.loadSpriteFrameAsync('ui/lemon', owner)).resolves.toMatchObject({ name: 'ui/lemon' });
  await expect(manager.loadSpriteFrameAsync(' ', owner)).rejects.toThrow('资源路径为空');
  await expect(manager.ensureBundle('kitchen')).rejects.toThrow('bundle 未注册: kitchen');
});

describe('bundles from another address', () => {
  test.each([
    ['kitchen', 'https://cdn', '1', 'bundle 未注册: kitchen'],
    [LoaderBundle, 'https://cdn', '1', 'loaderBundle 不支持运行时配置加载地址'],
    [ItemIconsLate, ' / ', '1', 'bundle 加载地址为空: itemIconsLate'],
    [ItemIconsLate, 'https://cdn', ' ', 'bundle 版本为空: itemIconsLate'],
  ])('%s at "%s" in version "%s" is refused', (bundle, url, version, message) => {
    expect(() => manager.setBundleLoadUrl(bundle, url, version)).toThrow(message);
  });

  test('the address is fixed once the bundle is in use; the same one may be set again after a restart', async () => {
    const { setBundleLoadUrl } = ResourceManager.prototype;
    const set = setBundleLoadUrl.bind(manager, ItemIconsLate);
    set('https://cdn/late//', ' 7 ');
    await manager.ensureBundle(ItemIconsLate);
    set('https://cdn/late', '7');
    expect(() => set('https://cdn/other', '7')).toThrow('bundle 已开始加载，不能修改地址: itemIconsLate');
    expect(manager.getBundleLoadInfo(ItemIconsLate)).toEqual({ loadUrl: 'https://cdn/late', version: '7' });
  });
});
