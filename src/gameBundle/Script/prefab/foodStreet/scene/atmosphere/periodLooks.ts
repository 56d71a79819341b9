import type { Color } from '@engine';
import type { ColorStop } from '@loader/kit';
import type { AtmospherePeriod } from '@loader/service/ambience/AtmosphereTimePeriod';

export interface PeriodLook {
  /** How bright lamps and windows are, 0 to 1. */
  glowIntensity: number;
  /** Lies over the street, from top to bottom. */
  tintStops: readonly ColorStop[] | null;
  /** Colours the town itself: the tint alone would turn its warm paving grey. */
  townColor: Color;
  /** Of passers-by and unlit signboards, which stand above the tint. */
  foregroundColor: Color;
  mote: { color: Color; alpha: number; peakAlpha: number };
}

export const PERIOD_LOOKS: Readonly<Record<AtmospherePeriod, PeriodLook>> = {
  morning: {
    glowIntensity: 0,
    tintStops: [
      [255, 240, 198, 36],
      [255, 245, 220, 16],
      [235, 248, 255, 10],
    ],
    townColor: '#FFFFFF',
    foregroundColor: '#FFFFFF',
    mote: { color: '#FFF8D2', alpha: 200, peakAlpha: 135 },
  },
  day: {
    glowIntensity: 0,
    tintStops: null,
    townColor: '#FFFFFF',
    foregroundColor: '#FFFFFF',
    mote: { color: '#FFD6E8', alpha: 185, peakAlpha: 135 },
  },
  dusk: {
    glowIntensity: 0.62,
    tintStops: [
      [255, 146, 114, 72],
      [232, 134, 152, 62],
      [118, 86, 158, 70],
    ],
    townColor: '#FFF0E0',
    foregroundColor: '#FFE6DC',
    mote: { color: '#FFD4A8', alpha: 225, peakAlpha: 175 },
  },
  night: {
    glowIntensity: 1,
    tintStops: [
      [22, 24, 68, 128],
      [30, 26, 76, 118],
      [36, 26, 78, 110],
    ],
    townColor: '#BDBAFF',
    foregroundColor: '#B9B2E8',
    mote: { color: '#FFEE98', alpha: 240, peakAlpha: 215 },
  },
};
