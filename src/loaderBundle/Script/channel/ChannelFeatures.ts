import type { WatchAdCallback } from './AdWatchInfo';
import type { ShareArguments } from './ShareResultInfo';
import type { GiftClaimCallback } from './TapGiftClient';

export type AnswerCallback = (isDone: boolean) => void;

/**
 * Everything that a channel may offer besides its login and the player's save. None offers all of it: the game asks by
 * name, through `hasMethod` and `callUnique`, and hides what this channel lacks.
 */
export interface ChannelFeatures {
  // ---- adverts and sharing ----
  watchAd(placementId: string, callback?: WatchAdCallback): void;
  /** The channel itself leaves a while between two. */
  showInterstitialAd(): void;
  share(...args: ShareArguments): void;

  // ---- ways back into the game ----
  collectGame(callback?: AnswerCallback): void;
  addToDesktop(callback?: AnswerCallback): void;
  /** Asks the player for reminders of updates; there is no answer. */
  requestSubscribe(): void;

  // ---- the host's recommendation feed ----
  /** The callback learns whether the game was launched from the feed. */
  checkDouYinTuiJinLiuScene(timeSec: number, userId: number, callback?: AnswerCallback): void;
  checkFeedSubscribeStatus(callback?: AnswerCallback): void;
  reqFeedSubscribeStatus(callback?: AnswerCallback): void;
  autoAgreeSubscribe(): void;
  /** Asks for a reminder when something that grows by one every `stepSec` from `baseSec` on is full again. */
  reportDouyinHpNotice(baseSec: number, current: number, maximum: number, stepSec: number): void;

  // ---- achievements: true means handed to the host, which reports the outcome later ----
  unlockAchievement(achievementId: string): boolean;
  incrementAchievement(achievementId: string, steps: number): boolean;
  showAchievements(): boolean;

  // ---- account and consent ----
  setUserAccount(account: unknown): void;
  claimTapGiftCodeAward(code: string, callback?: GiftClaimCallback): void;
  hasPrivacy(): boolean;
  isPrivacyAccepted(): boolean;
  /** The player agrees to the terms. */
  agreePrivacy(): void;
  /** Tells the host that its store services may start. */
  ysAccept(): void;

  // ---- the device and the game's run ----
  isDebugMode(): boolean;
  vibrate(kind?: 'short' | 'long'): void;
  /** Follows the stored high-performance switch. */
  setFrameRate(): void;
  openUrl(address: string): void;
  loadSubpackage(bundleName: string): Promise<SubpackageLoadResult>;
  exitGame(callback?: (success: true, channelType: string) => void): void;
  /** False leaves the restart to the caller, and so does a throw. */
  restartGame(): boolean;
}

export interface SubpackageLoadResult {
  success: boolean;
  bundleName: string;
  errorMessage?: string;
}
