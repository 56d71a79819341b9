import { type GameNode, Prefab } from '@engine';
import { button, inputField, panelDialog } from '@loader/kit';
import { DebugDilalog } from '../../Script/prefab/commPre/DebugDilalog';

/** A grid of three columns; a line holds the fields of an action and its button. */
const CELL = { width: 300, height: 92 };
const COLUMN_PITCH = 312;
const LINE_PITCH = 120;
const FIRST_LINE_Y = 280;

export default new Prefab('debugDilalog', () => {
  const { root, dialog, panel } = panelDialog(DebugDilalog, {
    name: 'debugDilalog',
    title: 'GM界面',
    width: 1000,
    height: 840,
  });
  const { field, action } = grid(panel);
  dialog.encounterIdEditBox = field(0, 0, 'encounterIdEditBox', '事件ID');
  dialog.encounterTierEditBox = field(0, 1, 'encounterTierEditBox', '效果档位(I,II,III)');
  action(0, 2, 'encounterButton', '测试奇遇', () => dialog.openTestEncounter());
  dialog.elementIdEditBox = field(1, 0, 'elementIdEditBox', '元素唯一ID');
  action(1, 2, 'elementButton', '添加材料', () => dialog.addElement());
  dialog.currencyIdEditBox = field(2, 0, 'currencyIdEditBox', '货币ID');
  dialog.currencyAmountEditBox = field(2, 1, 'currencyAmountEditBox', '货币数量');
  action(2, 2, 'currencyButton', '添加货币', () => dialog.addCurrency());
  dialog.unlockSecondTypeEditBox = field(3, 0, 'unlockSecondTypeEditBox', '二级类型');
  dialog.unlockCountEditBox = field(3, 1, 'unlockCountEditBox', '输入解锁数量');
  action(3, 2, 'unlockButton', '解锁', () => dialog.unlockCollectionTheme());
  action(4, 0, 'wheelButton', '测试转杯', () => dialog.openTestWheel());
  action(4, 1, 'resetyanxiBtn', '重置派对', () => dialog.resetTodayBanquet());
  action(5, 0, 'gmViewCombosBtn', '查看8组联名', () => dialog.openComboView());
  action(5, 1, 'gmUnlockCombosBtn', '全开联名店铺', () => dialog.unlockAllStreetComboShops());
  action(5, 2, 'gmUnlockBarFeaturesBtn', '全开吧台功能', () => dialog.unlockBarFeatures());
  return root;
});

function grid(panel: GameNode) {
  const cell = (line: number, column: number) => ({
    x: (column - 1) * COLUMN_PITCH,
    y: FIRST_LINE_Y - line * LINE_PITCH,
    ...CELL,
  });
  return {
    field: (line: number, column: number, name: string, placeholder: string) =>
      inputField(panel, { name, placeholder, ...cell(line, column), size: 28, maxLength: 80 }),
    action: (line: number, column: number, name: string, text: string, run: () => void) =>
      button(panel, { name, text, ...cell(line, column), size: 36 }).registerClickCallback(run),
  };
}
