import { Component, engine, type GameNode, Sprite } from '@engine';
import { BundleName } from '../resource/BundleName';
import resourceManager from '../resource/ResourceManager';
import { emptyPicture, type PictureOptions } from './pictures';

/** Shows a picture of a bundle as soon as the node is on the screen, and lets go of it with the node. */
export class BundlePicture extends Component {
  path = '';
  bundle: string = BundleName.GameBundle;

  override onLoad(): void {
    resourceManager.loadSpriteFrameAsync(this.path, this.node, this.bundle).then(
      (frame) => {
        const sprite = this.getComponent(Sprite);
        if (sprite && !sprite.spriteFrame) sprite.spriteFrame = frame;
      },
      (error) => {
        if (this.isValid) engine.log.warn(`[kit] picture is missing: ${this.path}`, error);
      },
    );
  }

  override onDestroy(): void {
    resourceManager.destroyPrefab(this.node);
  }
}

export interface BundlePictureOptions extends PictureOptions {
  name: string;
  path: string;
  /** Default: the main bundle. */
  bundle?: string;
}

/** A picture with a file of its own, such as a piece of the bar; it fills the given size. */
export function bundlePicture(parent: GameNode, options: BundlePictureOptions): Sprite {
  const { path, bundle = BundleName.GameBundle } = options;
  const sprite = emptyPicture(parent, options);
  sprite.fit = 'stretch';
  sprite.node.addComponent(BundlePicture, { path, bundle });
  return sprite;
}
