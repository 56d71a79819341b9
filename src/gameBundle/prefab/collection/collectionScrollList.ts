import { GameNode, Prefab } from '@engine';
import { scrollStrip } from '@loader/kit';
import { virtualList } from '../../Script/comScrollView/virtualList';
import { CollectionScrollList } from '../../Script/prefab/collection/CollectionScrollList';
import { VolumeTabs } from '../../Script/prefab/collection/VolumeTabs';
import collectionScrollItem from './collectionScrollItem';
import { pageSize } from './collectionSubMen';
import { HEADER_HEIGHT, rewardHeader } from './parts/rewardHeader';

const STRIP_HEIGHT = 120;

export default new Prefab('collectionScrollList', () => {
  const page = pageSize();
  const listHeight = page.height - STRIP_HEIGHT - HEADER_HEIGHT - 8;
  const root = new GameNode('collectionScrollList', page);
  root.addComponent(CollectionScrollList, {
    tabs: volumeTabs(root, (page.height - STRIP_HEIGHT) / 2),
    header: rewardHeader(root, page.width, (page.height - HEADER_HEIGHT) / 2 - STRIP_HEIGHT),
    scroll: virtualList(root, {
      name: 'scroll',
      y: (listHeight - page.height) / 2,
      width: page.width,
      height: listHeight,
      spacing: 14,
      row: collectionScrollItem,
    }),
  });
  return root;
});

function volumeTabs(parent: GameNode, y: number): VolumeTabs {
  const scroll = scrollStrip(parent, { name: 'CategoryTabScrollView', y, width: parent.width, height: STRIP_HEIGHT });
  return scroll.node.addComponent(VolumeTabs, { scroll });
}
