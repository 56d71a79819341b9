import { Texts } from '../common/Texts';

/** What the loading screen says of a start that has failed: its status line and the line below it. */
export function describeFailure(error: unknown): { status: string; hint: string } {
  return isStoreFull(error)
    ? { status: '设备空间已满，无法保存进度', hint: '请清理设备空间，再点击屏幕重试' }
    : { status: Texts.launchScene.startupFailed, hint: '点击屏幕，重新启动' };
}

/** Browsers have several names for it. */
export function isStoreFull(error: unknown): boolean {
  return error instanceof Error && /quota/i.test(error.name + error.message);
}
