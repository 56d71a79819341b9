import { GameNode, type Point, Sprite, type Tween, tween } from '@engine';
import type { MergeMaterialSource } from './MergeMaterialSource';
import { COOK_POINT, RESULT_POINT } from './mergePoints';

const FLY_SECONDS = 0.34;
const GATHER_OFFSETS: readonly Point[] = [
  { x: 0, y: -20 },
  { x: 14, y: 10 },
  { x: -12, y: -6 },
  { x: 8, y: 24 },
];
const HOP_DELAY = 0.045;
const CONVERGE_SECONDS = 0.38;
const DEFAULT_SIZE = 96;

interface Hop {
  seconds: number;
  /** Sideways, for each lane away from the middle; every other hop goes back over it. */
  reach: number;
  rise: number;
  height: number;
  heightPerLane: number;
  /** Share of the material's own turn. */
  turn: number;
  scale: number;
  easing: 'sineInOut' | 'sineOut';
}

/** Higher and quicker from hop to hop. */
const HOPS: readonly Hop[] = [
  { seconds: 0.54, reach: 12, rise: 0, height: 82, heightPerLane: 9, turn: 1, scale: 1.05, easing: 'sineInOut' },
  { seconds: 0.46, reach: -20, rise: 2, height: 102, heightPerLane: 11, turn: -1.25, scale: 1.08, easing: 'sineInOut' },
  { seconds: 0.38, reach: 31, rise: -2, height: 122, heightPerLane: 13, turn: 1.55, scale: 1.12, easing: 'sineOut' },
  { seconds: 0.3, reach: -44, rise: 38, height: 138, heightPerLane: 15, turn: -1.85, scale: 1.08, easing: 'sineOut' },
];

/** One element of the merge: leaves its slot, dances over the cup and goes into the drink. */
export class MergeMaterial {
  private constructor(
    private readonly node: GameNode,
    private readonly index: number,
  ) {}

  /** In the order of the slots; a source without a picture has none. The slots' own icons are hidden. */
  static createAll(stage: GameNode, sources: readonly MergeMaterialSource[]): MergeMaterial[] {
    const materials: MergeMaterial[] = [];
    sources.forEach(({ sourceNode, spriteFrame, sourceWorldPosition }, slot) => {
      if (!spriteFrame?.isValid) return;
      const { width, height } = sourceNode.isValid ? sourceNode : { width: 0, height: 0 };
      const size = { width: width || DEFAULT_SIZE, height: height || DEFAULT_SIZE };
      const node = new GameNode(`merge_material_${slot}`, { ...stage.worldToLocal(sourceWorldPosition), ...size });
      stage.addChild(node).addComponent(Sprite, { spriteFrame, fit: 'contain' });
      if (sourceNode.isValid) sourceNode.active = false;
      materials.push(new MergeMaterial(node, materials.length));
    });
    return materials;
  }

  fly(): Tween<GameNode> {
    const offset = GATHER_OFFSETS[this.lane]!;
    const position = { x: COOK_POINT.x + offset.x, y: COOK_POINT.y + offset.y };
    return tween(this.node).to(FLY_SECONDS, { position, scale: 1 }, { easing: 'sineOut' });
  }

  dance(): Tween<GameNode> {
    const { node, lane, index } = this;
    const spin = index % 2 === 0 ? -18 : 18;
    const dance = tween(node).delay(HOP_DELAY * index);
    for (const { seconds, reach, rise, height, heightPerLane, turn, scale, easing } of HOPS) {
      dance.parallel(
        tween(node).jump(seconds, { x: reach * (lane - 1.5), y: rise }, height + heightPerLane * lane, { easing }),
        tween(node).by(seconds, { angle: spin * turn }, { easing }),
        tween(node).to(seconds, { scale }, { easing }),
      );
    }
    return dance;
  }

  converge(): Tween<GameNode> {
    const { node, index } = this;
    const way = { x: RESULT_POINT.x - node.x, y: RESULT_POINT.y - node.y };
    const easing = 'sineInOut';
    return tween(node).parallel(
      tween(node).jump(CONVERGE_SECONDS, way, 96 + 10 * index, { easing }),
      tween(node).by(CONVERGE_SECONDS, { angle: index % 2 === 0 ? -28 : 28 }, { easing }),
      tween(node).to(CONVERGE_SECONDS, { opacity: 0, scale: 0.18 }, { easing }),
    );
  }

  private get lane(): number {
    return this.index % GATHER_OFFSETS.length;
  }
}
