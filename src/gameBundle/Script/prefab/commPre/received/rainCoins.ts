import { GameNode, type Point, Sprite, type SpriteFrame, tween } from '@engine';
import { overlayOf } from '../overlayOf';

const MOST_PIECES = 7;
const SIZE = 66;
const SCATTER = 110;
/** Scatters evenly without looking like a pattern. */
const GOLDEN_ANGLE = 2.4;
const SCATTER_SECONDS = 0.2;
const FLIGHT_SECONDS = 0.42;
const STEP_SECONDS = 0.045;

/**
 * What the player has received scatters and flies to its counter, above everything else on the screen. Each piece brings
 * its share of the amount. False when there is no screen to fly over.
 */
export function rainCoins(
  picture: SpriteFrame,
  amount: number,
  from: Point,
  counter: GameNode,
  onLanded: (share: number) => void,
): boolean {
  const sky = overlayOf(counter);
  if (!sky) return false;
  const start = sky.worldToLocal(from);
  const end = sky.worldToLocal(counter.worldPosition());
  const pieces = Math.min(MOST_PIECES, Math.ceil(amount));
  const shareUpTo = (piece: number) => (piece === pieces ? amount : Math.floor((amount * piece) / pieces));
  for (let i = 0; i < pieces; i++) {
    const turn = i * GOLDEN_ANGLE;
    const reach = SCATTER * Math.sqrt(i / pieces);
    const scattered = { x: start.x + Math.cos(turn) * reach, y: start.y + Math.sin(turn) * reach, scale: 1 };
    const piece = sky.addChild(new GameNode('received', { ...start, width: SIZE, height: SIZE, scale: 0.5 }));
    piece.addComponent(Sprite, { spriteFrame: picture, fit: 'contain' });
    tween(piece)
      .to(SCATTER_SECONDS, scattered, { easing: 'quadOut' })
      .delay(i * STEP_SECONDS)
      .to(FLIGHT_SECONDS, { ...end, scale: 0.8 }, { easing: 'quadIn' })
      .call(() => {
        piece.destroy();
        hop(counter);
        onLanded(shareUpTo(i + 1) - shareUpTo(i));
      })
      .start();
  }
  return true;
}

function hop(counter: GameNode): void {
  if (!counter.isValid) return;
  tween(counter).to(0.05, { scale: 1.22 }).to(0.12, { scale: 1 }, { easing: 'sineOut' }).start();
}
