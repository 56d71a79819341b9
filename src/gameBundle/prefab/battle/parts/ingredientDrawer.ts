import { type GameNode, Sprite } from '@engine';
import { Texts } from '@loader/common/Texts';
import { BaseButton } from '@loader/component/BaseButton';
import {
  box,
  bundlePicture,
  fingerSized,
  label,
  note,
  type PictureName,
  palette,
  picture,
  row,
  thumbHeight,
  title,
} from '@loader/kit';
import { virtualList } from '../../../Script/comScrollView/virtualList';
import type { BoardDrawer } from '../../../Script/prefab/battle/drawer/BoardDrawer';
import { CategoryTabs } from '../../../Script/prefab/battle/drawer/CategoryTabs';
import { ElementListLayer } from '../../../Script/prefab/battle/drawer/ElementListLayer';
import { FilterButton } from '../../../Script/prefab/battle/drawer/FilterButton';
import { IngredientDrawerLayer } from '../../../Script/prefab/battle/drawer/IngredientDrawerLayer';
import { elementRow } from './elementRow';

const WIDTH = 1080;
/** The board fits the list's height to the screen. */
const LIST = { top: -78, height: 957 };
const FOOTER_Y = -1083;
const FILTER_PITCH = 262;

/** The element drawer below the entrances. The board keeps the footer, the tip and the list's height on the screen. */
export function ingredientDrawer(parent: GameNode): BoardDrawer {
  const layer = box(parent, { name: 'IngredientDrawerLayer' });
  const panel = box(layer, { name: 'DrawerPanel' });
  const ground = { y: -60, anchorY: 1, width: WIDTH, height: 1440, color: '#F8DCC2' };
  picture(panel, 'white', { name: 'DrawerPanelBackground', ...ground });
  const content = box(panel, { name: 'DrawerContent' });
  const elementListLayer = elementGrid(content);
  const header = bundlePicture(panel, {
    name: 'DrawerHeader',
    path: 'ui/mainUI/board/drawer_header',
    y: -24,
    width: WIDTH,
    height: 128,
  }).node;
  title(header, { name: 'DrawerTitleLabel', text: '元素:', x: -448, y: 24, size: 32 });
  const count = { x: -448, y: -14, size: 30, width: 144, height: 38 };
  const drawerCountLabel = note(header, { name: 'DrawerCountLabel', ...count });
  const tabs = row(header, { name: 'CategoryTabNode', x: -360, y: 5, anchorX: 0, spacing: 8 });

  const footer = box(panel, { name: 'DrawerFooter', y: FOOTER_Y });
  const path = 'ui/mainUI/board/drawer_footer';
  // Seen only where a phone's own bar lifts the footer.
  picture(footer, 'white', { name: 'Foot', y: -118, anchorY: 1, width: WIDTH, height: 200, color: '#FFE7CF' });
  bundlePicture(footer, { name: 'Ground', path, y: 70, anchorY: 1, width: WIDTH, height: 190 });
  const filter = (index: number, name: string, text: string, icon: PictureName) =>
    filterButton(footer, { name, text, icon, x: (index - 1.5) * FILTER_PITCH });
  return layer.addComponent(IngredientDrawerLayer, {
    drawerHeader: header,
    drawerCountLabel,
    categoryTabs: tabs.addComponent(CategoryTabs),
    elementListLayer,
    allButton: filter(0, 'AllButton', '全 部', 'icon-all'),
    favoriteButton: filter(1, 'FavoriteButton', '收 藏', 'star-on'),
    recommendButton: filter(2, 'RecommendButton', '推 荐', 'icon-idea'),
    filterButton: filter(3, 'FilterButton', '筛 选', 'icon-search'),
    ...emptyNote(content),
    tryMergeNode: tryMergeNote(content),
    tipNode: tip(layer),
  });
}

/** Shown when the filters leave nothing. */
function emptyNote(parent: GameNode) {
  const emptyNode = box(parent, { name: 'EmptyNode', y: -330, active: false });
  picture(emptyNode, 'icon-unknown-cup', { name: 'Icon', y: 60, width: 150, height: 150, opacity: 150 });
  note(emptyNode, { text: Texts.mainScene.emptyResult, y: -60, size: 36 });
  const favoriteHint = note(emptyNode, {
    text: '点卡片右上角的星星，就会收进这里',
    y: -116,
    size: 34,
    color: palette.ink,
  }).node;
  return { emptyNode, favoriteHint };
}

/** Shown in its place when a mix leaves nothing to recommend: it may be complete, but the rules also pass over drinks. */
function tryMergeNote(parent: GameNode): GameNode {
  const node = box(parent, { name: 'TryMergeNode', y: -330, active: false });
  picture(node, 'icon-idea', { name: 'Icon', y: 60, width: 140, height: 140 });
  label(node, { text: '没有更多推荐啦', y: -56, size: 40, bold: true });
  note(node, { text: '取出一样、换一样，或点「开始调制」试试', y: -116, size: 34 });
  return node;
}

function tip(parent: GameNode): GameNode {
  const { node } = picture(parent, 'tip-plate', { name: 'TipNode', width: 500, height: 54, active: false });
  note(node, { text: '看看当前原料的推荐搭配吧', size: 32, color: palette.white });
  return node;
}

function elementGrid(parent: GameNode): ElementListLayer {
  const list = virtualList(parent, {
    name: 'ElementScroll',
    y: LIST.top - LIST.height / 2,
    width: WIDTH,
    height: LIST.height,
    sides: 24,
    spacing: 13,
    topPadding: 12,
    bottomPadding: 40,
    row: elementRow,
  });
  return list.node.addComponent(ElementListLayer, { list });
}

function filterButton(
  parent: GameNode,
  { name, text, icon, x }: { name: string; text: string; icon: PictureName; x: number },
): FilterButton {
  const node = fingerSized(box(parent, { name, x, width: 246, height: 92 }), thumbHeight);
  const face = node.addComponent(Sprite);
  const content = row(node, { name: 'Content', y: 4, spacing: 12 });
  picture(content, icon, { name: 'Icon', width: 46, height: 46 });
  const caption = title(content, { text, size: 40, outline: palette.plum });
  const button = node.addComponent(BaseButton, { playClickSound: false, clickProtectTime: 0 });
  return node.addComponent(FilterButton, { button, face, label: caption });
}
