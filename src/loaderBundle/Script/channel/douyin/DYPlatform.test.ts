import { host } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import type { Manner } from '../../../../../tests/hosts/Answers';
import { DouyinService } from '../../../../../tests/hosts/phones';
import type { StandInDouyin } from '../../../../../tests/hosts/StandInDouyin';
import { BuildSettings } from '../../common/BuildSettings';
import { savePayload } from '../../data/testing/savePayload';
import resourceManager from '../../resource/ResourceManager';
import { SystemTimeManager } from '../../time/SystemTimeManager';
import type { ChannelFeatures } from '../ChannelFeatures';
import { DYPlatform } from './DYPlatform';

let game: HeadlessGame;
let service: DouyinService;
let app: StandInDouyin;
let channel: DYPlatform;

beforeEach(() => {
  game = startHeadless();
  service = new DouyinService();
  ({ app } = service.newPhone().pickUp());
  channel = new DYPlatform();
});
afterEach(() => {
  channel.dispose();
  game.dispose();
});

async function start(): Promise<void> {
  channel.init();
  await game.settle();
}

async function wait(seconds: number): Promise<void> {
  game.step(seconds);
  await game.settle();
}

const countOf = (operation: string) => app.argumentsOf(operation).length;
const times = (count: number, manner: Manner) => Array<Manner>(count).fill(manner);

describe('the start', () => {
  it('sends the large bundles to their remote address', async () => {
    await start();
    const loadUrl = 'https://files.example/bundles/foodStreetShopBundle';
    expect(resourceManager.getBundleLoadInfo('foodStreetShopBundle')).toEqual({ loadUrl, version: 's1' });
    expect(resourceManager.getBundleLoadInfo('itemIconsEarly')).toEqual({ loadUrl: 'itemIconsEarly' });
  });

  it.each(['DOUYIN_BUNDLE_BASE_URL', 'DOUYIN_BUNDLE_VERSIONS'] as const)('fails in a build without %s', (setting) => {
    BuildSettings[setting] = '';
    expect(() => channel.init()).toThrow('为空');
    expect(channel.isInited).toBe(false);
  });

  it('follows the high-performance switch', async () => {
    await start();
    host.storage!.setItem('HighPerformanceModeEnabled', '0');
    channel.setFrameRate();
    expect(app.argumentsOf('setPreferredFramesPerSecond').flat()).toEqual([60, 30]);
  });
});

describe('the login', () => {
  it("makes the open id the account, takes the server's time and logs no secret", async () => {
    service.server.nowMs = Date.UTC(2030, 0, 1);
    app.answers.plan('login', ...times(8, 'refused'), 'wrong', 'twice');
    await start();
    expect(channel.supportsSaveReview).toBe(false);
    const callback = vi.fn();
    const result = await channel.login(callback);
    expect(result).toMatchObject({ success: true, userId: '1000' });
    expect(callback.mock.calls).toEqual([['open-amy', result]]);
    expect(service.server.requests).toMatchObject([
      { path: '/User/GetOpenID', fields: { appID: 'app-id', code: result.code, gameType: 14, channelID: 2 } },
      { path: '/User/Login', fields: { sdkID: 'open-amy', gameType: 14, channelID: 2 } },
    ]);
    expect([channel.supportsSaveReview, SystemTimeManager.getNowMs()]).toEqual([true, service.server.nowMs]);
    const log = JSON.stringify(game.logs);
    expect(log).toContain('douyin login code received');
    for (const secret of [result.code, result.serverLoginResult?.user?.token]) expect(log).not.toContain(secret);
  });

  it.each([
    ['douyin_login_api_unavailable', () => delete app.runtime.login],
    ['douyin_login_code_empty', () => app.answers.plan('login', ...times(9, 'refused'), 'wrong')],
    ['login:fail', () => app.answers.plan('login', ...times(9, 'wrong'), 'refused')],
    [
      'douyin_openid_empty',
      () => vi.spyOn(service.server, 'handle').mockReturnValue({ code: 0, data: { openid: 'null' } }),
    ],
    ['Login request failed with status 500', () => app.answers.plan('/User/Login', 'refused')],
  ])('fails with "%s" and stays a guest', async (errorMessage, arrange) => {
    arrange();
    await start();
    expect(await channel.login()).toEqual({
      success: false,
      channelId: 'douyin',
      userId: 'douyin_guest',
      errorMessage,
    });
    expect([channel.getSdkId(), channel.supportsSaveReview]).toEqual(['douyin_guest', false]);
  });

  it.each([
    [{ scene: '021001', query: { userID: '77' } }, 77],
    [{ scene: 21001, query: { userID: 'x' } }, 1],
    [{ scene: '023040' }, 0],
  ])('after the launch %j names the inviter %i', async (launchOptions, inviteUserID) => {
    app.launchOptions = launchOptions;
    await start();
    await channel.login();
    expect(service.server.requests[1]?.fields).toMatchObject({ inviteUserID });
  });
});

it('takes no upload after one whose answer was lost, until the next login', async () => {
  const save = (revision: number) => savePayload({}, { accountKey: DouyinService.account, revision });
  await start();
  await channel.login();
  app.answers.plan('/User/UpdateUserCommon', 'lost');
  const lost = channel.syncPlayerData(save(1));
  await game.settle();
  await wait(15);
  const uncertain = { errorCode: 'web_player_data_sync_uncertain' };
  expect([await lost, await channel.syncPlayerData(save(2), true)]).toMatchObject([uncertain, uncertain]);
  await channel.login();
  expect(await channel.syncPlayerData(save(2))).toMatchObject({ success: true });
});

describe('the rewarded video', () => {
  let answers: boolean[];
  beforeEach(() => {
    answers = [];
  });

  async function watch(): Promise<void> {
    channel.watchAd('coins', (isWatched) => answers.push(isWatched));
    await game.settle();
  }

  it.each<[boolean, Manner, boolean]>([
    [true, 'twice', true],
    [false, 'twice', false],
    [false, 'wrong', true], // older runtimes do not say whether it ended
    [true, 'refused', false],
  ])('watched to its end: %s, closing %s, pays: %s', async (isEnded, manner, pays) => {
    await start();
    await watch();
    await watch();
    expect([answers, countOf('rewarded.load'), countOf('rewarded.show')]).toEqual([[false], 1, 1]);
    await wait(30);
    app.answers.plan('rewarded.close', manner);
    app.closeAdvert(isEnded);
    await game.settle();
    expect([answers, countOf('rewarded.load')]).toEqual([[false, pays], pays ? 1 : 2]);
    await wait(30);
    expect(countOf('rewarded.load')).toBe(2);
  });

  it.each<[string, Manner[], Manner, boolean, number]>([
    ['is loaded first when none is ready', ['refused', 'prompt'], 'prompt', true, 2],
    ['is shown at once while it is loading', ['never'], 'prompt', true, 1],
    ['fails when it cannot be loaded', ['refused', 'refused'], 'prompt', false, 3],
    ['fails when it cannot be shown', ['prompt'], 'refused', false, 2],
  ])('%s', async (_, loads, show, isShown, loadCount) => {
    app.answers.plan('rewarded.load', ...loads);
    app.answers.plan('rewarded.show', show);
    await start();
    await watch();
    expect([app.isAdvertShowing, answers, countOf('rewarded.load')]).toEqual([
      isShown,
      isShown ? [] : [false],
      loadCount,
    ]);
  });

  it('ends with the channel', async () => {
    await start();
    await watch();
    channel.dispose();
    app.closeAdvert(true);
    await wait(60);
    expect([answers, countOf('rewarded.load'), countOf('rewarded.destroy')]).toEqual([[false], 1, 1]);
  });
});

it("keeps interstitials 120 s apart whatever the device's date does, also after one that failed", async () => {
  await start();
  app.answers.plan('interstitial.load', 'refused');
  const askAfter = async (seconds: number, deviceMs: number) => {
    game.step(seconds);
    game.setDeviceTime(deviceMs);
    channel.showInterstitialAd();
    await game.settle();
    return countOf('interstitial.show');
  };
  expect([await askAfter(0, 5e11), await askAfter(119.5, 9e11), await askAfter(0.5, 1e11)]).toEqual([0, 0, 1]);
});

describe.each<[keyof ChannelFeatures, string, object]>([
  ['share', 'shareAppMessage', { templateId: 'share-template', query: 'userID=1000' }],
  ['addToDesktop', 'addShortcut', {}],
  ['collectGame', 'navigateToScene', { scene: 'sidebar' }],
  ['checkFeedSubscribeStatus', 'checkFeedSubscribeStatus', { type: 'play', scene: 2 }],
  ['reqFeedSubscribeStatus', 'requestFeedSubscribe', { type: 'play', scene: 2, contentIDs: ['feed-content'] }],
])('%s', (capability, operation, options) => {
  it('answers once, and with false when the runtime refuses, raises or cannot do it', async () => {
    await start();
    await channel.login();
    app.isSubscribed = true;
    const answers: boolean[] = [];
    const ask = async () => {
      channel.callUnique(capability, (answer: boolean) => answers.push(answer));
      await game.settle();
    };
    app.answers.plan(operation, 'twice', 'refused');
    await ask();
    await ask();
    app.runtime[operation] = () => JSON.parse('{');
    await ask();
    delete app.runtime[operation];
    await ask();
    expect(answers).toEqual([true, false, false, false]);
    expect(app.argumentsOf(operation)[0]).toEqual([options]);
  });
});

describe('the feed', () => {
  it.each([
    ['023041', true],
    ['023040', false],
  ])('counts a launch from the scene %s: %s', (scene, isFromFeed) => {
    app.launchOptions = { scene };
    const callback = vi.fn();
    channel.checkDouYinTuiJinLiuScene(1234, 77, callback);
    for (const type of ['feedExit', 'feedEnter', 'feedEnter']) app.emit('onFeedStatusChange', { type });
    expect(callback.mock.calls).toEqual([[isFromFeed]]);
    const reports = [
      ['reportScene', { sceneId: 7001 }],
      ['reportAnalytics', 'feedEnter', { time: 1234, uid: 77 }],
    ];
    expect(app.calls.filter(([name]) => name.startsWith('report'))).toEqual(isFromFeed ? reports : []);
  });

  it.each([
    [true, 3, ['1120000']],
    [true, 5, []],
    [false, 3, []],
  ])('subscribed: %s, with %i of 5, reminds at %j', async (isSubscribed, current, moments) => {
    app.isSubscribed = isSubscribed;
    channel.reportDouyinHpNotice(1000, current, 5, 60);
    channel.autoAgreeSubscribe();
    await game.settle();
    expect(app.argumentsOf('storeFeedData').flat()).toMatchObject(moments.map((rightValue) => ({ rightValue })));
    expect(countOf('requestFeedSubscribe')).toBe(isSubscribed ? 0 : 1);
  });
});

it('tells the player of a subscription either way, and of the exit before it', async () => {
  app.calls.length = 0;
  app.answers.plan('requestSubscribeMessage', 'refused');
  channel.requestSubscribe();
  await game.settle();
  await new Promise((resolve) => channel.exitGame(resolve));
  expect(app.calls).toEqual([
    ['requestSubscribeMessage', { tmplIds: ['subscribe-template'] }],
    ['showModal', { title: '订阅完成', content: '版本更新提醒订阅完成' }],
    ['showModal', { title: '提示', content: '游戏将会退出', showCancel: false }],
    ['exitMiniProgram', {}],
  ]);
});

it('gives neutral answers in a runtime that can do nothing', async () => {
  app.answers.plan('loadSubpackage', 'refused');
  expect(await channel.loadSubpackage('icons')).toMatchObject({ success: false, errorMessage: 'loadSubpackage:fail' });
  for (const operation of Object.keys(app.runtime)) delete app.runtime[operation];
  await start();
  const callback = vi.fn();
  channel.watchAd('coins', callback);
  channel.exitGame(callback);
  channel.showInterstitialAd();
  channel.vibrate();
  await game.settle();
  expect(callback.mock.calls).toEqual([
    [false, 'coins', { source: 'douyin', placement: 'coins' }],
    [true, 'douyin'],
  ]);
  expect([channel.restartGame(), await channel.loadSubpackage('icons')]).toEqual([
    false,
    { success: true, bundleName: 'icons' },
  ]);
});
