import { Component, type GameNode } from '@engine';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { collectionRedPointData } from '@loader/service/collection/CollectionRedPointData';

/** Says on the board that the collection has a reward to fetch. */
export class CollectionEntryRedPoint extends Component {
  red!: GameNode;

  initialize(): void {
    EventManager.targetOff(this);
    EventManager.on(GameEvent.DISCOVERY_UPDATED, this.refresh, this);
    EventManager.on(GameEvent.COLLECTION_REWARD_CLAIMED, this.refresh, this);
    this.refresh();
  }

  override onDestroy(): void {
    EventManager.targetOff(this);
  }

  private refresh(): void {
    this.red.active = collectionRedPointData.hasEntryRedPoint();
  }
}
