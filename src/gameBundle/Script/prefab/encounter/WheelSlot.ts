import { Component, type GameNode, type Label } from '@engine';
import type { CulinaryRewardSnapshot } from '@loader/model/culinaryRecords';
import { currencyOf, rewardNameOf, targetNameOf, unlockedCategoryOf } from '@loader/service/encounter/rewards';
import GameUtil from '@loader/util/GameUtil';

/** One prize on the wheel's plate. */
export class WheelSlot extends Component {
  /** Two places for the picture, so that an element that loads late cannot cover the prize of the second spin. */
  elementIcon!: GameNode;
  effectIcon!: GameNode;
  nameLabel!: Label;
  countLabel!: Label;

  /** Empty without a reward. The owner keeps the icons. */
  show(reward: CulinaryRewardSnapshot | undefined, owner: GameNode): void {
    this.node.active = reward !== undefined;
    if (!reward) return;
    const { effectId, effectType, value, count, targetElementIds } = reward;
    const elementId = unlockedCategoryOf(effectType) ? targetElementIds[0] : undefined;
    const currencyId = currencyOf(effectType);
    this.nameLabel.string = elementId ? targetNameOf(elementId) : rewardNameOf(reward);
    this.countLabel.string = `X${(currencyId && value) || count || 1}`;
    this.elementIcon.active = elementId !== undefined;
    this.effectIcon.active = elementId === undefined;
    if (elementId) void GameUtil.loadElementIcon(elementId, owner, this.elementIcon, true);
    else if (currencyId) GameUtil.loadCurrencyIcon(currencyId, owner, this.effectIcon);
    else GameUtil.loadCulinaryEffectIcon(effectId, owner, this.effectIcon);
  }
}
