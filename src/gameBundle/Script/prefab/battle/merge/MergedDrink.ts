import { GameNode, Sprite, type Tween, tween } from '@engine';
import GameUtil from '@loader/util/GameUtil';
import { RESULT_POINT, RESULT_SIZE, RESULT_START } from './mergePoints';

/** The result of a merge: rises as a black shape and is unveiled. */
export class MergedDrink {
  readonly node: GameNode;
  /** Settles when its picture is there, or will never be. */
  readonly loaded: Promise<unknown>;

  constructor(stage: GameNode, resultId: string, owner: GameNode) {
    this.node = new GameNode(`merge_result_${resultId}`, {
      ...RESULT_START,
      width: RESULT_SIZE,
      height: RESULT_SIZE,
      scale: 0.45,
      opacity: 0,
      color: '#000000',
    });
    stage.addChild(this.node).addComponent(Sprite, { fit: 'contain' });
    this.loaded = GameUtil.loadElementIcon(resultId, owner, this.node, true);
  }

  get hasPicture(): boolean {
    return !!this.node.getComponent(Sprite)?.spriteFrame;
  }

  rise(): Tween<GameNode> {
    return tween(this.node).to(0.36, { position: RESULT_POINT, scale: 0.9, opacity: 255 }, { easing: 'sineOut' });
  }

  /** A first glimpse. */
  lighten(): Tween<GameNode> {
    return tween(this.node).to(0.45, { color: '#4C4C4C', scale: 0.96 }, { easing: 'sineOut' });
  }

  /** In full colour, with a wobble that ends where it began. */
  unveil(): Tween<GameNode> {
    const { node } = this;
    const wobble = { easing: 'sineInOut' } as const;
    return tween(node)
      .parallel(
        tween(node).to(0.18, { color: '#FFFFFF' }, { easing: 'sineOut' }),
        tween(node).to(0.18, { scale: 1.12 }, { easing: 'backOut' }),
      )
      .by(0.06, { x: -8, y: 6, angle: -4 }, wobble)
      .by(0.07, { x: 15, y: -4, angle: 8 }, wobble)
      .parallel(
        tween(node).by(0.06, { x: -7, y: -2, angle: -4 }, wobble),
        tween(node).to(0.06, { scale: 0.9 }, { easing: 'sineOut' }),
      );
  }
}
