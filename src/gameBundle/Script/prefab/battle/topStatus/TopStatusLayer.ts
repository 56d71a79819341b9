import { Component, type GameNode, type Label, type Point, Sprite, type SpriteFrame } from '@engine';
import { formatAmount } from '@loader/common/formatAmount';
import type { BaseButton } from '@loader/component/BaseButton';
import { GameDataManager } from '@loader/data/GameDataManager';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { COINS, HINT_TICKETS } from '@loader/model/currencyIds';
import type { Reward } from '@loader/service/shared/claims';
import { openSupplement } from '../supplement/openSupplement';
import { rainCoins } from './rainCoins';

/** Coins and recipe cards at the top of the screen; a tap offers ways to get more. */
export class TopStatusLayer extends Component {
  coinButton!: BaseButton;
  coinCountLabel!: Label;
  hintTicketButton!: BaseButton;
  hintTicketCountLabel!: Label;

  initialize(board: GameNode): void {
    for (const { currencyId, button } of this.items) {
      button.registerClickCallback(() => void openSupplement(board, (dialog) => dialog.showForCurrency(currencyId)));
    }
    EventManager.targetOff(this);
    EventManager.on(GameEvent.PLAYER_CURRENCY_CHANGED, ({ currencyIds }) => this.refresh(currencyIds), this);
    this.refresh();
  }

  /** Lets what was received fly from a place in the world to its counter, if it has one. */
  collect(itemId: string, picture: SpriteFrame, amount: number, from: Point): void {
    const counter = this.items.find((item) => item.currencyId === itemId)?.button.node.getChildByName('Icon');
    if (counter?.activeInHierarchy) rainCoins(picture, amount, from, counter);
  }

  /** The same for a claim that no dialog shows: what flies looks like its counter. */
  collectReward({ coins = 0, hintTickets = 0 }: Reward, from: Point): void {
    for (const [button, amount] of [
      [this.coinButton, coins],
      [this.hintTicketButton, hintTickets],
    ] as const) {
      const counter = button.node.getChildByName('Icon');
      const picture = counter?.getComponent(Sprite)?.spriteFrame;
      if (counter && picture) rainCoins(picture, amount, from, counter);
    }
  }

  override onDestroy(): void {
    EventManager.targetOff(this);
  }

  private get items() {
    return [
      { currencyId: COINS, button: this.coinButton, label: this.coinCountLabel },
      { currencyId: HINT_TICKETS, button: this.hintTicketButton, label: this.hintTicketCountLabel },
    ];
  }

  /** Without ids every amount may have changed. */
  private refresh(currencyIds?: readonly string[]): void {
    for (const { currencyId, label } of this.items) {
      if (currencyIds && !currencyIds.includes(currencyId)) continue;
      label.string = formatAmount(GameDataManager.instance.getCurrency(currencyId));
    }
  }
}
