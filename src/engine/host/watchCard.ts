import type { GraphicsCard } from '../render/GraphicsCard';

/** Seconds in sight. A card that was taken away mostly comes back within one. */
const LONGEST_LOSS = 5;

/** Seconds. Frames take longer when the browser starts its graphics process again, and when nobody has looked. */
const LONG_FRAME = 0.1;

/** Makes what follows each frame of `dt` seconds: once the card has been gone for too long, it calls `giveUp`. */
export function watchCard(card: GraphicsCard, giveUp: () => void): (dt: number) => void {
  let lostFor = 0;
  /** Seconds since the start or the last long frame. */
  let calmFor = 0;
  return (dt) => {
    const wasCalm = calmFor > 1;
    calmFor = dt > LONG_FRAME ? 0 : calmFor + dt;
    // Earlier it still has so much to do that its answer would hold up the game.
    if (!wasCalm && calmFor > 1) card.ask();
    // The first frame after a long pause holds all the time for which nobody looked.
    lostFor = card.isLost ? lostFor + Math.min(dt, 1) : 0;
    if (lostFor < LONGEST_LOSS) return;
    lostFor = Number.NEGATIVE_INFINITY;
    giveUp();
  };
}
