import { Component, engine, type GameNode, type Label, type Sprite } from '@engine';
import { AppRuntime } from '@loader/app/AppRuntime';
import type { BaseButton } from '@loader/component/BaseButton';
import { GameDataManager } from '@loader/data/GameDataManager';
import { palette, setCardTone } from '@loader/kit';
import { breakLongName } from '../commPre/breakLongName';
import { showElementIcon } from '../commPre/elementIcons';

/** One drink of a volume: its shape until it is revealed, its picture and name from then on. */
export class DishCell extends Component {
  background!: Sprite;
  icon!: Sprite;
  /** Over the shape of a drink that is not known yet. */
  veil!: GameNode;
  /** The drink's name, or only that it is a drink. */
  nameLabel!: Label;
  /** On a drink that was revealed but never made. */
  lockLabel!: GameNode;
  button!: BaseButton;

  show(dishId: string, iconOwner: GameNode, onClick: () => void): void {
    const dish = AppRuntime.getConfigRuntime().elementConfigRepo.getById(dishId);
    this.node.active = dish?.category === 'dish';
    if (dish?.category !== 'dish') {
      engine.log.warn(`[CollectionScrollItem] 菜品配置不存在或类型错误: ${dishId}`);
      return;
    }
    const { discoveryModel, playerStateModel } = GameDataManager.instance;
    const isDiscovered = discoveryModel.has(dishId);
    const isKnown = isDiscovered || playerStateModel.isLockedElementRevealed(dishId);
    setCardTone(this.background, isDiscovered ? 'dish' : 'locked');
    this.veil.active = !isKnown;
    this.nameLabel.string = isKnown ? breakLongName(dish.name) : categoryName();
    this.nameLabel.node.color = isDiscovered ? palette.ink : palette.muted;
    this.lockLabel.active = isKnown && !isDiscovered;
    this.button.registerClickCallback(onClick);
    const unmadeLook = isKnown ? 'pale' : 'shape';
    showElementIcon(this.icon.node, dishId, iconOwner, isDiscovered ? 'known' : unmadeLook);
  }
}

function categoryName(): string {
  const tabs = AppRuntime.getConfigRuntime().uiConfigRepo.getCategoryTabs();
  return tabs.find(({ category_id }) => category_id === 'dish')?.category_name || 'dish';
}
