const MOST_ON_ONE_LINE = 5;

/** Puts a name that would be too small on one line below a picture on two; the second is the shorter one. */
export function breakLongName(name: string): string {
  if (name.length <= MOST_ON_ONE_LINE) return name;
  const first = Math.floor(name.length / 2) + 1;
  return `${name.slice(0, first)}\n${name.slice(first)}`;
}
