/**
 * Joins here: the counter orders completed and the regular guests served today. "Today" is the day of
 * `SystemTimeManager.getTodayKey`, as for the daily tasks that count them. null while the bar takes no orders.
 */
export function getAdaptiveOrderCountToday(): number | null {
  return null;
}
