import { expect, it, vi } from 'vitest';
import type { GraphicsCard } from '../render/GraphicsCard';
import { watchCard } from './watchCard';

const FRAME = 1 / 60;

/** A card whose graphics process can die without a word, and a game that is played on it. */
function play() {
  const card = {
    isDead: false,
    isLost: false,
    ask: vi.fn(() => {
      card.isLost = card.isDead;
    }),
  };
  const giveUp = vi.fn();
  const follow = watchCard(card as unknown as GraphicsCard, giveUp);
  const run = (seconds: number) => {
    for (let time = 0; time < seconds; time += FRAME) follow(FRAME);
  };
  return { card, giveUp, follow, run };
}

it.each([
  ['at the start', 0, FRAME],
  ['while the player looks, and is started again', 60, 0.2],
  ['while nobody looks', 60, 600],
])('a graphics process that dies without a word %s is noticed', (_, before, pause) => {
  const { card, giveUp, follow, run } = play();
  run(before);
  card.isDead = true;
  follow(pause);
  run(8);
  expect(giveUp).toHaveBeenCalledTimes(1);
});

it('a card that answers is kept, and is not asked while frames come as usual', () => {
  const { card, giveUp, follow, run } = play();
  for (const pause of [0.2, 3, 3600]) {
    run(2);
    card.ask.mockClear();
    run(60);
    expect(card.ask).not.toHaveBeenCalled();
    follow(pause);
  }
  run(10);
  expect(giveUp).not.toHaveBeenCalled();
});
