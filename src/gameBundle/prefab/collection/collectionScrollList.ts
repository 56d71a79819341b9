import { GameNode, Prefab } from '@engine';
import { scrollStrip } from '@loader/kit';
import { virtualList } from '../../Script/comScrollView/virtualList';
import { CollectionScrollList } from '../../Script/prefab/collection/CollectionScrollList';
import { VolumeTabs } from '../../Script/prefab/collection/VolumeTabs';
import collectionScrollItem from './collectionScrollItem';
import { PAGE } from './collectionSubMen';
import { HEADER_HEIGHT, rewardHeader } from './parts/rewardHeader';

const STRIP_HEIGHT = 120;
const LIST_HEIGHT = PAGE.height - STRIP_HEIGHT - HEADER_HEIGHT - 8;

export default new Prefab('collectionScrollList', () => {
  const root = new GameNode('collectionScrollList', PAGE);
  root.addComponent(CollectionScrollList, {
    tabs: volumeTabs(root, (PAGE.height - STRIP_HEIGHT) / 2),
    header: rewardHeader(root, PAGE.width, (PAGE.height - HEADER_HEIGHT) / 2 - STRIP_HEIGHT),
    scroll: virtualList(root, {
      name: 'scroll',
      y: (LIST_HEIGHT - PAGE.height) / 2,
      width: PAGE.width,
      height: LIST_HEIGHT,
      spacing: 14,
      row: collectionScrollItem,
    }),
  });
  return root;
});

function volumeTabs(parent: GameNode, y: number): VolumeTabs {
  const scroll = scrollStrip(parent, { name: 'CategoryTabScrollView', y, width: PAGE.width, height: STRIP_HEIGHT });
  return scroll.node.addComponent(VolumeTabs, { scroll });
}
