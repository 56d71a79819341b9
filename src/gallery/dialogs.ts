import type { GameNode } from '@engine';
import { createConfigLoader } from '@loader/boot/gameFiles';
import { GameDefine } from '@loader/common/GameDefine';
import { BaseDialog } from '@loader/component/BaseDialog';
import { bootstrapCoreConfigs } from '@loader/config/ConfigBootstrap';
import { button, listRow, panelDialog, picture, switchButton, title } from '@loader/kit';
import GameUtil from '@loader/util/GameUtil';
import commonDialog from '../gameBundle/prefab/commPre/commonDialog';
import getItemDialog from '../gameBundle/prefab/commPre/getItemDialog';
import tipBoxRText from '../gameBundle/prefab/commPre/tipBoxRText';
import { CommonDialog } from '../gameBundle/Script/prefab/commPre/CommonDialog';
import { GetItemDialog } from '../gameBundle/Script/prefab/commPre/GetItemDialog';
import { TipBoxRText } from '../gameBundle/Script/prefab/commPre/TipBoxRText';
import type { GalleryPage } from './GalleryPage';

const DIALOG_Z = 300;

export function showDialogs(page: GalleryPage): void {
  const section = page.section('Dialogs', 240);
  const openers = [
    { text: '提示', open: askQuestion },
    { text: '恭喜获得', open: showRewards },
    { text: '设置', open: showSettings },
    { text: '消息', open: showTips },
  ];
  openers.forEach(({ text, open }, i) => {
    const opener = button(section, { name: text, text, look: 'highlight', x: 140 + i * 250, y: -60, width: 230 });
    opener.registerClickCallback(() => void open(page.root));
  });
}

function askQuestion(root: GameNode): void {
  const dialog = commonDialog.instantiate().getComponent(CommonDialog)!;
  const content = '是否花费金币 x原价 120 → 现价 <color=#23955B>96</color> 购买 草莓？\n购买后会直接解锁，可加入合成。';
  dialog.open(root, { content, contentIsRichText: true, leftButton: {}, zIndex: DIALOG_Z });
}

async function showRewards(root: GameNode): Promise<void> {
  GameUtil.initializeConfigManager((await bootstrapCoreConfigs(createConfigLoader())).configManager);
  const dialog = getItemDialog.instantiate().getComponent(GetItemDialog)!;
  dialog.node.zIndex = DIALOG_Z;
  root.addChild(dialog.node);
  const { Element, Currency } = GameDefine.GetItemDialogItemType;
  const items = [
    { id: 'soft_currency', type: Currency, count: 120 },
    { id: 'hint_ticket', type: Currency, count: 1 },
    { id: 'milk', type: Element, count: 1 },
  ];
  dialog.show({ items, tipText: '第一杯饮品出品，任务开放，奖励金币 x120。', showGoButton: true });
}

function showTips(root: GameNode): void {
  const box = root.addChild(tipBoxRText.instantiate()).getComponent(TipBoxRText)!;
  for (const text of ['已收下【柠檬红茶】饮签！', '材料异常，请重新选择']) box.addShowTip(text);
}

function showSettings(root: GameNode): void {
  const dialog = settingsDialog();
  dialog.node.zIndex = DIALOG_Z;
  root.addChild(dialog.node);
  dialog.showDialog();
}

function settingsDialog(): BaseDialog {
  const { dialog, panel } = panelDialog(BaseDialog, {
    name: 'settingsDialog',
    title: '设置',
    width: 860,
    height: 700,
    blankClose: true,
    blankHint: '点击空白区域关闭',
  });
  settingRow(panel, 200, 'icon-music', '音乐', true);
  settingRow(panel, 88, 'icon-sound', '音效', true);
  settingRow(panel, -24, 'icon-shake', '震动', false);
  button(panel, { name: 'code', text: '兑换码', icon: 'gift', x: -196, y: -160, width: 370, height: 96 });
  button(panel, { name: 'reset', text: '重置游戏', icon: 'reset', x: 196, y: -160, width: 370, height: 96 });
  return dialog;
}

function settingRow(
  panel: GameNode,
  y: number,
  icon: 'icon-music' | 'icon-sound' | 'icon-shake',
  text: string,
  on: boolean,
): void {
  const { node } = listRow(panel, { name: text, y, width: 772, height: 100 });
  picture(node, icon, { x: -326, width: 54, height: 54 });
  title(node, { text, x: -278, size: 35, align: 'left' });
  switchButton(node, { name: 'switch', on, x: 300 });
}
