import type { GameNode } from '@engine';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import type { MergeResult, MergeSuccess } from '@loader/service/merge/MergeResult';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { brokenPrefab } from '../../../scene/testing/assets';
import { SlotTransitionAnimator } from './SlotTransitionAnimator';
import { MergeTable } from './testing/MergeTable';

const EFFECT_SECONDS = 5;

let table: MergeTable;

async function start(...args: Parameters<typeof MergeTable.start>): Promise<void> {
  table = await MergeTable.start(...args);
}

afterEach(() => table.leave());

const never = <T>() => new Promise<T>(() => {});
const reward = (effectId: string) => ({
  effectId,
  effectType: 'encounter_coin_bonus',
  tierId: 'I',
  value: 1,
  count: 1,
  targetElementIds: [],
  displayText: effectId,
  iconKey: '',
});

describe('the slots', () => {
  it('fill as the elements land, and unlock the merge button', async () => {
    await start();
    expect(table.mergeText).toBe('至少选择 2 个元素');
    table.throwIn('water');
    await table.game.run(0.1);
    expect(table.game.find('element_to_slot_fly_icon').shown).toBe(true);
    expect([table.sees('Slot1/Filled/Icon'), table.layer.isInteractionLocked()]).toEqual([false, true]);
    await table.game.run(0.4);
    expect([table.sees('Slot1/Filled/Icon'), table.heard]).toEqual([true, ['added water']]);
    await table.add('fire');
    expect(table.mergeText).toBe('开始调制');
    expect(table.sees('element_to_slot_fly_icon')).toBe(false);
  });

  it('let an element go when they are tapped, also one without a picture', async () => {
    await start();
    await table.add('water', 'fire');
    await table.tap('Slot1', 0.1);
    expect([table.selection.slotIds, table.sees('slot_remove_fly_icon')]).toEqual([['water', 'fire'], true]);
    await table.game.run(0.4);
    expect([table.selection.slotIds, table.sees('Slot1/Filled')]).toEqual([['', 'fire'], false]);
    vi.spyOn(SlotTransitionAnimator, 'playSlotRemoveAnimation').mockImplementation(({ onComplete }) => onComplete());
    await table.tap('Slot2');
    expect(table.selection.filledIds).toEqual([]);
  });

  it('are free again after 1.2 s, and what comes back later takes no other element out', async () => {
    await start();
    await table.add('water', 'fire');
    let comeBack = () => {};
    vi.spyOn(SlotTransitionAnimator, 'playSlotRemoveAnimation').mockImplementation(({ onComplete }) => {
      comeBack = onComplete;
    });
    await table.tap('Slot1', 1.1);
    expect(table.layer.isInteractionLocked()).toBe(true);
    await table.game.run(0.2);
    expect([table.layer.isInteractionLocked(), table.sees('Slot1/Filled/Icon')]).toEqual([false, true]);
    table.selection.replace(['ice', 'fire']);
    comeBack();
    expect(table.selection.slotIds).toEqual(['ice', 'fire']);
  });
});

describe('a quick player', () => {
  it('sees the slots shake when one more element finds no room', async () => {
    await start();
    await table.add('water', 'fire');
    const placeOf = (slot: string) => table.game.find(slot).x;
    const rest = placeOf('Slot4');
    table.layer.showFull();
    await table.game.run(0.05);
    expect(placeOf('Slot4')).not.toBe(rest);
    await table.game.run(0.3);
    expect(placeOf('Slot4')).toBe(rest);
  });

  it('cannot empty a slot while another element flies out', async () => {
    await start();
    await table.add('water', 'fire');
    await table.tap('Slot1', 0.1);
    await table.tap('Slot2');
    expect(table.selection.filledIds).toEqual(['fire']);
  });

  it('taps the merge button while the last element still flies, and that tap is forgotten', async () => {
    await start();
    await table.add('water');
    table.throwIn('fire');
    await table.tap('MergeButton', 1);
    expect(table.heard).toEqual(['added water', 'added fire']);
    await table.tap('MergeButton', 0.1);
    expect(table.heard).toContain('started');
  });
});

describe('a merge', () => {
  it('of two elements ends with its drink in a dialog, and the next one can begin', async () => {
    await start();
    const before = table.game.counts();
    await table.add('water', 'fire');
    await table.tap('MergeButton');
    expect([table.mergeText, table.sees('Slot1/Filled')]).toEqual(['调制中', false]);
    await table.game.run(EFFECT_SECONDS);
    expect(table.game.textOf('mergeSuccessDialog')).toContain('热水');
    await table.tap('sureBtn');
    expect(table.heard.slice(2)).toEqual([
      'started',
      'sfx_merge_brew_boil',
      'music/gather',
      'music/show',
      'sfx_merge_success_new',
      'completed hot_water',
      'closed',
    ]);
    expect([table.sees('InputBlocker'), table.mergeText]).toEqual([false, '至少选择 2 个元素']);
    // The effect stays for the next merge.
    const { nodes, listeners } = table.game.counts();
    expect([nodes - before.nodes, listeners - before.listeners]).toEqual([2, 0]);
  });

  it('needs two elements', async () => {
    await start();
    await table.add('water');
    await table.tap('MergeButton');
    expect(table.heard.at(-1)).toBe('至少选择 2 个元素');
  });

  it('of a known drink asks for a second tap, for each combination anew', async () => {
    await start(['hot_water', 'black_tea']);
    const warning = (name: string) => `您已经调制过「${name}」啦，再点一次【开始调制】可现调一遍！`;
    const select = (...ids: string[]) => {
      table.selection.replace(ids);
      table.layer.refresh();
      table.heard.length = 0;
    };
    select('water', 'fire');
    await table.tap('MergeButton');
    expect(table.heard).toEqual([warning('热水')]);
    select('black_tea_leaf', 'hot_water');
    await table.tap('MergeButton');
    expect(table.heard).toEqual([warning('红茶')]);
    select('fire', 'water');
    await table.tap('MergeButton');
    await table.tap('MergeButton');
    expect(table.heard.slice(0, 2)).toEqual([warning('热水'), 'started']);
    await table.game.run(EFFECT_SECONDS);
    expect(table.heard).not.toContain('sfx_merge_success_new');
    await table.tap('sureBtn');
    select('water', 'fire');
    table.layer.armRepeatKeyForInputs(['fire', 'water']);
    await table.tap('MergeButton');
    expect(table.heard[0]).toBe('started');
  });

  it('that fails keeps the elements and turns the eyes to them', async () => {
    await start();
    const { events } = table.world;
    await table.add('water', 'ice');
    events.on(
      GameEvent.MERGE_FAILED,
      () => events.emit(GameEvent.UI_MERGE_FAILURE_EFFECT_REQUESTED, { uiEffect: 'soft_shake' }),
      table,
    );
    const { x } = table.game.find('Slot1');
    table.game.tap('MergeButton');
    await table.game.run(0.05);
    expect(table.game.find('Slot1').x).not.toBe(x);
    await table.game.run(0.3);
    expect([table.game.find('Slot1').x, table.selection.filledIds]).toEqual([x, ['water', 'ice']]);
    expect([table.heard.slice(2), table.mergeText]).toEqual([['started', 'failed'], '开始调制']);
  });

  it('that has failed often keeps the merge button pulsing', async () => {
    await start();
    EventManager.emit(GameEvent.UI_MERGE_FAILURE_EFFECT_REQUESTED, { uiEffect: 'hint_button_pulse' });
    const button = table.game.find('MergeButton');
    const pulses = async (seconds: number) => {
      let largest = 0;
      for (let passed = 0; passed < seconds; passed += 0.05) {
        await table.game.run(0.05);
        largest = Math.max(largest, button.scaleX);
      }
      return largest > 1.03;
    };
    expect([await pulses(0.6), await pulses(1.5), await pulses(1)]).toEqual([true, true, true]);
  });

  it('that is skipped early leaves no fire under the cup', async () => {
    await start();
    await table.add('water', 'fire');
    await table.tap('MergeButton', 0.3);
    table.game.tapAt(0, -700);
    await table.game.run(0.5);
    expect([table.game.find('fireSpine').active, table.game.find('sureBtn').activeInHierarchy]).toEqual([false, true]);
  });

  it('shows its dialog without an effect, and frees the board without a dialog', async () => {
    await start([], (game) => {
      game.addAsset('gameBundle', 'prefab/battle/MergeEffect', 'prefab', brokenPrefab('mergeEffect'));
    });
    await table.add('water', 'fire');
    await table.tap('MergeButton');
    await table.tap('sureBtn');
    table.game.addAsset('gameBundle', 'prefab/battle/MergeSuccessDialog', 'prefab', brokenPrefab('mergeSuccessDialog'));
    await table.add('black_tea_leaf', 'hot_water');
    table.heard.length = 0;
    await table.tap('MergeButton');
    expect(table.heard.at(-1)).toBe('failed');
    expect([table.layer.isInteractionLocked(), table.sees('InputBlocker')]).toEqual([false, false]);
  });

  it('leaves its rewards, however the dialog goes', async () => {
    await start();
    const { mergeSelected } = table.functions;
    let number = 0;
    table.functions.mergeSelected = async () => {
      number += 1;
      return { ...(await mergeSelected()), culinaryRewards: [reward(`reward ${number}`)] } as MergeSuccess;
    };
    const endings: (() => void)[] = [
      () => table.game.tap('sureBtn'),
      () => EventManager.emit(GameEvent.UI_MERGE_SUCCESS_DIALOG_CLOSE_REQUESTED, {}),
      () => table.game.find('mergeSuccessDialog').destroy(),
    ];
    for (const end of endings) {
      table.selection.replace(['water', 'fire']);
      table.layer.armRepeatKeyForInputs(['water', 'fire']);
      await table.tap('MergeButton', EFFECT_SECONDS);
      end();
      await table.game.run(0.5);
    }
    const requests = table.world.payloadsOf(GameEvent.UI_GET_ITEM_DIALOG_REQUESTED);
    expect(requests.map(({ data, topPriority }) => [data.items[0]!.id, topPriority])).toEqual([
      ['reward 1', true],
      ['reward 2', true],
      ['reward 3', true],
    ]);
  });
});

describe('the input blocker', () => {
  /** On the dark side of a wide window. */
  const tapScreen = () => table.game.tapAt(-900, -800);

  it('lets a tap skip the effect, but not the tap that started it', async () => {
    await start();
    await table.add('water', 'fire');
    await table.tap('MergeButton', 0.15);
    table.game.setDeviceTime(0);
    tapScreen();
    await table.game.run(0.1);
    expect(table.sees('mergeSuccessDialog')).toBe(false);
    tapScreen();
    await table.game.run(0.1);
    expect(table.sees('mergeSuccessDialog')).toBe(true);
  });

  it('gives way after 30 s when a merge never ends, also with the clock set back', async () => {
    await start();
    await table.add('water', 'fire');
    table.functions.mergeSelected = () => never<MergeResult>();
    await table.tap('MergeButton', 29);
    table.game.setDeviceTime(0);
    tapScreen();
    expect(table.sees('InputBlocker')).toBe(true);
    await table.game.run(2);
    tapScreen();
    expect(table.sees('InputBlocker')).toBe(false);
  });

  it('stays up for the next merge when an earlier one ends late', async () => {
    await start();
    let endFirst = () => {};
    table.functions.onMergeCompleted = () =>
      new Promise((resolve) => {
        endFirst = resolve;
      });
    await table.add('water', 'fire');
    await table.tap('MergeButton', EFFECT_SECONDS);
    await table.tap('sureBtn');
    await table.add('black_tea_leaf', 'hot_water');
    table.functions.mergeSelected = () => never<MergeResult>();
    await table.tap('MergeButton');
    endFirst();
    await table.game.run(0.1);
    expect([table.sees('InputBlocker'), table.layer.isPresentationActive()]).toEqual([true, true]);
  });

  it('stays up for a merge that began before the dialog of an earlier one had gone', async () => {
    await start();
    await table.add('water', 'fire');
    await table.tap('MergeButton', EFFECT_SECONDS);
    table.layer.releasePresentation();
    table.selection.replace(['black_tea_leaf', 'hot_water']);
    table.functions.mergeSelected = () => never<MergeResult>();
    table.layer.requestMerge();
    await table.tap('sureBtn');
    expect([table.sees('InputBlocker'), table.layer.isPresentationActive()]).toEqual([true, true]);
  });
});

it('keeps the bar dark from the unveiling to the dialog', async () => {
  await start();
  await table.add('water', 'fire');
  await table.tap('MergeButton', 3.2);
  const shades: number[] = [];
  for (let frame = 0; frame < 180; frame++) {
    shades.push((table.game.query('Shade') ?? table.game.query('mergeSuccessDialog/Mask'))?.opacity ?? 0);
    await table.game.run(1 / 60);
  }
  expect(shades).toEqual([...shades].sort((a, b) => a - b));
  expect(shades.at(-1)).toBe(178);
});

it('is over with the board, in the middle of a merge', async () => {
  await start();
  const before = table.game.counts();
  await table.add('water', 'fire');
  await table.tap('MergeButton', 1);
  const heard = [...table.heard];
  const board: GameNode = table.board;
  board.destroy();
  await table.game.run(6);
  expect(table.heard).toEqual(heard);
  expect(table.game.counts()).toMatchObject({ timers: before.timers, tweens: 0 });
});
