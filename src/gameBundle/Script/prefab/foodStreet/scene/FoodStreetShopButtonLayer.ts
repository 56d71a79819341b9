/*
 * Turns a touch on the street into a visit to a shop. The start of a touch remembers the outline
 * under it, and the end counts as a tap on that shop only if it lifts over the same one.
 * Passers-by are asked next, and if none takes the tap, a dialog opens: the main screen for a shop
 * in the street's record, the opening dialog otherwise. `npcLayer` and `foodStreetRoot` must be
 * set before the first tap.
 */
import { Component, engine, type GameNode, type Point, type TouchEvent2D } from '@engine';
import type { BaseDialog } from '@loader/component/BaseDialog';
import { getStreetConfig, getStreetRecord } from '@loader/service/street/openShops';
import { openDialog } from '../../commPre/openDialog';
import type { FoodStreetNpcLayer } from '../crowd/FoodStreetNpcLayer';
import type { FoodStreetOpeningDialog } from '../shop/FoodStreetOpeningDialog';
import type { FoodStreetShopMain } from '../shop/FoodStreetShopMain';
import { FoodStreetShopButton } from './FoodStreetShopButton';

/** Spans the street and takes its taps: passers-by come first, as they stand in front of the shops. */
export class FoodStreetShopButtonLayer extends Component {
  /** The parent of the shops' dialogs. */
  foodStreetRoot!: GameNode;
  npcLayer!: FoodStreetNpcLayer;
  onShopTapped: (shopId: string) => void = () => {};
  /** When the dialog that opened a new shop has closed. */
  onShopOpened: (shopId: string) => void = () => {};

  private shopButtons: FoodStreetShopButton[] = [];
  private pressedShopButton: FoodStreetShopButton | null = null;
  /** From a tap until its dialog shows; a second shop would get the same dialog. */
  private isBusy = false;

  override onLoad(): void {
    // Collected once, so an outline added under this node later would take no taps.
    this.shopButtons = this.node.getComponentsInChildren(FoodStreetShopButton, true);
    this.node.on('touchstart', this.handleTouchStart, this, true);
    this.node.on('touchend', this.handleTouchEnd, this, true);
    this.node.on('touchcancel', () => (this.pressedShopButton = null), this, true);
  }

  private handleTouchStart({ world }: TouchEvent2D): void {
    this.pressedShopButton = this.findShopButtonAtPoint(world);
  }

  private handleTouchEnd({ world }: TouchEvent2D): void {
    const pressed = this.pressedShopButton;
    this.pressedShopButton = null;
    // A finger that slid off its shop does nothing, not even to a passer-by. A touch that began on
    // no shop goes on, since a passer-by may be standing there.
    if (pressed && pressed !== this.findShopButtonAtPoint(world)) return;
    if (!this.npcLayer.tryHandleNpcTap(world) && pressed) void this.handleShopClick(pressed.getShopId());
  }

  private findShopButtonAtPoint(point: Point): FoodStreetShopButton | null {
    // Where outlines overlap, the last one in the list wins.
    return this.shopButtons.filter((button) => button.containsWorldPoint(point)).at(-1) ?? null;
  }

  private async handleShopClick(shopId: string): Promise<void> {
    if (this.isBusy) return;
    if (!getStreetConfig().isShopEnabled(shopId)) {
      engine.log.warn(`[FoodStreetShopButtonLayer] 店铺配置不存在或未启用: ${shopId}`);
      return;
    }
    this.isBusy = true;
    this.onShopTapped(shopId);
    const isOpen = shopId in getStreetRecord().shops;
    try {
      // The `await` holds `isBusy` until the dialog has shown or failed. Without it `finally`
      // would run at once and let a second tap through.
      await (isOpen ? this.openShopMain(shopId) : this.openShopOpeningDialog(shopId));
    } finally {
      this.isBusy = false;
    }
  }

  private async openShopMain(shopId: string): Promise<void> {
    if (await this.open<FoodStreetShopMain>('foodStreetShopMain', (screen) => screen.show(shopId))) return;
    engine.log.warn(`[FoodStreetShopButtonLayer] 店铺主界面初始化失败: ${shopId}`);
  }

  private async openShopOpeningDialog(shopId: string): Promise<void> {
    const onOpened = () => this.onShopOpened(shopId);
    if (await this.open<FoodStreetOpeningDialog>('foodStreetOpeningDialog', (dialog) => dialog.show(shopId, onOpened)))
      return;
    engine.log.warn(`[FoodStreetShopButtonLayer] 开店界面加载失败: ${shopId}`);
  }

  private open<T extends BaseDialog>(name: string, show: (dialog: T) => unknown): Promise<boolean> {
    const root = this.foodStreetRoot;
    return openDialog(`prefab/foodStreet/${name}`, root, show, { above: root });
  }
}
