/*
 * Puts two ready-made prefabs, the theme list and the volume list, into one panel below a row of
 * category tabs. Both get the dialog's root as the owner of their icons, and the dialog switches
 * between them.
 */
import { Prefab } from '@engine';
import { componentOf, panelDialog, row } from '@loader/kit';
import { CollectionMain } from '../../Script/prefab/collection/CollectionMain';
import { CollectionScrollList } from '../../Script/prefab/collection/CollectionScrollList';
import { CollectionSubMenu } from '../../Script/prefab/collection/CollectionSubMenu';
import collectionScrollList from './collectionScrollList';
import collectionSubMen, { pageSize } from './collectionSubMen';

const AROUND_PAGE = 200;
const PAGE_Y = -72;

/** The page of all themes and that of one theme lie in the same place; one shows at a time. */
export default new Prefab('collectionMain', () => {
  // The panel is 200 higher than a page. With the page 72 below the centre, 172 of that lies above
  // it for title and tabs, and 28 below.
  const height = pageSize().height + AROUND_PAGE;
  const { root, dialog, panel } = panelDialog(CollectionMain, {
    name: 'collectionMain',
    title: '饮品图鉴',
    width: 1028,
    height,
    blankHint: '点击空白处关闭',
  });
  dialog.categoryTabNode = row(panel, { name: 'categoryTabNode', y: height / 2 - 112, height: 88, spacing: 24 });
  const themes = panel.addChild(collectionSubMen.instantiate());
  const volumes = panel.addChild(collectionScrollList.instantiate());
  themes.y = PAGE_Y;
  volumes.y = PAGE_Y;
  // The themes are what shows first.
  volumes.active = false;
  dialog.themeList = componentOf(themes, CollectionSubMenu);
  dialog.volumeList = componentOf(volumes, CollectionScrollList);
  dialog.themeList.iconOwner = root;
  dialog.volumeList.iconOwner = root;
  return root;
});
