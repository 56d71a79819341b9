import type { GameNode } from '@engine';
import { PlatformManager } from '../channel/PlatformManager';
import { Texts } from '../common/Texts';
import { BundleName } from '../resource/BundleName';
import { createConfigLoader, sceneNavigator } from './gameFiles';
import { LaunchBootstrap, type LaunchResult } from './LaunchBootstrap';
import type { ReportProgress } from './LaunchProgress';
import { LoginPreparation } from './LoginPreparation';
import { StartupDialogs } from './StartupDialogs';

/** Launches the game behind a loading screen, which shows the reports and carries the start-up dialogs. */
export async function runLaunch(screen: GameNode, report: ReportProgress): Promise<LaunchResult> {
  await PlatformManager.instance.loadChannelCode();
  const dialogs = new StartupDialogs(screen);
  const login = new LoginPreparation(dialogs, report, screen);
  const launch = new LaunchBootstrap(createConfigLoader(), sceneNavigator, {
    mainBundleName: BundleName.GameBundle,
    mainSceneName: 'main',
    platform: PlatformManager.instance.createPlatform(),
    onProgress: ({ step, progress, message }) => report(step, progress, message),
    showStartupPrivacyDialog: () => {
      report('storage', 0.46, Texts.launchScene.waitingPrivacyConfirm);
      return dialogs.askPrivacyConsent();
    },
    prefetch: () => login.prefetch(),
    preparePlatformLogin: (platform) => login.prepare(platform),
    confirmNewStart: () => dialogs.askNewStart(),
  });
  return launch.start(Texts.launchScene.preparingStove);
}
