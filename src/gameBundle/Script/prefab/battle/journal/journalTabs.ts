import type { BarFeatureId } from '@loader/service/journal/barFeatureSpecs';
import { renderArchiveTab } from './archive/archiveTab';
import { renderDecorTab } from './decorTab';
import { renderGuestsTab } from './guests/guestsTab';
import type { JournalPage } from './JournalPage';
import type { JournalTabId } from './journalPlaces';
import { renderSignatureTab } from './signatureTab';
import { renderTodayTab } from './today/todayTab';

export interface JournalTab {
  id: JournalTabId;
  label: string;
  /** While it is locked the tab is pale and only tells what is missing. */
  feature?: BarFeatureId;
  render(page: JournalPage): void;
}

/** From left to right; the journal falls back on the first. */
export const JOURNAL_TABS: readonly [JournalTab, ...JournalTab[]] = [
  { id: 'today', label: '今日营业', render: renderTodayTab },
  { id: 'guests', label: '常客顾问', feature: 'guests_and_cat', render: renderGuestsTab },
  { id: 'signature', label: '招牌流派', feature: 'decor_and_signature', render: renderSignatureTab },
  { id: 'decor', label: '吧台装扮', feature: 'decor_and_signature', render: renderDecorTab },
  { id: 'archive', label: '笔记履历', render: renderArchiveTab },
];
