/** Order of ids for `sort`: the same on every device, whatever its language. */
export function compareText(a: string, b: string): number {
  if (a === b) return 0;
  return a < b ? -1 : 1;
}

/** Order of lower-case ids as a dictionary has it: "_" before digits, digits before letters. */
export function compareIds(a: string, b: string): number {
  return compareText(a.replaceAll('_', ' '), b.replaceAll('_', ' '));
}
