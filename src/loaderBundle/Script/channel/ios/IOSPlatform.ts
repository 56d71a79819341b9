import { WebPlatform } from '../web/WebPlatform';

/** The iOS build and browsers on iOS: the browser channel with saves of its own. */
export class IOSPlatform extends WebPlatform {
  constructor() {
    super('ios');
  }
}
