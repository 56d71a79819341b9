import { Component, stopTweensOf, tween } from '@engine';
import { playUiSound } from '@loader/audio/playUiSound';

const BURST_SECONDS = 0.45;
const FALL_SECONDS = 0.9;
const FALL_HEIGHT = 150;
/** Pieces that follow each other by this angle spread evenly, however many they are. */
const GOLDEN_ANGLE = Math.PI * (3 - Math.sqrt(5));

/** Its children lie unseen in its middle until they are thrown, with a fanfare. */
export class Confetti extends Component {
  burst(): void {
    playUiSound('sfx_recipe_celebration');
    const pieces = this.node.children;
    for (const [index, piece] of pieces.entries()) {
      const direction = index * GOLDEN_ANGLE;
      const reach = 150 + (170 * index) / pieces.length;
      const spin = index % 2 === 0 ? 300 : -300;
      const peak = { x: reach * Math.cos(direction), y: 0.8 * reach * Math.sin(direction) + 30, angle: spin };
      stopTweensOf(piece);
      Object.assign(piece, { x: 0, y: 0, angle: 0, opacity: 255 });
      tween(piece)
        .to(BURST_SECONDS, peak, { easing: 'cubicOut' })
        .to(FALL_SECONDS, { y: peak.y - FALL_HEIGHT, angle: 2 * spin, opacity: 0 }, { easing: 'quadIn' })
        .start();
    }
  }
}
