/*
 * Builds the two currency counters in a row: a pill with icon, count and plus for each currency.
 * Each item gives back its button and its counter, and the layer's component receives both pairs
 * in the order they were built.
 */
import type { GameNode } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import { box, type IconName, picture, title, touchSize } from '@loader/kit';
import { COINS, HINT_TICKETS } from '@loader/model/currencyIds';
import { TopStatusLayer } from '../../../Script/prefab/battle/topStatus/TopStatusLayer';
import { CurrencyCounter } from '../../../Script/prefab/commPre/received/CurrencyCounter';

const WIDTH = 254;
const HEIGHT = 64;

export function topStatus(parent: GameNode): TopStatusLayer {
  const layer = box(parent, { name: 'TopStatusLayer' });
  const row = box(layer, { name: 'CoinNode' });
  // The centres lie 272 apart and a pill is 254 wide, which leaves a gap of 18 between them.
  const items = [
    item(row, 'CoinItem', COINS, 'coin', -136),
    item(row, 'HintTicketItem', HINT_TICKETS, 'recipe-card', 136),
  ];
  return layer.addComponent(TopStatusLayer, { items });
}

function item(parent: GameNode, name: string, currencyId: string, iconName: IconName, x: number) {
  // The button sits on this node, whose height comes from touchSize and not from the 64 of the
  // drawn pill.
  const node = box(parent, { name, x, width: WIDTH, height: touchSize });
  picture(node, 'status-pill', { width: WIDTH, height: HEIGHT });
  // With a width of 254 the icon's centre is at 32 - 127 = -95.
  const icon = picture(node, `icon-${iconName}`, { name: 'Icon', x: 32 - WIDTH / 2, width: 70, height: 70 });
  const label = title(node, { name: 'Count', x: 2, size: 40, width: 122, height: 48 });
  picture(node, 'button-plus', { name: 'Plus', x: WIDTH / 2 - 32, width: 44, height: 44 });
  return {
    button: node.addComponent(BaseButton),
    counter: node.addComponent(CurrencyCounter, { currencyId, label, icon }),
  };
}
