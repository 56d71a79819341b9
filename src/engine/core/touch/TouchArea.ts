import { Component } from '../tree/Component';

/** Lets a small node take touches in a larger area around the middle of its box. */
export class TouchArea extends Component {
  static override readonly unique = true;

  minWidth = 0;
  minHeight = 0;
  /** The area reaches this much further down, over a caption. */
  below = 0;
}
