import { Prefab } from '@engine';
import {
  bundlePicture,
  button,
  drawings,
  panelDialog,
  scrollArea,
  spareHeight,
  USUAL_PANEL_HEIGHT,
  xInRow,
} from '@loader/kit';
import { scrollBar } from '../../Script/comScrollView/virtualList';
import { BarJournalDialog } from '../../Script/prefab/battle/journal/BarJournalDialog';
import { JOURNAL_TABS } from '../../Script/prefab/battle/journal/journalTabs';

const WIDTH = 920;
const TAB_FROM_TOP = 112;
const TAB = { width: 168, height: 84, size: 34 };
const TAB_PITCH = 173;
const PAGE = { y: -68, width: 856, height: 1436 };
const PAGE_EDGE = 6;
const NAPPING_CAT = { x: 250, anchorY: 0, width: 260, height: 260 };
const RINGS = { pitch: 200, x: -462 };

export default new Prefab('barJournalDialog', () => {
  const spare = spareHeight();
  const { root, dialog, panel } = panelDialog(BarJournalDialog, {
    name: 'barJournalDialog',
    title: '吧台手账 · 营业手记',
    titleWidth: 560,
    width: WIDTH,
    height: USUAL_PANEL_HEIGHT + spare,
    blankClose: true,
  });
  const tab = { ...TAB, y: panel.height / 2 - TAB_FROM_TOP };
  dialog.tabButtons = JOURNAL_TABS.map(({ id, label }, index) =>
    button(panel, { name: `tab_${id}`, text: label, ...tab, x: xInRow(index, JOURNAL_TABS.length, TAB_PITCH) }),
  );
  for (const tabButton of dialog.tabButtons) tabButton.isTab = true;
  const paper = { ...drawings.stationery('journal_page'), ...PAGE, height: PAGE.height + spare };
  const page = bundlePicture(panel, { name: 'Page', ...paper }).node;
  const rings = Math.floor(page.height / RINGS.pitch);
  for (let index = 0; index < rings; index++) {
    const y = PAGE.y + ((rings - 1) / 2 - index) * RINGS.pitch;
    bundlePicture(panel, { name: 'Ring', ...drawings.stationery('binder_ring'), x: RINGS.x, y, width: 64, height: 24 });
  }

  const napping = { ...drawings.bar('cat_napping'), ...NAPPING_CAT, y: -page.height / 2 };
  dialog.nappingCat = bundlePicture(page, { name: 'NappingCat', ...napping, active: false }).node;

  const height = page.height - 2 * PAGE_EDGE;
  dialog.contentScrollView = scrollArea(page, { name: 'contentScrollView', width: PAGE.width, height });
  dialog.scrollBar = scrollBar(page, { x: PAGE.width / 2 - 13, height: height - 48 });
  return root;
});
