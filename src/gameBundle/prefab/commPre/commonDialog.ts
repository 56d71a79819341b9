import { Prefab } from '@engine';
import { button, column, palette, panelDialog, richText, row, title } from '@loader/kit';
import { CommonDialog } from '../../Script/prefab/commPre/CommonDialog';
import { effectStrip } from './parts/effectStrip';

/** A line holds 21 letters, as the question before a reveal has. */
const WIDTH = 880;
const BUTTON = { width: 332, height: 104 };

export default new Prefab('commonDialog', () => {
  const { root, dialog, mask, panel, titleLabel, closeButton } = panelDialog(CommonDialog, {
    name: 'commonDialog',
    title: '提示',
    width: WIDTH,
    height: 520,
  });
  mask.name = 'shader';
  panel.name = 'panel';
  dialog.titleLabel = titleLabel!;
  dialog.closeButton = closeButton!;

  const content = column(panel, { name: 'content', spacing: 40 });
  dialog.content = content;
  dialog.contentRichText = richText(content, { name: 'textLab', width: WIDTH - 110, size: 36, lineHeight: 54 });
  dialog.effectStrip = effectStrip(content);
  const buttons = row(content, { name: 'btnNode', height: BUTTON.height, spacing: 48 });
  dialog.leftBtn = button(buttons, { name: 'cancleBtn', text: '取消', ...BUTTON });
  dialog.rightBtn = button(buttons, { name: 'sureBtn', text: '确定', look: 'main', ...BUTTON });
  const wait = { name: 'waitTimeLab', x: 62, y: 4, size: 36, active: false, color: palette.disabled };
  dialog.waitTimeLab = title(dialog.rightBtn.node, wait);
  return root;
});
