const UNITS = [
  [100_000_000, '亿'],
  [10_000, '万'],
] as const;

/** 1867000 reads "186.7万": one decimal, never rounded up. */
export function formatAmount(amount: number): string {
  const unit = UNITS.find(([size]) => amount >= size);
  if (!unit) return String(amount);
  const [size, name] = unit;
  return `${Math.floor(amount / (size / 10)) / 10}${name}`;
}
