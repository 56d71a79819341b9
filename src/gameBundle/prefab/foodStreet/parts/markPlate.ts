import { type GameNode, Graphics, type Point } from '@engine';
import { box, note, palette } from '@loader/kit';

/** A green word of two characters on the card of a drink that the player has chosen. */
export function markPlate(mark: GameNode, text: string, place: Point): void {
  const node = box(mark, { name: 'Plate', ...place });
  const plate = node.addComponent(Graphics, { fillColor: palette.green, strokeColor: palette.white, lineWidth: 3 });
  plate.roundRect(-38, -19, 76, 38, 19).fill().stroke();
  note(node, { text, size: 26, color: palette.white });
}
