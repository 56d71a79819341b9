/** Fills "%s" (text) and "%d" (number) from left to right; a missing text is empty, a missing number 0. */
export function formatText(format: string, ...args: unknown[]): string {
  let next = 0;
  return format.replace(/%[sd]/g, (placeholder) => {
    const value = args[next++];
    return placeholder === '%d' ? String(Number(value) || 0) : String(value ?? '');
  });
}
