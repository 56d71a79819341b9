import { beforeEach, describe, expect, it, vi } from 'vitest';
import { realTables } from '../../../../../tests/realTables';
import { GameEvent } from '../../event/GameEvent';
import { collectionTables, dishesOf, TYPE_COINS, VOLUME_COINS, volumeId } from '../testing/collectionTables';
import { FixtureWorld, refuseSave } from '../testing/FixtureWorld';
import { getCollectionBook } from './CollectionBook';
import { collectionRedPointData } from './CollectionRedPointData';
import { CollectionRewardService } from './CollectionRewardService';

const FIRST = volumeId('cafe', 1);
const SECOND = volumeId('cafe', 2);
const FIRST_DISHES = dishesOf('cafe', 1, 2);
const ALL_DRINKS = [...FIRST_DISHES, ...dishesOf('cafe', 2, 1), ...dishesOf('tea', 1, 1)];

const rewards = new CollectionRewardService();
let world: FixtureWorld;

const coins = () => world.data.getCurrency('soft_currency');
const discover = (ids: readonly string[]) => {
  for (const id of ids) world.data.discoveryModel.markDiscovered(id);
  world.data.saveDiscovery();
};

beforeEach(async () => {
  world = await FixtureWorld.create({
    tables: collectionTables({ drinks: { cafe: [2, 1], tea: [1] }, regional: { tavern: [1] }, empty: {} }),
  });
});

describe('a volume', () => {
  it('pays once, also across a restart', async () => {
    discover(FIRST_DISHES);
    expect(rewards.getGroupState('cafe', FIRST)).toMatchObject({ unlockedCount: 2, totalCount: 2, isClaimable: true });
    expect(await rewards.claim('cafe', FIRST)).toEqual({ ok: true, amount: VOLUME_COINS });
    await world.restart();
    expect(await rewards.claim('cafe', FIRST)).toEqual({ ok: false, reason: 'already_claimed' });
    expect(rewards.getGroupState('cafe', FIRST)).toMatchObject({
      isComplete: true,
      isClaimed: true,
      isClaimable: false,
    });
    expect(coins()).toBe(VOLUME_COINS);
  });

  it('pays once when the first claim cannot be saved', async () => {
    discover(FIRST_DISHES);
    vi.spyOn(world.data, 'commitCurrencyAndCommonData').mockImplementationOnce(refuseSave);
    expect(await rewards.claim('cafe', FIRST)).toEqual({ ok: false, reason: 'storage_failed' });
    expect([coins(), collectionRedPointData.hasThemeRedPoint('cafe')]).toEqual([0, true]);
    expect(await rewards.claim('cafe', FIRST)).toMatchObject({ ok: true });
    expect([coins(), collectionRedPointData.hasThemeRedPoint('cafe')]).toEqual([VOLUME_COINS, false]);
  });

  it('keeps what the device holds when its store is full', async () => {
    discover(FIRST_DISHES);
    world.isStoreFull = true;
    expect(await rewards.claim('cafe', FIRST)).toEqual({ ok: false, reason: 'storage_failed' });
    expect(coins()).toBe(0);
    world.isStoreFull = false;
    await world.restart();
    expect(await rewards.claim('cafe', FIRST)).toMatchObject({ ok: true });
    expect(coins()).toBe(VOLUME_COINS);
  });

  it('pays once when somebody claims it again on hearing of the new balance', async () => {
    discover(FIRST_DISHES);
    const answers: unknown[] = [];
    const claimAgain = () => void rewards.claim('cafe', FIRST).then((answer) => answers.push(answer));
    world.events.once(GameEvent.PLAYER_CURRENCY_CHANGED, claimAgain, {});
    await rewards.claim('cafe', FIRST);
    expect([coins(), answers]).toEqual([VOLUME_COINS, [{ ok: false, reason: 'claiming' }]]);
  });

  it('asks for discovered drinks, not for revealed ones', async () => {
    discover(FIRST_DISHES.slice(1));
    world.data.playerStateModel.markLockedElementRevealed(FIRST_DISHES[0]!);
    expect(rewards.getGroupState('cafe', FIRST)).toMatchObject({ unlockedCount: 1, isComplete: false });
    expect(await rewards.claim('cafe', FIRST)).toEqual({ ok: false, reason: 'incomplete' });
  });

  it.each([
    ['of another theme', 'tea', FIRST],
    ['that is not there', 'cafe', 'nothing'],
  ])('%s has no state and pays nothing', async (_, theme, volume) => {
    discover(FIRST_DISHES);
    expect(rewards.getGroupState(theme, volume)).toBeNull();
    expect(await rewards.claim(theme, volume)).toMatchObject({ ok: false });
  });
});

it('pays a theme type whose volumes are not claimed yet, and marks where rewards wait', async () => {
  const marks = () =>
    ['drinks', 'regional', 'empty'].map((type) => collectionRedPointData.hasCategoryTypeRedPoint(type));
  discover(ALL_DRINKS.slice(0, 2));
  expect([marks(), rewards.getCategoryState('drinks')?.isClaimable]).toEqual([[true, false, false], false]);
  discover(ALL_DRINKS);
  expect(await rewards.claimCategory('drinks')).toEqual({ ok: true, amount: TYPE_COINS });
  expect(await rewards.claimCategory('drinks')).toEqual({ ok: false, reason: 'already_claimed' });
  expect(await rewards.claimCategory('empty')).toEqual({ ok: false, reason: 'incomplete' });
  for (const [theme, volume] of [
    ['cafe', FIRST],
    ['cafe', SECOND],
    ['tea', volumeId('tea', 1)],
  ] as const) {
    expect(collectionRedPointData.hasEntryRedPoint()).toBe(true);
    await rewards.claim(theme, volume);
  }
  expect([marks(), collectionRedPointData.hasEntryRedPoint()]).toEqual([[false, false, false], false]);
  expect(coins()).toBe(TYPE_COINS + 3 * VOLUME_COINS);
  expect(world.payloadsOf(GameEvent.COLLECTION_REWARD_CLAIMED)).toHaveLength(4);
});

it('marks a theme type while only its own reward is left', async () => {
  discover(dishesOf('tavern', 1, 1));
  await rewards.claim('tavern', volumeId('tavern', 1));

  expect([collectionRedPointData.hasThemeRedPoint('tavern'), collectionRedPointData.hasEntryRedPoint()]).toEqual([
    false,
    true,
  ]);
});

it('pays the whole book of the game once', async () => {
  const tables = realTables();
  world = await FixtureWorld.create({ tables });
  const { types } = getCollectionBook();
  const volumes = types
    .flatMap(({ id }) => getCollectionBook().getThemesOf(id))
    .flatMap(({ id }) => getCollectionBook().getVolumesOf(id));
  discover(volumes.flatMap(({ dishIds }) => dishIds));
  for (const answers of [true, false]) {
    for (const { themeId, id } of volumes) expect((await rewards.claim(themeId, id)).ok).toBe(answers);
    for (const { id } of types) expect((await rewards.claimCategory(id)).ok).toBe(answers);
  }
  const ofTheBook = tables.reward_tables!.filter(({ source_type }) => source_type?.startsWith('collection_'));
  expect(coins()).toBe(ofTheBook.reduce((sum, { soft_currency = 0 }) => sum + soft_currency, 0));
});

it('pays a theme type also when a later release has added a volume, whose member_count is 0', async () => {
  const tables = collectionTables({ drinks: { cafe: [2, 1] } });
  const collection_groups = tables.collection_groups!.map((volume) =>
    volume.group_id === SECOND ? { ...volume, member_count: 0 } : volume,
  );
  world = await FixtureWorld.create({ tables: { ...tables, collection_groups } });
  discover(FIRST_DISHES);
  expect(await rewards.claimCategory('drinks')).toEqual({ ok: true, amount: TYPE_COINS });
});
