/*
 * Describes the street's rain as plain numbers; dropAt works from the index alone, so a given
 * index yields the same drop each time.
 */
import type { RainLook } from '../../../commPre/ambience/Rain';

export const STREET_RAIN: RainLook = {
  layerName: 'StreetRainLayer',
  dropName: 'StreetRain',
  wind: 145,
  top: 1220,
  bottom: -1220,
  width: 3,
  alphas: { streak: 190, gleam: 195 },
  dropAt: (index) => ({
    x: ((173 * index) % 1080) - 540,
    y: ((331 * index) % 2300) - 1150,
    length: 44 + (index % 4) * 9,
    slant: -12 - (index % 3) * 3,
    speed: 880 + (index % 4) * 85,
  }),
};
