import type { GameNode } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import { componentOf } from '@loader/kit';
import type { BarFeatureOptions } from '../BarFeatureOptions';

/** A button on the board with its red dot ("red"). It takes no tap while the board is busy. */
export class DailyEntry {
  constructor(
    readonly node: GameNode,
    board: Pick<BarFeatureOptions, 'isInteractionBlocked' | 'playClickSound'>,
    open: () => unknown,
  ) {
    componentOf(node, BaseButton).registerClickCallback(() => {
      if (board.isInteractionBlocked()) return;
      board.playClickSound();
      open();
    });
  }

  show(isShown: boolean, hasNews: boolean): void {
    this.node.active = isShown;
    this.node.getChildByName('red')!.active = isShown && hasNews;
  }
}
