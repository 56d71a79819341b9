/** The first of the texts that is not blank, trimmed; the empty text when all are. */
export function firstText(...texts: readonly (string | undefined)[]): string {
  return texts.map((text) => text?.trim()).find(Boolean) ?? '';
}
