import { Prefab, WebView } from '@engine';
import { box, button, label, palette, panelDialog } from '@loader/kit';
import { PrivacyDetailDialog } from '../../Script/prefab/set/PrivacyDetailDialog';

export default new Prefab('privacyDetailDialog', () => {
  const { root, dialog, panel, closeButton } = panelDialog(PrivacyDetailDialog, {
    name: 'privacyDetailDialog',
    title: '隐私协议',
    width: 940,
    height: 1400,
  });
  const page = { y: 50, width: 852, height: 1150 };
  dialog.missingLabel = label(panel, { name: 'missingLabel', text: '页面暂未提供', y: 50, color: palette.muted });
  dialog.webView = box(panel, { name: 'webView', ...page }).addComponent(WebView);
  dialog.closeButton = button(panel, { name: 'closeBtn', text: '关闭', y: -620 });
  closeButton!.node.name = 'cornerCloseBtn';
  return root;
});
