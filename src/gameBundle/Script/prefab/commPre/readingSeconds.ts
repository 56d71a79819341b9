const CHARACTERS_PER_SECOND = 10;
const LONGEST_SECONDS = 5;

/** How long a text that goes by itself has to stand: as long as it takes to read, and never shorter than `least`. */
export function readingSeconds(text: string, least: number): number {
  return Math.max(least, Math.min(LONGEST_SECONDS, text.length / CHARACTERS_PER_SECOND));
}
