import { GameNode, Prefab } from '@engine';
import { palette, picture, title } from '@loader/kit';
import { TipBoxRText } from '../../Script/prefab/commPre/TipBoxRText';

export default new Prefab('tipBoxRText', () => {
  const root = new GameNode('tipBoxRText', { y: 100 });
  const plate = picture(root, 'night-plate', { name: 'TextItemModel', width: 360, height: 110, active: false }).node;
  title(plate, { name: 'text', size: 36, lineHeight: 50, color: palette.white });
  root.addComponent(TipBoxRText, { tipItemModel: plate });
  return root;
});
