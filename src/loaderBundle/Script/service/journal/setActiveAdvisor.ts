import { tryToStore } from '../../data/tryChange';
import { settleStreetIncome } from '../street/changeStreet';
import { GUEST_ADVISOR_SPECS } from './advisorSpecs';
import { loadJournalState, saveJournalState } from './journalState';

export type AdvisorSeat = 'primary' | 'secondary';

/**
 * Seats a guest, who leaves the other seat for it; the guest who holds the seat, or no guest, empties it. Whether the
 * story is finished and the seat is open is the caller's to know. False for a stranger, and when it cannot be stored.
 */
export function setActiveAdvisor(id: string, seat: AdvisorSeat = 'primary'): boolean {
  const guestId = id.trim();
  if (guestId && !GUEST_ADVISOR_SPECS.has(guestId)) return false;
  const own = seat === 'secondary' ? 'secondaryAdvisorId' : 'activeAdvisorId';
  const other = seat === 'secondary' ? 'activeAdvisorId' : 'secondaryAdvisorId';
  return tryToStore(() => {
    settleStreetIncome();
    const state = loadJournalState();
    state[own] = state[own] === guestId ? '' : guestId;
    if (state[other] === guestId) state[other] = '';
    saveJournalState(state);
  });
}
