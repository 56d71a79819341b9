import { engine, GameNode, type NodeOptions, Sprite, type SpriteAtlas, type SpriteFrame } from '@engine';
import { BundleName } from '../resource/BundleName';
import resourceManager from '../resource/ResourceManager';
import type { PictureName } from './PictureName';

const ATLAS_PATH = 'ui/kit/kit';

let atlas: SpriteAtlas | null = null;
let loading: Promise<void> | null = null;
/** Then only a new dialog tries again, not each of its pictures. */
let failed = false;
/** What sprites are to show that asked before the pictures had arrived; the last wish of each counts. */
let waiting = new Map<Sprite, PictureName>();

/** Resolves when the kit's pictures can be shown at once. Never rejects: a dialog without pictures still works. */
export function loadKitPictures(): Promise<void> {
  if (atlas?.isValid) return Promise.resolve();
  loading ??= resourceManager
    .loadStaticAssetAsync(ATLAS_PATH, 'atlas', BundleName.LoaderBundle)
    .then(
      (loaded) => {
        atlas = loaded;
        failed = false;
        const late = waiting;
        waiting = new Map();
        for (const [sprite, name] of late) {
          if (sprite.isValid && !sprite.spriteFrame) showPicture(sprite, name);
        }
      },
      (error) => {
        failed = true;
        for (const sprite of waiting.keys()) if (!sprite.isValid) waiting.delete(sprite);
        engine.log.warn('[kit] pictures are missing', error);
      },
    )
    .finally(() => {
      loading = null;
    });
  return loading;
}

/** The picture itself, for properties that hold frames; null until `loadKitPictures` has ended. */
function kitFrame(name: PictureName): SpriteFrame | null {
  return atlas?.isValid ? atlas.getSpriteFrame(name) : null;
}

/** Shows a kit picture on a sprite, as a nine-slice when it is one, now or as soon as the pictures are there. */
export function showPicture(sprite: Sprite, name: PictureName): void {
  const frame = kitFrame(name);
  if (!frame) {
    if (atlas?.isValid) engine.log.warn('[kit] unknown picture', name);
    else {
      waiting.set(sprite, name);
      if (!failed) void loadKitPictures();
    }
    return;
  }
  showFrame(sprite, frame);
}

/** Shows a frame, as a nine-slice when it is one. */
export function showFrame(sprite: Sprite, frame: SpriteFrame): void {
  sprite.spriteFrame = frame;
  sprite.type = frame.border.some((side) => side > 0) ? 'sliced' : 'simple';
}

export interface PictureOptions extends NodeOptions {
  /** Default: the picture's name. */
  name?: string;
}

/** A sprite that keeps its size and gets its picture later, such as an element icon. */
export function emptyPicture(parent: GameNode, options: PictureOptions & { name: string }): Sprite {
  return parent.addChild(new GameNode(options.name, options)).addComponent(Sprite, { fit: 'contain' });
}

/** A kit picture in a node of its own; `width` and `height` should be given, an icon keeps its proportions. */
export function picture(parent: GameNode, picture: PictureName, options: PictureOptions = {}): Sprite {
  const sprite = emptyPicture(parent, { name: picture, ...options });
  if (!picture.startsWith('icon-')) sprite.fit = 'stretch';
  showPicture(sprite, picture);
  return sprite;
}
