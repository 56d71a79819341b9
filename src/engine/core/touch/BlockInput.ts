import { Component } from '../tree/Component';

/** Takes every touch in the node's box: nothing beneath hears it, and no ancestor on the way up. */
export class BlockInput extends Component {
  static override readonly unique = true;
}
