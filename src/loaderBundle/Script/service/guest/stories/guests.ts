import type { RegularGuestSpec } from '../RegularGuestSpec';
import { ale } from './ale';
import { alin } from './alin';
import { aqiang } from './aqiang';
import { ayu } from './ayu';
import { chennainai } from './chennainai';
import { duoduo } from './duoduo';
import { laochen } from './laochen';
import { linbo } from './linbo';
import { susu } from './susu';
import { weiwei } from './weiwei';
import { xiaoxia } from './xiaoxia';
import { zhou } from './zhou';

/** In the order of the strip, the postcards and the titles. */
export const REGULAR_GUEST_SPECS: readonly RegularGuestSpec[] = [
  zhou,
  alin,
  linbo,
  aqiang,
  xiaoxia,
  ayu,
  laochen,
  chennainai,
  susu,
  weiwei,
  duoduo,
  ale,
];

export function findGuest(guestId: string | undefined): RegularGuestSpec | undefined {
  return REGULAR_GUEST_SPECS.find((guest) => guest.id === guestId);
}
