import { type GameNode, Graphics } from '@engine';
import { box, note, palette } from '@loader/kit';

/** A green ring around the card of a drink that the player has chosen, and a word of two characters on its corner. */
export function chosenMark(card: GameNode, text: string): GameNode {
  const { width, height } = card;
  const mark = box(card, { name: 'markNode', width, height });
  const ring = mark.addComponent(Graphics, { strokeColor: palette.green, lineWidth: 6 });
  ring.roundRect(2 - width / 2, 2 - height / 2, width - 4, height - 4, 24).stroke();
  const node = box(mark, { name: 'Plate', x: 34 - width / 2, y: height / 2 - 12 });
  const plate = node.addComponent(Graphics, { fillColor: palette.green, strokeColor: palette.white, lineWidth: 3 });
  plate.roundRect(-38, -19, 76, 38, 19).fill().stroke();
  note(node, { text, size: 26, color: palette.white });
  return mark;
}
