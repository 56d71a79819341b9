import { BlockInput, GameNode, Prefab } from '@engine';
import { AccountLogin } from '../Script/boot/AccountLogin';
import { button, dimmer, inputField, picture } from '../Script/kit';

export default new Prefab('accountLogin', () => {
  const root = new GameNode('accountLogin');
  dimmer(root);
  const panel = picture(root, 'panel', { name: 'Panel', width: 720, height: 380 }).node;
  panel.addComponent(BlockInput);
  root.addComponent(AccountLogin, {
    editbox: inputField(panel, { name: 'editbox', y: 72, width: 560, height: 88, size: 34, placeholder: '输入账号' }),
    loginBtn: button(panel, { name: 'loginBtn', text: '登录', look: 'main', y: -72, width: 360 }),
  });
  return root;
});
