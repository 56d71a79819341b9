import { SevenDayOpeningService } from '@loader/service/daily/SevenDayOpeningService';
import type { BarFeature } from '../BarFeature';

/** Counts the day as a login day, once for each board and before any feature asks whether it is open. */
export class LoginEntry implements BarFeature {
  mount(): void {
    SevenDayOpeningService.onSessionEnter();
  }
}
