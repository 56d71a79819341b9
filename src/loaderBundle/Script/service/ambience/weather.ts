import { getNowMs, getTodayKey } from '../shared/barClock';
import { hashString } from '../shared/hashString';

export type AtmosphereWeather = 'clear' | 'drizzle';

/** It rains twice as often in the evening and at night. */
const DAYTIME = { from: 6, until: 17 };
const RAIN_PERCENT_BY_DAY = 15;
const RAIN_PERCENT_BY_NIGHT = 30;
const RAINY_DAYS_IN_TEN = 3;

/** 0 to 23 for any number: -1 is 23. */
export function toHourOfDay(hour: number): number {
  return ((Math.floor(hour) % 24) + 24) % 24;
}

/** The same on every device. Without an hour, the weather of the day as a whole. */
export function getAutoWeatherForDay(dayKey = getTodayKey(), anyHour = Number.NaN): AtmosphereWeather {
  if (!Number.isFinite(anyHour)) return hashString(`weather:${dayKey}`) % 10 < RAINY_DAYS_IN_TEN ? 'drizzle' : 'clear';
  const hour = toHourOfDay(anyHour);
  const rainPercent = hour >= DAYTIME.from && hour < DAYTIME.until ? RAIN_PERCENT_BY_DAY : RAIN_PERCENT_BY_NIGHT;
  return hashString(`weather:${dayKey}:${hour}`) % 100 < rainPercent ? 'drizzle' : 'clear';
}

/** The weather at this hour of the corrected clock. */
export function getActiveWeather(dayKey = getTodayKey()): AtmosphereWeather {
  return getAutoWeatherForDay(dayKey, new Date(getNowMs()).getHours());
}
