import { GameNode, Prefab } from '@engine';
import { spareHeight } from '@loader/kit';
import { virtualList } from '../../Script/comScrollView/virtualList';
import { CollectionSubMenu } from '../../Script/prefab/collection/CollectionSubMenu';
import collectionSubMenuItem from './collectionSubMenuItem';
import { HEADER_HEIGHT, rewardHeader } from './parts/rewardHeader';

const PAGE = { width: 960, height: 1440 };
/** With this much more, all five rows of a volume show at once. */
const MOST_GROWTH = 100;

export const pageSize = () => ({ ...PAGE, height: PAGE.height + Math.min(MOST_GROWTH, spareHeight()) });

export default new Prefab('collectionSubMen', () => {
  const page = pageSize();
  const listHeight = page.height - HEADER_HEIGHT - 12;
  const room = (page.height - PAGE.height) / 4;
  const root = new GameNode('collectionSubMen', page);
  root.addComponent(CollectionSubMenu, {
    header: rewardHeader(root, page.width, (page.height - HEADER_HEIGHT) / 2),
    scroll: virtualList(root, {
      name: 'scroll',
      y: (listHeight - page.height) / 2,
      width: page.width,
      height: listHeight,
      spacing: 30 + room,
      topPadding: 20 + room,
      row: collectionSubMenuItem,
    }),
  });
  return root;
});
