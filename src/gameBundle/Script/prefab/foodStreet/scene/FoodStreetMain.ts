import { engine, type GameNode, Widget } from '@engine';
import { BaseDialog } from '@loader/component/BaseDialog';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { componentOf } from '@loader/kit';
import { BundleName } from '@loader/resource/BundleName';
import resourceManager from '@loader/resource/ResourceManager';
import { getStreetConfig } from '@loader/service/street/openShops';
import GameUtil from '@loader/util/GameUtil';
import { openDialog } from '../../commPre/openDialog';
import { showTip } from '../../commPre/showTip';
import type { FoodStreetAtmosphereView } from './atmosphere/FoodStreetAtmosphereView';
import { hasSeenFirstVisitGuide } from './FoodStreetFirstGuide';
import type { FoodStreetSignboardNode } from './FoodStreetSignboardNode';
import { playOpeningFirework } from './openingFirework';
import type { StreetActionBar } from './StreetActionBar';
import type { StreetCatPatrol } from './StreetCatPatrol';
import type { StreetScenery } from './StreetScenery';

const GUIDE_DELAY_SECONDS = 0.25;
const FIREWORK_BELOW_SIGNBOARD = 110;
const OPENING_BOUNCE = 0.14;
/** The middle of the resource bar below the safe top. On low windows it would hide the highest signboards. */
const RESOURCE_BAR = { top: 56, topOnLowWindows: 36, lowBelow: 2200 };
/** On the lowest windows the town moves down as well, or the bar would still touch them. */
const TOWN_SHIFT = { by: 20, below: 1980 };
/** On lower windows the quay lies behind the buttons, and nobody walks there. */
const QUAY_SHOWS_FROM = 2120;

/** The drinks street, which fills the screen in place of the bar. */
export class FoodStreetMain extends BaseDialog {
  panel!: GameNode;
  /** Everything that is drawn to the street's picture. */
  world!: GameNode;
  quayAreas: GameNode[] = [];
  resourcesNode!: GameNode;
  shopOpeningEffectNode!: GameNode;
  scenery!: StreetScenery;
  signboards!: FoodStreetSignboardNode;
  atmosphereView!: FoodStreetAtmosphereView;
  actionBar!: StreetActionBar;
  catPatrol!: StreetCatPatrol;

  override onLoad(): void {
    super.onLoad();
    this.addNodeEvent(this.panel, 'screenchanged', this.fitWindow);
    this.addGlobalEvent(GameEvent.FOOD_STREET_DATA_CHANGED, this.handleFoodStreetDataChanged);
    this.addSecondTimerCallback(() => this.actionBar.refreshIncomeProgress());
    this.fitWindow();
    this.initializeSignboards();
  }

  /** Asked again while it stands, the street looks once more for the cat and for what is new. */
  override showDialog(): void {
    if (this.isDialogShown) this.onDialogShowStart();
    else super.showDialog();
  }

  /** Unveils a shop that has just been opened. Settles when the firework has begun or cannot. */
  async playShopOpeningEffect(shopId: string): Promise<void> {
    if (!this.isValid) return;
    const signboard = this.signboards.findSignboard(shopId);
    if (!signboard) {
      engine.log.warn(`[FoodStreetMain] 未找到开张店铺牌匾: ${shopId}`);
      return;
    }
    signboard.refresh();
    this.scenery.refreshHouse(shopId);
    this.scenery.bounce(shopId, OPENING_BOUNCE);
    showTip(`${getStreetConfig().getShopById(shopId)?.shop_name ?? shopId}开张啦！`);
    await this.playShopOpeningFirework(signboard.node);
  }

  protected override onDialogShowStart(): void {
    this.handleFoodStreetDataChanged();
    this.catPatrol.ensureStreetCatPatrol();
    this.scheduleOnce(this.maybeShowFirstVisitGuide, GUIDE_DELAY_SECONDS);
    void this.initializeResourceBar();
  }

  protected override onDialogShowComplete(): void {
    EventManager.emit(GameEvent.FOOD_STREET_MAIN_SHOWN, {});
  }

  protected override onDialogCloseStart(): void {
    EventManager.emit(GameEvent.FOOD_STREET_MAIN_CLOSING, {});
  }

  /** The bar must come back also when the street is destroyed without closing, but never under another street. */
  protected override onDialogDestroy(): void {
    const streets = this.node.parent?.children.map((sibling) => sibling.getComponent(FoodStreetMain)) ?? [];
    const isReplaced = streets.some((street) => street !== this && street?.isDialogShown);
    if (!isReplaced) EventManager.emit(GameEvent.FOOD_STREET_MAIN_CLOSING, {});
  }

  private handleFoodStreetDataChanged(): void {
    this.actionBar.refreshIncomeProgress();
    this.atmosphereView.refreshOpenedShops();
  }

  /** A window that is higher than the picture sees a little less of its sides. */
  private fitWindow(): void {
    const { height } = engine.view.visibleSize();
    const safe = engine.view.safeArea();
    const inset = Math.max(0, height - safe.y - safe.height);
    const { top, topOnLowWindows, lowBelow } = RESOURCE_BAR;
    componentOf(this.resourcesNode, Widget).top = inset + (height < lowBelow ? topOnLowWindows : top);
    this.world.scale = Math.max(1, height / this.world.height);
    this.world.y = height < TOWN_SHIFT.below ? -TOWN_SHIFT.by : 0;
    for (const area of this.quayAreas) area.active = height >= QUAY_SHOWS_FROM;
  }

  private initializeSignboards(): void {
    for (const shopId of getStreetConfig().getShopIds()) {
      this.signboards.createSignboard(shopId);
    }
  }

  private async initializeResourceBar(): Promise<void> {
    const path = 'prefab/foodStreet/foodStreetResourceBar';
    const bar = await GameUtil.createPrefabNode(path, this.resourcesNode, BundleName.GameBundle);
    if (!bar && this.isValid) engine.log.warn('[FoodStreetMain] 美食街资源栏预制体加载失败');
  }

  private maybeShowFirstVisitGuide(): void {
    if (hasSeenFirstVisitGuide() || this.isDialogClosing) return;
    void openDialog('prefab/foodStreet/foodStreetFirstGuide', this.panel, (guide) => guide.showDialog(), {
      layer: 'streetGuide',
    });
  }

  private async playShopOpeningFirework(signboard: GameNode): Promise<void> {
    const start = signboard.localToWorld({ x: 0, y: -FIREWORK_BELOW_SIGNBOARD });
    try {
      const data = await resourceManager.loadSpineAsync('spine/yanhua/yanhua', this.node);
      if (!this.isValid) return;
      playOpeningFirework(this.shopOpeningEffectNode, this.shopOpeningEffectNode.worldToLocal(start), data);
    } catch (error) {
      if (this.isValid) engine.log.warn('[FoodStreetMain] 开张烟花资源加载失败', error);
    }
  }
}
