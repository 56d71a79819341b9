import { type GameNode, Graphics, Prefab } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import { box, captionName, card, emptyPicture, listItem, note, palette, TapOnly, title, typeSize } from '@loader/kit';
import { DISHES_IN_ROW, FoodStreetShopItem } from '../../../Script/prefab/foodStreet/shop/FoodStreetShopItem';
import { ShopDishCell } from '../../../Script/prefab/foodStreet/shop/ShopDishCell';
import { chosenMark } from './chosenMark';
import { CONTENT_WIDTH } from './shopLayout';

const CELL = { width: 170, height: 226 };
const PITCH = 180;

export const shopDishRow = new Prefab('foodStreetShopItem', () => {
  const { root, content } = listItem('foodStreetShopItem', CONTENT_WIDTH, CELL.height);
  const cells = Array.from({ length: DISHES_IN_ROW }, (_, index) =>
    dishCell(content, `item${index + 1}`, (index - (DISHES_IN_ROW - 1) / 2) * PITCH),
  );
  root.addComponent(FoodStreetShopItem, { cells });
  return root;
});

function dishCell(row: GameNode, name: string, x: number): ShopDishCell {
  const { node } = card(row, { name, x, tone: 'dish', ...CELL });
  const iconNode = emptyPicture(node, { name: 'icon', y: 34, width: 112, height: 112 }).node;
  const markNode = chosenMark(node, '上架');
  // Across the lower edge, so that it never covers the drink.
  const badge = box(node, { name: 'synergyBadge', y: -CELL.height / 2, width: 156, height: 36 });
  node.addComponent(TapOnly);
  return node.addComponent(ShopDishCell, {
    iconNode,
    nameLabel: captionName(node, { name: 'nameLabel', y: -57, size: 30, width: 158 }),
    popularityLabel: title(node, {
      name: 'countLabel',
      x: 72,
      y: 88,
      align: 'right',
      size: typeSize.note,
      color: palette.amber,
      outline: palette.white,
      outlineWidth: 3,
    }),
    markNode,
    synergyBadge: badge.addComponent(Graphics, { lineWidth: 2, fillAlpha: 245 }),
    synergyLabel: note(badge, { name: 'Lab', size: 25, width: 148, height: 36 }),
    button: node.addComponent(BaseButton),
  });
}
