/** Order of ids for `sort`: the same on every device, whatever its language. */
export function compareText(a: string, b: string): number {
  if (a === b) return 0;
  return a < b ? -1 : 1;
}

/** Order of lower-case ids as a dictionary has it: "_" before digits, digits before letters. */
export function compareIds(a: string, b: string): number {
  let at = 0;
  while (at < a.length && a[at] === b[at]) at++;
  const letterOf = (id: string) => (id[at] === '_' ? ' ' : id.charAt(at));
  return compareText(letterOf(a), letterOf(b));
}
