export type JournalTabId = 'today' | 'guests' | 'signature' | 'decor' | 'archive';
export type ArchiveSubTab = 'notes' | 'profile';

/** Where the journal can be opened. */
export type JournalPlace = JournalTabId | ArchiveSubTab;
