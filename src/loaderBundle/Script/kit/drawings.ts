import { BundleName } from '../resource/BundleName';
import type { PicturePlace } from './BundlePicture';

type StationeryName =
  | 'heading_strip'
  | 'binder_ring'
  | 'journal_page'
  | 'tape'
  | 'snapshot'
  | 'note_paper'
  | 'postcard'
  | 'stamp_on'
  | 'stamp_off'
  | 'advisor_seat';

/**
 * Where the drawings of bar and street lie, for `bundlePicture` and `showBundlePicture`.
 *
 *   bundlePicture(panel, { name: 'Clue', ...drawings.stationery('note_paper'), width: 760, height: 280 });
 *   showBundlePicture(this.portrait, drawings.person('people5'));
 */
export const drawings = {
  /** Skies, the cat's poses, the stages at the head of dialogs, the wheel. */
  bar: (name: string) => ({ path: `ui/bar/${name}` }),
  /** The business board's activities by id, and the card of the last opening gift. */
  daily: (frame: string) => ({ path: 'ui/bar/daily', frame }),
  decor: (decorId: string) => ({ path: `ui/barDecor/${decorId}` }),
  stationery: (frame: StationeryName) => ({ path: 'ui/bar/stationery', frame }),
  /** A regular, such as "people5": 108 × 135 (those who ride 120 wide), sharp up to twice that. */
  person: (frame: string) => ({ path: 'ui/foodStreet/foodStreetRole', frame }),
  street: (name: string) => ({ path: `ui/foodStreet/${name}` }),
  encounter: (artKey: string) => ({ path: `illustrations/${artKey}`, bundle: BundleName.CulinaryEncounterBundle }),
  encounterIcon: (name: string) => ({ path: `icons/${name}`, bundle: BundleName.CulinaryEncounterBundle }),
} satisfies Record<string, (name: never) => PicturePlace>;
