import { type GameNode, Prefab } from '@engine';
import {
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
  progressBar,
} from '@loader/kit';
import { PARTY_SLOT_COUNT } from '@loader/service/street/party/PartyTable';
import { MAX_DIMENSIONS } from '@loader/service/street/party/partyScore';
import { virtualList } from '../../Script/comScrollView/virtualList';
import { FoodStreetBanquetDialog } from '../../Script/prefab/foodStreet/party/FoodStreetBanquetDialog';
import { dishSlot } from './parts/dishSlot';
import { partyDrinkRow } from './parts/partyDrinkRow';
import { tallPanel } from './parts/tallPanel';

const WIDTH = 912;
const SLOT_PITCH = 200;
const RULE_PITCH = 42;
const ACTION = { width: 410, height: 104 };

export default new Prefab('foodStreetBanquetDialog', () => {
  const { size, fromTop, stretched } = tallPanel();
  const { root, dialog, panel, titleLabel } = panelDialog(FoodStreetBanquetDialog, {
    name: 'foodStreetBanquetDialog',
    ...size,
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

  scoreCard(panel, fromTop(522), dialog);
  dialog.categoryTabNode = box(panel, { name: 'categoryTabNode', y: fromTop(772), width: WIDTH, height: 84 });

  const list = { ...stretched(832, 1480), width: WIDTH };
  picture(panel, 'section', { name: 'listGround', ...list });
  dialog.emptyNode = emptyListNote(panel, { text: '还没有调出这一类饮品', y: list.y });
  dialog.dishScroll = virtualList(panel, {
    name: 'dishScroll',
    ...list,
    row: partyDrinkRow,
    topPadding: 16,
    spacing: 12,
  });

  const action = { y: fromTop(1550, 1), ...ACTION };
  dialog.autoPickButton = button(panel, { name: 'autoPickButton', text: '一键选高分', x: -226, ...action });
  dialog.startBanquetButton = button(panel, {
    name: 'startBanquetButton',
    text: '开派对',
    look: 'main',
    x: 226,
    ...action,
  });
  return root;
});

function scoreCard(panel: GameNode, y: number, dialog: FoodStreetBanquetDialog): void {
  const { node } = picture(panel, 'inner-card', {
    name: 'scoreCard',
    y,
    width: WIDTH,
    height: 376,
    color: palette.card,
  });
  note(node, { name: 'header', text: '评分标准（满分100=各项权重之和）', y: 152 });
  dialog.scoreSummaryLabel = nameLabel(node, {
    name: 'scoreSummaryLabel',
    y: 106,
    size: 36,
    width: WIDTH - 32,
    height: 46,
  });
  const rules = box(node, { name: 'scoreRules', y: -11, height: MAX_DIMENSIONS * RULE_PITCH });
  dialog.scoreRules = Array.from({ length: MAX_DIMENSIONS }, (_, index) => {
    const rule = box(rules, { name: `scoreRule${index + 1}` });
    return {
      node: rule,
      label: nameLabel(rule, { size: 30, align: 'left', x: -412, width: 540, height: RULE_PITCH }),
      bar: progressBar(rule, { name: 'progress', x: 276, width: 276, height: 26 }),
    };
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
