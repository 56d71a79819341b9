import { type GameNode, type Point, type Tween, tween } from '@engine';
import type { ElementItem } from './ElementItem';

export const GLIDE_SECONDS = 0.2;

/** When the grid's order changes, cards that stay on the screen slide to their new places, and new ones fade in. */
export class CardGlide {
  private readonly tweens: Tween<GameNode>[] = [];
  /** Where the sliding cards belong in their rows. */
  private readonly homes = new Map<GameNode, Point>();

  /** Where each element is seen now. */
  static placesOf(cards: readonly ElementItem[]): Map<string, Point> {
    return new Map(cards.map((card) => [card.elementId, card.node.worldPosition()]));
  }

  /** Answers whether anything moves. */
  start(cards: readonly ElementItem[], before: ReadonlyMap<string, Point>): boolean {
    for (const { node, elementId } of cards) {
      const seen = before.get(elementId);
      const home = node.position;
      const from = seen ? node.parent!.worldToLocal(seen) : home;
      const isAtHome = Math.abs(from.x - home.x) < 1 && Math.abs(from.y - home.y) < 1;
      if (seen && isAtHome) continue;
      this.homes.set(node, home);
      node.position = from;
      if (!seen) node.opacity = 0;
      const move = tween(node).to(GLIDE_SECONDS, { ...home, opacity: 255 }, { easing: 'quadOut' });
      this.tweens.push(move.start());
    }
    return this.homes.size > 0;
  }

  /** Under a finger the cards stand still, so that it meets the one that it came down on. */
  hold(): void {
    for (const move of this.tweens.splice(0)) move.stop();
  }

  /** Puts every card where it belongs. */
  finish(): void {
    this.hold();
    for (const [node, home] of this.homes) {
      if (!node.isValid) continue;
      node.position = home;
      node.opacity = 255;
    }
    this.homes.clear();
  }
}
