import { type Color, engine, type GameNode, type Point, tween } from '@engine';
import { picture } from '@loader/kit';

const COLORS: readonly Color[] = ['#FFD45E', '#FF9DBB', '#FFFFFF', '#FFE9A8'];

export interface BurstOptions {
  count: number;
  /** How far the sparkles fly. */
  reach: number;
  size?: number;
}

/** Sparkles that fly apart from a point and go out. */
export function sparkleBurst(parent: GameNode, at: Point, { count, reach, size = 52 }: BurstOptions): void {
  for (let i = 0; i < count; i++) {
    const turn = ((i + 0.6 * engine.random.next()) / count) * 2 * Math.PI;
    const distance = reach * (0.6 + 0.4 * engine.random.next());
    const seconds = 0.5 + 0.3 * engine.random.next();
    const side = size * (0.5 + 0.5 * engine.random.next());
    const color = COLORS[i % COLORS.length]!;
    const { node } = picture(parent, 'sparkle', { ...at, width: side, height: side, color, scale: 0.3 });
    const way = { x: distance * Math.cos(turn), y: distance * Math.sin(turn) };
    tween(node)
      .parallel(
        tween(node).by(seconds, { ...way, angle: 90 }, { easing: 'quartOut' }),
        tween(node)
          .to(seconds * 0.3, { scale: 1.15 }, { easing: 'backOut' })
          .to(seconds * 0.7, { scale: 0 }, { easing: 'sineIn' }),
      )
      .call(() => node.destroy())
      .start();
  }
}
