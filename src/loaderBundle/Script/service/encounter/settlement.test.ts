import { beforeEach, describe, expect, it } from 'vitest';
import { realTables } from '../../../../../tests/realTables';
import { GameEvent } from '../../event/GameEvent';
import { getCulinaryWheelAdAvailability } from './adAvailability';
import { abandonCulinaryEncounter, abandonCulinaryWheel } from './pendingFlow';
import { settleCulinaryEncounterOption } from './settleEncounter';
import { settleCulinaryWheelSpin } from './spinWheel';
import { type CulinaryTargetCandidate, createCulinaryTargetResolutionContext } from './targets';
import { withRows } from './testing/EncounterPlayer';
import { SoloPlayer } from './testing/SoloPlayer';

let player: SoloPlayer;

const LIMITS = { sharedLimit: 9, wheelLimit: 9 };
const revision = () => player.world.data.requireLocalStorage().loadSyncState().revision;

/** Each prepares something to settle and answers the request. */
const SETTLEMENTS = {
  'a free card': () => {
    const { instanceId, freeOptions } = player.meet();
    return () => settleCulinaryEncounterOption(instanceId, freeOptions[0]!.optionId, 'free');
  },
  'the advert card': () => {
    const { instanceId, premiumOption } = player.meet();
    return () => settleCulinaryEncounterOption(instanceId, premiumOption.optionId, 'premium', 9);
  },
  'the free spin': () => {
    const { instanceId } = player.getWheel();
    return () => settleCulinaryWheelSpin(instanceId, 1);
  },
  'the second spin': () => {
    const { instanceId } = player.getWheel();
    settleCulinaryWheelSpin(instanceId, 1);
    return () => settleCulinaryWheelSpin(instanceId, 2, LIMITS);
  },
};

describe.each(Object.entries(SETTLEMENTS))('%s', (name, prepare) => {
  let settle: ReturnType<typeof prepare>;
  beforeEach(async () => {
    player = await SoloPlayer.start();
    player.gain('effect_encounter_coin_bonus_i');
    settle = prepare();
  });

  it('pays once, in one revision, however often it is asked for', () => {
    const [coins, revisionBefore] = [player.coins, revision()];
    expect(settle()).toMatchObject({ ok: true, alreadySettled: false });
    expect([player.coins - coins, revision() - revisionBefore]).toEqual([name === 'the second spin' ? 0 : 75, 1]);
    const paid = player.everything();
    expect(settle()).toEqual({ ok: true, alreadySettled: true });
    expect([player.everything(), revision() - revisionBefore]).toEqual([paid, 1]);
  });

  it('changes nothing and announces nothing when the write fails', () => {
    const before = player.everything();
    player.world.emitted.length = 0;
    player.world.isStoreFull = true;
    expect(settle()).toEqual({ ok: false, reason: 'storage_failed' });
    expect(player.everything()).toEqual(before);
    expect(player.world.payloadsOf(GameEvent.PLAYER_CURRENCY_CHANGED)).toEqual([]);
  });
});

describe('an encounter', () => {
  beforeEach(async () => {
    player = await SoloPlayer.start();
  });

  it('unlocks the chosen element for good, and ends with that', async () => {
    const { instanceId, freeOptions } = player.meet();
    const [chosen, other] = freeOptions.map(({ optionId, reward }) => ({ optionId, id: reward.targetElementIds[0]! }));
    player.world.data.playerStateModel.markLockedElementRevealed(chosen!.id);
    settleCulinaryEncounterOption(instanceId, chosen!.optionId, 'free');
    expect(player.world.payloadsOf(GameEvent.DISCOVERY_ELEMENT_ADDED).at(-1)).toEqual({ elementIds: [chosen!.id] });
    expect(settleCulinaryEncounterOption(instanceId, other!.optionId, 'free')).toMatchObject({
      reason: 'pending_missing',
    });
    await player.restart();
    expect(player.world.data.discoveryModel.getCulinaryUnlockSnapshot()).toEqual([[chosen!.id, 2]]);
    expect(player.world.data.playerStateModel.getSnapshot()).toMatchObject({
      newElementIds: [chosen!.id],
      revealedLockedElementIds: [],
      dailyCounters: { first_unlock_count: 1 },
    });
  });

  it('pays coins for an element that the player has come by meanwhile', () => {
    const { instanceId, freeOptions } = player.meet();
    const { optionId, reward } = freeOptions[0]!;
    player.world.data.discoveryModel.markDiscovered(reward.targetElementIds[0]!);
    const { coins } = player;
    expect(settleCulinaryEncounterOption(instanceId, optionId, 'free')).toMatchObject({
      reward: { displayText: '获得160金币' },
    });
    expect(player.coins - coins).toBe(160);
  });

  it('refuses what it does not offer, and stays', () => {
    const { instanceId, premiumOption, freeOptions } = player.meet();
    const before = player.everything();
    expect([
      settleCulinaryEncounterOption('stale', freeOptions[0]!.optionId, 'free'),
      settleCulinaryEncounterOption(instanceId, premiumOption.optionId, 'free'),
      settleCulinaryEncounterOption(instanceId, premiumOption.optionId, 'premium', 0),
    ]).toMatchObject([{ reason: 'instance_mismatch' }, { reason: 'option_missing' }, { reason: 'ad_unavailable' }]);
    expect([abandonCulinaryEncounter('stale'), abandonCulinaryWheel('none')]).toEqual([false, true]);
    player.world.isStoreFull = true;
    expect(abandonCulinaryEncounter(instanceId)).toBe(false);
    expect(player.everything()).toEqual(before);
  });
});

describe('a wheel', () => {
  it('pays the slot that it lands on: first for free, then once for an advert', async () => {
    player = await SoloPlayer.start();
    const { instanceId, slots } = player.getWheel();
    const whyNoAdvert = (limits = LIMITS) => getCulinaryWheelAdAvailability(limits).reason;
    expect(whyNoAdvert()).toBe('first_spin_missing');
    expect(settleCulinaryWheelSpin(instanceId, 2, LIMITS)).toMatchObject({ reason: 'spin_unavailable' });
    expect(settleCulinaryWheelSpin(instanceId, 1, undefined, 0.3)).toMatchObject({
      slotIndex: 3,
      reward: slots[2]!.reward,
    });
    expect(player.owns(slots[2]!.reward.targetElementIds[0]!)).toBe(true);

    expect([whyNoAdvert(), whyNoAdvert({ ...LIMITS, wheelLimit: 0 })]).toEqual([undefined, 'daily_limit']);
    expect(settleCulinaryWheelSpin(instanceId, 2, { ...LIMITS, sharedLimit: 0 })).toMatchObject({
      reason: 'ad_unavailable',
    });
    expect(settleCulinaryWheelSpin(instanceId, 2, LIMITS, 1)).toMatchObject({
      slotIndex: 8,
      pendingWheel: { firstSpinSlotIndex: 3 },
    });
    expect(player.record.getActiveEffects()).toMatchObject([
      { effectId: 'effect_encounter_coin_bonus_ii', remainingCount: 5 },
    ]);
    expect([whyNoAdvert(), player.record.getDailyState()]).toMatchObject([
      'already_claimed',
      { adCount: 1, wheelAdCount: 1 },
    ]);
  });

  it('keeps for the second spin what that promises, even the last of its kind', async () => {
    player = await SoloPlayer.start();
    const { candidates } = createCulinaryTargetResolutionContext();
    const gift = candidates.find(
      ({ category, tier, purchasePrice: price }) =>
        category === 'ingredient' && tier <= 8 && price > 390 && price < 488,
    )!.elementId;
    const isLeft = ({ elementId, category, purchasePrice: price }: CulinaryTargetCandidate) =>
      elementId === gift || (category === 'seasoning' && price > 0 && price < 390);
    for (const candidate of candidates) {
      if (!isLeft(candidate)) player.world.data.discoveryModel.markDiscovered(candidate.elementId);
    }
    const { instanceId } = player.getWheel();
    settleCulinaryWheelSpin(instanceId, 1, undefined, 0.2);
    const spin = settleCulinaryWheelSpin(instanceId, 2, LIMITS, 0.2);
    expect(spin).toMatchObject({ reward: { effectType: 'purchase_gift', targetElementIds: [gift] } });
    expect([player.buy(), player.buy()].map(({ culinaryRewards }) => culinaryRewards)).toEqual([
      [],
      [expect.objectContaining({ targetElementIds: [gift] })],
    ]);
  });

  it('pays nothing for another wheel, or after it was left', async () => {
    player = await SoloPlayer.start();
    const { instanceId } = player.getWheel();

    expect(settleCulinaryWheelSpin('stale', 1)).toEqual({ ok: false, reason: 'instance_mismatch' });
    expect(abandonCulinaryWheel(instanceId)).toBe(true);
    expect(settleCulinaryWheelSpin(instanceId, 1)).toEqual({ ok: false, reason: 'pending_missing' });
  });

  it('unlocks another kind, and then pays coins, when the player has it all', async () => {
    player = await SoloPlayer.start();
    const prizesWithout = (isOwned: (category: string) => boolean) => {
      for (const { elementId, category } of createCulinaryTargetResolutionContext().candidates) {
        if (isOwned(category)) player.world.data.discoveryModel.markDiscovered(elementId);
      }
      player.record.setPendingWheel(null);
      return player.getWheel().slots.map(({ reward }) => reward.displayText.split('：')[0]);
    };
    expect(prizesWithout((category) => category === 'method').slice(3, 7)).toEqual([
      '解锁小料',
      '解锁原料',
      '解锁原料',
      '解锁风格',
    ]);
    expect(prizesWithout(() => true)).toEqual(Array(8).fill('获得160金币'));
    settleCulinaryWheelSpin(player.getWheel().instanceId, 1);
    player.record.setPendingWheel({
      ...player.getWheel(),
      slots: player.getWheel().slots.map((slot) => ({ ...slot, secondSpinReward: undefined })),
    });
    expect(getCulinaryWheelAdAvailability(LIMITS).reason).toBe('reward_unavailable');
  });

  it.each([
    { enabled: 0 },
    { weight: 0 },
    { slot_index: 2 },
    { second_spin_effect_id: 'effect_task_bonus_ii' },
  ] as const)('can be spun twice when a slot’s row has %j', async (damage) => {
    const broken = withRows(realTables(), 'culinary_wheel_rewards', (row) => row.slot_index === 1 && damage);
    const withoutOptions = withRows(broken, 'culinary_event_options', () => ({ wheel_fallback_only: 0 }));
    for (const [tables, mode, firstId] of [
      [broken, 'fallback', undefined],
      [withoutOptions, 'normal', 'final_wheel_1'],
    ] as const) {
      player = await SoloPlayer.start(tables);
      const wheel = player.getWheel();
      expect([wheel.mode, wheel.slots[0]?.wheelRewardId]).toEqual([mode, firstId]);
      expect([
        settleCulinaryWheelSpin(wheel.instanceId, 1),
        settleCulinaryWheelSpin(wheel.instanceId, 2, LIMITS),
      ]).toMatchObject([{ reward: { unlockSource: 'culinary_mentorship' } }, { reward: { tierId: 'II' } }]);
    }
  });
});
