import { BlockInput, GameNode, Prefab } from '@engine';
import { AccountLogin } from '../Script/boot/AccountLogin';
import { button, inputField, picture } from '../Script/kit';

export default new Prefab('accountLogin', () => {
  const root = new GameNode('accountLogin');
  // Below the game's title, which stays in sight.
  const panel = picture(root, 'panel', { name: 'Panel', y: -330, width: 720, height: 370 }).node;
  panel.addComponent(BlockInput);
  root.addComponent(AccountLogin, {
    editbox: inputField(panel, { name: 'editbox', y: 70, width: 580, height: 92, size: 40, placeholder: '输入账号' }),
    loginBtn: button(panel, { name: 'loginBtn', text: '登录', look: 'main', y: -74, width: 400 }),
  });
  return root;
});
