import { engine, host } from '@engine';
import { BuildSettings } from '../../common/BuildSettings';
import { toErrorMessage } from '../../common/toErrorMessage';
import { BundleName } from '../../resource/BundleName';
import resourceManager from '../../resource/ResourceManager';
import { StorageKey } from '../../settings/StorageKey';
import { StorageUtil } from '../../settings/StorageUtil';
import { setSkipLateIconCheck } from '../../util/ItemIconLoadPolicy';
import type { WatchAdCallback } from '../AdWatchInfo';
import { BasePlatform, type InitCallback } from '../BasePlatform';
import type { AnswerCallback, ChannelFeatures, SubpackageLoadResult } from '../ChannelFeatures';
import { hostNumber, hostText } from '../hostValues';
import { InterstitialGap } from '../InterstitialGap';
import type { LoginCallback, LoginResult } from '../LoginResult';
import { Platform } from '../PlatformType';
import { readShareArguments, type ShareArguments } from '../ShareResultInfo';
import {
  isFeedLaunch,
  isSubscribedToFeed,
  remindInFeed,
  reportFeedStatus,
  reportLoadOver,
  subscribeToFeed,
} from './douyinFeed';
import { askRuntime, callRuntime, readLaunchOptions, runtimeHas } from './douyinRuntime';
import { loginDouYin } from './loginDouYin';
import { RewardedVideo } from './RewardedVideo';
import { TTInterstitialAd } from './TTInterstitialAd';

/** Too large for the mini game's package. */
const REMOTE_BUNDLES = [
  BundleName.ItemIconsMid,
  BundleName.ItemIconsLate,
  BundleName.ItemIconsPost1,
  BundleName.ItemIconsPost2,
  BundleName.ItemIconsPost3,
  BundleName.ItemIconsPost4,
  BundleName.FoodStreetShopBundle,
];
/** Launches from a scene with these digits count as invited by user 1. */
const INVITING_SCENE = '1001';
const HIGH_FRAME_RATE = 60;
const LOW_FRAME_RATE = 30;

/** The Douyin mini game: the player's open id is the account, and the save lives on the game server. */
export class DYPlatform extends BasePlatform implements Partial<ChannelFeatures> {
  private readonly rewardedVideo = new RewardedVideo();
  private readonly interstitial = new TTInterstitialAd();
  private readonly interstitialGap = new InterstitialGap();

  constructor() {
    super({
      type: Platform.Douyin,
      numericId: 2,
      gameType: 14,
      serverBaseUrl: BuildSettings.DOUYIN_SERVER_BASE_URL,
      cleansUpLegacySections: false,
      distrustsFailedUploads: true,
    });
  }

  /** Raises when the build does not say where the remote bundles lie. */
  override init(callback?: InitCallback): void {
    setSkipLateIconCheck(false);
    this.rewardedVideo.init(BuildSettings.DOUYIN_REWARDED_AD_UNIT_ID);
    this.interstitial.init(BuildSettings.DOUYIN_INTERSTITIAL_AD_UNIT_ID);
    const base = BuildSettings.DOUYIN_BUNDLE_BASE_URL.replace(/\/+$/, '');
    const versions = new URLSearchParams(BuildSettings.DOUYIN_BUNDLE_VERSIONS);
    for (const bundle of REMOTE_BUNDLES) {
      resourceManager.setBundleLoadUrl(bundle, base && `${base}/${bundle}`, versions.get(bundle) ?? '');
    }
    this.completeInit(callback);
    this.setFrameRate();
  }

  override dispose(): void {
    super.dispose();
    this.rewardedVideo.destroy();
    this.interstitial.destroy();
  }

  // ---- account ----

  override async login(callback?: LoginCallback): Promise<LoginResult> {
    this.warnLoginBeforeInit();
    const result = await this.logIn();
    callback?.(this.getSdkId(), result);
    return result;
  }

  private async logIn(): Promise<LoginResult> {
    const accountBefore = this.getSdkId();
    try {
      const code = await loginDouYin();
      const { openid } = await this.requestOpenIdByCode(BuildSettings.DOUYIN_APP_ID, code);
      const account = hostText(openid).trim();
      if (!account) throw new Error('douyin_openid_empty');
      this.setUserAccount(account);
      return { ...(await this.logInToServer()), code };
    } catch (error) {
      this.setUserAccount(accountBefore);
      const errorMessage = toErrorMessage(error) || 'douyin_login_failed';
      return this.buildLoginResult({ success: false, userId: this.getSdkId(), errorMessage });
    }
  }

  /** A share carries the user id of whoever made it. */
  override getInviteUserId(): number {
    const { scene, query } = readLaunchOptions();
    const sharer = hostNumber(query.userID);
    if (sharer > 0) return sharer;
    return scene.includes(INVITING_SCENE) ? 1 : 0;
  }

  // ---- adverts and sharing ----

  watchAd(placementId: string, callback?: WatchAdCallback): void {
    const info = { source: this.type, placement: String(placementId) };
    void this.rewardedVideo.show().then((isWatched) => callback?.(isWatched, placementId, info));
  }

  showInterstitialAd(): void {
    if (this.interstitialGap.acceptRequest()) void this.interstitial.tryShow(this.type);
  }

  /** Always shares the game's own card, whatever the options say. */
  share(...args: ShareArguments): void {
    if (!host.miniGame) return;
    const { callback } = readShareArguments(args);
    const card = { templateId: BuildSettings.DOUYIN_SHARE_TEMPLATE_ID, query: `userID=${this.getUserId()}` };
    void askRuntime('shareAppMessage', card).then(({ success }) => callback?.(success, { success }));
  }

  // ---- ways back into the game ----

  addToDesktop(callback?: AnswerCallback): void {
    void askRuntime('addShortcut').then(({ success }) => callback?.(success));
  }

  collectGame(callback?: AnswerCallback): void {
    void askRuntime('navigateToScene', { scene: 'sidebar' }).then(({ success }) => callback?.(success));
  }

  requestSubscribe(): void {
    if (!runtimeHas('requestSubscribeMessage')) return;
    void askRuntime('requestSubscribeMessage', { tmplIds: [BuildSettings.DOUYIN_SUBSCRIBE_TEMPLATE_ID] }).then(() =>
      askRuntime('showModal', { title: '订阅完成', content: '版本更新提醒订阅完成' }),
    );
  }

  // ---- the recommendation feed ----

  checkDouYinTuiJinLiuScene(timeSec: number, userId: number, callback?: AnswerCallback): void {
    const isFromFeed = isFeedLaunch();
    if (isFromFeed) {
      void reportLoadOver();
      reportFeedStatus(timeSec, userId);
    }
    callback?.(isFromFeed);
  }

  checkFeedSubscribeStatus(callback?: AnswerCallback): void {
    void isSubscribedToFeed().then(callback);
  }

  reqFeedSubscribeStatus(callback?: AnswerCallback): void {
    void subscribeToFeed().then(callback);
  }

  autoAgreeSubscribe(): void {
    void isSubscribedToFeed().then((isSubscribed) => isSubscribed || subscribeToFeed());
  }

  reportDouyinHpNotice(baseSec: number, current: number, maximum: number, stepSec: number): void {
    if (current < maximum) void remindInFeed(baseSec + stepSec * Math.max(1, maximum - current));
  }

  // ---- the device ----

  isDebugMode(): boolean {
    return false;
  }

  setFrameRate(): void {
    let frameRate = LOW_FRAME_RATE;
    try {
      if (StorageUtil.getKeyToValue(StorageKey.Type.HighPerformanceModeEnabled, 1) === 1) frameRate = HIGH_FRAME_RATE;
    } catch (error) {
      engine.log.warn('[DYPlatform] read high performance mode failed', error);
    }
    callRuntime('setPreferredFramesPerSecond', frameRate);
    engine.setMaxFps(frameRate);
  }

  vibrate(kind = 'short'): void {
    if (this.canVibrate) void askRuntime(kind === 'long' ? 'vibrateLong' : 'vibrateShort');
  }

  async loadSubpackage(bundleName: string): Promise<SubpackageLoadResult> {
    if (!runtimeHas('loadSubpackage')) return { success: true, bundleName };
    const { success, message } = await askRuntime('loadSubpackage', { name: bundleName });
    return success
      ? { success, bundleName }
      : { success, bundleName, errorMessage: message || 'load_subpackage_failed' };
  }

  exitGame(callback?: (success: true, channelId: string) => void): void {
    void askRuntime('showModal', { title: '提示', content: '游戏将会退出', showCancel: false }).then(({ data }) => {
      if (data.confirm === true) void askRuntime('exitMiniProgram');
      callback?.(true, this.channelId);
    });
  }

  restartGame(): boolean {
    if (!runtimeHas('restartMiniProgramSync')) return false;
    host.miniGame?.restartMiniProgramSync();
    return true;
  }
}
