import type { GameNode } from '@engine';
import { createConfigLoader } from '@loader/boot/gameFiles';
import { GameDefine } from '@loader/common/GameDefine';
import { DIALOG_LAYERS } from '@loader/common/layers';
import { bootstrapCoreConfigs } from '@loader/config/ConfigBootstrap';
import { button } from '@loader/kit';
import GameUtil from '@loader/util/GameUtil';
import commonDialog from '../gameBundle/prefab/commPre/commonDialog';
import getItemDialog from '../gameBundle/prefab/commPre/getItemDialog';
import tipBoxRText from '../gameBundle/prefab/commPre/tipBoxRText';
import { CommonDialog } from '../gameBundle/Script/prefab/commPre/CommonDialog';
import { GetItemDialog } from '../gameBundle/Script/prefab/commPre/GetItemDialog';
import { TipBoxRText } from '../gameBundle/Script/prefab/commPre/TipBoxRText';
import type { GalleryPage } from './GalleryPage';

export function showDialogs(page: GalleryPage): void {
  const section = page.section('Dialogs', 240);
  const openers = [
    { text: '提示', open: askQuestion },
    { text: '恭喜获得', open: showRewards },
    { text: '消息', open: showTips },
  ];
  openers.forEach(({ text, open }, i) => {
    const opener = button(section, { name: text, text, look: 'highlight', x: 140 + i * 250, y: -60, width: 230 });
    opener.registerClickCallback(() => void open(page.root));
  });
}

function askQuestion(root: GameNode): void {
  const dialog = commonDialog.instantiate().getComponent(CommonDialog)!;
  const content = '是否花费金币 原价 120 → 现价 <color=#23955B>96</color> 购买 草莓？\n购买后会直接解锁，可加入合成。';
  dialog.open(root, { content, contentIsRichText: true, leftButton: {}, zIndex: DIALOG_LAYERS.ordinary });
}

async function showRewards(root: GameNode): Promise<void> {
  GameUtil.initializeConfigManager((await bootstrapCoreConfigs(createConfigLoader())).configManager);
  const dialog = getItemDialog.instantiate().getComponent(GetItemDialog)!;
  dialog.node.zIndex = DIALOG_LAYERS.ordinary;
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
