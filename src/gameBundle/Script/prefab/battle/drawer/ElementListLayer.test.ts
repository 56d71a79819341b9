import { elementRow, firstDrinkTables } from '@loader/service/testing/fixtureTables';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { withIcons } from '../../../scene/testing/assets';
import { completingRules, DrawerPlayer } from './testing/DrawerPlayer';

/** Seconds from one tap to the next. */
const QUICK = 0.2;
const ORDINARY = 0.8;
const LONG = 2;

let player: DrawerPlayer;
afterEach(() => player.leave());

const discovered = ['hot_water', 'black_tea_leaf', 'black_tea'];
const slots = () => player.board.getSelectedInputIds();
const names = () => Object.keys(player.firstRow()).sort((a, b) => player.firstRow()[a]! - player.firstRow()[b]!);

/** Taps a place of the first row, whatever lies there now. */
async function tapAt(x: number, seconds: number): Promise<void> {
  player.game.tapAt(x, -203);
  await player.wait(seconds);
}

describe('while the cup holds something, a card in sight', () => {
  const OLD = ['红茶', '红茶叶', '火', '热水', '冰'];
  const NEW = ['热水', '红茶', '红茶叶', '火', '冰'];

  const emptyCup = () => {
    player.board.clearSelected();
    player.board.requestRefresh();
  };
  const discover = (elementId: string) => {
    player.world.data.discoveryModel.markDiscovered(elementId);
    player.renew(elementId);
  };
  /** Down the list by so many units, or back. */
  const scroll = async (way: number) => {
    const { game } = player;
    game.touchStart(0, -500);
    for (const part of [0.5, 1]) game.touchMove(0, -500 + part * way);
    await player.wait(0.2);
    game.touchEnd(0, -500 + way);
    await player.wait();
  };

  beforeEach(async () => {
    // Enough for a list that can be scrolled.
    const herbs = Array.from({ length: 60 }, (_, index) => elementRow(`herb_${index}`, `香草${index}`, 'ingredient'));
    player = await DrawerPlayer.start({ discovered, tables: { elements: [...firstDrinkTables.elements!, ...herbs] } });
    expect(names()).toEqual(OLD);
  });

  it.each([QUICK, ORDINARY])('meets the thumb that was aimed at it, %f s after the last tap', async (pace) => {
    player.renew('hot_water', 1);
    await player.wait();
    expect(names()).toEqual(NEW);
    const places = player.firstRow();
    for (const name of ['热水', '火', '红茶']) await tapAt(places[name]!, pace);
    expect(slots()).toEqual(['hot_water', 'fire', 'black_tea']);
    await player.wait(LONG);
    expect(names()).toEqual(NEW);
  });

  it.each<[string, () => unknown]>([
    ['another one is new', () => player.renew('hot_water')],
    ['one is bought', () => discover('milk')],
    [
      'it is used for the first time',
      () => {
        player.world.data.playerStateModel.recordElementUsed('black_tea');
        player.world.data.savePlayerState();
      },
    ],
  ])('keeps its place when %s, until the cup is empty', async (_, happen) => {
    await player.tap(player.card('fire'));
    happen();
    await player.wait(LONG);
    expect(names()).toEqual(OLD);
    emptyCup();
    await player.wait(LONG);
    expect(names()).not.toEqual(OLD);
  });

  it('takes up the order when the list is scrolled, not when a thumb only slips, and with another tab', async () => {
    await player.tap(player.card('fire'));
    player.renew('hot_water');
    await player.wait();
    for (const way of [40, -40]) await scroll(way);
    expect(names()).toEqual(OLD);
    for (const way of [300, -300]) await scroll(way);
    expect(names()).toEqual(NEW);

    player.renew('ice');
    await player.wait();
    expect(names()).toEqual(NEW);
    await player.tap('CategoryTab_method');
    await player.tap('AllButton');
    expect(names()[0]).toBe('冰');
  });

  it('makes room for new ones further down, where whoever scrolls there finds them', async () => {
    await player.tap(player.card('fire'));
    discover('herb_59');
    await player.wait();
    const isInSight = () => player.drawer.isElementTargetReady('herb_59');
    expect(isInSight()).toBe(false);
    await scroll(400);
    expect(isInSight()).toBe(true);
    await scroll(-400);
    expect(names()[0]).toBe('香草59');
  });

  it('waits for a thumb that has just emptied the cup, and for a finger that rests on it', async () => {
    await player.tap(player.card('fire'));
    player.renew('hot_water');
    await player.wait();
    const places = player.firstRow();
    emptyCup();
    await player.wait(ORDINARY);
    player.game.touchStart(places.冰!, -203);
    await player.wait(0.3);
    player.game.touchEnd(places.冰!, -203);
    expect(slots()).toEqual(['ice']);
    await player.wait(LONG);
    expect(names()).toEqual(OLD);
  });
});

it('does not move away under a finger when the order changes', async () => {
  player = await DrawerPlayer.start({ discovered });
  const { 火: x } = player.firstRow();
  player.game.touchStart(x!, -203);
  player.renew('hot_water');
  await player.wait(0.1);
  player.game.touchEnd(x!, -203);
  expect(slots()).toEqual(['fire']);
});

describe('among the recommendations, a card that does not fit the cup', () => {
  let places: Record<string, number>;

  beforeEach(async () => {
    const owned = [...discovered, 'milk'];
    player = await DrawerPlayer.start({ discovered: owned, tables: { recommendation_rules: completingRules } });
    await player.tap('RecommendButton');
    places = player.firstRow();
    expect(names()).toEqual(['牛奶', '红茶', '冰']);
  });

  it('goes when nobody has tapped it, and leaves the others where they are', async () => {
    await tapAt(places.冰!, LONG);
    expect(player.firstRow()).toEqual({ 红茶: places.红茶 });
    player.board.clearSelected();
    player.board.requestRefresh();
    await player.wait(LONG);
    expect(player.firstRow()).toEqual(places);
  });

  it.each([QUICK, ORDINARY, 1])('is still there for the thumb that was aimed at it, after %f s', async (pace) => {
    await tapAt(places.冰!, pace);
    await tapAt(places.牛奶!, pace);
    expect(slots()).toEqual(['ice', 'milk']);
  });

  it('stays under a finger, whatever the board shows meanwhile', async () => {
    await tapAt(places.冰!, 1);
    player.game.touchStart(places.牛奶!, -203);
    await player.wait(0.2);
    player.board.requestRefresh();
    await player.wait(0.1);
    player.game.touchEnd(places.牛奶!, -203);
    expect(slots()).toEqual(['ice', 'milk']);
  });
});

describe('after a merge', () => {
  beforeEach(async () => {
    player = await DrawerPlayer.startOnWholeBoard({ tables: withIcons, discovered: ['black_tea_leaf'] });
  });

  it('the cards lie under the dialog of the drink as the next one will find them', async () => {
    const before = names();
    await player.mix('水', '火');
    await player.waitFor('mergeSuccessDialog');
    await player.wait();
    const underDialog = names();
    expect([before.includes('热水'), underDialog[0]]).toEqual([false, '热水']);
    await player.tap('mergeSuccessDialog/Panel/sureBtn', LONG);
    expect(names()).toEqual(underDialog);
  });

  it.each([
    { button: 'AdjustButton', isCaughtUp: false },
    { button: 'ClearButton', isCaughtUp: true },
  ])('that failed, the next thumb after $button finds its card', async ({ button, isCaughtUp }) => {
    player.renew('ice', 1);
    await player.wait();
    const before = names();
    await player.mix('冰', '火');
    await player.waitFor('mergeFailureResultDialog');
    await player.tap(button, ORDINARY);
    expect(names()).toEqual(before);
    await player.wait(LONG);
    expect(names()[0] !== before[0]).toBe(isCaughtUp);
  });
});
