/*
 * Builds the node tree of the save management dialog and hands its parts to the
 * SaveManagementDialog component. The panel holds two pages that share the same area: an overview
 * with a local and a remote save card, two history rows and paging buttons, and a confirmation
 * page that starts hidden. The builders here lay out nodes and assign references; the texts that
 * depend on data are left empty for the component to fill.
 */
import { type GameNode, Prefab } from '@engine';
import { box, button, label, listRow, note, palette, panelDialog, picture, title } from '@loader/kit';
import { type HistoryRow, SaveManagementDialog } from '../../Script/prefab/set/SaveManagementDialog';

const WIDTH = 1000;
const INNER_WIDTH = 912;
/**
 * Positions count from the centre of a card or row, so its left edge is at -456 and text begins 36
 * further in, at -420.
 */
const TEXT_LEFT = 36 - INNER_WIDTH / 2;

export default new Prefab('saveManagementDialog', () => {
  const { root, dialog, panel, closeButton } = panelDialog(SaveManagementDialog, {
    name: 'saveManagementDialog',
    title: '存档管理',
    width: WIDTH,
    height: 1200,
  });
  // The wide button at the foot of the overview is named closeBtn, so the corner button gets a
  // name of its own.
  closeButton!.node.name = 'cornerCloseBtn';
  buildOverview(dialog, panel);
  buildConfirmation(dialog, panel);
  return root;
});

function buildOverview(dialog: SaveManagementDialog, panel: GameNode): void {
  const page = box(panel, { name: 'overviewPage' });
  dialog.overviewPage = page;
  dialog.statusLabel = label(page, { name: 'statusLabel', y: 495, width: INNER_WIDTH, size: 32, color: palette.muted });

  const local = saveCard(page, { name: 'localCard', caption: '本机进度', buttonText: '使用本机', y: 366 });
  dialog.localLabel = local.summary;
  dialog.localTracesLabel = local.traces;
  dialog.useLocalButton = local.button;
  const remote = saveCard(page, { name: 'remoteCard', caption: '云端进度', buttonText: '使用云端', y: 176 });
  dialog.remoteLabel = remote.summary;
  dialog.remoteTracesLabel = remote.traces;
  dialog.useRemoteButton = remote.button;

  title(page, { name: 'historyTitle', text: '本机历史', y: 44, size: 38, color: palette.pink });
  // Two rows make up one history page. At 142 high and 152 apart they leave a gap of 10, and the
  // array order is the order from top to bottom.
  dialog.historyRows = [-62, -214].map((y, index) => historyRow(page, `history${index}`, y));
  // The empty label sits between the two row positions, so it takes their place when there is no
  // history.
  const emptyPlace = { name: 'emptyHistoryLabel', y: -130, size: 34, color: palette.muted };
  dialog.emptyHistoryLabel = label(page, { ...emptyPlace, text: '暂无历史备份' });

  const turn = { y: -350, width: 220, height: 88 };
  dialog.previousButton = button(page, { name: 'previousBtn', text: '上一页', x: -240, ...turn });
  dialog.pageLabel = title(page, { name: 'pageLabel', y: turn.y, size: 34 });
  dialog.nextButton = button(page, { name: 'nextBtn', text: '下一页', x: 240, ...turn });
  dialog.closeButton = button(page, { name: 'closeBtn', text: '关闭', y: -490, width: 360, height: 100 });
}

function buildConfirmation(dialog: SaveManagementDialog, panel: GameNode): void {
  // Starts inactive because it covers the same area as the overview page, which is the one seen
  // first.
  const page = box(panel, { name: 'confirmationPage', active: false });
  dialog.confirmationPage = page;
  dialog.confirmTitleLabel = title(page, { name: 'confirmTitleLabel', y: 330, size: 48 });
  listRow(page, { name: 'summaryGround', y: 130, width: INNER_WIDTH, height: 220 });
  // 40 narrower on each side than the ground behind the summary, so that the text keeps clear of
  // its edges.
  const text = { width: INNER_WIDTH - 80 };
  dialog.confirmSummaryLabel = label(page, { name: 'confirmSummaryLabel', y: 130, size: 34, lineHeight: 50, ...text });
  dialog.confirmNoteLabel = label(page, {
    name: 'confirmNoteLabel',
    y: -80,
    size: 32,
    lineHeight: 46,
    color: palette.muted,
    ...text,
  });
  const choice = { y: -300, width: 350, height: 104 };
  dialog.cancelButton = button(page, { name: 'cancelBtn', text: '返回', x: -195, ...choice });
  dialog.confirmButton = button(page, { name: 'confirmBtn', text: '确认', look: 'main', x: 195, ...choice });
}

/**
 * Builds one card and returns the parts that differ by save, so the caller can assign them to the
 * local or remote fields. The summary runs from -420 to 200 and the button begins at 326 - 106 =
 * 220, so widening either one closes the gap of 20.
 */
function saveCard(page: GameNode, options: { name: string; caption: string; buttonText: string; y: number }) {
  const { name, caption, buttonText, y } = options;
  const card = picture(page, 'inner-card', { name, y, width: INNER_WIDTH, height: 176 }).node;
  title(card, { name: 'Caption', text: caption, x: TEXT_LEFT, y: 50, size: 38, align: 'left' });
  return {
    traces: note(card, { name: 'Traces', x: TEXT_LEFT + 172, y: 48, width: 440, height: 36, align: 'left' }),
    summary: label(card, {
      name: 'Summary',
      x: TEXT_LEFT,
      y: -26,
      width: 620,
      height: 84,
      size: 32,
      lineHeight: 40,
      align: 'left',
    }),
    button: button(card, { name: 'UseBtn', text: buttonText, x: 326, width: 212, height: 92, look: 'highlight' }),
  };
}

/**
 * The date and summary end at -420 + 660 = 240, and the restore button begins at 350 - 82 = 268.
 */
function historyRow(page: GameNode, name: string, y: number): HistoryRow {
  const { node } = listRow(page, { name, y, width: INNER_WIDTH, height: 142 });
  const text = { x: TEXT_LEFT, width: 660, align: 'left' } as const;
  return {
    node,
    dateLabel: label(node, { name: 'Date', y: 41, height: 38, size: 30, bold: true, ...text }),
    summaryLabel: label(node, { name: 'Summary', y: -21, height: 78, size: 30, lineHeight: 38, ...text }),
    button: button(node, { name: 'RestoreBtn', text: '恢复', x: 350, width: 164, height: 88 }),
  };
}
