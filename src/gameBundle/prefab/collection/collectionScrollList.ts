import { GameNode, Mask, Prefab, ScrollView } from '@engine';
import { box } from '@loader/kit';
import { virtualList } from '../../Script/comScrollView/virtualList';
import { CollectionScrollList } from '../../Script/prefab/collection/CollectionScrollList';
import { STRIP_WIDTH, VolumeTabs } from '../../Script/prefab/collection/VolumeTabs';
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
  const strip = { anchorX: 0, width: STRIP_WIDTH, height: STRIP_HEIGHT };
  const node = box(parent, { name: 'CategoryTabScrollView', x: -STRIP_WIDTH / 2, y, ...strip });
  const view = box(node, { name: 'view', ...strip });
  view.addComponent(Mask);
  const container = box(view, { name: 'categoryTabNode', ...strip });
  const scroll = node.addComponent(ScrollView, { content: container, vertical: false });
  return node.addComponent(VolumeTabs, { scroll, container });
}
