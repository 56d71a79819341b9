import { Component, type GameNode, type Label, type Point, type Sprite, tween } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import {
  categoryColors,
  type ElementCategory,
  palette,
  setCardTone,
  setPrice,
  setStar,
  showPicture,
} from '@loader/kit';
import resourceManager from '@loader/resource/ResourceManager';
import type { MainSceneElementEntry } from '@loader/service/drawer/MainSceneViewData';
import { breakLongName } from '../../commPre/breakLongName';
import { type IconLook, showElementIcon } from '../../commPre/elementIcons';
import type { ElementTargetKind, PickedElement } from './BoardDrawer';
import type { TapOrHold } from './TapOrHold';

/** The element whose card was touched. */
export interface TouchedElement extends PickedElement {
  /** Middle of the card's upper edge in the world. */
  cardTop: Point;
}

/** How a card stands to the cup: it lies in it, or would go well with what does. */
export type CardMark = 'chosen' | 'fitting' | null;

export interface CardTouches {
  isInteractionDisabled(): boolean;
  onTap(touched: TouchedElement): void;
  onHold(touched: TouchedElement): void;
  onFavorite(element: MainSceneElementEntry): void;
}

/** Heights are those of the middles, from the middle of the card. */
interface Arrangement {
  iconY: number;
  iconSize: number;
  titleY?: number;
}

const OWNED: Arrangement = { iconY: 26, iconSize: 122, titleY: -72 };
const REVEALED: Arrangement = { iconY: 16, iconSize: 88, titleY: -72 };
/** A name of one line moves down for the hint. */
const TITLE_BELOW_HINT = -82;
const FOR_SALE: Arrangement = { iconY: 31, iconSize: 74, titleY: -25 };
const LOCKED: Arrangement = { iconY: 10, iconSize: 128 };
const LOCKED_FOR_SALE: Arrangement = { iconY: 10, iconSize: 108 };

/** From the icon's middle, as a share of its height. */
const CHIP_BELOW_ICON = 0.26;

/** One card of the drawer: owned, revealed or locked, and for sale or not. */
export class ElementItem extends Component {
  background!: Sprite;
  /** Around what fits into the cup. */
  highlight!: GameNode;
  icon!: Sprite;
  /** Over a locked element's icon. */
  veil!: GameNode;
  newBadge!: GameNode;
  favorite!: BaseButton;
  categoryChip!: Sprite;
  titleLabel!: Label;
  lockLabel!: GameNode;
  /** A tap on a revealed element leads nowhere, so its card says what does, where its name leaves room. */
  holdHint!: GameNode;
  /** Over what lies in the slots. */
  selectedMark!: GameNode;
  /** Switched off: `buyTouch` hears it, and however long it is held, that is one tap on the card. */
  buyButton!: BaseButton;
  gainLabel!: Label;
  touch!: TapOrHold;
  buyTouch!: TapOrHold;

  private element: MainSceneElementEntry | null = null;
  private shownLook = '';

  get elementId(): string {
    return this.element?.id ?? '';
  }

  override onDestroy(): void {
    resourceManager.destroyPrefab(this.node);
  }

  show(element: MainSceneElementEntry, mark: CardMark, touches: CardTouches): void {
    this.highlight.active = mark === 'fitting';
    this.selectedMark.active = mark === 'chosen';
    if (element === this.element) return;
    const isUnveiled = element.id === this.elementId && this.element!.isLocked && !element.isLocked;
    if (isUnveiled) this.celebrate();
    this.element = element;
    const look = lookOf(element);
    // A picture that did not come is asked for again.
    if (look === this.shownLook && this.icon.spriteFrame) return;
    this.shownLook = look;
    // By this the icon's loader drops pictures that arrive after the card has turned to another element.
    this.node.__elementId = element.id;
    this.showTexts(element);
    this.showMarks(element);
    showElementIcon(this.icon.node, element.id, this.node, iconLookOf(element));
    for (const touch of [this.touch, this.buyTouch]) {
      touch.isDisabled = () => touches.isInteractionDisabled();
      touch.onTap = () => touches.onTap(this.describeTouch());
    }
    this.touch.onHold = () => touches.onHold(this.describeTouch());
    this.favorite.registerClickCallback(() => touches.onFavorite(this.element!));
  }

  /** The shape of an element has just become its picture. */
  private celebrate(): void {
    const { node: icon } = this.icon;
    icon.scale = 0.3;
    // The question before it has to go first.
    tween(icon).delay(0.16).to(0.36, { scale: 1 }, { easing: 'backOut' }).start();
  }

  getTargetNode(kind: ElementTargetKind): GameNode {
    if (kind === 'icon') return this.icon.node;
    const { node: price } = this.buyButton;
    return kind === 'buyButton' && price.active ? price : this.node;
  }

  private showTexts(element: MainSceneElementEntry): void {
    const { isLocked, isRevealed } = element;
    const isForSale = isOnSale(element);
    const isUnmade = isRevealed && !isForSale;
    const { iconY, iconSize, titleY } = arrangementOf(element, isForSale);
    const { node: icon } = this.icon;
    icon.y = iconY;
    icon.setContentSize(iconSize, iconSize);
    this.veil.active = isLocked;
    const { node: title } = this.titleLabel;
    title.active = titleY !== undefined;
    this.titleLabel.string = isLocked ? '' : isForSale ? element.name : breakLongName(element.name);
    this.holdHint.active = isUnmade && !this.titleLabel.string.includes('\n');
    title.y = this.holdHint.active ? TITLE_BELOW_HINT : (titleY ?? 0);
    title.color = isUnmade ? palette.muted : palette.ink;
    this.lockLabel.active = isUnmade;
    this.buyButton.node.active = isForSale;
    if (isForSale) this.showPrice(element);
    const gain = isForSale ? element.unlockableRecipeCount : 0;
    this.gainLabel.node.parent!.active = gain > 0;
    if (gain > 0) this.gainLabel.string = `+${gain}新调`;
  }

  private showMarks(element: MainSceneElementEntry): void {
    const { isLocked, drawerCategory } = element;
    const category = isElementCategory(drawerCategory) ? drawerCategory : 'ingredient';
    setCardTone(this.background, element.isDiscovered ? category : 'locked');
    const { node: chip } = this.categoryChip;
    chip.active = !isLocked;
    chip.y = this.icon.node.y - this.icon.node.height * CHIP_BELOW_ICON;
    showPicture(this.categoryChip, `chip-${category}`);
    this.newBadge.active = element.isNew;
    this.favorite.node.active = element.canFavorite;
    setStar(this.favorite.node, element.isFavorite);
  }

  private showPrice({ purchasePrice, discountedPurchasePrice, discountPercentTotal }: MainSceneElementEntry): void {
    const isDiscounted = discountPercentTotal > 0 || discountedPurchasePrice < purchasePrice;
    setPrice(this.buyButton, String(discountedPurchasePrice), isDiscounted);
  }

  private describeTouch(): TouchedElement {
    const { node, icon } = this;
    return {
      element: this.element!,
      spriteFrame: icon.spriteFrame,
      sourceWorldPosition: icon.node.worldPosition(),
      cardTop: node.localToWorld({ x: 0, y: node.height / 2 }),
    };
  }
}

/** All that a card shows of its element. Scores and sort keys change with every tap and are not part of it. */
function lookOf(element: MainSceneElementEntry): string {
  const { id, isDiscovered, isLocked, isRevealed, isNew, isFavorite, canFavorite, isPurchasable } = element;
  const marks = [isDiscovered, isLocked, isRevealed, isNew, isFavorite, canFavorite, isPurchasable];
  const { purchasePrice, discountedPurchasePrice, discountPercentTotal, unlockableRecipeCount } = element;
  return [id, ...marks, purchasePrice, discountedPurchasePrice, discountPercentTotal, unlockableRecipeCount].join('|');
}

const isOnSale = (element: MainSceneElementEntry) =>
  element.isPurchasable && !element.isDiscovered && element.purchasePrice > 0;

function iconLookOf(element: MainSceneElementEntry): IconLook {
  if (element.isLocked) return 'shape';
  return element.isRevealed && !isOnSale(element) ? 'pale' : 'known';
}

const isElementCategory = (id: string): id is ElementCategory => id in categoryColors && id !== 'locked';

function arrangementOf({ isLocked, isRevealed }: MainSceneElementEntry, isForSale: boolean): Arrangement {
  if (isForSale) return isLocked ? LOCKED_FOR_SALE : FOR_SALE;
  if (isLocked) return LOCKED;
  return isRevealed ? REVEALED : OWNED;
}
