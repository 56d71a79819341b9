import { tryParseJson } from '../../data/GameDataTypes';
import { asRecord, type PlainRecord } from '../../model/records';
import { hostFlag, hostNumber, hostText } from '../hostValues';

/** Either an account or a failure. */
export type LoginAnswer = { account: string; code?: string } | { errorMessage: string; code?: string };

export interface AchievementNativeResult {
  success: boolean;
  achievementId?: string;
  achievementName?: string;
  achievementType?: string;
  currentSteps: number;
  code: number;
  errorCode: number;
  errorMessage?: string;
}

/** Null for a payload that is plain text. */
export function readJsonAnswer(payload: string): PlainRecord | null {
  const answer = payload.startsWith('{') ? tryParseJson(payload) : undefined;
  return answer === undefined ? null : asRecord(answer);
}

/** A plain text is the account itself. */
export function readLoginAnswer(payload: string): LoginAnswer {
  const answer = readJsonAnswer(payload);
  if (!answer) {
    const account = hostText(payload).trim();
    return account && !account.startsWith('{') ? { account } : { errorMessage: 'android_login_callback_invalid' };
  }
  const code = optionalText(answer.code);
  if (!hostFlag(answer.success, true)) {
    return { code, errorMessage: hostText(answer.errorMessage) || hostText(answer.message) || 'android_login_failed' };
  }
  const account = hostText(answer.userId).trim() || hostText(answer.userID).trim();
  return account ? { account, code } : { code, errorMessage: 'android_login_user_missing' };
}

export function readIsShared(payload: string): boolean {
  const answer = readJsonAnswer(payload);
  if (!answer) return hostNumber(payload) === 1;
  return hostNumber(answer.result) === 1 || hostFlag(answer.success, false);
}

export function readAchievementAnswer(payload: string): AchievementNativeResult | null {
  const answer = readJsonAnswer(payload);
  return (
    answer && {
      success: hostFlag(answer.success, false),
      achievementId: optionalText(answer.achievementId),
      achievementName: optionalText(answer.achievementName),
      achievementType: optionalText(answer.achievementType),
      currentSteps: hostNumber(answer.currentSteps),
      code: hostNumber(answer.code),
      errorCode: hostNumber(answer.errorCode),
      errorMessage: optionalText(answer.errorMessage),
    }
  );
}

function optionalText(value: unknown): string | undefined {
  return hostText(value) || undefined;
}
