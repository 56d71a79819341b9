import { type GameNode, LostFile, SpriteAtlas, SpriteFrame } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { AppRuntime } from '@loader/app/AppRuntime';
import { drawings } from '@loader/kit';
import { Crowd } from '@loader/service/street/crowd/Crowd';
import { NPC_ROLE_PROFILES } from '@loader/service/street/crowd/roleProfiles';
import { isPointAvailable } from '@loader/service/street/crowd/spacing';
import { buildStreet } from '@loader/service/street/testing/buildStreet';
import { CAFE, MILK_TEA, WINE_BAR } from '@loader/service/street/testing/streetTables';
import { afterEach, expect, it, vi } from 'vitest';
import { walkingAreas } from '../../../../prefab/foodStreet/parts/streetOutlines';
import { enterStreet, startBarWithStreet, visitStreet } from '../testing/visitStreet';
import { FoodStreetNpc } from './FoodStreetNpc';
import { FoodStreetNpcArea } from './FoodStreetNpcArea';

const FULLY_GROWN = { [CAFE]: { level: 5 }, [MILK_TEA]: { level: 5 }, [WINE_BAR]: { level: 2 } };
/** On a screen of 1920, which hides the quay and the path down to it. */
const CROWD = { empty: 7, full: 19 };

let game: HeadlessGame;

afterEach(() => {
  AppRuntime.clear();
  game.dispose();
});

const figures = () => game.find('npcNode').children.filter(({ active }) => active);
const bubbles = () => game.find('speechNode').children.filter((speech) => speech.children[0]!.active);

it.each(NPC_ROLE_PROFILES.filter(({ canMove }) => canMove))(
  '$spriteFrameName finds a route that suits it',
  (profile) => {
    game = startHeadless();
    walkingAreas(game.scene);
    const areas = game.scene.getComponentsInChildren(FoodStreetNpcArea).map((area) => area.seenFrom(game.scene));
    const crowd = new Crowd(areas, [profile]);
    let runtime = crowd.admit();
    for (let tries = 1; !runtime && tries < 20; tries++) runtime = crowd.admit();

    const { current, routeSteps, areaInfo } = runtime!;
    expect(routeSteps.length).toSatisfy((count) => count >= 4 && count <= 8);
    const looks = profile.nativeDirection;
    let from = current.position;
    for (const { position, horizontallyFlipped } of routeSteps) {
      const [x, y] = [(position.x - from.x) * (horizontallyFlipped ? -1 : 1), position.y - from.y];
      const cosine = (x * looks.x + y * looks.y) / Math.hypot(x, y) / Math.hypot(looks.x, looks.y);
      expect(Math.hypot(x, y)).toSatisfy((length) => length >= 35 && length < 65);
      expect(cosine).toBeGreaterThanOrEqual(Math.cos((profile.maxDirectionOffset * Math.PI) / 180));
      expect(isPointAvailable(position, areaInfo.areaPoints)).toBe(true);
      from = position;
    }
  },
);

it('grows with the shops, and sends nobody home when they shrink', async () => {
  ({ game } = await visitStreet());
  await game.run(2);
  expect(figures()).toHaveLength(CROWD.empty);
  buildStreet(FULLY_GROWN);
  await game.run(8);
  expect(figures()).toHaveLength(CROWD.full);
  buildStreet({});
  await game.run(1);
  expect(figures()).toHaveLength(CROWD.full);
});

it('comes once the network is back', async () => {
  ({ game } = await startBarWithStreet());
  const pictures = NPC_ROLE_PROFILES.map(({ spriteFrameName: name }) => new SpriteFrame(name, { size: [100, 100] }));
  const atlas = new SpriteAtlas('crowd', new Map(pictures.map((picture) => [picture.name, picture])));
  let isOnline = false;
  const load = async () => (isOnline ? atlas : Promise.reject(new LostFile('offline')));
  game.addAsset('gameBundle', drawings.street('crowd').path, 'atlas', load);
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  await enterStreet(game);
  await game.run(2);
  expect(figures()).toEqual([]);
  isOnline = true;
  await vi.advanceTimersByTimeAsync(10_000);
  vi.useRealTimers();
  await game.run(2);
  expect(figures()).toHaveLength(CROWD.empty);
});

it('comes and goes for ten minutes on the same nodes, and leaves nothing behind', async () => {
  ({ game } = await startBarWithStreet(FULLY_GROWN));
  const visit = async (meanwhile: () => Promise<void>) => {
    await enterStreet(game);
    await meanwhile();
    game.tap('backBtn');
    await game.run(1);
    return game.counts();
  };
  // The first visit loads what the game keeps for good, and ends with a tip on what the shops have unlocked.
  await visit(() => game.run(1));
  const before = await visit(() => game.run(3));
  const after = await visit(async () => {
    await game.run(8);
    const filled = game.counts();
    const visits = new Map<GameNode, number>();
    const everybody = game.find('npcNode').children;
    let present = figures();
    for (let step = 0; step < 6000; step++) {
      game.step(0.1);
      const now = everybody.filter(({ active }) => active);
      for (const figure of now) if (!present.includes(figure)) visits.set(figure, (visits.get(figure) ?? 0) + 1);
      present = now;
      if (step % 20 > 0) continue;
      expect(bubbles().length).toBeLessThanOrEqual(2);
      // Each figure has one timer at most.
      expect(game.counts().timers).toBeLessThanOrEqual(filled.timers + CROWD.full);
    }
    expect(game.counts().nodes).toBe(filled.nodes);
    expect(visits.size).toBe(CROWD.full);
    expect(Math.min(...visits.values())).toBeGreaterThan(2);
  });
  expect(after).toEqual(before);
  expect(game.logs.filter(({ text }) => text.includes('FoodStreetNpcLayer'))).toEqual([]);
});

it('chatters by itself, also when the clock is set back', async () => {
  ({ game } = await visitStreet());
  await game.run(2);
  expect(game.textOf('speechNode')).toBe('今天喝点什么好呢？');
  game.setDeviceTime(0);
  let mostBubbles = 0;
  await game.run(120);
  for (let second = 0; second < 10; second++) {
    await game.run(1);
    mostBubbles = Math.max(mostBubbles, bubbles().length);
  }
  expect(mostBubbles).toBeGreaterThan(0);
});

it('gives a tap to the figure in front, which hops and answers', async () => {
  ({ game } = await visitStreet());
  const [behind, inFront] = figures() as [GameNode, GameNode];
  // Their timers rest: setting off would end the hop.
  for (const figure of [behind, inFront]) figure.getComponent(FoodStreetNpc)!.enabled = false;
  // An open stretch of the fountain square.
  behind.setPosition(-300, 40).zIndex = -40;
  inFront.setPosition(-300, 30).zIndex = -30;
  game.tapAt(-300, 35);
  await game.run(0.2);
  const speech = bubbles().at(-1)!;
  expect(game.textOf(speech)).toBe('哎呀，被发现啦~');
  expect(speech.getChildByName('NpcPokeHeart')).not.toBeNull();
  expect(game.sounds.at(-1)?.clip).toBe('music/cup_poke');
  expect(inFront.children[0]!.y).toBeGreaterThan(10);
  expect(behind.children[0]!.y).toBeLessThan(10);
  await game.run(0.5);
  expect(game.query('NpcPokeHeart')).toBeNull();
});
