import { type Color, Component, type Prefab } from '@engine';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { componentOf, palette } from '@loader/kit';
import { FoodStreetSignboard } from './FoodStreetSignboard';
import { SIGNBOARD_LAYOUT_MAP, type SignboardLayout } from './signboardLayouts';

const NAME_PREFIX = 'foodStreetSignboard_';
/** What a board shows, its red point included, can change with these. */
const REDRAWN_ON = [
  GameEvent.FOOD_STREET_DATA_CHANGED,
  GameEvent.PLAYER_CURRENCY_CHANGED,
  GameEvent.DISCOVERY_UPDATED,
  GameEvent.COLLECTION_REWARD_CLAIMED,
];

/** Holds the signboards and keeps them current. */
export class FoodStreetSignboardNode extends Component {
  signboardPrefab!: Prefab;

  private tint: Color = palette.white;

  getLayout(shopId: string): SignboardLayout | null {
    return SIGNBOARD_LAYOUT_MAP.get(shopId) ?? null;
  }

  /** A shop without a place in the picture gets no board. */
  createSignboard(shopId: string): void {
    const layout = this.getLayout(shopId);
    if (!layout) return;
    const node = this.node.addChild(this.signboardPrefab.instantiate());
    node.name = NAME_PREFIX + shopId;
    const board = componentOf(node, FoodStreetSignboard);
    board.init(shopId, layout);
    board.setTint(this.tint);
  }

  findSignboard(shopId: string): FoodStreetSignboard | null {
    return this.node.getChildByName(NAME_PREFIX + shopId)?.getComponent(FoodStreetSignboard) ?? null;
  }

  setTint(tint: Color): void {
    this.tint = tint;
    for (const board of this.node.getComponentsInChildren(FoodStreetSignboard)) board.setTint(tint);
  }

  override onLoad(): void {
    // One purchase sends several of these; the boards are drawn once, in the next frame.
    for (const event of REDRAWN_ON) EventManager.on(event, () => this.scheduleOnce(this.followData), this);
  }

  override onDestroy(): void {
    EventManager.targetOff(this);
  }

  private followData(): void {
    for (const board of this.node.getComponentsInChildren(FoodStreetSignboard)) board.followData();
  }
}
