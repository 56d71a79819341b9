import { DrawFlag } from '../RenderSeam';
import { Component } from '../tree/Component';

/** Data that the renderer turns into a picture. */
export abstract class DrawingComponent extends Component {
  propertyChanged(): void {
    this.node?.markDrawn(DrawFlag.Content);
  }
}
