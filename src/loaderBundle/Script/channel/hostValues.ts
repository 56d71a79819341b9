// What a host answers comes from outside: any member may be missing or of any kind.

/** Records and lists are no text, nor is what Java and JavaScript write for one that is missing. */
export function hostText(value: unknown): string {
  return isPlainValue(value) && value !== 'null' && value !== 'undefined' ? String(value) : '';
}

export function hostNumber(value: unknown, fallback = 0): number {
  const number = isPlainValue(value) ? Number(value) : Number.NaN;
  return Number.isFinite(number) ? number : fallback;
}

export function hostFlag(value: unknown, fallback: boolean): boolean {
  const text = hostText(value);
  if (text === 'true' || text === '1') return true;
  if (text === 'false' || text === '0') return false;
  return fallback;
}

function isPlainValue(value: unknown): value is string | number | boolean {
  return typeof value === 'string' || typeof value === 'number' || typeof value === 'boolean';
}
