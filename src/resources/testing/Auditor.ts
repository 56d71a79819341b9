import type { PlayerDataArchive } from '@loader/data/GameDataTypes';
import { COINS, FAME, HINT_TICKETS } from '@loader/model/currencyIds';
import { asRecord, type NumberMap, toNonNegativeInteger } from '@loader/model/records';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import { listChanges, memberAt, openArchive } from './saveMembers';

const PAID_IN = [COINS, HINT_TICKETS, FAME];
/** Changes that keep nobody from claiming again. */
const NO_MARK = /^(economy|uiState|other\.v11Telemetry)/;

/**
 * Reads every save that is written. A payment must come with a mark in the same write, or it could be had again; and
 * the same marks must not be set and paid for twice on one day.
 */
export class Auditor {
  readonly findings: string[] = [];
  /** Writes that raised a balance, but for the day's first gift, which comes by itself. */
  payments = 0;
  private readonly paidMarks = new Set<string>();

  noteWrite(recordBefore: string, recordAfter: string): void {
    const [before, after] = [recordBefore, recordAfter].map((text): PlayerDataArchive => JSON.parse(text).data);
    const [had, has] = [balancesOf(before!), balancesOf(after!)];
    const gains = PAID_IN.filter((id) => has[id]! > had[id]!);
    if (gains.length === 0) return;
    const marks = listChanges(openArchive(before!), openArchive(after!)).filter((change) => !NO_MARK.test(change));
    if (!marks.some((change) => change.includes('legacyUpgradeGift.lastClaimDayKey'))) this.payments++;
    // The save holds that a wheel waits, but not its spins: after a restart it may be spun again.
    if (marks.length === 0 && isWheelWaiting(before!)) return;
    // An earlier day's party and today's are claimed with the same mark.
    const party = `${marks}`.includes('banquet.claimed') ? partyDayOf(after!) : '';
    const entry = `${SystemTimeManager.getTodayKey()} ${party} ${marks}`;
    if (marks.length === 0) this.findings.push(`${gains} paid without a mark`);
    else if (this.paidMarks.has(entry)) this.findings.push(`${gains} paid twice for ${marks}`);
    this.paidMarks.add(entry);
  }

  /** Another save takes the place of this one. */
  forget(): void {
    this.paidMarks.clear();
  }
}

const isWheelWaiting = ({ commonData }: PlayerDataArchive) =>
  asRecord(asRecord(JSON.parse(commonData.culinaryEncounter ?? '{}')).p).t === 'w';
const partyDayOf = (archive: PlayerDataArchive) => memberAt(openArchive(archive), ['foodStreet', 'banquet', 'day']);

export function balancesOf({ commonData }: PlayerDataArchive): NumberMap {
  const stored = asRecord(JSON.parse(commonData.economy ?? '{}').currencies);
  return Object.fromEntries(PAID_IN.map((id) => [id, toNonNegativeInteger(stored[id])]));
}
