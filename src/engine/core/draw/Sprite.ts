import type { SpriteFrame } from '../assets/SpriteFrame';
import { DrawingComponent } from './DrawingComponent';
import { drawnProperties } from './drawnProperties';

/** A picture in the node's box, tinted by the node's colour. The box never follows the picture. */
export class Sprite extends DrawingComponent {
  static override readonly unique = true;

  declare spriteFrame: SpriteFrame | null;
  /** 'sliced' keeps the frame's border unstretched. */
  declare type: 'simple' | 'sliced';
  /** 'contain' keeps the proportions of the visible part inside the box. */
  declare fit: 'stretch' | 'contain';
  declare grayscale: boolean;
  declare blend: 'normal' | 'additive';
}

drawnProperties(Sprite, { spriteFrame: null, type: 'simple', fit: 'stretch', grayscale: false, blend: 'normal' });
