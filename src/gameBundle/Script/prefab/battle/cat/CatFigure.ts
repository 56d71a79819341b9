import { Component, type GameNode, type Sprite } from '@engine';
import { showBundlePicture } from '@loader/kit';
import { getCatSpritePathForAccessory, perksOf } from '@loader/service/cat/catPerks';
import type { ShopCatState } from '@loader/service/cat/catState';

export type CatMood = 'happy' | 'sleepy';

/** 奶盖 in the outfit of her level. Faces and the scrap in her mouth lie over any outfit. */
export class CatFigure extends Component {
  body!: Sprite;
  /** Transparent until she makes them, so that they have arrived by then. */
  faces!: Record<CatMood, GameNode>;
  scrap!: GameNode;

  show(cat: ShopCatState): void {
    showBundlePicture(this.body, { path: getCatSpritePathForAccessory(perksOf(cat).accessoryId) });
    this.scrap.active = cat.status === 'clue_ready';
  }

  makeFace(mood: CatMood, seconds: number): void {
    this.relax();
    this.faces[mood].opacity = 255;
    this.scheduleOnce(this.relax, seconds);
  }

  private relax(): void {
    for (const face of Object.values(this.faces)) face.opacity = 0;
  }
}
