/** "02:41" for whole seconds; minutes go on above 59. */
export function formatWait(seconds: number): string {
  return [Math.floor(seconds / 60), seconds % 60].map((part) => String(part).padStart(2, '0')).join(':');
}
