import { GameNode, Prefab } from '@engine';
import { label, palette, picture } from '@loader/kit';
import { TipBoxRText } from '../../Script/prefab/commPre/TipBoxRText';

export default new Prefab('tipBoxRText', () => {
  const root = new GameNode('tipBoxRText');
  const plate = picture(root, 'night-plate', { name: 'TextItemModel', width: 360, height: 74, active: false }).node;
  label(plate, { name: 'text', size: 34, bold: true, lineHeight: 46, color: palette.white });
  root.addComponent(TipBoxRText, { tipItemModel: plate });
  return root;
});
