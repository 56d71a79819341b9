import { type Color, Component, type GameNode, type Label, type ProgressBar, type Sprite } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { setProgress } from '@loader/kit';
import { type CollectionTheme, getCollectionBook } from '@loader/service/collection/CollectionBook';
import { resolveCollectionThemeIcon } from '@loader/service/collection/CollectionIconResolver';
import { collectionRedPointData } from '@loader/service/collection/CollectionRedPointData';
import { countDiscovered } from '@loader/service/collection/CollectionRewardService';
import { showElementIcon } from '../commPre/elementIcons';

/** A closed book with the theme's drink on its cover. */
export class ThemeCard extends Component {
  cover!: Sprite;
  icon!: Sprite;
  /** Over the shape of a drink that is not known yet. */
  veil!: GameNode;
  titleLabel!: Label;
  progressBar!: ProgressBar;
  progressLabel!: Label;
  red!: GameNode;
  button!: BaseButton;

  show(theme: CollectionTheme, color: Color, iconOwner: GameNode, onClick: () => void): void {
    const dishIds = getCollectionBook().getDishesOf(theme.id);
    const found = countDiscovered(dishIds);
    this.cover.node.color = color;
    this.titleLabel.string = theme.name;
    this.progressLabel.string = `${found}/${dishIds.length}`;
    setProgress(this.progressBar, dishIds.length > 0 ? found / dishIds.length : 0);
    this.red.active = collectionRedPointData.hasThemeRedPoint(theme.id);
    this.button.registerClickCallback(onClick);
    this.showIcon(theme.id, iconOwner);
  }

  private showIcon(themeId: string, owner: GameNode): void {
    const icon = resolveCollectionThemeIcon(themeId);
    this.icon.node.active = icon !== null;
    this.veil.active = !icon?.showOriginal;
    if (icon) showElementIcon(this.icon.node, icon.dishId, owner, icon.showOriginal ? 'known' : 'shape');
  }
}
