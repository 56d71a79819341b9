/*
 * Runs the merge effect on a simulated table and checks its timing, its clean-up after a skip and
 * its recovery from a failed download. Sounds serve as time marks: the fake playSfx notes when
 * each was asked for, in seconds since the effect was ready. The expected moments are sums of the
 * single steps of the show.
 */
import { engine, FlipBookData, GameNode, LostFile, Sprite, SpriteFrame } from '@engine';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import mergeEffect from '../../../../prefab/battle/MergeEffect';
import { MergeEffect } from './MergeEffect';
import type { MergeMaterialSource } from './MergeMaterialSource';
import { HIT_SECONDS, MergeTable, SMOKE_SECONDS } from './testing/MergeTable';

let table: MergeTable;
let effect: MergeEffect;
let sounds: { soundId: string; at: number }[];
let start: number;

const now = () => engine.clock.nowMs() / 1000;
const playSfx = (soundId: string) => void sounds.push({ soundId, at: now() - start });

beforeEach(async () => {
  table = await MergeTable.start();
  effect = table.board.addChild(mergeEffect.instantiate()).getComponent(MergeEffect)!;
  // Lets the effect load its pictures before the time is taken.
  await table.game.run(0.1);
  sounds = [];
  start = now();
});

afterEach(() => table.leave());

function source(x: number): MergeMaterialSource {
  const sourceNode = table.board.addChild(new GameNode('slot', { x, y: 700, width: 100, height: 100 }));
  const spriteFrame = new SpriteFrame('icon', { size: [100, 100] });
  sourceNode.addComponent(Sprite, { spriteFrame });
  return { sourceNode, spriteFrame, sourceWorldPosition: sourceNode.worldPosition() };
}

const FLY = 0.34;
const HOPS = 0.54 + 0.46 + 0.38 + 0.3;
const RISE = 0.28 + 0.38;

// Four materials start 0.045 seconds apart, so the last is 0.135 late; then come 1.68 seconds of
// hops and the longer of smoke and rise. Without materials the gathering has a fixed time.
it.each([
  ['four materials', 4, FLY + 3 * 0.045 + HOPS + Math.max(SMOKE_SECONDS, RISE)],
  ['none', 0, 1.1],
])('unveils the drink in time, with %s, also when the clock is set back', async (_, count, gatherAt) => {
  const materialSources = Array.from({ length: count }, (_, i) => source(i * 100));
  let end = 0;
  void effect.play({ resultId: 'hot_water', materialSources, playSfx }).then(() => {
    end = now() - start;
  });
  await table.game.run(0.5);
  // Turns the device's time back in the middle of the show, which would stall or stretch any step
  // measured by it.
  table.game.setDeviceTime(0);
  await table.game.run(5.5);
  const showAt = gatherAt + 0.65;
  expect(sounds.map(({ soundId }) => soundId)).toEqual(['music/gather', 'music/show']);
  // Each step begins with the frame after the one before it.
  const late = sounds
    .map(({ at }, i) => at - [gatherAt, showAt][i]!)
    .concat(end - (showAt + HIT_SECONDS + 0.37 + 0.15));
  for (const seconds of late) expect(seconds).toBeGreaterThan(-0.01);
  // Each step may begin a frame late and the delays add up, hence more room above than below.
  for (const seconds of late) expect(seconds).toBeLessThan(0.25);
});

it('leaves nothing behind when it is skipped, at any moment', async () => {
  // Counted before the two sources exist, which is why two more nodes are expected below.
  const before = table.game.counts();
  const materialSources = [source(-200), source(200)];
  // Moments spread over the show, each later than the 220 milliseconds in which a skip is refused.
  for (const seconds of [0.3, 1.2, 2.6, 3.2, 3.8]) {
    const playing = effect.play({ resultId: 'hot_water', materialSources, playSfx });
    // A second call during a show returns at once and leaves the first one running.
    await effect.play({ resultId: 'black_tea', materialSources, playSfx });
    await table.game.run(seconds);
    expect([materialSources[0]!.sourceNode.active, effect.skip(), effect.skip()]).toEqual([false, true, false]);
    // The effect counts as playing until this settles; the next round could not start before.
    await playing;
    expect([effect.node.active, effect.node.childrenCount, materialSources[0]!.sourceNode.active]).toEqual([
      false,
      1,
      true,
    ]);
    await table.game.run(0.1);
    expect(table.game.counts()).toMatchObject({ timers: before.timers, tweens: 0, nodes: before.nodes + 2 });
  }
});

it('has its fire once the network is back', async () => {
  // Only this timer is faked, so that the wait before the retry can be jumped over.
  vi.useFakeTimers({ toFake: ['setTimeout'] });
  // The effect from the set-up has loaded its fire already, so a new one has to load it through
  // the failing source.
  effect.node.destroy();
  await table.game.run(0.1);
  const load = vi.fn().mockRejectedValueOnce(new LostFile('offline')).mockResolvedValue(new FlipBookData('fire', {}));
  table.game.addAsset('gameBundle', 'effects/fire', 'flipBook', load);
  effect = table.board.addChild(mergeEffect.instantiate()).getComponent(MergeEffect)!;
  await table.game.run(0.1);
  // The pictures load independently: the hit is there although the fire is not.
  expect([effect.fireSpine.data, effect.hitSpineData]).toEqual([null, expect.any(FlipBookData)]);
  await vi.advanceTimersByTimeAsync(10_000);
  vi.useRealTimers();
  expect(effect.fireSpine.data?.name).toBe('fire');
});
