import { engine } from '@engine';
import type { BasePlatform } from '../channel/BasePlatform';
import { Texts } from '../common/Texts';
import { EventManager } from '../event/EventManager';
import { GameEvent } from '../event/GameEvent';
import { loadKitPictures } from '../kit';
import { BundleName } from '../resource/BundleName';
import resourceManager from '../resource/ResourceManager';
import GameUtil from '../util/GameUtil';
import { isLateItemIconBundle, LATE_ITEM_ICON_BUNDLE_NAMES, shouldSkipLateIconCheck } from '../util/ItemIconLoadPolicy';
import type { PlatformLoginData } from './LaunchBootstrap';
import type { ReportProgress } from './LaunchProgress';
import { takeContinuedAccount } from './restartGameAfterSaveChange';
import type { StartupDialogs } from './StartupDialogs';

const FIRST_BUNDLES = [BundleName.GameBundle, BundleName.ItemIconsEarly];

/** Loads what the first screen needs, asks for the account where the channel wants one, and logs in. */
export class LoginPreparation {
  constructor(
    private readonly dialogs: StartupDialogs,
    private readonly report: ReportProgress,
    /** Owner of the listener that loads late icons. */
    private readonly target: object,
  ) {}

  /** Fetches the same as `prepare`, and what its dialogs look like, while the tables are still being read. */
  prefetch(): void {
    FIRST_BUNDLES.forEach(preloadInBackground);
    void loadKitPictures();
  }

  async prepare(platform: BasePlatform): Promise<PlatformLoginData> {
    await Promise.all(FIRST_BUNDLES.map((bundle) => resourceManager.preloadBundle(bundle)));
    this.startBackgroundPreloads();
    const account = takeContinuedAccount();
    if (wantsAccountEntry(platform)) platform.callUnique('setUserAccount', account ?? (await this.askAccount()));
    this.reportLogin();
    await this.logIn(platform);
    return { channelId: platform.channelId, sdkId: platform.getSdkId() };
  }

  private startBackgroundPreloads(): void {
    preloadInBackground(BundleName.CulinaryEncounterBundle);
    if (shouldSkipLateIconCheck()) LATE_ITEM_ICON_BUNDLE_NAMES.forEach(preloadInBackground);
    else EventManager.once(GameEvent.DISCOVERY_UPDATED, preloadIconsOf, this.target);
  }

  private async askAccount(): Promise<string> {
    const waiting = (message: string) => this.report('configs', 0.48, message);
    waiting(Texts.launchScene.waitingAccountLogin);
    return (await this.dialogs.askAccount(waiting)).account;
  }

  private async logIn(platform: BasePlatform): Promise<void> {
    let result = await platform.login();
    while (!result.success) {
      engine.log.warn('[FirstNode] login failed', result.errorMessage || result.code);
      if (!(await this.dialogs.askLoginRetry(result))) throw new Error(result.errorMessage || 'channel_login_failed');
      this.reportLogin();
      result = await platform.login();
    }
  }

  private reportLogin(): void {
    this.report('storage', 0.5, Texts.launchScene.initializingStorage);
  }
}

/** Only debug builds of the browser ask for an account, and only an answer of exactly true counts. */
function wantsAccountEntry(platform: BasePlatform): boolean {
  if (!engine.system?.isBrowser || !platform.hasMethod('isDebugMode')) return false;
  try {
    return platform.callUnique('isDebugMode') === true;
  } catch (error) {
    engine.log.warn('[FirstNode] isDebugMode check failed', error);
    return false;
  }
}

function preloadIconsOf({ discoveredIds }: { discoveredIds: string[] }): void {
  const bundles = new Set(discoveredIds.map((id) => GameUtil.getElementIconBundleName(id)));
  for (const bundle of bundles) if (bundle && isLateItemIconBundle(bundle)) preloadInBackground(bundle);
}

function preloadInBackground(bundle: string): void {
  resourceManager.preloadBundle(bundle).catch((error: unknown) => {
    engine.log.warn(`[FirstNode] Bundle 后台加载失败: ${bundle}`, error);
  });
}
