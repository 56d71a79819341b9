/*
 * Builds the settings dialog: a column of switch rows, a row that opens save management, and two
 * rows of paired buttons. Each control is assigned to a field of SetDialog, while the progress
 * reset is a component of its own on the root, joined to a waiting overlay that starts hidden.
 */
import { type GameNode, Prefab } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import {
  box,
  button,
  column,
  dimmer,
  type IconName,
  label,
  listRow,
  palette,
  panelDialog,
  picture,
  row,
  switchButton,
  title,
} from '@loader/kit';
import { ProgressReset } from '../../Script/prefab/set/ProgressReset';
import { SetDialog } from '../../Script/prefab/set/SetDialog';
import { WaitingOverlay } from '../../Script/prefab/set/WaitingOverlay';

/**
 * Equals two half-width buttons and the space between them: 375 + 22 + 375 = 772. Change these
 * numbers together, or the button rows no longer line up with the list rows.
 */
const ROW_WIDTH = 772;

export default new Prefab('setDialog', () => {
  const { root, dialog, panel } = panelDialog(SetDialog, {
    name: 'setDialog',
    title: '设置',
    width: 860,
    height: 950,
    blankHint: '点击空白区域关闭',
  });
  const content = column(panel, { name: 'content', spacing: 20 });
  dialog.content = content;
  // The keys name the settings; the node names follow a different scheme, for example sfxEnabled
  // belongs to effectNode.
  dialog.settingSwitches = {
    bgmEnabled: switchRow(content, 'soundNode', '音乐', 'music'),
    sfxEnabled: switchRow(content, 'effectNode', '音效', 'sound'),
    shakeEnabled: switchRow(content, 'shakeNode', '震动', 'shake'),
  };
  dialog.highPerformanceSwitch = switchRow(content, 'highPerformanceNode', '高性能模式', 'performance');
  // The dialog gets the whole row as well as its switch. This relies on the switch being a direct
  // child of the row.
  dialog.highPerformanceRow = dialog.highPerformanceSwitch.node.parent!;
  const saves = captionRow(content, 'saveManagementRow', '存档管理', 'save');
  picture(saves, 'icon-arrow', { name: 'Arrow', x: ROW_WIDTH / 2 - 50, width: 44, height: 44 });
  // The button component sits on the row node, so the whole row is the control and the arrow is a
  // mere picture.
  dialog.saveManagementRow = saves.addComponent(BaseButton);

  const functions = row(content, { name: 'functionRow', height: 96, spacing: 22 });
  const half = { width: 375, height: 96, size: 40 };
  dialog.functionRow = functions;
  dialog.codeGiftButton = button(functions, { name: 'codeGiftBtn', text: '兑换码', icon: 'gift', ...half });
  dialog.resetProgressButton = button(functions, {
    name: 'resetProgressBtn',
    text: '重置游戏',
    icon: 'reset',
    ...half,
  });
  const pages = row(content, { name: 'privacyNode', height: 96, spacing: 22 });
  dialog.privacyRow = pages;
  dialog.termsButton = button(pages, { name: 'privacyBtn', text: '用户协议', ...half });
  dialog.policyButton = button(pages, { name: 'policyBtn', text: '隐私政策', ...half });

  dialog.reset = root.addComponent(ProgressReset, { overlay: waitingOverlay(root) });
  return root;
});

function captionRow(parent: GameNode, name: string, text: string, icon: IconName): GameNode {
  const { node } = listRow(parent, { name, width: ROW_WIDTH, height: 100 });
  picture(node, `icon-${icon}`, { name: 'Icon', x: 60 - ROW_WIDTH / 2, width: 54, height: 54 });
  title(node, { text, x: 108 - ROW_WIDTH / 2, size: 40, align: 'left' });
  return node;
}

function switchRow(parent: GameNode, name: string, text: string, icon: IconName): BaseButton {
  const node = captionRow(parent, name, text, icon);
  // The switch takes its name from the row: soundNode gives soundSwitchNode. A row name without
  // "Node" would pass unchanged, and the row and its switch would then share one name.
  return switchButton(node, { name: name.replace('Node', 'SwitchNode'), x: ROW_WIDTH / 2 - 86 });
}

function waitingOverlay(root: GameNode): WaitingOverlay {
  // Belongs to the root and not to the panel, with a zIndex that lifts it over the dialog's
  // content. It stays inactive until a reset needs it.
  const node = box(root, { name: 'resetProgressOverlayNode', active: false, zIndex: 10 });
  dimmer(node, 'Shade').opacity = 200;
  return node.addComponent(WaitingOverlay, {
    spinner: box(node, { name: 'resetProgressLoadingNode', y: 60 }),
    statusLabel: label(node, { name: 'resetProgressStatusLabel', y: -70, size: 34, color: palette.white }),
  });
}
