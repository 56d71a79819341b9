import type { JournalPage } from '../JournalPage';
import { renderNotesTab } from './notesTab';
import { renderProfileTab } from './profileTab';

const SUB_TABS = [
  { id: 'notes', label: '调制笔记 · 速查', render: renderNotesTab },
  { id: 'profile', label: '主理履历 · 成就称号', render: renderProfileTab },
] as const;

export function renderArchiveTab(page: JournalPage): void {
  const { journal } = page;
  const active = SUB_TABS.find(({ id }) => id === journal.choices.archiveSubTab) ?? SUB_TABS[0];
  page.buttons(
    SUB_TABS.map(({ id, label }) => ({
      name: `SubTab_${id}`,
      text: label,
      highlighted: id === active.id,
      onTap() {
        journal.choices.archiveSubTab = id;
        journal.refreshTabContent();
      },
    })),
  );
  active.render(page);
}
