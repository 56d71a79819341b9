import { Prefab } from '@engine';
import { button, panelDialog, richText } from '@loader/kit';
import { PrivacyDialog } from '../../Script/prefab/set/PrivacyDialog';

const NOTICE =
  '欢迎光临阳光饮品吧！开始游戏前，\n请先阅读' +
  '<color=#23955B>《用户协议》</color>和<color=#23955B>《隐私政策》</color>。\n' +
  '点击“确定”即表示您已阅读并同意全部内容。';

export default new Prefab('privacyDialog', () => {
  const { root, dialog, panel } = panelDialog(PrivacyDialog, {
    name: 'privacyDialog',
    title: '用户协议和隐私政策',
    titleWidth: 520,
    // Only its two buttons answer the question.
    close: false,
    width: 860,
    height: 620,
  });
  richText(panel, { name: 'notice', text: NOTICE, y: 130, width: 740, size: 34 });
  const link = { y: -60, width: 340, height: 88 };
  dialog.termsButton = button(panel, { name: 'yhxyBtn', text: '用户协议', x: -185, ...link });
  dialog.policyButton = button(panel, { name: 'yszcBtn', text: '隐私政策', x: 185, ...link });
  const answer = { y: -200, width: 340, height: 104 };
  dialog.cancelButton = button(panel, { name: 'cancelBtn', text: '取消', x: -185, ...answer });
  dialog.confirmButton = button(panel, { name: 'sureBtn', text: '确定', look: 'main', x: 185, ...answer });
  return root;
});
