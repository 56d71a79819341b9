/*
 * Runs the start of the game without a screen, from the first scene to the main one, and checks
 * where it leads when a step fails or waits for the player. A fresh headless game gets small
 * substitutes for tables, dialogs and scenes before each test, and a test channel takes the place
 * of the real platform. Most tests go through the start scene; the last two drive LaunchBootstrap
 * directly with their own loader and navigator. After each test the measured texts are checked
 * against the characters of the first font.
 */
import { assets, Component, EditBox, engine, GameNode, installHost, PlainTextMeasurer, Prefab, Scene } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { AppRuntime } from '@loader/app/AppRuntime';
import '@loader/boot/runLaunch';
import { LaunchBootstrap } from '@loader/boot/LaunchBootstrap';
import type { LaunchProgress } from '@loader/boot/LaunchProgress';
import { restartGameAfterSaveChange } from '@loader/boot/restartGameAfterSaveChange';
import { BasePlatform, type InitCallback } from '@loader/channel/BasePlatform';
import type { LoginResult } from '@loader/channel/LoginResult';
import { PlatformManager } from '@loader/channel/PlatformManager';
import { GameDataManager } from '@loader/data/GameDataManager';
import type { CommonDialogData } from '@loader/event/DialogRequests';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import resourceManager from '@loader/resource/ResourceManager';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import { afterEach, beforeEach, expect, it, type MockInstance, vi } from 'vitest';
import { firstCharacters } from '../../art/fonts/usedCharacters';
import { realTables } from '../../tests/realTables';
import accountLogin from '../loaderBundle/prefab/accountLogin';
import firstNode from '../loaderBundle/prefab/firstNode';
import buildStartScene from './scene/start';

/**
 * Tables without an entry here are served empty. The one row is the tip that a direct launch
 * returns at the end.
 */
const tables: Record<string, object[]> = {
  game_config: [{ section: 'boot', key: 'startup_tip', value: '今天也要好好喝水' }],
};
/**
 * Taken from the real tables, so the manifest names every table the game has.
 */
const TABLE_NAMES = Object.keys(realTables());

const desktop = { platform: 'desktop-browser', os: 'Linux', isNative: false, isBrowser: true };

/**
 * Builds a new node with a new component each time the prefab is instantiated, so a dialog that is
 * opened again starts without the data of the one before.
 */
const prefabOf = (type: new () => Component) =>
  new Prefab('dialog', () => {
    const root = new GameNode('dialog');
    root.addComponent(type);
    return root;
  });

/** Stands for the game bundle's common dialog. */
class RetryDialog extends Component {
  data: CommonDialogData = {};
  /**
   * Keeps the data it was opened with, so that a test can read the texts and press a button
   * through answer. The closing function is not called by this substitute.
   */
  open(parent: GameNode, data: CommonDialogData, _onClosed: () => void): void {
    this.data = data;
    parent.addChild(this.node);
  }
  /**
   * Runs the callback of the button, if there is one, and then removes the node, so that a later
   * search cannot return a dialog already answered.
   */
  answer(side: 'leftButton' | 'rightButton'): void {
    this.data[side]?.callback?.();
    this.node.destroy();
  }
}

/** Stands for the game bundle's terms. */
class ConsentDialog extends Component {
  /**
   * These three do nothing until the dialog is set up and opened. The tests call them by name, in
   * the way a player would press the buttons.
   */
  accept = () => {};
  reject = () => {};
  close = () => {};
  setupStartupCallbacks(accept: () => void, reject: () => void): void {
    Object.assign(this, { accept, reject });
  }
  /**
   * Keeps just the closing function; unlike RetryDialog, it does not add its node to the parent.
   */
  open(_parent: GameNode, close: () => void): void {
    this.close = close;
  }
}

/** Shows the terms while it starts, and logs in as the test says. */
class TestChannel extends BasePlatform {
  /**
   * Has to be set before the channel is started, since init reads it once.
   */
  asksConsent = false;
  constructor() {
    super({ type: 'test' });
  }
  override init(callback?: InitCallback): void {
    const consent = this.asksConsent ? this.requestStartupPrivacyDialog() : Promise.resolve();
    // Both outcomes are passed to one then, so an error thrown by completeInit is not taken for a
    // refusal of the terms and reported through the callback as well.
    consent.then(
      () => this.completeInit(callback),
      () => callback?.(false, this.type),
    );
  }
  override async login(): Promise<LoginResult> {
    return this.buildLoginResult();
  }
}

/**
 * Every platform the start creates from now on is this channel, also after a restart, until the
 * mocks are restored.
 */
const startWith = (channel: BasePlatform) => {
  vi.spyOn(PlatformManager.instance, 'createPlatform').mockReturnValue(channel);
  engine.runScene(buildStartScene());
};

const characters = firstCharacters();
let measure: MockInstance<PlainTextMeasurer['width']>;

let game: HeadlessGame;
beforeEach(() => {
  // The spy replaces nothing: widths are still measured as usual, and the texts measured are
  // recorded for the check at the end.
  measure = vi.spyOn(PlainTextMeasurer.prototype, 'width');
  game = startHeadless({ system: desktop });
  const files = Object.fromEntries(TABLE_NAMES.map((name) => [name, { file: `${name}.json`, recordCount: 0 }]));
  game.addAsset('loaderBundle', 'localconfig/manifest', 'json', { version: '1', generatedAt: '', tables: files });
  for (const name of TABLE_NAMES) game.addAsset('loaderBundle', `localconfig/${name}`, 'json', tables[name] ?? []);
  game.addAsset('loaderBundle', 'prefab/firstNode', 'prefab', firstNode);
  game.addAsset('loaderBundle', 'prefab/accountLogin', 'prefab', accountLogin);
  game.addAsset('gameBundle', 'prefab/commPre/commonDialog', 'prefab', prefabOf(RetryDialog));
  game.addAsset('gameBundle', 'prefab/set/privacyDialog', 'prefab', prefabOf(ConsentDialog));
  // A restart finds the first scene by this registration. The main scene is empty, since the tests
  // ask for no more than having reached it.
  engine.registerScene('resources', 'start', buildStartScene);
  engine.registerScene('gameBundle', 'main', () => new Scene('main'));
});
afterEach(() => {
  // Collects the characters of all measured texts while the spy is still in place. The comparison
  // itself waits until after the clean-up, so a failure there cannot leave a running game to the
  // next test.
  const shown = new Set(measure.mock.calls.map(([text]) => text).join(''));
  vi.restoreAllMocks();
  AppRuntime.clear();
  game.dispose();
  // All of it can be read before the big fonts have come.
  expect([...shown].filter((character) => !characters.includes(character))).toEqual([]);
});

it('leads from the first scene over the account entry into the main scene', async () => {
  engine.runScene(buildStartScene());
  await game.run(0.2);
  expect([game.textOf('accountLogin'), game.textOf('progressLab')]).toEqual([expect.stringContaining('登录'), '']);
  // Serves as the measure for both restarts below: a higher count afterwards would mean that
  // assets of the earlier run were not released.
  const { assetRefs } = game.counts();
  engine.restart();
  await game.run(0.2);
  expect(game.counts().assetRefs).toBe(assetRefs);
  // The spaces tell two values apart. The account id is trimmed to amy, while the entry offers the
  // name again just as it was typed.
  game.find('accountLogin').getComponentInChildren(EditBox)!.string = ' amy ';
  game.tap('loginBtn');
  await game.run(0.2);
  expect(game.scene.name).toBe('main');
  expect(PlatformManager.instance.platform.getSdkId()).toBe('amy');
  expect(GameDataManager.instance.isInitialized()).toBe(true);

  // This restart keeps the player logged in and goes straight back to the main scene, without the
  // account entry.
  restartGameAfterSaveChange();
  await game.run(0.2);
  expect([game.scene.name, PlatformManager.instance.platform.getSdkId()]).toEqual(['main', 'amy']);

  // With the platform told beforehand, the restart ends the session: the game data is no longer
  // initialized and the account entry is back.
  PlatformManager.instance.platform.notifyBeforeRestart();
  engine.restart();
  await game.run(0.2);
  expect(GameDataManager.instance.isInitialized()).toBe(false);
  expect(game.counts().assetRefs).toBe(assetRefs);
  expect(game.find('accountLogin').getComponentInChildren(EditBox)!.string).toBe(' amy ');
  game.tap('loginBtn');
  await game.run(0.2);
  expect(game.scene.name).toBe('main');
});

it('fills a phone that was held sideways at the start as soon as it is upright', async () => {
  // The host returns this same object at each question, so changing it later is the same as
  // turning the phone.
  const frame = { width: 2400, height: 1080 };
  installHost({ frame: { size: () => frame, safeArea: () => null } });
  startWith(new TestChannel());
  await game.run(0.2);
  expect(engine.view.visibleSize()).toEqual({ width: 1080, height: 1920 });
  // No event is sent, so the game has to notice the new size by itself within the next frames.
  Object.assign(frame, { width: 1080, height: 2400 });
  await game.run(0.1);
  expect([game.scene.width, game.scene.height]).toEqual([1080, 2400]);
});

it('asks for an account only where the channel says exactly true', async () => {
  // The text 'true' is truthy but not the boolean, so a loose check would bring up the account
  // entry and the main scene would not be reached.
  startWith(Object.assign(new TestChannel(), { isDebugMode: () => 'true' }));
  await game.run(0.2);
  expect(game.scene.name).toBe('main');
});

it('tries the login again as often as the player asks, then gives up with its reason', async () => {
  const channel = new TestChannel();
  const login = vi
    .spyOn(channel, 'login')
    .mockResolvedValue({ success: false, channelId: 'test', code: 'compliance_exited' });
  startWith(channel);
  await game.run(0.2);
  // The right button tries again and the left one gives up. The first login and two retries make
  // three calls, with one log entry for each.
  for (const side of ['rightButton', 'rightButton', 'leftButton'] as const) {
    const dialog = game.find('loginErrorDialog').getComponent(RetryDialog)!;
    expect(dialog.data).toMatchObject({ title: '登录异常', content: '登录已退出，请重新登录' });
    dialog.answer(side);
    await game.run(0.1);
  }
  expect(login).toHaveBeenCalledTimes(3);
  expect(game.logs.filter(({ text }) => text.includes('login failed compliance_exited'))).toHaveLength(3);
  expect(game.textOf('progressLab')).toBe('启动失败，请重试');
});

it('starts again when the player taps the screen of a failed start', async () => {
  const channel = new TestChannel();
  // Just the first login fails; after that the spy passes calls on to the channel's own login,
  // which succeeds.
  vi.spyOn(channel, 'login').mockRejectedValueOnce(new Error('offline'));
  startWith(channel);
  await game.run(0.2);
  expect(game.textOf('loading')).toContain('启动失败，请重试 点击屏幕，重新启动');
  // On the dark side of a wide window.
  game.tapAt(-900, 0);
  await game.run(0.2);
  expect(game.scene.name).toBe('main');
});

it.each([
  ['a new', 0],
  ['an old', 2],
])('says that the store is full, to %s player', async (_, daysPlayed) => {
  // An old player is made by two full starts with a day between them, so a save exists when the
  // store fills up. With 0 days the loop is skipped and the store begins empty.
  for (let day = 0; day < daysPlayed; day++) {
    startWith(new TestChannel());
    await game.run(0.2);
    expect(game.scene.name).toBe('main');
    // The runtime has to be cleared before the next start, for the same process plays all the
    // days.
    AppRuntime.clear();
    SystemTimeManager.init(SystemTimeManager.getNowMs() + 24 * 3_600_000);
  }
  const write = vi.spyOn(game.storage, 'setItem').mockImplementation(() => {
    throw new DOMException('The quota has been exceeded.', 'QuotaExceededError');
  });
  startWith(new TestChannel());
  await game.run(0.2);
  expect(game.textOf('loading')).toContain('设备空间已满');
  // Writing works again before the tap; the tap then starts the game anew and reaches the main
  // scene.
  write.mockRestore();
  game.tap('firstNode');
  await game.run(0.2);
  expect(game.scene.name).toBe('main');
});

it.each([
  ['leftButton', 'start'],
  ['rightButton', 'main'],
] as const)('asks before it gives up a damaged save; its %s leads to the scene "%s"', async (side, scene) => {
  // The key under which the guest of the test channel has its save. The text below breaks off
  // after a member name, so it cannot be parsed.
  const key = 'synthesis:test:test_guest:player_save_v2';
  game.storage.setItem(key, '{"accountKey":');
  startWith(new TestChannel());
  await game.run(0.2);
  const dialog = game.find('damagedSaveDialog').getComponent(RetryDialog)!;
  expect(dialog.data).toMatchObject({ title: '存档损坏', comesByItself: true });
  dialog.answer(side);
  await game.run(0.2);
  expect(game.scene.name).toBe(scene);
  // The damaged text is kept either way: going on moves it to a backup key, and turning back
  // leaves it where it was.
  const kept = scene === 'main' ? `${key}:invalid_backup` : key;
  expect(game.storage.getItem(kept)).toBe('{"accountKey":');
});

it.each([
  ['accept', 'main'],
  ['reject', 'start'],
  ['close', 'start'],
] as const)('waits for the terms; %s leads to the scene "%s"', async (answer, scene) => {
  const channel = new TestChannel();
  channel.asksConsent = true;
  startWith(channel);
  await game.run(0.2);
  // The start stands still at this step as long as the terms are open.
  expect(game.textOf('progressLab')).toBe('玩家登录 58%');
  const dialog = game.find('privacyDialog').getComponent(ConsentDialog)!;
  dialog[answer]();
  // The dialog also closes after an answer, and that must not undo it: accept followed by close
  // still leads to the main scene. In the row for close the function runs twice, which must do no
  // harm.
  dialog.close();
  await game.run(0.2);
  expect(game.scene.name).toBe(scene);
});

it('does not complain about a title picture that comes after a quick start', async () => {
  // Taken before the spy is set, since a call through the manager would afterwards lead back into
  // the replacement without end.
  const load = resourceManager.loadRawAssetAsync.bind(resourceManager);
  let arrive = () => {};
  const late = new Promise<void>((resolve) => {
    arrive = resolve;
  });
  // Title pictures wait for arrive, while other assets load at once. The start can therefore
  // finish first, and the pictures reach a first node that has already been left.
  vi.spyOn(resourceManager, 'loadRawAssetAsync').mockImplementation(async (path, ...rest) => {
    if (path.startsWith('ui/firstUI/')) await late;
    return load(path, ...rest);
  });
  startWith(new TestChannel());
  await game.run(0.2);
  expect(game.scene.name).toBe('main');
  arrive();
  await game.run(0.1);
  expect(game.logs.filter(({ text }) => text.includes('[FirstNode]'))).toEqual([]);
});

it('says so when the first node cannot be loaded', async () => {
  // Takes the place of the prefab added in beforeEach, with a loader that fails.
  assets.registerPrefab('loaderBundle', 'prefab/firstNode', () => Promise.reject(new Error('offline')));
  engine.runScene(buildStartScene());
  await game.run(0.1);
  expect(game.textOf('label')).toBe('启动失败，请重试');
});

// A frame taller than 16:9 gets more units in height. A wider one is held to 1080 by 1920: scaled
// to a height of 1920, the frame of 1536 by 2048 would be 1440 wide, yet 1080 are shown.
it.each([
  [
    { width: 1080, height: 1920 },
    { width: 1080, height: 1920 },
  ],
  [
    { width: 1536, height: 2048 },
    { width: 1080, height: 1920 },
  ],
  [
    { width: 1080, height: 2400 },
    { width: 1080, height: 2400 },
  ],
])('a frame of %j shows %j units', async (frame, visible) => {
  game.dispose();
  // Replaces the game from beforeEach, because the frame has to be known at the start. It is
  // stored in the same variable, so afterEach disposes of it.
  game = startHeadless({ frame, system: desktop });
  engine.runScene(buildStartScene());
  await game.run(0.05);
  expect(engine.view.visibleSize()).toEqual(visible);
});

/**
 * Serves the tables without the asset system. A path such as localconfig/game_config.json is
 * reduced to game_config; the manifest lists all tables, and one without rows comes back as an
 * empty list.
 */
const loader = {
  loadJson: async (path: string) => {
    const name = path.replace('localconfig/', '').replace('.json', '');
    if (name !== 'manifest') return tables[name] ?? [];
    return { tables: Object.fromEntries(TABLE_NAMES.map((table) => [table, { file: `${table}.json` }])) };
  },
};

it('runs the phases in order and announces the runtime once, before the main scene', async () => {
  const happened: string[] = [];
  const navigator = {
    preloadScene: async () => {},
    loadScene: async () => void happened.push('main scene'),
  };
  // Scene changes, progress and this event all write into one list, so their order relative to
  // each other can be compared.
  EventManager.on(GameEvent.APP_RUNTIME_READY, () => void happened.push('ready'), {});
  const launch = new LaunchBootstrap(loader, navigator, {
    mainBundleName: 'gameBundle',
    mainSceneName: 'main',
    platform: new TestChannel(),
    onProgress: ({ step, progress }: LaunchProgress) => void happened.push(`${step} ${progress}`),
  });
  // The text passed in differs from the tip in game_config, so the result shows that the table was
  // used.
  expect(await launch.start('正在准备吧台')).toEqual({ startupTip: '今天也要好好喝水', channelId: 'test' });
  // The whole list is compared, so a second announcement would fail as much as one in the wrong
  // place. It has to come after the storage step and before the main scene is loaded.
  expect(happened).toEqual([
    'resolve_channel 0.06',
    'events 0.12',
    'debug 0.18',
    'audio 0.24',
    'configs 0.36',
    'storage 0.52',
    'ready',
    'runtime_ready 0.7',
    'boot_entry 0.9',
    'boot_entry 0.96',
    'main scene',
    'complete 1',
  ]);
});

it('stops at a channel that cannot start', async () => {
  const platform = new TestChannel();
  // Reports failure at once and does not throw, so the rejection below has to come from the launch
  // itself.
  vi.spyOn(platform, 'init').mockImplementation((callback) => callback?.(false, platform.type));
  const navigator = { preloadScene: async () => {}, loadScene: async () => {} };
  const launch = new LaunchBootstrap(loader, navigator, {
    mainBundleName: 'gameBundle',
    mainSceneName: 'main',
    platform,
  });
  await expect(launch.start('')).rejects.toThrow('platform_init_failed');
  // A failed launch must not leave a channel runtime behind that later code could take for a ready
  // one.
  expect(() => AppRuntime.getChannelRuntime()).toThrow('app channel runtime is not initialized');
});
