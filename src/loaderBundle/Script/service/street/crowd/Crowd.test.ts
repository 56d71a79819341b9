import { startHeadless } from '@engine/testing';
import { beforeEach, expect, it } from 'vitest';
import { streetRecord } from '../testing/buildStreet';
import { startStreet } from '../testing/startStreet';
import { CAFE, DISABLED_SHOP, WINE_BAR } from '../testing/streetTables';
import { Crowd, type WalkingArea } from './Crowd';
import { getFoodStreetLevelRatio } from './levelRatio';
import { NPC_ROLE_PROFILES } from './roleProfiles';
import { getPositionSeparationScore } from './spacing';

const WALKERS = NPC_ROLE_PROFILES.filter(({ canMove }) => canMove);

function square(left: number, side: number, minNpcCount: number, maxNpcCount = minNpcCount): WalkingArea {
  const right = left + side;
  const areaPoints = [
    { x: left, y: 0 },
    { x: right, y: 0 },
    { x: right, y: side },
    { x: left, y: side },
  ];
  return { areaPoints, minNpcCount, maxNpcCount };
}

function fill(crowd: Crowd): Crowd {
  while (crowd.nextArrivalDelay() !== null) crowd.admit()!.state = 'waiting';
  return crowd;
}

beforeEach(() => void startHeadless());

it('counts enabled shops, each up to its highest level', async () => {
  const { config } = await startStreet();
  const record = streetRecord({ [CAFE]: { level: 1 }, [WINE_BAR]: { level: 9 }, [DISABLED_SHOP]: { level: 4 } });
  expect(getFoodStreetLevelRatio(record, config.foodStreetConfigRepo)).toBe((1 + 2) / (5 + 5 + 2));
});

it.each([
  { ratio: 0, max: 5, count: 2 },
  { ratio: 0.5, max: 5, count: 4 },
  { ratio: 1, max: 40, count: 28 },
])('lets $count in at a ratio of $ratio with 2 to $max, all apart', ({ ratio, max, count }) => {
  const crowd = new Crowd([square(0, 900, 2, max)]);
  crowd.refreshNpcTargetCount(ratio);
  const places = fill(crowd).npcRuntimes.map(({ current }) => current.position);
  expect(places).toHaveLength(count);
  for (const [index, place] of places.entries()) {
    expect(getPositionSeparationScore(place, places.slice(0, index))).toBeGreaterThanOrEqual(1);
  }
});

it('sends nobody a second time while others have not come, however long some stay', () => {
  const crowd = fill(new Crowd([square(0, 900, 8)]));
  for (let arrivals = 0; arrivals < 60; arrivals++) {
    crowd.remove(crowd.npcRuntimes.filter(({ profile }) => profile.canMove).at(-1)!);
    expect(new Set(fill(crowd).npcRuntimes.map(({ profile }) => profile)).size).toBe(8);
  }
});

it('fills in a rush once, and afterwards the faster the more are missing', () => {
  const crowd = new Crowd([square(0, 900, 10)]);
  expect(crowd.nextArrivalDelay()).toBeLessThan(0.09);
  const [first, second, third] = fill(crowd).npcRuntimes;
  crowd.remove(first!);
  expect(crowd.nextArrivalDelay()).toBeGreaterThanOrEqual(0.6);
  crowd.remove(second!);
  crowd.remove(third!);
  expect(crowd.nextArrivalDelay()).toSatisfy((seconds) => seconds >= 0.2 && seconds < 0.4);
});

it.each([
  { areas: [1, 1, 1], walking: 2 },
  { areas: [10], walking: 5 },
  { areas: [4, 12], walking: 8, inFirstArea: 3 },
])('lets $walking walk at once in areas of $areas', ({ areas, walking, inFirstArea }) => {
  const crowd = fill(
    new Crowd(
      areas.map((count, index) => square(1000 * index, 900, count)),
      WALKERS,
    ),
  );
  const fromTheLeft = [...crowd.npcRuntimes].sort((a, b) => a.current.position.x - b.current.position.x);
  const walkers = fromTheLeft.filter(
    (runtime) => crowd.hasNpcMoveCapacity(runtime) && crowd.prepareTransition(runtime),
  );
  expect(walkers).toHaveLength(walking);
  if (inFirstArea) expect(walkers.filter(({ current }) => current.position.x < 900)).toHaveLength(inFirstArea);
});

it('lets those stand who find no room to walk, and nobody in where there is none to stand', () => {
  const crowd = new Crowd([square(0, 30, 2)]);
  expect(crowd.admit()?.profile.canMove).toBe(false);
  expect(crowd.admit()).toBeNull();
});

it('finds another step when somebody has come to stand on the planned one', () => {
  const crowd = fill(new Crowd([square(0, 900, 2)], WALKERS));
  const [walker, other] = crowd.npcRuntimes;
  const planned = walker!.routeSteps[0]!;
  other!.current = planned;
  expect(crowd.prepareTransition(walker!)?.position).toSatisfy((step) => step && step.x !== planned.position.x);
});
