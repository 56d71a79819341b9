import { engine, installHost, Scene } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { HOST_SETTINGS } from '../../../../../tests/hosts/hostSettings';
import { TapTapService } from '../../../../../tests/hosts/phones';
import type { StandInAndroid } from '../../../../../tests/hosts/StandInAndroid';
import { savePayload } from '../../data/testing/savePayload';
import { AndroidPlatform, EAppChannelType } from './AndroidPlatform';

let game: HeadlessGame;
let service: TapTapService;
let app: StandInAndroid;
let channel: AndroidPlatform;

beforeEach(() => {
  game = startHeadless();
  service = new TapTapService();
  ({ app } = service.newPhone().pickUp());
});
afterEach(() => {
  channel.dispose();
  game.dispose();
});

/** A player who agrees to the terms; answers whether they were asked. */
async function start(build: Partial<Pick<StandInAndroid, 'store' | 'isDebug'>> = {}): Promise<boolean> {
  Object.assign(app, build);
  channel = new AndroidPlatform();
  const ask = vi.fn(async () => channel.agreePrivacy());
  channel.setStartupPrivacyDialogHandler(ask);
  expect(await new Promise((resolve) => channel.init(resolve))).toBe(true);
  return ask.mock.calls.length > 0;
}

const save = (discovery: string[], revision: number) =>
  savePayload({ discovery }, { accountKey: TapTapService.account, revision });

describe('the start', () => {
  it('asks for consent once, and never in the test store', async () => {
    const { Test, TapTap } = EAppChannelType;
    expect([await start({ store: Test }), await start({ store: TapTap }), await start()]).toEqual([false, true, false]);
    expect(app.calls).toEqual([['ysAccept']]);
  });

  it('fails without consent', async () => {
    channel = new AndroidPlatform();
    channel.setStartupPrivacyDialogHandler(() => Promise.reject(new Error('privacy_rejected')));
    expect(await new Promise((resolve) => channel.init(resolve))).toBe(false);
    expect([channel.isInited, app.calls]).toEqual([false, []]);
  });

  it("leaves the next launch's channel listening when an older one ends", async () => {
    await start();
    const older = channel;
    await start();
    older.dispose();
    app.answers.plan('login', 'never');
    const login = channel.login();
    const { CNativeCallBack } = globalThis as unknown as {
      CNativeCallBack: { NativeCallBack: StandInAndroid['tell'] };
    };
    CNativeCallBack.NativeCallBack('OnSDKActionResult', 'abc');
    expect(await login).toMatchObject({ userId: 'abc' });
    expect(await channel.login()).toMatchObject({ userId: 'tap-amy' });
  });
});

describe('the login', () => {
  const failure = (errorMessage: string) => ({ success: false, userId: 'android_guest', errorMessage });

  it.each([
    ['abc', { success: true, userId: 'abc' }],
    ['{"userID":12,"code":"c"}', { success: true, userId: '12', code: 'c' }],
    ['', failure('android_login_callback_invalid')],
    ['{"userId":', failure('android_login_callback_invalid')],
    [' {"userId":"abc"}', failure('android_login_callback_invalid')],
    ['null', failure('android_login_callback_invalid')],
    ['{"userId":"undefined"}', failure('android_login_user_missing')],
    ['{"userId":"null","userID":12,"code":"null"}', { success: true, userId: '12' }],
    ['{"success":false,"errorMessage":"null","message":"m"}', failure('m')],
    ['{"success":"0"}', failure('android_login_failed')],
    ['{"success":true}', failure('android_login_user_missing')],
    ['{"userId":{"toString":1,"valueOf":1}}', failure('android_login_user_missing')],
    ['{"success":false,"message":"m","code":"c"}', { ...failure('m'), code: 'c' }],
  ])('reads the answer %j', async (payload, result) => {
    await start();
    app.answers.plan('login', 'never');
    const callback = vi.fn();
    const login = channel.login(callback);
    app.tell('loginSuccess', payload);
    expect(await login).toEqual({ channelId: 'android', ...result });
    expect(callback.mock.calls).toEqual([[result.userId, await login]]);
    expect(channel.getSdkId()).toBe(result.userId);
  });

  it('understands an app that hands over records instead of texts, as scripts without quotes do', async () => {
    await start();
    app.answers.plan('login', 'never');
    const answerGame = (globalThis as Record<string, unknown>)[HOST_SETTINGS.ANDROID_CALLBACK_NAME] as CallableFunction;
    const login = channel.login();
    answerGame('loginSuccess', { userId: 'abc' });
    expect(await login).toMatchObject({ success: true, userId: 'abc' });
    const onAdvert = vi.fn();
    channel.watchAd('coins', onAdvert);
    answerGame('watchAd', { requestId: app.argumentsOf('seeAd')[0]![0], success: true });
    expect(onAdvert).toHaveBeenCalledWith(true, 'coins', expect.anything());
  });

  it('waits without a limit, until a second one ends it', async () => {
    await start();
    app.answers.plan('login', 'never', 'twice');
    const callback = vi.fn();
    const first = channel.login(callback);
    game.step(3600);
    await game.settle();
    expect(callback).not.toHaveBeenCalled();
    expect(await channel.login()).toMatchObject({ success: true, userId: 'tap-amy' });
    expect(await first).toMatchObject(failure('android_login_interrupted'));
  });

  it('keeps the login code out of the log, also under a name that nobody knows', async () => {
    await start();
    await channel.login();
    app.tell('loginSucceeded', { code: app.loginCode });
    const log = JSON.stringify(game.logs);
    expect(log).toContain('unknown android callback loginSucceeded');
    expect(log).not.toContain(app.loginCode);
  });

  it('ends what is pending and restarts the game when the player logs out', async () => {
    await start();
    engine.registerScene('resources', 'start', () => new Scene('start'));
    const [cleanUp, onAdvert] = [vi.fn(), vi.fn()];
    channel.setRestartCleanupHandler(cleanUp);
    app.answers.plan('login', 'late');
    const login = channel.login();
    channel.watchAd('coins', onAdvert);
    app.tell('logout');
    await game.settle();
    app.answers.deliverLate();
    expect(await login).toMatchObject(failure('android_platform_disposed'));
    expect(onAdvert.mock.calls).toEqual([
      [false, 'coins', { source: 'android', errorMessage: 'android_platform_disposed' }],
    ]);
    expect([cleanUp.mock.calls.length, game.scene.name, channel.getSdkId()]).toEqual([1, 'start', 'android_guest']);
  });
});

describe('adverts', () => {
  it.each([
    [true, true],
    [false, false],
    ['true', false],
  ])('takes the answer %j once, and only for its own request', async (success, isWatched) => {
    await start();
    const [onFirst, onSecond] = [vi.fn(), vi.fn()];
    channel.watchAd('coins', onFirst);
    channel.watchAd('cards', onSecond);
    expect(onSecond.mock.calls).toMatchObject([[false, 'cards', { errorMessage: 'android_ad_in_progress' }]]);
    const [requestId] = app.argumentsOf('seeAd')[0]!;
    app.tell('watchAd', { requestId: `${requestId}0`, success: true });
    app.tell('watchAd', 'true');
    expect(onFirst).not.toHaveBeenCalled();

    app.tell('watchAd', { requestId, success });
    channel.watchAd('coins', onFirst);
    app.tell('OnAdSee', { requestId, success });
    expect(onFirst.mock.calls).toMatchObject([[isWatched, 'coins', { source: 'android', placement: 'coins' }]]);
  });

  it("keeps interstitials 120 s apart whatever the device's date does", async () => {
    await start();
    const askAfter = (seconds: number, deviceMs: number) => {
      game.step(seconds);
      game.setDeviceTime(deviceMs);
      channel.showInterstitialAd();
      return app.argumentsOf('seeInterstitialAd').length;
    };
    expect([askAfter(0, 5e11), askAfter(119.5, 9e11), askAfter(0.5, 1e11)]).toEqual([1, 1, 2]);
  });
});

it.each([
  ['1', true],
  ['true', false],
  ['{"result":"1"}', true],
  ['{"success":"1"}', true],
  ['{"result":', false],
])('reads the share answer %j', async (payload, isShared) => {
  await start();
  const [replaced, callback] = [vi.fn(), vi.fn()];
  app.answers.usually = () => 'never';
  channel.share(replaced);
  channel.share({ title: '我的吧台' }, callback);
  app.tell('share', payload);
  app.tell('share', payload);
  expect(app.argumentsOf('shareTapTap')).toEqual([
    ['', ''],
    ['我的吧台', ''],
  ]);
  expect(callback.mock.calls).toEqual([
    [isShared, { success: isShared, errorMessage: isShared ? undefined : 'android_share_failed' }],
  ]);
  expect(replaced).not.toHaveBeenCalled();
});

it('vibrates for whole milliseconds, and not when switched off', async () => {
  await start();
  for (const kind of ['long', undefined, 350.7, -5] as const) channel.vibrate(kind);
  channel.setVibrationEnabled(false);
  channel.vibrate();
  expect(app.argumentsOf('vibrate').flat()).toEqual([500, 200, 350, 0]);
});

it.each([
  ['raises', () => void ['login', 'seeAd', 'shareTapTap', 'exitGame'].map((method) => app.broken.add(method))],
  ['is gone', () => void installHost({ nativeBridge: null })],
])('answers at once when the bridge %s', async (_, breakBridge) => {
  await start();
  breakBridge();
  const callback = vi.fn();
  channel.watchAd('coins', callback);
  channel.share(callback);
  channel.exitGame(callback);
  expect(callback.mock.calls).toMatchObject([
    [false, 'coins', { errorMessage: 'android_ad_bridge_unavailable' }],
    [false, { errorMessage: 'android_share_bridge_unavailable' }],
    [true, 'android'],
  ]);
  expect(await channel.login()).toMatchObject({ errorMessage: 'android_login_bridge_unavailable' });
});

it('hands achievements of a logged-in player to the app, and its results to the game', async () => {
  await start();
  const onResult = vi.fn();
  channel.setAchievementCallback(onResult);
  expect(channel.unlockAchievement('early')).toBe(false);
  await channel.login();
  expect([channel.incrementAchievement(' ', 1), channel.incrementAchievement('mixes', 0.5)]).toEqual([false, false]);
  expect([channel.incrementAchievement(' mixes ', 3.7), channel.showAchievements()]).toEqual([true, true]);
  await game.settle();
  app.tell('achievementResult', 'plain text');
  app.tell('achievementResult', { achievementId: 'first' });
  expect([...app.achievements]).toEqual([['mixes', 3]]);
  expect(onResult.mock.calls.flat()).toEqual([
    { success: true, achievementId: 'mixes', currentSteps: 3, code: 0, errorCode: 0 },
    { success: false, achievementId: 'first', currentSteps: 0, code: 0, errorCode: 0 },
  ]);
});

describe('player data', () => {
  it.each([
    ['Xiaomi', { store: EAppChannelType.Xiaomi }, 'tap-amy'],
    ['an unknown store', { store: 7 }, 'tap-amy'],
    ['the test store', { store: EAppChannelType.Test }, 'AppGame'],
    ['a debug build for TapTap', { isDebug: true }, 'AppGame'],
  ])('stays on the device in %s', async (_, build, userId) => {
    await start(build);
    expect(await channel.login()).toMatchObject({ success: true, userId });
    const local = savePayload({}, { accountKey: userId, revision: 4 });
    expect(await channel.loadPlayerData(local)).toEqual({ success: true, data: local, syncedRevision: 0 });
    expect(await channel.syncPlayerData(local)).toEqual({ success: true, revision: 4, isKeptHereOnly: true });
    expect([channel.supportsSaveReview, channel.unlockAchievement('first')]).toEqual([false, false]);
    expect(app.argumentsOf('cloudSaveRequest')).toEqual([]);

    const onAdvert = vi.fn();
    channel.watchAd('coins', onAdvert);
    expect(onAdvert.mock.calls.map(([isWatched]) => isWatched)).toEqual(userId === 'AppGame' ? [true] : []);
  });

  it('takes only a forced upload after a conflict, one at a time, and ordinary ones from then on', async () => {
    await start();
    await channel.login();
    expect(await channel.loadPlayerData(null)).toMatchObject({ success: true, data: null, remoteData: null });
    await channel.syncPlayerData(save(['ice'], 3));

    ({ app } = service.newPhone().pickUp());
    await start();
    await channel.login();
    const local = save(['tea'], 5);
    const loaded = await channel.loadPlayerData(local);
    expect(loaded).toMatchObject({ errorCode: 'player_data_conflict', data: local, remoteData: { revision: 3 } });
    expect(await channel.syncPlayerData(local)).toMatchObject({ errorCode: 'player_data_sync_blocked' });
    const forced = channel.syncPlayerData(local, true);
    expect(channel.playerDataUploadBusy).toBe(true);
    expect(await channel.syncPlayerData(local, true)).toMatchObject({ errorCode: 'player_data_sync_busy' });
    expect(await forced).toEqual({ success: true, revision: 5 });
    expect(await channel.syncPlayerData(save(['tea', 'milk'], 6))).toMatchObject({ success: true });
    expect(service.storedSave()?.revision).toBe(6);
  });
});
