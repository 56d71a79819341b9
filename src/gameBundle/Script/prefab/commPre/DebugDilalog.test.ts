import { TestPlatform } from '@loader/channel/testing/TestPlatform';
import { createBanquetState } from '@loader/model/FoodStreetData';
import { getCollectionBook } from '@loader/service/collection/CollectionBook';
import { initializeCulinaryEncounterLoginState } from '@loader/service/encounter/launchRepair';
import { BarFeatureUnlockService } from '@loader/service/journal/BarFeatureUnlockService';
import { buildStreet } from '@loader/service/street/testing/buildStreet';
import { afterEach, describe, expect, it } from 'vitest';
import { realTables } from '../../../../../tests/realTables';
import { Barkeeper } from '../../scene/testing/Barkeeper';

const tables = realTables();
const encounterId = (isWheel: boolean) =>
  tables.culinary_encounters!.find((row) => row.enabled && (row.presentation_type === 'wheel') === isWheel)!
    .encounter_id!;
const ENCOUNTER = encounterId(false);
const WHEEL = encounterId(true);

const channel = TestPlatform.prototype as { isDebugMode?: () => unknown };
let player: Barkeeper;

const data = () => player.scene.world.data;
const failures = () =>
  player.game.logs.filter(({ level }) => level === 'error').map(({ parts }) => (parts[1] as Error).message);

async function openPanel(): Promise<void> {
  channel.isDebugMode = () => true;
  player = await Barkeeper.start({ tables });
  await player.tap('GmBtn');
}

/** Fills fields, named without "EditBox", and taps a button. */
async function act(button: string, fields: Record<string, string> = {}): Promise<void> {
  for (const [name, text] of Object.entries(fields)) player.game.type(`${name}EditBox`, text);
  await player.tap(button);
}

async function launchAgain(): Promise<void> {
  await player.scene.restart();
  initializeCulinaryEncounterLoginState();
}

afterEach(() => {
  delete channel.isDebugMode;
  BarFeatureUnlockService.resetState();
  player.leave();
});

it.each([
  ['true', () => true, true],
  ['1', () => 1, true],
  ['false', () => false, false],
  ['nothing', undefined, false],
])('asked for its debug mode a channel answers %s', async (_, isDebugMode, hasEntry) => {
  channel.isDebugMode = isDebugMode;
  player = await Barkeeper.start();
  expect(player.game.query('GmBtn') !== null).toBe(hasEntry);
});

it('adds elements, currencies and the next drinks of a theme, for good', async () => {
  await openPanel();
  const book = getCollectionBook();
  const theme = book.getThemesOf(book.types[0]!.id)[0]!;
  const dishes = book.getDishesOf(theme.id).slice(0, 4);
  await act('elementButton', { elementId: ` ${dishes[1]} ` });
  await act('elementButton');
  await act('currencyButton', { currencyId: 'fame', currencyAmount: '1e3' });
  await act('unlockButton', { unlockSecondType: theme.name, unlockCount: '0' });
  await act('unlockButton', { unlockCount: '2' });
  await player.scene.restart();
  expect(dishes.map((id) => data().discoveryModel.has(id))).toEqual([true, true, true, false]);
  expect([data().getCurrency('fame'), failures()]).toEqual([1000, []]);
});

it('refuses what it cannot do with a code in the log, and changes nothing', async () => {
  await openPanel();
  const cases: [string, Record<string, string>, string][] = [
    ['elementButton', {}, 'element_unavailable:empty'],
    ['elementButton', { elementId: 'constructor' }, 'element_unavailable:constructor'],
    ['currencyButton', { currencyId: 'gold', currencyAmount: '5' }, 'currency_unavailable:gold'],
    ['currencyButton', { currencyId: 'fame', currencyAmount: '1.5' }, 'currency_amount_invalid'],
    ['currencyButton', { currencyAmount: '-3' }, 'currency_amount_invalid'],
    ['encounterButton', {}, 'invalid_encounter_test_arguments'],
    ['encounterButton', { encounterId: 'nobody' }, 'encounter_config_unavailable:nobody'],
    ['encounterButton', { encounterId: WHEEL }, `wheel_encounter_requires_wheel_test:${WHEEL}`],
    ['encounterButton', { encounterId: ENCOUNTER, encounterTier: 'IV' }, 'invalid_encounter_test_arguments'],
  ];
  const before = data().readPlayerDataForSync()?.revision;
  for (const [button, fields] of cases) await act(button, fields);
  expect(failures()).toEqual(cases.map(([, , code]) => code));
  expect(data().readPlayerDataForSync()?.revision).toBe(before);
});

describe('a test encounter', () => {
  it('waits like a real one, until a test wheel takes its place', async () => {
    await openPanel();
    await act('encounterButton', { encounterId: ENCOUNTER, encounterTier: 'ii' });
    expect(player.sees('debugDilalog/culinaryEncounterDialog')).toBe(true);
    await launchAgain();
    expect(data().culinaryEncounterData.getPendingEncounter()).toMatchObject({
      encounterId: ENCOUNTER,
      tierId: 'II',
    });

    await player.tap('GmBtn');
    await act('wheelButton');
    expect([player.sees('debugDilalog/culinaryWheelDialog'), failures()]).toEqual([true, []]);
    expect(data().culinaryEncounterData.getPendingEncounter()).toBeNull();
    expect(data().culinaryEncounterData.getPendingWheel()?.triggerElementId).toBe('jianbing');
  });

  it('keeps other actions waiting while it loads, and is taken back when the panel goes meanwhile', async () => {
    await openPanel();
    player.game.type('encounterIdEditBox', ENCOUNTER);
    player.game.type('elementIdEditBox', 'jianbing');
    player.game.tap('encounterButton');
    player.game.step(0.1);
    player.game.tap('elementButton');
    player.game.find('debugDilalog').destroy();
    await player.wait();
    await launchAgain();
    expect(failures()).toEqual(['encounter_test_dialog_load_failed']);
    expect([data().culinaryEncounterData.hasPendingCulinaryFlow(), data().discoveryModel.has('jianbing')]).toEqual([
      false,
      false,
    ]);
  });
});

it('resets the party', async () => {
  await openPanel();
  const street = data().foodStreetData.getData();
  data().saveFoodStreet({ ...street, banquet: createBanquetState({ day: '1', dishes: ['a'], claimed: true }) });
  await act('resetyanxiBtn');
  expect(data().foodStreetData.getData().banquet).toMatchObject({ day: '', dishes: [], claimed: false });
  expect(player.tips).toEqual(['今日派对数据已重置']);
});

it('shows the combos, and raises only the shops that they lack', async () => {
  await openPanel();
  buildStreet({ food_street_shop_cafe: { projects: { service: 1 } }, food_street_shop_teahouse: { level: 3 } });
  await act('gmUnlockCombosBtn');
  expect(player.tips).toEqual(['已解锁全部联名店铺：8/8 组生效（+35%）']);
  expect(data().foodStreetData.getData().shops).toMatchObject({
    food_street_shop_cafe: { level: 2, projects: { service: 1 } },
    food_street_shop_teahouse: { level: 3 },
    food_street_shop_izakaya: { level: 1 },
  });
  await player.tap('foodStreetComboView/Panel/closeBtn');
  expect(player.sees('foodStreetComboView')).toBe(false);
  await act('gmViewCombosBtn');
  expect(player.sees('debugDilalog/foodStreetComboView')).toBe(true);
});

it('opens all features of the bar at once', async () => {
  await openPanel();
  expect(player.sees('TodayBoardEntryBtn')).toBe(false);
  await act('gmUnlockBarFeaturesBtn');
  await act('closeBtn');
  expect([player.sees('debugDilalog'), player.sees('TodayBoardEntryBtn')]).toEqual([false, true]);
});
