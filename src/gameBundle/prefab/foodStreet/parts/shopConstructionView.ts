import { type GameNode, Prefab } from '@engine';
import {
  box,
  button,
  emptyPicture,
  listItem,
  note,
  noteStrip,
  picture,
  progressBar,
  richText,
  row,
  tile,
  title,
} from '@loader/kit';
import { virtualList } from '../../../Script/comScrollView/virtualList';
import { FoodStreetConstructionDialog } from '../../../Script/prefab/foodStreet/shop/FoodStreetConstructionDialog';
import { FoodStreetConstructionItem } from '../../../Script/prefab/foodStreet/shop/FoodStreetConstructionItem';
import { CONTENT_WIDTH, ROOM_MIDDLE } from './shopLayout';
import { shopRoom } from './shopRoom';
import type { TallPanel } from './tallPanel';

const ROW_HEIGHT = 254;
const ROW_GAP = 18;
const TEXT_LEFT = -232;
const TEXT_RIGHT = 190;
const BUTTON_X = 332;

export function shopConstructionView(
  panel: GameNode,
  { fromTop, stretched, spare }: TallPanel,
): FoodStreetConstructionDialog {
  const view = box(panel, { name: 'foodStreetConstructionDialog', active: false });
  const y = fromTop(614);
  const growth = Math.floor(spare / 3);
  return view.addComponent(FoodStreetConstructionDialog, {
    shopPreview: shopRoom(view, { name: 'shopPreview', y: fromTop(ROOM_MIDDLE) }),
    levelLabel: title(view, { name: 'levelLabel', x: 12 - CONTENT_WIDTH / 2, y, size: 42, align: 'left' }),
    detailLabel: noteStrip(view, { name: 'detail', x: 256, y, width: 400, color: 'amber' }),
    facilityList: virtualList(view, {
      name: 'facilityList',
      ...stretched(666, 1490),
      width: CONTENT_WIDTH,
      row: new Prefab('foodStreetConstructionItem', () => projectRow(ROW_HEIGHT + growth)),
      spacing: ROW_GAP,
    }),
  });
}

function projectRow(height: number): GameNode {
  // The lines move apart in a row that has grown.
  const at = (y: number) => Math.round((y * height) / ROW_HEIGHT);
  const { root, content } = listItem('foodStreetConstructionItem', CONTENT_WIDTH, height);
  const facilityTile = tile(content, { name: 'tile', x: -344, y: 2, width: 176, height: at(192), tone: 'method' });
  const costNode = row(content, { name: 'costNode', x: BUTTON_X, y: at(56), spacing: 6 });
  picture(costNode, 'icon-fame', { width: 48, height: 48 });
  const upgradeButton = button(content, {
    name: 'upgradeButton',
    text: '升 级',
    look: 'highlight',
    x: BUTTON_X,
    y: -38,
    width: 204,
    height: 100,
  });
  // Levels are bought by the dozen: every tap of a quick thumb counts.
  Object.assign(upgradeButton, { enableLongPress: true, clickProtectTime: 0 });
  root.addComponent(FoodStreetConstructionItem, {
    ground: content,
    facilityTile,
    facilityIcon: emptyPicture(facilityTile.node, { name: 'facilityIcon', width: 156, height: 156 }),
    facilityNameLabel: title(content, { name: 'facilityName', x: TEXT_LEFT, y: at(78), size: 44, align: 'left' }),
    levelLabel: title(content, { name: 'levelLabel', x: TEXT_RIGHT, y: at(74), size: 34, align: 'right' }),
    levelProgressBar: progressBar(content, {
      name: 'levelProgressBar',
      x: (TEXT_LEFT + TEXT_RIGHT) / 2,
      y: at(22),
      width: TEXT_RIGHT - TEXT_LEFT,
      height: 34,
    }),
    currentBonusLabel: richText(content, { name: 'currentBonus', x: TEXT_LEFT, y: at(-32), align: 'left' }),
    nextBonusLabel: note(content, { name: 'nextBonus', x: TEXT_LEFT, y: at(-78), align: 'left' }),
    costNode,
    costLabel: title(costNode, { name: 'costLabel' }),
    doneSign: picture(content, 'icon-tick', { name: 'doneSign', x: BUTTON_X, y: at(56), width: 52, height: 52 }).node,
    upgradeButton,
  });
  return root;
}
