import type { PlainRecord } from '../model/records';
import type { SectionTexts } from './GameDataTypes';
import type { WrittenSection } from './PlayerModels';

/** What has been asked to be stored and waits for its commit. Never changed in place, so that it can be taken back. */
export interface PendingSave {
  /** Written from the models as they are at the commit. */
  readonly sections: readonly WrittenSection[];
  /** Sections that come as finished texts. */
  readonly texts: SectionTexts;
  /** All records of the features, when one of them has been written. */
  readonly extensions: PlainRecord | null;
  /** The player's state is saved as a whole: with the profile, and announced. */
  readonly isPlayerState: boolean;
}

export const NOTHING_PENDING: PendingSave = { sections: [], texts: {}, extensions: null, isPlayerState: false };

export function joinSaves(earlier: PendingSave, later: Partial<PendingSave>): PendingSave {
  return {
    sections: [...new Set([...earlier.sections, ...(later.sections ?? [])])],
    texts: { ...earlier.texts, ...later.texts },
    extensions: later.extensions ?? earlier.extensions,
    isPlayerState: earlier.isPlayerState || later.isPlayerState === true,
  };
}
