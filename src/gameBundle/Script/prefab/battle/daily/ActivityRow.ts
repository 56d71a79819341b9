import { Component, type GameNode, type Label } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { palette, rowGround } from '@loader/kit';
import type { BusinessActivity } from '@loader/service/daily/todayBusinessBoard';

/** One of the day's activities: done, or with a button that leads to where it is done. */
export class ActivityRow extends Component {
  titleLabel!: Label;
  doneMark!: GameNode;
  goButton!: BaseButton;

  show({ spec, completed }: BusinessActivity): void {
    rowGround(this.node, completed);
    const amount = spec.coinEstimate ? ` (${spec.coinEstimate})` : '';
    this.titleLabel.string = `${completed ? '✓' : '○'} ${spec.title}${amount}`;
    this.titleLabel.node.color = completed ? palette.green : palette.ink;
    this.doneMark.active = completed;
    this.goButton.node.active = !completed;
  }
}
