import { type GameNode, Graphics, type Sprite } from '@engine';
import { box, bundlePicture, drawings } from '@loader/kit';
import { getDecorSummary } from '@loader/service/counter/decor';
import { DECOR_SLOTS, type DecorSlot } from '@loader/service/counter/decorCatalog';
import { type DecorMotion, type DecorPlacementSpec, getDecorPlacements } from './decorPlacements';

/** The cup once more, in its own colours: over the tint of the sky, and standing on the mat. */
const CUP = { ...drawings.bar('cup_in_front'), x: 30, y: 615, width: 320, height: 290 };
const MAT_Z = -1;
/** A cord reaches this far into the box of what it holds. */
const CORD = { width: 3, overlap: 6 };

/** A picture's pose at a time; it lies in a node that keeps its place. */
const MOTIONS: Readonly<Record<DecorMotion, (picture: GameNode, elapsed: number, phase: number) => void>> = {
  sway(picture, elapsed, phase) {
    picture.angle = 5 * Math.sin(1.6 * elapsed + phase);
  },
  pulse(picture, elapsed, phase) {
    // Any fainter, and the counter would show through a lantern.
    picture.opacity = Math.round(255 * (0.9 + 0.1 * Math.sin(2.4 * elapsed + phase)));
  },
  bob(picture, elapsed, phase) {
    picture.y = 3.5 * Math.sin(1.8 * elapsed + phase);
  },
};

interface Piece {
  id: string;
  spec: DecorPlacementSpec;
  node: GameNode;
  picture: Sprite;
  cords: Graphics | null;
}

/** What the player has put on the counter and hung from the awning. */
export class BarDecor {
  private readonly layer: GameNode;
  private readonly pieces = new Map<DecorSlot, Piece>();
  private boardHeight = 0;

  constructor(parent: GameNode) {
    this.layer = box(parent, { name: 'BarCounterDecorLayer' });
    bundlePicture(this.layer, { name: 'CupInFront', ...CUP });
  }

  /** A piece that has stayed is left alone, unless its picture never came. */
  refresh(): void {
    const { equippedBySlot } = getDecorSummary();
    for (const slot of DECOR_SLOTS) {
      const id = equippedBySlot[slot] ?? '';
      const shown = this.pieces.get(slot);
      if (shown?.id === id && shown.picture.spriteFrame) continue;
      shown?.node.destroy();
      this.pieces.delete(slot);
      const spec = getDecorPlacements(this.boardHeight).get(id);
      if (spec) this.pieces.set(slot, this.build(slot, id, spec));
    }
  }

  layOut(boardHeight: number): void {
    this.boardHeight = boardHeight;
    const placements = getDecorPlacements(boardHeight);
    for (const piece of this.pieces.values()) {
      piece.spec = placements.get(piece.id)!;
      this.place(piece);
    }
  }

  tick(elapsed: number): void {
    for (const { spec, picture } of this.pieces.values()) {
      if (spec.animKind) MOTIONS[spec.animKind](picture.node, elapsed, spec.phase ?? 0);
    }
  }

  private build(slot: DecorSlot, id: string, spec: DecorPlacementSpec): Piece {
    const { maxW: width, maxH: height, pivot = 0.5 } = spec;
    const node = box(this.layer, { name: `Decor_${id}`, zIndex: slot === 'counter_mat' ? MAT_Z : 0 });
    const cords = spec.cords ? node.addComponent(Graphics, { strokeColor: spec.cords.color }) : null;
    const fitted = { width, height, y: (pivot - 0.5) * height, anchorY: pivot, fit: 'contain' } as const;
    const picture = bundlePicture(node, { name: 'Picture', ...drawings.decor(id), ...fitted });
    const piece = { id, spec, node, picture, cords };
    this.place(piece);
    return piece;
  }

  private place({ spec, node, cords }: Piece): void {
    node.setPosition(spec.x, spec.y);
    if (!cords || !spec.cords) return;
    cords.clear().lineWidth = CORD.width;
    for (const x of spec.cords.at) {
      cords.moveTo(x, spec.maxH / 2 - CORD.overlap).lineTo(x, this.boardHeight / 2 - spec.y);
    }
    cords.stroke();
  }
}
