import { Component, type GameNode, type Label } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { getRemainingOutingMs, type ShopCatState } from '@loader/service/cat/catState';
import { formatCountdown } from '@loader/service/cat/outings';
import { canWatchAdverts } from '../../commPre/AdvertPlayer';
import { type Move, tweenOf } from '../../commPre/moves';

const TROT: Move = [
  [0.22, { y: 10, angle: 3 }, 'sineOut'],
  [0.22, { y: 0, angle: -2 }, 'sineIn'],
];

/** While she is out: she trots along the street, and the time runs down. */
export class OutingSection extends Component {
  trottingCat!: GameNode;
  infoLabel!: Label;
  timerLabel!: Label;
  backBtn!: BaseButton;
  instantReturnBtn!: BaseButton;

  override onLoad(): void {
    tweenOf(this.trottingCat, TROT).repeatForever().start();
  }

  show(cat: ShopCatState): void {
    this.infoLabel.string = `奶盖记住了【${cat.sniffedDrinkName}】的香气\n正在街角四处嗅探新配方……`;
    this.timerLabel.string = `预计归来倒计时：${formatCountdown(getRemainingOutingMs(cat))}`;
    this.instantReturnBtn.node.active = canWatchAdverts();
  }
}
