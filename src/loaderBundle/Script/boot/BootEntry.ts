import { LOAD_MAIN_SCENE, PRELOAD_MAIN_SCENE, type ReportProgress } from './LaunchProgress';

export interface SceneNavigator {
  preloadScene(bundleName: string, sceneName: string): Promise<void>;
  /** Settles once the scene runs. */
  loadScene(bundleName: string, sceneName: string): Promise<void>;
}

export interface BootEntryOptions {
  mainBundleName: string;
  mainSceneName: string;
  report: ReportProgress;
}

/** The door into the game: loads and runs the main scene. */
export class BootEntry {
  constructor(
    private readonly navigator: SceneNavigator,
    private readonly options: BootEntryOptions,
  ) {}

  async enterMainScene(): Promise<void> {
    const { mainBundleName, mainSceneName, report } = this.options;
    report('boot_entry', 0.9, PRELOAD_MAIN_SCENE);
    await this.navigator.preloadScene(mainBundleName, mainSceneName);
    report('boot_entry', 0.96, LOAD_MAIN_SCENE);
    await this.navigator.loadScene(mainBundleName, mainSceneName);
  }
}
