import { Prefab } from '@engine';
import { bundlePicture, button, drawings, panelDialog, scrollArea, xInRow } from '@loader/kit';
import { scrollBar } from '../../Script/comScrollView/virtualList';
import { BarJournalDialog } from '../../Script/prefab/battle/journal/BarJournalDialog';
import { JOURNAL_TABS } from '../../Script/prefab/battle/journal/journalTabs';

const WIDTH = 920;
const HEIGHT = 1640;
const TAB = { y: HEIGHT / 2 - 112, width: 168, height: 84, size: 34 };
const TAB_PITCH = 173;
const PAGE = { y: -68, width: 856, height: 1436 };
const PAGE_EDGE = 6;
const RINGS = { count: 7, pitch: 200, x: -462 };

export default new Prefab('barJournalDialog', () => {
  const { root, dialog, panel } = panelDialog(BarJournalDialog, {
    name: 'barJournalDialog',
    title: '吧台手账 · 营业手记',
    titleWidth: 560,
    width: WIDTH,
    height: HEIGHT,
    blankClose: true,
  });
  dialog.tabButtons = JOURNAL_TABS.map(({ id, label }, index) =>
    button(panel, { name: `tab_${id}`, text: label, ...TAB, x: xInRow(index, JOURNAL_TABS.length, TAB_PITCH) }),
  );
  const page = bundlePicture(panel, { name: 'Page', ...drawings.stationery('journal_page'), ...PAGE }).node;
  for (let index = 0; index < RINGS.count; index++) {
    const y = PAGE.y + ((RINGS.count - 1) / 2 - index) * RINGS.pitch;
    bundlePicture(panel, { name: 'Ring', ...drawings.stationery('binder_ring'), x: RINGS.x, y, width: 64, height: 24 });
  }

  const height = PAGE.height - 2 * PAGE_EDGE;
  dialog.contentScrollView = scrollArea(page, { name: 'contentScrollView', width: PAGE.width, height });
  dialog.scrollBar = scrollBar(page, { x: PAGE.width / 2 - 13, height: height - 48 });
  return root;
});
