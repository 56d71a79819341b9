import { Component, type GameNode, type Label } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import type { FoodStreetSynergyRow } from '@loader/config/ConfigTypes';
import { synergyName } from '@loader/service/street/menu/menuTips';
import GameUtil from '@loader/util/GameUtil';

const NAME_LENGTH = 4;

/** One of a shop's pairs of drinks: its picture and name while both are on the menu, else a lock. */
export class SetMealBadge extends Component {
  lockedNode!: GameNode;
  activeNode!: GameNode;
  badgeIcon!: GameNode;
  badgeLabel!: Label;
  button!: BaseButton;

  private pictureOf = '';

  show(synergy: FoodStreetSynergyRow, isActive: boolean, iconOwner: GameNode, onTap: () => void): void {
    this.lockedNode.active = !isActive;
    this.activeNode.active = isActive;
    this.badgeLabel.string = synergyName(synergy).slice(0, NAME_LENGTH);
    this.button.registerClickCallback(onTap);
    if (!isActive || this.pictureOf === synergy.synergy_id) return;
    this.pictureOf = synergy.synergy_id;
    GameUtil.loadFoodStreetSynergyIcon(synergy.synergy_id, iconOwner, this.badgeIcon);
  }
}
