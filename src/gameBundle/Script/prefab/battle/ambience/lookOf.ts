/*
 * Works out how the bar's sky, tint, stars, clouds, moon and counter look for a period of the day
 * and its weather. lookOf() starts from a clear day and lays partial looks over it, each later one
 * overriding only the fields it names.
 */
import { type ColorStop, drawings, type PicturePlace } from '@loader/kit';
import type { AtmospherePeriod } from '@loader/service/ambience/AtmosphereTimePeriod';
import type { AtmosphereWeather } from '@loader/service/ambience/weather';

export interface BarLook {
  sky: PicturePlace;
  /** Lies over sky, shelves and counter, from top to bottom. */
  tint: readonly ColorStop[] | null;
  /** 0 to 255. */
  starOpacity: number;
  cloudOpacity: number;
  hasMoon: boolean;
  isCounterLit: boolean;
  isRaining: boolean;
}

const CLEAR_DAY: BarLook = {
  sky: { path: 'ui/mainUI/board/sky' },
  tint: null,
  starOpacity: 0,
  cloudOpacity: 255,
  hasMoon: false,
  isCounterLit: false,
  isRaining: false,
};

/** What differs from a clear day. */
const PERIODS: Readonly<Record<AtmospherePeriod, Partial<BarLook>>> = {
  morning: {
    sky: drawings.bar('sky_morning'),
    tint: [
      [255, 241, 200, 42],
      [255, 246, 218, 22],
      [255, 250, 235, 0],
    ],
  },
  day: {},
  dusk: {
    sky: drawings.bar('sky_dusk'),
    tint: [
      [255, 162, 146, 78],
      [255, 198, 164, 48],
      [255, 224, 196, 12],
    ],
    starOpacity: 135,
  },
  night: {
    sky: drawings.bar('sky_night'),
    tint: [
      [56, 48, 118, 108],
      [74, 62, 138, 72],
      [98, 86, 158, 20],
    ],
    starOpacity: 235,
    cloudOpacity: 77,
    hasMoon: true,
    isCounterLit: true,
  },
};

const RAIN: Partial<BarLook> = { starOpacity: 0, hasMoon: false, isRaining: true };

/**
 * Applied after RAIN. Morning and dusk have no entry, and spreading undefined adds nothing, so
 * they keep their own sky and tint.
 */
const RAINY_PERIODS: Readonly<Partial<Record<AtmospherePeriod, Partial<BarLook>>>> = {
  day: {
    tint: [
      [126, 164, 214, 72],
      [156, 186, 226, 42],
      [186, 210, 238, 10],
    ],
  },
  night: { sky: drawings.bar('sky_rainy_night') },
};

export function lookOf(period: AtmospherePeriod, weather: AtmosphereWeather): BarLook {
  const clear = { ...CLEAR_DAY, ...PERIODS[period] };
  // For a night in drizzle the stars go from 235 to 0, the moon goes and the sky changes, while
  // the tint, the clouds at 77 and the lit counter stay.
  return weather === 'drizzle' ? { ...clear, ...RAIN, ...RAINY_PERIODS[period] } : clear;
}
