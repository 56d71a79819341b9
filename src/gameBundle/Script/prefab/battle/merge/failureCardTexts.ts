import type { Color } from '@engine';
import { coloredText, palette } from '@loader/kit';
import type { MergeFailureOutput, MergeFailureOutputKind } from '@loader/service/failure/MergeFailureOutcome';

const BROWN: Color = '#5E3418';

/** Names of odd drinks begin with what went wrong. */
const FAILURE_WORDS = ['没搅开', '没泡开', '没做好', '未调成', '寡淡', '干空', '结块', '分层', '干', '空'];

const missingRoles: Partial<Record<MergeFailureOutputKind, string>> = {
  missing_method: '工艺',
  missing_ingredient: '原料',
  missing_seasoning: '小料',
  missing_tool: '器具',
  missing_mixed: '配方要素',
};

/** The drink's name as rich text; what went wrong stands out. */
export function failureTitle(name: string): string {
  const word = FAILURE_WORDS.find((start) => name.startsWith(start)) ?? '';
  return `<b>${coloredText(word, palette.pink)}${coloredText(name.slice(word.length), BROWN)}</b>`;
}

/** What would have had to be in the cup as well, as a short question; empty when nothing was missing. */
export function missingInputLabel({ kind, missingLabel }: MergeFailureOutput): string {
  const role = missingRoles[kind];
  if (!role) return '';
  const missing = kind === 'missing_method' ? undefined : /^缺([^、；/]{1,3})$/.exec(missingLabel.trim())?.[1];
  return `${missing ?? role}？`;
}
