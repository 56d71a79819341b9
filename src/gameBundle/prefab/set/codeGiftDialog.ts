import { Prefab } from '@engine';
import { button, inputField, panelDialog } from '@loader/kit';
import { CodeGiftDialog } from '../../Script/prefab/set/CodeGiftDialog';

export default new Prefab('codeGiftDialog', () => {
  const { root, dialog, panel } = panelDialog(CodeGiftDialog, {
    name: 'codeGiftDialog',
    title: '礼包兑换',
    width: 760,
    height: 400,
    blankHint: '点击空白区域关闭',
  });
  const placeholder = '请输入礼包码';
  dialog.giftCodeEditBox = inputField(panel, {
    name: 'giftCodeEditBox',
    placeholder,
    y: 50,
    width: 600,
    height: 88,
    size: 34,
    maxLength: 32,
  });
  dialog.confirmButton = button(panel, {
    name: 'sureBtn',
    text: '兑 换',
    look: 'main',
    y: -90,
    width: 340,
    height: 104,
  });
  return root;
});
