import { Component, type GameNode, type Label, type Sprite } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { type CardTone, drawings, setCardTone, showBundlePicture } from '@loader/kit';
import type { CulinaryRewardSnapshot } from '@loader/model/culinaryRecords';
import { culinaryTables } from '@loader/service/encounter/culinaryRuntime';
import { rewardNameOf, unlockedCategoryOf } from '@loader/service/encounter/rewards';
import GameUtil from '@loader/util/GameUtil';
import { coinGift } from './coinGift';

/** One of the three free choices of an encounter. */
export class EncounterCard extends Component {
  ground!: Sprite;
  titleLabel!: Label;
  icon!: Sprite;
  /** The kind of unlock, beside the element. */
  badge!: Sprite;
  descLabel!: Label;
  button!: BaseButton;

  /** `coinCardsBefore` counts the cards to its left that pay coins. The owner keeps the icons. */
  show(reward: CulinaryRewardSnapshot, coinCardsBefore: number, owner: GameNode): void {
    const [elementId] = reward.targetElementIds;
    const unlockType = culinaryTables().getEffectById(reward.effectId)?.effect_type ?? '';
    setCardTone(this.ground, (unlockedCategoryOf(unlockType) || 'flavor') as CardTone);
    this.descLabel.string = reward.displayText.replace('：', '：\n');
    this.badge.node.active = elementId !== undefined;
    if (elementId) {
      this.titleLabel.string = rewardNameOf(reward);
      showBundlePicture(this.badge, drawings.encounterIcon(reward.iconKey));
      void GameUtil.loadElementIcon(elementId, owner, this.icon.node, true);
    } else {
      const gift = coinGift(coinCardsBefore);
      this.titleLabel.string = gift.title;
      showBundlePicture(this.icon, gift.picture);
    }
  }
}
