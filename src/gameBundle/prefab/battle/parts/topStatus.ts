import type { GameNode, Label } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import { box, type IconName, picture, title, touchSize } from '@loader/kit';
import { TopStatusLayer } from '../../../Script/prefab/battle/topStatus/TopStatusLayer';

const WIDTH = 254;
const HEIGHT = 64;

export function topStatus(parent: GameNode): TopStatusLayer {
  const layer = box(parent, { name: 'TopStatusLayer' });
  const items = box(layer, { name: 'CoinNode' });
  const coins = item(items, 'CoinItem', 'coin', -136);
  const cards = item(items, 'HintTicketItem', 'recipe-card', 136);
  return layer.addComponent(TopStatusLayer, {
    coinButton: coins.button,
    coinCountLabel: coins.count,
    hintTicketButton: cards.button,
    hintTicketCountLabel: cards.count,
  });
}

function item(parent: GameNode, name: string, icon: IconName, x: number): { button: BaseButton; count: Label } {
  const node = box(parent, { name, x, width: WIDTH, height: touchSize });
  picture(node, 'status-pill', { width: WIDTH, height: HEIGHT });
  picture(node, `icon-${icon}`, { name: 'Icon', x: 32 - WIDTH / 2, width: 70, height: 70 });
  const count = title(node, { name: 'Count', x: 2, size: 40, width: 122, height: 48 });
  picture(node, 'button-plus', { name: 'Plus', x: WIDTH / 2 - 32, width: 44, height: 44 });
  return { button: node.addComponent(BaseButton), count };
}
