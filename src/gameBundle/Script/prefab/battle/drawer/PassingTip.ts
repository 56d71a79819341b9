import { Component, stopTweensOf, tween } from '@engine';

const READING_SECONDS = 2.6;
const FADE_SECONDS = 0.4;

/** Fades once it can have been read: it lies over the names of cards. Shown again, it comes back. */
export class PassingTip extends Component {
  override onEnable(): void {
    const { node } = this;
    stopTweensOf(node);
    node.opacity = 255;
    tween(node).delay(READING_SECONDS).to(FADE_SECONDS, { opacity: 0 }).start();
  }
}
