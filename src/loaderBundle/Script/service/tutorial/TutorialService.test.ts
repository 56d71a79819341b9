/*
 * Plays the tutorial against the first drink's tables and checks steps, rewards, recovery after a
 * restart, the slots and a failed save. A fresh world is made before each test, and the helpers
 * read it anew on each call. Since a new service is built for each call as well, a step can only
 * advance if its progress is written to the player's data. The scripted walk brings a test to the
 * step it is about.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { FixtureWorld, refuseSave } from '../testing/FixtureWorld';
import { FeatureUnlockService } from './FeatureUnlockService';
import { type TutorialEvent, TutorialService } from './TutorialService';

let world: FixtureWorld;

/** A new one for every call, as the game does. */
const tutorial = () => new TutorialService(world.config, world.data);
/**
 * Gives the bare number, such as "004", or "none" once no step is open.
 */
const currentStep = () => tutorial().getCurrentStep()?.step_id.replace('tutorial_step_', '') ?? 'none';
const coins = () => world.data.getCurrency('soft_currency');

const added = (elementId: string): TutorialEvent => ({ event: 'element_added_to_slot', elementId });
const merged = (resultId: string): TutorialEvent => ({ event: 'merge_completed', resultId });

/** What the player does at each step, in order. */
const WALK: readonly [step: string, event: TutorialEvent][] = [
  ['001', { event: 'tap_continue' }],
  ['002', added('water')],
  ['003', added('fire')],
  ['004', merged('hot_water')],
  ['005', { event: 'unlock_popup_confirmed' }],
  ['007', added('black_tea_leaf')],
  ['014', { event: 'recommend_tab_selected' }],
  ['008', added('hot_water')],
  ['009', merged('black_tea')],
  ['010', { event: 'unlock_popup_confirmed' }],
  ['011', { event: 'element_purchased', elementId: 'milk' }],
  ['012', { event: 'discover_any_dish', resultId: 'milk_tea' }],
  ['013', { event: 'long_press_element', elementId: 'fire' }],
  ['015', { event: 'tap_continue' }],
  ['016', { event: 'tap_continue' }],
];

/**
 * Reports the events between the current step and the wanted one: from "001" to "004" it plays
 * three. It only goes forward; for a step already passed the slice is empty and the check at the
 * end fails. Nothing is discovered or bought on the way, since only events are sent.
 */
function walkTo(step: string): void {
  const placeOf = (wanted: string) => WALK.findIndex(([id]) => id === wanted);
  // Both places are worked out before the first event, so the moving step does not disturb the
  // loop.
  for (const [, event] of WALK.slice(placeOf(currentStep()), placeOf(step))) tutorial().handleEvent(event);
  expect(currentStep()).toBe(step);
}

beforeEach(async () => {
  // No dish is among these, otherwise `initialize` would take the player for an experienced one
  // and end the tutorial at once.
  world = await FixtureWorld.create({ discovered: ['water', 'fire', 'black_tea_leaf'] });
  tutorial().initialize();
});

test('leads through every step, pays its two rewards and opens the tasks', () => {
  const { gameplayConfigRepo } = world.config;
  const isTaskOpen = () =>
    new FeatureUnlockService(gameplayConfigRepo, world.data.tutorialStateModel).isFeatureUnlocked('task');
  const coinsAfter: Record<string, number> = {};
  for (const [step, event] of WALK) {
    expect(currentStep()).toBe(step);
    // No step is completed by this event, so it must leave the walk where it is.
    expect(tutorial().handleEvent({ event: 'first_enter_main' }).changed).toBe(false);
    // Checked before the step's own event. The tasks wait for "tutorial_step_013_done", so they
    // are still closed at "013" and open from "015" on.
    expect(isTaskOpen()).toBe(step === '015' || step === '016');
    expect(tutorial().handleEvent(event)).toMatchObject({ changed: true, completedStepId: `tutorial_step_${step}` });
    coinsAfter[step] = coins();
  }
  // Step "004" pays 40 and step "012" adds 120, which makes 160. At "011" the balance stays at 40
  // because the event only reports a purchase and takes no coins.
  expect(coinsAfter).toMatchObject({ '003': 0, '004': 40, '011': 40, '012': 160, '016': 160 });
  expect(world.data.tutorialStateModel.isCompleted()).toBe(true);
  expect(tutorial().handleEvent({ event: 'tap_continue' })).toEqual({ changed: false, rewards: [], currentStep: null });
});

test('names what a reward holds, and the end of the tutorial', () => {
  walkTo('012');
  // An event without an element id passes the target check. The reward row also has hint_ticket 0,
  // and amounts of 0 are left out of the items.
  expect(tutorial().handleEvent({ event: 'discover_any_dish' }).rewards).toEqual([
    {
      items: [
        { type: 'currency', id: 'soft_currency', count: 120 },
        { type: 'feature', id: 'task', count: 1 },
      ],
      text: '第一杯饮品出品',
    },
  ]);
  walkTo('016');
  expect(tutorial().handleEvent({ event: 'tap_continue' }).tutorialCompleted).toBe(true);
});

test('another element or another drink does not complete a step', () => {
  walkTo('002');
  expect(tutorial().handleEvent(added('fire')).changed).toBe(false);
  walkTo('011');
  expect(tutorial().handleEvent({ event: 'element_purchased', elementId: 'sugar' }).changed).toBe(false);
});

describe('after a restart', () => {
  // Left is the step at which the game is closed, right the one after the last checkpoint done. At
  // "009" that checkpoint is "005", so the player starts again at "007" and loses three finished
  // steps.
  test.each([
    ['002', '002'],
    ['003', '002'],
    ['004', '002'],
    ['005', '005'],
    ['014', '007'],
    ['008', '007'],
    ['009', '007'],
    ['011', '011'],
    ['015', '015'],
  ])('at step %s the player goes on at step %s, since the slots are empty', async (left, resumed) => {
    walkTo(left);
    world.data.savePlayerState();
    const coinsBefore = coins();
    await world.restart();
    tutorial().initialize();
    // Nothing to recover, because the walk did not mark any outcome as discovered.
    expect(tutorial().recoverFromRuntimeState().changed).toBe(false);
    expect(currentStep()).toBe(resumed);
    expect(coins()).toBe(coinsBefore);
  });

  // The restart first takes the player back to the checkpoint, and recovery then completes the
  // steps whose outcome is owned. At "009" that means back to "007" and, with black_tea owned, on
  // to "010". In the last row milk and milk_tea settle "011" and "012" in one call, which pays 120
  // on top of 40.
  test.each([
    ['004', ['hot_water'], '005', 40],
    ['009', ['hot_water', 'black_tea'], '010', 40],
    ['011', ['milk'], '012', 40],
    ['012', ['milk_tea'], '013', 160],
    ['011', ['milk', 'milk_tea'], '013', 160],
  ])('at step %s what was made or bought already (%j) is made up for', async (left, owned, resumed, coinsLater) => {
    walkTo(left);
    for (const id of owned) world.data.discoveryModel.markDiscovered(id);
    world.data.savePlayerStateAndDiscovery();
    await world.restart();
    tutorial().initialize();
    expect(tutorial().recoverFromRuntimeState().changed).toBe(true);
    expect(currentStep()).toBe(resumed);
    expect(coins()).toBe(coinsLater);
    // A second recovery finds nothing more to complete, so the reward cannot be paid again.
    expect(tutorial().recoverFromRuntimeState().changed).toBe(false);
  });

  test('a player who owns a drink but never saw the tutorial is done with it', async () => {
    world = await FixtureWorld.create({ discovered: ['milk_tea'] });
    tutorial().initialize();
    expect(currentStep()).toBe('none');
    // The tutorial is closed without completing its steps, so their rewards are not paid.
    expect(coins()).toBe(0);
  });
});

describe('a guided step and what lies in the slots', () => {
  // The columns are the case, the step, the slot contents, the slots to empty and the step that
  // follows. The guided recipe is black_tea_leaf with hot_water. An empty string is a free slot
  // and not a foreign element, and of two equal leaves only the second is surplus.
  test.each([
    ['nothing foreign', '008', ['black_tea_leaf'], [], '008'],
    ['foreign elements fill the slots', '008', ['black_tea_leaf', 'ice', 'milk', 'ice'], [1, 2, 3], '008'],
    ['the leaf was taken out', '008', ['', 'ice'], [1], '007'],
    ['the hot water is there already', '008', ['black_tea_leaf', 'hot_water'], [], '009'],
    ['a repeated leaf', '008', ['black_tea_leaf', 'black_tea_leaf'], [1], '008'],
    ['a wrong pair failed', '009', ['black_tea_leaf', 'ice'], [1], '008'],
    ['the failed cup was emptied', '009', [], [], '007'],
    ['the free step lets the player play', '014', ['ice', 'ice'], [], '014'],
  ])('%s', (_, step, slots, foreignSlotIndexes, next) => {
    walkTo(step);
    // The step moves both ways: hot water already in a slot completes "008", while a missing leaf
    // reopens "007". Step "014" is not an add or merge step, so the slots are not judged there.
    expect(tutorial().alignWithSlots(slots)).toEqual({ changed: step !== next, foreignSlotIndexes });
    expect(currentStep()).toBe(next);
  });

  test('the guided drink made ahead of its steps completes them', () => {
    walkTo('014');
    // The merge completes "014", "008" and "009" together, and the answer names the last of them.
    expect(tutorial().handleEvent(merged('black_tea'))).toMatchObject({ completedStepId: 'tutorial_step_009' });
    expect(currentStep()).toBe('010');
  });

  test('another drink out of a guided cup leads back to its first element', () => {
    walkTo('009');
    // The cup is empty after the merge, so both add steps are reopened and the first of them
    // becomes current.
    expect(tutorial().handleEvent(merged('iced_tea')).changed).toBe(true);
    expect(currentStep()).toBe('007');
  });
});

test('a save that fails pays nothing and keeps the step', () => {
  walkTo('004');
  // Only the first save is refused, so that the same event can be tried again below.
  vi.spyOn(world.data, 'savePlayerState').mockImplementationOnce(refuseSave);
  expect(() => tutorial().handleEvent(merged('hot_water'))).toThrow('refused');
  expect([currentStep(), coins()]).toEqual(['004', 0]);
  tutorial().handleEvent(merged('hot_water'));
  // The 40 coins arrive on the second try, which shows that the failed one also took back the mark
  // that the reward was claimed.
  expect([currentStep(), coins()]).toEqual(['005', 40]);
});
