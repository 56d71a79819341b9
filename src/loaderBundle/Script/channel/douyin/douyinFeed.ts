import { engine } from '@engine';
import { BuildSettings } from '../../common/BuildSettings';
import { asRecord } from '../../model/records';
import { askRuntime, callRuntime, readLaunchOptions } from './douyinRuntime';

// The recommendation feed, where the game is played between videos and can remind those who have subscribed.

/** Part of the launch scene's number when the game starts inside the feed. */
const FEED_LAUNCH_SCENE = '3041';
const LOAD_OVER_SCENE_ID = 7001;
/** The runtime's number for reminders that something has filled up again. */
const REFILL_SCENE = 2;
const SUBSCRIPTION = { type: 'play', scene: REFILL_SCENE };

export function isFeedLaunch(): boolean {
  return readLaunchOptions().scene.includes(FEED_LAUNCH_SCENE);
}

/** The feed shows the game only after this. */
export async function reportLoadOver(): Promise<void> {
  const { success, message } = await askRuntime('reportScene', { sceneId: LOAD_OVER_SCENE_ID });
  engine.log.info('[DYPlatform] reportScene', success ? 'ok' : message);
}

/** Counts the player once, when they step from the feed into the game. */
export function reportFeedStatus(time: number, uid: number): void {
  let isReported = false;
  callRuntime('onFeedStatusChange', (change: unknown) => {
    if (isReported || asRecord(change).type !== 'feedEnter') return;
    isReported = true;
    callRuntime('reportAnalytics', 'feedEnter', { time, uid });
  });
}

export async function isSubscribedToFeed(): Promise<boolean> {
  if (!canIUseCheckFeed()) return false;
  const { success, data } = await askRuntime('checkFeedSubscribeStatus', SUBSCRIPTION);
  return success && data.status === true;
}

/** Whether the player has agreed. */
export async function subscribeToFeed(): Promise<boolean> {
  if (!canIUseCheckFeed()) return false;
  const contentIDs = [BuildSettings.DOUYIN_FEED_CONTENT_ID];
  const { success, data } = await askRuntime('requestFeedSubscribe', { ...SUBSCRIPTION, contentIDs });
  return success && data.success === true;
}

/** Lets the feed remind a subscriber from that moment on. */
export async function remindInFeed(fromSec: number): Promise<void> {
  if (!(await isSubscribedToFeed())) return;
  await askRuntime('storeFeedData', {
    scene: REFILL_SCENE,
    contentID: BuildSettings.DOUYIN_FEED_CONTENT_ID,
    leftValue: 'timeStampMs',
    operator: '>=',
    rightValue: `${fromSec}000`,
    status: 1,
    extra: 'extra',
  });
}

function canIUseCheckFeed(): boolean {
  return callRuntime('canIUse', 'checkFeedSubscribeStatus.object.allScene') === true;
}
