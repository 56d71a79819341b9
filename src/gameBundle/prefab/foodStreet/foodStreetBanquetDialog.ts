import { type GameNode, Prefab } from '@engine';
import {
  belowTopOf,
  box,
  bundlePicture,
  button,
  drawings,
  emptyListNote,
  nameLabel,
  note,
  palette,
  panelDialog,
  picture,
  title,
} from '@loader/kit';
import { PARTY_SLOT_COUNT } from '@loader/service/street/party/PartyTable';
import { MAX_DIMENSIONS } from '@loader/service/street/party/partyScore';
import { virtualList } from '../../Script/comScrollView/virtualList';
import { FoodStreetBanquetDialog } from '../../Script/prefab/foodStreet/party/FoodStreetBanquetDialog';
import { dishSlot } from './parts/dishSlot';
import { partyDrinkRow } from './parts/partyDrinkRow';

const HEIGHT = 1640;
const WIDTH = 912;
const SLOT_PITCH = 200;
const RULE_PITCH = 42;

const fromTop = belowTopOf(HEIGHT);

const LIST = { y: fromTop(1156), width: WIDTH, height: 648 };
const ACTION = { y: fromTop(1550), width: 410, height: 104 };

export default new Prefab('foodStreetBanquetDialog', () => {
  const { root, dialog, panel, titleLabel } = panelDialog(FoodStreetBanquetDialog, {
    name: 'foodStreetBanquetDialog',
    width: 1000,
    height: HEIGHT,
    title: '',
    titleWidth: 480,
    blankHint: '点击空白处关闭',
  });
  dialog.titleLabel = titleLabel!;

  const tablePlace = { y: fromTop(192), width: WIDTH, height: 256 };
  const table = bundlePicture(panel, { name: 'table', ...drawings.street('party_table'), ...tablePlace }).node;
  dialog.slotViews = Array.from({ length: PARTY_SLOT_COUNT }, (_, index) => {
    const x = (index - (PARTY_SLOT_COUNT - 1) / 2) * SLOT_PITCH;
    return dishSlot(table, { name: `slot${index + 1}`, x, y: -10, size: 148, ribbonWidth: 168 });
  });

  scoreCard(panel, dialog);
  dialog.categoryTabNode = box(panel, { name: 'categoryTabNode', y: fromTop(772), width: WIDTH, height: 84 });

  picture(panel, 'section', { name: 'listGround', ...LIST });
  dialog.emptyNode = emptyListNote(panel, { text: '还没有调出这一类饮品', y: LIST.y });
  dialog.dishScroll = virtualList(panel, { name: 'dishScroll', ...LIST, row: partyDrinkRow, topPadding: 16 });

  dialog.autoPickButton = button(panel, { name: 'autoPickButton', text: '一键选高分', x: -226, ...ACTION });
  dialog.startBanquetButton = button(panel, {
    name: 'startBanquetButton',
    text: '开派对',
    look: 'main',
    x: 226,
    ...ACTION,
  });
  return root;
});

function scoreCard(panel: GameNode, dialog: FoodStreetBanquetDialog): void {
  const { node } = picture(panel, 'inner-card', {
    name: 'scoreCard',
    y: fromTop(522),
    width: WIDTH,
    height: 376,
    color: palette.card,
  });
  title(node, { name: 'header', text: '评分标准（满分100=4项权重之和）', y: 150, size: 34, color: palette.pink });
  dialog.scoreSummaryLabel = nameLabel(node, { name: 'scoreSummaryLabel', y: 102, width: WIDTH - 32, height: 46 });
  dialog.scoreRuleLabels = Array.from({ length: MAX_DIMENSIONS }, (_, index) => {
    const place = { x: -250, y: 52 - index * RULE_PITCH, width: 660, height: RULE_PITCH };
    return nameLabel(node, { name: `scoreRule${index + 1}`, size: 30, align: 'left', ...place });
  });
  const pill = picture(node, 'note-amber', { name: 'rewardPill', y: -138, width: 840, height: 58 }).node;
  note(pill, {
    text: '✨ 赠金币50~150 · 75分+再赠配方卡×1（双倍×2）',
    size: 30,
    color: palette.amber,
    width: 810,
    height: 46,
  });
}
