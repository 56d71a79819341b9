import { GameDataManager } from '@loader/data/GameDataManager';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { type Phone, type PhoneWithCloud, TapTapService } from '../../tests/hosts/phones';
import type { StandInAndroid } from '../../tests/hosts/StandInAndroid';
import { realTables } from '../../tests/realTables';
import { PhonePlayer } from './testing/PhonePlayer';

const data = GameDataManager.instance;
const DRINKS = realTables()
  .elements!.filter((row) => row.category === 'dish')
  .map((row) => row.id!);

let player: PhonePlayer;

beforeEach(() => {
  player = new PhonePlayer();
});
afterEach(() => player.leave());

/** Discovers so many drinks, and leaves. */
async function playOn(phone: PhoneWithCloud, drinks: number): Promise<void> {
  await player.launchOn(phone);
  data.transact(() => {
    data.tutorialStateModel.markCompleted();
    for (const id of DRINKS.slice(0, drinks)) data.discoveryModel.markDiscovered(id);
  });
  await player.lookAway();
}

const drinksHere = () => data.discoveryModel.count;

describe('a TapTap phone that another one has left behind', () => {
  let first: Phone<StandInAndroid>;
  let drinks: number;

  beforeEach(async () => {
    const service = new TapTapService();
    first = service.newPhone();
    await playOn(first, 1);
    await playOn(service.newPhone(), 2);
    drinks = drinksHere();
  });

  it('catches up unasked at its next launch when it was opened without network', async () => {
    first.app.answers.usually = (operation) => (operation === 'login' ? 'prompt' : 'refused');
    await player.launchOn(first);
    await player.lookAway();
    expect([drinksHere(), data.hasPendingSaveReview()]).toEqual([drinks - 1, true]);
    first.app.answers.usually = () => 'prompt';
    await player.launchOn(first);
    expect([drinksHere(), data.hasPendingSaveReview()]).toEqual([drinks, false]);
  });

  it('catches up unasked at once when only the launch had no network', async () => {
    first.app.answers.plan('list', 'refused');
    await player.launchOn(first);
    await player.waitForBar();
    expect([drinksHere(), data.hasPendingSaveReview()]).toEqual([drinks, false]);
  });
});
