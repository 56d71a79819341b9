/*
 * Shows a list of rewards as tiles that pop up one after another, with an optional tip, effect
 * strip and go button. `show` fills the prefab's nodes, cloning itemNode once for each reward,
 * then fits the panel, opens the dialog and sets off sparkles. The icons made on the way are kept
 * by reward, so that onTaken can receive them when closing starts; the caller's onClosed follows
 * when the dialog is destroyed.
 */
import { type GameNode, type Label, Sprite, tween } from '@engine';
import { GameDefine } from '@loader/common/GameDefine';
import type { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';
import type { GetItemDialogData, GetItemDialogItem } from '@loader/event/DialogRequests';
import { componentOf, fitPanel, labelIn, setButtonText } from '@loader/kit';
import GameUtil from '@loader/util/GameUtil';
import type { CulinaryEffectStrip } from './CulinaryEffectStrip';
import { describeRewardItem } from './describeRewardItem';
import { notifyClosed } from './notifyClosed';
import { sparkleBurst } from './sparkleBurst';

const DEFAULT_GO_TEXT = '前 往';
/** Space of the panel above and below its content. */
const PANEL_TOP = 96;
const PANEL_BOTTOM = 52;
/** Each reward pops up a moment after the one before it. */
const POP_STEP_SECONDS = 0.07;
const POP_SECONDS = 0.26;
/** An effect has no count, and its picture takes that room too. */
const ICON_WITHOUT_COUNT = { y: 0, width: 156, height: 156 };
const SINGLE_ITEM_SCALE = 1.5;
const SINGLE_NAME = { size: 44, growth: 16, gap: 8 };
const SPARKLES = { count: 14, reach: 340, size: 64 };
const RAYS_TURN_SECONDS = 40;

/** "恭喜获得": what the player has just received. */
export class GetItemDialog extends BaseDialog {
  /** Rewards, tip, effect strip and button, one below the other. */
  content!: GameNode;
  awardNode!: GameNode;
  /** Copied for each reward. */
  itemNode!: GameNode;
  tipNode!: GameNode;
  tipLabel!: Label;
  effectStrip!: CulinaryEffectStrip;
  /** The light behind the panel. */
  rays!: GameNode;
  goButton!: BaseButton;

  /** Runs for each reward when the dialog begins to close. */
  onTaken: (item: GetItemDialogItem, icon: Sprite) => void = () => {};

  override sameTapDelay = 0;

  private onClosed: (() => void) | null = null;
  /**
   * Keyed by the item object itself, not by its id, so two rewards with the same id keep separate
   * icons.
   */
  private readonly icons = new Map<GetItemDialogItem, Sprite>();

  override onLoad(): void {
    super.onLoad();
    // A full turn ends at the angle it began with, so the repeat shows no jump.
    tween(this.rays).by(RAYS_TURN_SECONDS, { angle: 360 }).repeatForever().start();
  }

  /** `onClosed` runs once, however the dialog goes. */
  show(data: GetItemDialogData, onClosed?: () => void): void {
    this.onClosed = onClosed ?? null;
    this.comesByItself = data.comesByItself === true;
    // Must come before addItem, since it changes the template that addItem clones.
    if (data.items.length === 1) this.enlargeItem();
    data.items.forEach((item, index) => {
      this.addItem(item, index);
    });
    this.tipNode.active = !!data.tipText;
    this.tipLabel.string = data.tipText ?? '';
    this.effectStrip.show(data, this.node);
    this.goButton.node.active = data.showGoButton === true;
    // With nothing to choose, a tap anywhere will do.
    if (!data.showGoButton) this.onBlankTap(() => this.closeDialog(), this.panelNode);
    // An empty text falls back to the default as well.
    setButtonText(this.goButton, data.goButtonText || DEFAULT_GO_TEXT);
    this.goButton.registerClickCallback(() => this.closeDialog(data.onGoButtonClick));
    fitPanel(this.panelNode!, this.content, PANEL_TOP, PANEL_BOTTOM);
    this.showDialog();
    // Adding the two heights turns the place of the rewards within the content into one within the
    // panel.
    sparkleBurst(this.panelNode!, { x: 0, y: this.content.y + this.awardNode.y }, SPARKLES);
  }

  protected override onDialogCloseStart(): void {
    for (const [item, icon] of this.icons) this.onTaken(item, icon);
  }

  protected override onDialogDestroy(): void {
    notifyClosed('领奖弹窗', this.onClosed);
  }

  /** A single reward has the panel to itself. */
  private enlargeItem(): void {
    const { itemNode } = this;
    const tile = itemNode.getChildByName('tile')!;
    const name = labelIn(itemNode, 'nameLab');
    // The height that scaling adds to the tile. For a tile 200 high it is 100: the item grows by
    // 116, the tile moves up by 8 and the name moves down by 58.
    const growth = tile.height * (SINGLE_ITEM_SCALE - 1);
    itemNode.height += growth + SINGLE_NAME.growth;
    tile.scale = SINGLE_ITEM_SCALE;
    tile.y += SINGLE_NAME.growth / 2;
    name.fontSize = SINGLE_NAME.size;
    // A lone name may use the whole width of the award row.
    name.node.setContentSize(this.awardNode.width, name.node.height + SINGLE_NAME.growth);
    name.node.y -= growth / 2 + SINGLE_NAME.gap;
  }

  private addItem(item: GetItemDialogItem, index: number): void {
    const { name, color } = describeRewardItem(item);
    const node = this.awardNode.addChild(this.itemNode.clone());
    const tile = node.getChildByName('tile')!;
    node.active = true;
    tile.color = color;
    labelIn(node, 'nameLab').string = name;
    const countPlate = tile.getChildByName('countPlate')!;
    // A count of 0 hides the plate, and the icon then takes the larger size below.
    countPlate.active = item.count > 0;
    labelIn(countPlate, 'countLab').string = `x${item.count}`;
    const icon = tile.getChildByName('icon')!;
    if (!countPlate.active) Object.assign(icon, ICON_WITHOUT_COUNT);
    this.showIcon(item, icon);
    // Remembered for onDialogCloseStart, which hands it to onTaken.
    this.icons.set(item, componentOf(icon, Sprite));
    node.scale = 0;
    // Starts are staggered by index: the third reward waits 0.14 s and has its full size at 0.40
    // s. Until its turn a tile stays at scale 0, out of sight.
    tween(node)
      .delay(index * POP_STEP_SECONDS)
      .to(POP_SECONDS, { scale: 1 }, { easing: 'backOut' })
      .start();
  }

  /**
   * A type that is neither Element nor CulinaryEffect is loaded as a currency, matching the last
   * case of describeRewardItem. The element icon is not waited for, so its tile may pop up before
   * the picture is there.
   */
  private showIcon({ id, type }: GetItemDialogItem, iconNode: GameNode): void {
    const { Element, CulinaryEffect } = GameDefine.GetItemDialogItemType;
    if (type === Element) void GameUtil.loadElementIcon(id, this.node, iconNode, true);
    else if (type === CulinaryEffect) GameUtil.loadCulinaryEffectIcon(id, this.node, iconNode);
    else GameUtil.loadCurrencyIcon(id, this.node, iconNode);
  }
}
