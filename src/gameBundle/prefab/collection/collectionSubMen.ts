import { GameNode, Prefab } from '@engine';
import { virtualList } from '../../Script/comScrollView/virtualList';
import { CollectionSubMenu } from '../../Script/prefab/collection/CollectionSubMenu';
import collectionSubMenuItem from './collectionSubMenuItem';
import { HEADER_HEIGHT, rewardHeader } from './parts/rewardHeader';

export const PAGE = { width: 960, height: 1440 };
const LIST_HEIGHT = PAGE.height - HEADER_HEIGHT - 12;

export default new Prefab('collectionSubMen', () => {
  const root = new GameNode('collectionSubMen', PAGE);
  root.addComponent(CollectionSubMenu, {
    header: rewardHeader(root, PAGE.width, (PAGE.height - HEADER_HEIGHT) / 2),
    scroll: virtualList(root, {
      name: 'scroll',
      y: (LIST_HEIGHT - PAGE.height) / 2,
      width: PAGE.width,
      height: LIST_HEIGHT,
      spacing: 30,
      topPadding: 20,
      row: collectionSubMenuItem,
    }),
  });
  return root;
});
