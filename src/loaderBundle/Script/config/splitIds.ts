/** The ids of a list cell, which joins them with "|". */
export function splitIds(list: string): string[] {
  return list
    .split('|')
    .map((id) => id.trim())
    .filter(Boolean);
}
