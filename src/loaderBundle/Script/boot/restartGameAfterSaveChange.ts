import { engine } from '@engine';
import { AppRuntime } from '../app/AppRuntime';
import { PlatformManager } from '../channel/PlatformManager';

let continuedAccount: string | null = null;

/** Whose save has changed: after such a restart the browser does not ask again who plays. */
export function takeContinuedAccount(): string | null {
  const account = continuedAccount;
  continuedAccount = null;
  return account;
}

/** Starts the game anew, so that it reads the save that has just replaced the old one. */
export function restartGameAfterSaveChange(): void {
  try {
    AppRuntime.getAudioRuntime().audioManager.stopAll();
  } catch (error) {
    engine.log.warn('[SetDialog] 重启前清理音频失败', error);
  }
  if (restartByChannel()) return;
  continuedAccount = PlatformManager.instance.platform.getSdkId();
  AppRuntime.clear();
  engine.restart();
}

function restartByChannel(): boolean {
  const { platform } = PlatformManager.instance;
  if (!platform.hasMethod('restartGame')) return false;
  try {
    return platform.callUnique('restartGame') !== false;
  } catch (error) {
    engine.log.warn('[SetDialog] 渠道重启失败，尝试引擎重启', error);
    return false;
  }
}
