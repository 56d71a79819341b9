/*
 * Plays the board as a simulated player and checks that offers tied to undiscovered drinks
 * disappear once the collection is complete. The same tour runs twice in one session, first with a
 * single drink left and then with none.
 */
import { afterEach, expect, it } from 'vitest';
import { realTables } from '../../../../../tests/realTables';
import { Diarist } from './journal/testing/Diarist';

const LAST_DRINK = 'milk_tea';

let player: Diarist;
afterEach(() => player.leave());

/** What the bar says and sells that is about drinks still to be found. */
async function lookAround() {
  // Read before any panel opens. Each panel is left before the next button is tapped, so the tour
  // can be repeated.
  const goal = player.reads('TaskLab');
  await player.tap('PadBtn');
  const sellsOuting = player.sees('feedTreatAdBtn');
  await player.tap('shopCatDialog/Panel/closeBtn');
  await player.tap('CulinaryEffectBtn');
  const sellsEncounter = player.canTap('addBtn');
  await player.tapBesidePanel();
  await player.openJournal();
  const promisesBonus = player.reads('OrderCard').includes('新品首通额外');
  await player.tapBesidePanel();
  return { goal, sellsOuting, sellsEncounter, promisesBonus };
}

it('promises no new drinks, clues and encounters after the last drink', async () => {
  const tables = { ...realTables(), tasks: [] };
  const ids = tables.elements!.map(({ id }) => id!);
  // Everything except one drink is known, so a single discovery separates the two tours.
  player = await Diarist.start({ tables, discovered: ids.filter((id) => id !== LAST_DRINK) });
  player.allowAdverts();
  player.remember('shopCatNaigai', { dailyOutingCount: 3 });
  expect(await lookAround()).toEqual({
    goal: '先随意合成，发现新元素后这里会出现目标。',
    sellsOuting: true,
    sellsEncounter: true,
    promisesBonus: true,
  });
  const { data } = player.scene.world;
  data.discoveryModel.markDiscovered(LAST_DRINK);
  data.saveDiscovery();
  await player.wait();
  expect(await lookAround()).toEqual({
    goal: '图鉴里的饮品已经全部集齐，想喝什么就调什么吧！',
    sellsOuting: false,
    sellsEncounter: false,
    promisesBonus: false,
  });
});
