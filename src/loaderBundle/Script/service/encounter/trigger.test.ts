/*
 * Checks what a discovery brings, how the day's limit and its advert work, and what a saved record
 * looks like after the next launch. Each test starts a player of its own in the shared `player`
 * variable, which the helpers read when they are called, so it must be assigned first. Luck is
 * fixed through the rolls of `discover`, and settings are changed by starting from altered tables.
 * State is read from the player's record, and from the raw save where the stored form matters.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { realTables } from '../../../../../tests/realTables';
import {
  CULINARY_DAILY_LIMIT_AD_REWARD_ID,
  getCulinaryDayCount,
  settleCulinaryDailyLimitAdPurchase,
} from './dailyLimits';
import { abandonCulinaryEncounter } from './pendingFlow';
import { settleCulinaryWheelSpin } from './spinWheel';
import { createCulinaryTargetResolutionContext } from './targets';
import { withRows, withSettings } from './testing/EncounterPlayer';
import { SoloPlayer } from './testing/SoloPlayer';

let player: SoloPlayer;

/**
 * Makes the discoveries one after another and lists what each brought. The default rolls apply, so
 * an ordinary trigger gives an encounter of grade I.
 */
const discover = (count: number) => Array.from({ length: count }, () => player.discover().type);
/**
 * Needs a waiting encounter and throws without one.
 */
const leave = () => abandonCulinaryEncounter(player.record.getPendingEncounter()!.instanceId);
/**
 * Answers whether the advert was counted. The rule is looked up even when it is disabled, so the
 * refusal comes from the settlement.
 */
const watchLimitAdvert = () =>
  settleCulinaryDailyLimitAdPurchase(
    player.world.config.gameplayConfigRepo.getAdRewardRuleById(CULINARY_DAILY_LIMIT_AD_REWARD_ID)!,
  );

describe('a discovery', () => {
  it('brings an encounter every tenth time, and the next only when that one is over', async () => {
    player = await SoloPlayer.start();
    // Nine discoveries raise the progress to 9 and the tenth reaches the interval of 10. The
    // encounter then sets the progress back to 0, counts once for the day and, being of grade I,
    // starts the streak at 1.
    expect(discover(10)).toEqual([...Array(9).fill('none'), 'encounter']);
    expect([player.progress, getCulinaryDayCount().count, player.record.getSmokeStreak()]).toEqual([0, 1, 1]);
    expect(player.record.getRecentEncounterIds()).toEqual([player.record.getPendingEncounter()!.encounterId]);
    // While the encounter waits, progress runs past the interval to 11 without a second one. After
    // leaving, the next discovery makes it 12 and triggers at once.
    expect(discover(11)).not.toContain('encounter');
    expect(player.progress).toBe(11);
    leave();
    // A type roll of 0.7 falls into the wheel's share. The wheel counts for the day, making 2, but
    // leaves the streak at 1.
    expect(player.discover({ type: 0.7 }).type).toBe('wheel');
    expect([player.progress, getCulinaryDayCount().count, player.record.getSmokeStreak()]).toEqual([0, 2, 1]);
  });

  // Each row holds settings, facts, the expected reason and one number that serves twice: as the
  // progress and as the count of rewards paid. Ineligible discoveries have no reason, broken
  // settings report `invalid_config`. The row with a maximum of 5 still counts 1, because a
  // discovery advances the progress by a single step.
  it.each([
    [{}, { tutorialCompleted: false }, undefined, 0],
    [{}, { isFirstDiscovery: false }, undefined, 0],
    [{}, { unlockSource: 'purchase' }, undefined, 0],
    [{}, { resultId: 'water' }, 'invalid_config', 0],
    [{ enabled: 'yes', max_progress_per_synthesis: 5 }, {}, undefined, 1],
    [{ enabled: 'no' }, {}, undefined, 0],
    [{ enabled: 'maybe' }, {}, 'invalid_config', 0],
    [{ max_progress_per_synthesis: 0 }, {}, undefined, 0],
    [{ trigger_interval_synthesized_elements: 2.5 }, {}, 'invalid_config', 0],
    [{ wheel_trigger_weight_bp: -1 }, {}, 'invalid_config', 0],
    [{ excluded_unlock_sources: 'purchase|synthesis' }, {}, 'invalid_config', 0],
  ])('with settings %j and %j is refused as %s and counts %i', async (settings, facts, reason, progress) => {
    player = await SoloPlayer.start(withSettings(realTables(), settings));
    // A waiting ticket shows whether a refusal comes before any payment: it pays when the
    // discovery counts and stays queued otherwise.
    player.gain('effect_exploration_ticket_i');
    const result = player.discover({}, facts);
    expect([result.reason, player.progress, result.appliedRewards.length]).toEqual([reason, progress, progress]);
  });

  it('brings a wheel when no encounter can be built', async () => {
    // With this pool no encounter can be built, so the tenth discovery falls back to a wheel
    // although the roll chose an encounter.
    player = await SoloPlayer.start(withSettings(realTables(), { ordinary_ad_effect_pool: 'task_bonus' }));
    expect(discover(10).at(-1)).toBe('wheel');
  });

  it('still pays at the day’s limit but counts again only after an advert, or tomorrow', async () => {
    player = await SoloPlayer.start(
      withSettings(realTables(), { daily_event_limit: 1, trigger_interval_synthesized_elements: 1 }),
    );
    // With an interval and a limit of 1, the first discovery uses up the whole day.
    discover(1);
    leave();
    player.gain('effect_exploration_ticket_ii');
    // The limit stops the progress but not the delayed effects, so the ticket pays while the
    // progress stays at 0.
    expect(player.discover()).toMatchObject({
      type: 'none',
      appliedRewards: [{ displayText: '探索赠卡：获得2张配方卡' }],
    });
    expect([player.progress, getCulinaryDayCount()]).toEqual([0, { count: 1, limit: 1, isLimitReached: true }]);

    // One advert raises the limit by one: the next discovery brings the second encounter of the
    // day, and the one after it is blocked again.
    watchLimitAdvert();
    expect(discover(1)).toEqual(['encounter']);
    leave();
    expect(discover(1)).toEqual(['none']);
    // The new day starts its count afresh, so the encounter that follows is number 1.
    player.waitADay();
    expect(discover(1)).toEqual(['encounter']);
    expect(getCulinaryDayCount().count).toBe(1);
  });

  it('keeps a ready acceleration until its encounter can come', async () => {
    player = await SoloPlayer.start();
    player.gain('effect_encounter_acceleration_ii');
    player.meet();
    // The acceleration counts down during the wait, but its last use is held back while another
    // encounter is pending.
    expect(discover(3)).toEqual(['none', 'none', 'none']);
    leave();
    // The fourth discovery is far from the interval of 10, so the acceleration alone brings this
    // encounter. A type roll of 0.9 would mean a wheel in an ordinary trigger; here it is ignored,
    // and grade II comes from the effect and not from the grade roll.
    expect(player.discover({ type: 0.9 }).type).toBe('encounter');
    expect([player.record.getPendingEncounter()?.tierId, player.progress, player.record.getActiveEffects()]).toEqual([
      'II',
      0,
      [],
    ]);
  });

  it('keeps a ready acceleration when no encounter can be built, and brings no wheel for it', async () => {
    player = await SoloPlayer.start(withSettings(realTables(), { ordinary_ad_effect_pool: 'task_bonus' }));
    player.gain('effect_encounter_acceleration_ii');

    // A failed build must not consume the last use, so one remains after four discoveries and
    // later ones can try again.
    expect(discover(4)).toEqual(Array(4).fill('none'));
    expect(player.record.getActiveEffects()).toMatchObject([{ remainingCount: 1 }]);
  });

  it('changes nothing when it cannot be saved', async () => {
    player = await SoloPlayer.start();
    player.gain('effect_exploration_ticket_ii');
    // At a progress of 9 the next discovery would both pay the ticket and bring an encounter, so
    // the failed save has the most to undo. The comparison values are taken before the store is
    // made full.
    player.record.setUnifiedProgress(9);
    const before = [player.record.getRuntimeSnapshot(), player.world.data.getCurrency('hint_ticket')];
    player.world.isStoreFull = true;
    expect(player.discover()).toEqual({ ok: false, type: 'none', reason: 'storage_failed', appliedRewards: [] });
    expect([player.record.getRuntimeSnapshot(), player.world.data.getCurrency('hint_ticket')]).toEqual(before);
  });
});

it('sells twenty more encounters a day, unless the advert is switched off', async () => {
  player = await SoloPlayer.start();
  // The first refusal at index 20 means that twenty adverts counted. The limit of 28 after the
  // restart is the base of 8 plus those 20, which shows that they were saved.
  expect(Array.from({ length: 21 }, watchLimitAdvert).indexOf(false)).toBe(20);
  await player.restart();
  expect(getCulinaryDayCount().limit).toBe(28);
  player = await SoloPlayer.start(withRows(realTables(), 'ad_reward_rules', () => ({ enabled: 0 })));
  expect([watchLimitAdvert(), getCulinaryDayCount().limit]).toEqual([false, 8]);

  player = await SoloPlayer.start(withRows(realTables(), 'ad_reward_rules', () => ({ daily_limit: 1 })));
  expect([watchLimitAdvert(), watchLimitAdvert(), getCulinaryDayCount().limit]).toEqual([true, false, 9]);
});

describe('the next launch', () => {
  /** Puts a record into the save as another version of the game might have. */
  async function launchWith(section: object): Promise<void> {
    // A key given in `section` replaces the whole stored value of that key, and the others stay as
    // the record has them.
    const text = JSON.stringify({ ...player.record.getSnapshot(), ...section });
    // Writes the text past the record, so the restart has to read it from the save. The one unit
    // of fame is the currency change that goes with the commit.
    player.world.data.commitCurrencyAndCommonData([{ currencyId: 'fame', delta: 1 }], 'culinaryEncounter', text);
    await player.restart();
  }
  // Reads the saved text itself, because the record shows the active part and not everything that
  // is stored.
  const stored = () => JSON.parse(player.world.data.requireLocalStorage().loadCommonData('culinaryEncounter')!);
  beforeEach(async () => {
    player = await SoloPlayer.start();
  });

  it('brings back the effects and the encounter with the same choices', async () => {
    player.gain('effect_purchase_gift_ii');
    player.gain('effect_purchase_discount_i');
    player.buy();
    // The two source ids are blanked because they are expected to come back empty. The list is
    // taken after the purchase, so whatever that changed in the effects must survive too.
    const effects = player.record
      .getActiveEffects()
      .map((effect) => ({ ...effect, sourceInstanceId: '', sourceOptionId: '' }));
    // Several seeds are tried, since a single one might give equal choices by chance. The
    // trigger's element and recipe come back empty, everything else must be equal.
    for (const seed of [0.1, 0.2, 0.3, 0.4, 0.5, 0.6]) {
      const encounter = player.meet('II', seed);
      await player.restart();
      expect(player.record.getPendingEncounter()).toEqual({ ...encounter, triggerElementId: '', triggerRecipeId: '' });
    }
    expect(player.record.getActiveEffects()).toEqual(effects);
  });

  it('brings back the coins that stand in for elements once all are owned', async () => {
    const { data } = player.world;
    // With every candidate apart from dishes owned, the free options have no element left to offer
    // and turn into coins. The discoveries must be saved, or the restart would rebuild the
    // encounter for a player who still lacks them.
    for (const { elementId, category } of createCulinaryTargetResolutionContext().candidates) {
      if (category !== 'dish') data.discoveryModel.markDiscovered(elementId);
    }
    data.saveDiscovery();
    const { freeOptions } = player.meet();
    await player.restart();

    expect(freeOptions.map(({ reward }) => reward.effectType)).toEqual(['coins', 'coins', 'coins']);
    expect(player.record.getPendingEncounter()?.freeOptions).toEqual(freeOptions);
  });

  it('gives a waiting wheel its free spin, however often the game is started on one day', async () => {
    player.getWheel();
    for (let launch = 0; launch < 3; launch++) {
      await player.restart();
      // The id is read anew after each launch. `alreadySettled: false` shows that this spin is not
      // taken for an earlier one, and the day's count stays at 1 because a relaunch is not a new
      // wheel.
      const { instanceId } = player.record.getPendingWheel()!;
      expect(settleCulinaryWheelSpin(instanceId, 1)).toMatchObject({ ok: true, alreadySettled: false });
    }
    expect(getCulinaryDayCount().count).toBe(1);
  });

  it.each([1, 2, 3])('keeps the encounter though its write number %i fails', async (failing) => {
    const encounter = player.meet('II');
    // The launch builds the encounter anew, asks the tasks for it, and they note which one they follow now.
    player.world.data.playerStateModel.setLastAutoTrackedTaskId('');
    player.world.data.savePlayerState();
    const { store } = player.world;
    let writes = 0;
    // Exactly one write fails, the one whose number is `failing`. The others go to
    // `Map.prototype.set`, because calling `store.set` here would run the mock again.
    const write = vi.spyOn(store, 'set').mockImplementation((key, text) => {
      if (++writes === failing) throw new Error('store is full');
      return Map.prototype.set.call(store, key, text);
    });
    // The launch with the failing write may reject, which is accepted. What matters is that the
    // next launch, with the store restored, still finds the encounter.
    await player.restart().catch(() => {});
    write.mockRestore();
    await player.restart();
    expect(player.record.getPendingEncounter()?.instanceId).toBe(encounter.instanceId);
  });

  it('drops effects without uses and bonuses that tasks cannot hold, and only stores those of a later version', async () => {
    // `constructor` is a name that every plain object inherits, so an unknown effect with this id
    // shows that the lookup is not fooled by it. It must stay in the save, behind the known
    // effects, without becoming active.
    const ae = [
      { i: 'spent', id: 'effect_purchase_discount_iii', n: 0 },
      { i: 'later', id: 'constructor', n: 1, tg: ['water'] },
      { i: 'bonus', id: 'effect_task_bonus_i', n: 1, v: 300 },
      { i: 'next', id: 'effect_task_bonus_i', n: 1, v: 300 },
    ];
    // The tasks 0, 1 and 2 point to `next`, `bonus` and `bonus`. Only task 1 keeps its bonus:
    // `next` is still behind `bonus` in the queue, and task 2 repeats an effect that task 1 holds.
    await launchWith({ ae, tb: ['next', 'bonus', 'bonus'].map((ei, index) => ({ tk: `task${index}`, ei })) });
    expect(stored()).toMatchObject({ ae: [{ i: 'bonus' }, { i: 'next' }, ae[1]], tb: [{ tk: 'task1' }] });
    expect(player.record.getActiveEffects()).toHaveLength(2);
    // The full list price shows that the discount without uses has no influence on the purchase.
    const { ok, paid, listPrice } = player.buy();
    expect([ok, paid]).toEqual([true, listPrice]);
  });

  it.each([{ t: 'x' }, { f: [] }, { e: 'encounter_gone' }, { a: { id: 'effect_gone' } }])(
    'drops a saved encounter with %j',
    async (damage) => {
      player.meet();
      // One field of the saved encounter is damaged at a time, and each must lead to the whole
      // encounter being dropped, in the record as well as in the save.
      await launchWith({ p: { ...stored().p, ...damage } });
      expect([player.record.hasPendingCulinaryFlow(), stored().p]).toEqual([false, null]);
    },
  );
});
