import { Component, engine, type GameNode, Sprite, type SpriteFrame, untilItComes } from '@engine';
import { BundleName } from '../resource/BundleName';
import resourceManager from '../resource/ResourceManager';
import { emptyPicture, type PictureOptions, showFrame } from './pictures';

/** Where a picture lies that is not part of the kit. */
export interface PicturePlace {
  path: string;
  /** Makes `path` that of an atlas, and names the picture in it. */
  frame?: string;
  /** Default: the main bundle. */
  bundle?: string;
}

/** Shows a picture of a bundle as soon as the node is on the screen, and lets go of it with the node. */
export class BundlePicture extends Component {
  static override readonly notCopied = ['isLoaded', 'request'];

  path = '';
  frame = '';
  bundle: string = BundleName.GameBundle;
  onShown: (() => void) | null = null;
  /** Logged, in place of the kit's own words, when the picture cannot be loaded. */
  failureLog = '';

  private isLoaded = false;
  private request = 0;

  override onLoad(): void {
    this.isLoaded = true;
    this.fetch();
  }

  override onDestroy(): void {
    resourceManager.destroyPrefab(this.node);
  }

  /** The picture before it stays until this one has arrived; of several wishes the last one counts. */
  show({ path, frame = '', bundle = BundleName.GameBundle }: PicturePlace): void {
    if (path === this.path && frame === this.frame && bundle === this.bundle) return;
    Object.assign(this, { path, frame, bundle });
    if (this.isLoaded) this.fetch();
  }

  private fetch(): void {
    const { path, frame } = this;
    if (!path) return;
    const request = ++this.request;
    const isNewest = () => request === this.request;
    untilItComes(() => this.load(), isNewest).then(
      (picture) => {
        const sprite = this.getComponent(Sprite);
        if (!sprite || !isNewest()) return;
        showFrame(sprite, picture);
        this.onShown?.();
      },
      (error) => {
        if (!this.isValid) return;
        engine.log.warn(this.failureLog || `[kit] picture is missing: ${path} ${frame}`.trim(), error);
      },
    );
  }

  private load(): Promise<SpriteFrame> {
    const { path, frame, bundle, node } = this;
    if (!frame) return resourceManager.loadSpriteFrameAsync(path, node, bundle);
    return resourceManager.loadSpriteAtlasAsync(path, node, bundle).then((atlas) => {
      const picture = atlas.getSpriteFrame(frame);
      if (!picture) throw new Error('The atlas has no such frame');
      return picture;
    });
  }
}

export interface BundlePictureOptions extends PictureOptions, PicturePlace {
  name: string;
  /** Default: 'stretch', which fills the given size, as a nine-slice where the picture is one. */
  fit?: Sprite['fit'];
}

/** A picture that is fetched when it is first shown, such as a piece of the bar. */
export function bundlePicture(parent: GameNode, options: BundlePictureOptions): Sprite {
  const sprite = emptyPicture(parent, options);
  sprite.fit = options.fit ?? 'stretch';
  showBundlePicture(sprite, options);
  return sprite;
}

/** Gives any sprite such a picture, or another one. */
export function showBundlePicture(sprite: Sprite, place: PicturePlace): void {
  (sprite.getComponent(BundlePicture) ?? sprite.node.addComponent(BundlePicture)).show(place);
}
