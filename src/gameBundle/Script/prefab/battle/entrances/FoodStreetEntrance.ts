import { Component, type GameNode } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { FAME } from '@loader/model/currencyIds';
import {
  FOOD_STREET_ENTRANCE_DISCOVERY_THRESHOLD,
  FoodStreetOpeningRedPoint,
} from '@loader/service/street/FoodStreetOpeningRedPoint';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import { openDialog } from '../../commPre/openDialog';

const STREET = 'prefab/foodStreet/foodStreetMain';
const REFRESHED_ON = [
  GameEvent.APP_RUNTIME_READY,
  GameEvent.STORAGE_PLAYER_STATE_LOADED,
  GameEvent.DISCOVERY_UPDATED,
  GameEvent.COLLECTION_REWARD_CLAIMED,
  GameEvent.FOOD_STREET_DATA_CHANGED,
  GameEvent.PLAYER_DATA_SYNCED,
];

/** The way from the bar to the street, for the player and for whoever asks on the event bus. */
export class FoodStreetEntrance extends Component {
  foodStreetButton!: BaseButton;
  foodStreetRedPointNode!: GameNode;

  private readonly openingRedPoint = new FoodStreetOpeningRedPoint();
  /** A shop waits to be opened, stocked or built up. Too dear to be asked every second. */
  private foodStreetActionRedPointVisible = false;

  initialize(board: GameNode): void {
    const openFoodStreetMain = () =>
      void openDialog(STREET, board.parent, (street) => street.showDialog(), {
        opener: this,
        failureLog: `[LeftShortcutLayer] 加载弹窗失败: ${STREET}`,
      });
    // One merge sends several of the events, and behind the street there is nothing to redraw: the next frame does it.
    const refreshSoon = () => this.scheduleOnce(this.refreshVisibility);
    EventManager.targetOff(this);
    for (const event of REFRESHED_ON) EventManager.on(event, refreshSoon, this);
    EventManager.on(GameEvent.FOOD_STREET_MAIN_OPEN_REQUESTED, openFoodStreetMain, this);
    EventManager.on(
      GameEvent.PLAYER_CURRENCY_CHANGED,
      ({ currencyIds = [] }) => {
        if (currencyIds.length === 0 || currencyIds.includes(FAME)) refreshSoon();
      },
      this,
    );
    this.foodStreetButton.registerClickCallback(openFoodStreetMain);
    this.refreshVisibility();
    this.schedule(this.refreshFoodStreetIncomeRedPoint, 1);
  }

  override onDestroy(): void {
    EventManager.targetOff(this);
  }

  private refreshVisibility(): void {
    const { openingRedPoint: street } = this;
    const canOpenShop = street.hasEntranceRedPoint();
    this.foodStreetButton.node.active =
      canOpenShop ||
      street.hasOpenedAnyShop() ||
      street.getDiscoveryCount() >= FOOD_STREET_ENTRANCE_DISCOVERY_THRESHOLD;
    this.foodStreetActionRedPointVisible = canOpenShop || street.hasAnyShopActionRedPoint();
    this.refreshFoodStreetIncomeRedPoint();
  }

  private refreshFoodStreetIncomeRedPoint(): void {
    this.foodStreetRedPointNode.active =
      this.foodStreetActionRedPointVisible || this.openingRedPoint.hasIncomeRedPoint(SystemTimeManager.getNowMs());
  }
}
