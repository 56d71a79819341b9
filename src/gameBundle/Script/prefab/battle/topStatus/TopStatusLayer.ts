import { Component, type GameNode } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import type { CurrencyCounter } from '../../commPre/received/CurrencyCounter';
import { openSupplement } from '../supplement/openSupplement';

/** Coins and recipe cards at the top of the screen; a tap offers ways to get more. */
export class TopStatusLayer extends Component {
  items: { button: BaseButton; counter: CurrencyCounter }[] = [];

  initialize(board: GameNode): void {
    for (const { button, counter } of this.items) {
      button.registerClickCallback(
        () => void openSupplement(board, (dialog) => dialog.showForCurrency(counter.currencyId)),
      );
      counter.showBalance();
    }
  }
}
