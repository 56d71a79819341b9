import { Component, engine, type Label } from '@engine';
import { restartOnTap } from '@loader/boot/restartOnTap';
import { Texts } from '@loader/common/Texts';
import { BundleName } from '@loader/resource/BundleName';
import resourceManager from '@loader/resource/ResourceManager';

/** The very first moment: brings up the loading screen. */
export class StartScene extends Component {
  label: Label | null = null;
  text = '正在启动';

  override start(): void {
    this.setText(this.text);
    engine.log.info('[StartScene] start');
    void this.showFirstNode();
  }

  private async showFirstNode(): Promise<void> {
    try {
      const firstNode = await resourceManager.loadPrefab('prefab/firstNode', BundleName.LoaderBundle);
      if (this.isValid) this.node.addChild(firstNode);
    } catch (error) {
      engine.log.error('[StartScene] failed to load firstNode', error);
      this.setText(Texts.launchScene.startupFailed);
      restartOnTap(this.node);
    }
  }

  private setText(text: string): void {
    if (this.label?.isValid) this.label.string = text;
  }
}
