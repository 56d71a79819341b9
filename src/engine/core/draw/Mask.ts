import { DrawingComponent } from './DrawingComponent';

/** Clips drawing and touches of everything below to the node's box. */
export class Mask extends DrawingComponent {
  static override readonly unique = true;
}
