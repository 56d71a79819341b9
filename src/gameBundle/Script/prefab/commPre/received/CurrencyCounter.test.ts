import { afterEach, beforeEach, expect, it } from 'vitest';
import { endGame } from '../../../scene/testing/endGame';
import { type RunningMainScene, startMainScene } from '../../../scene/testing/startMainScene';
import { currencyItem, requestRewardDialog } from '../requestRewardDialog';

let scene: RunningMainScene;

beforeEach(async () => {
  scene = await startMainScene({ currencies: { soft_currency: 100 } });
  scene.game.tapAt(0, 0);
});
afterEach(() => endGame(scene.game));

const coins = () => Number(scene.game.textOf('CoinItem'));
const change = (amount: number) => {
  const { data } = scene.world;
  if (amount > 0) data.addCurrency('soft_currency', amount);
  else data.consumeCurrency('soft_currency', -amount);
};

it('keeps its number until the first coins land, and reaches the new one with the last', async () => {
  change(70);
  await scene.game.run(0.4);
  expect(coins()).toBe(100);
  const seen = new Set<number>();
  for (let i = 0; i < 30; i++) {
    await scene.game.run(0.03);
    seen.add(coins());
  }
  expect([...seen]).toEqual([100, 110, 120, 130, 140, 150, 160, 170]);
});

it('writes a large balance out while it grows', async () => {
  change(24_210);
  await scene.game.run(3);
  const label = () => scene.game.textOf('CoinItem');
  expect(label()).toBe('2.4万');
  change(70);
  await scene.game.run(0.4);
  expect(label()).toBe('24310');
  await scene.game.run(0.9);
  expect(label()).toBe('24380');
  await scene.game.run(1);
  expect(label()).toBe('2.4万');
});

it('waits for the dialog that shows what was earned', async () => {
  change(50);
  requestRewardDialog({ items: [currencyItem('soft_currency', 50)] });
  await scene.game.run(2);
  expect(coins()).toBe(100);
  scene.game.tap('getItemDialog/panel');
  await scene.game.run(1.5);
  expect(coins()).toBe(150);
});

it('shows at once what is spent, also while coins are on their way', async () => {
  change(50);
  await scene.game.run(0.2);
  change(-30);
  expect(coins()).toBe(70);
  change(-120);
  expect(coins()).toBe(0);
  await scene.game.run(1);
  expect(coins()).toBe(0);
});

it.each<[string, () => unknown]>([
  ['more is earned', () => change(5)],
  [
    'the street opens and closes',
    async () => {
      const board = scene.game.find('battleMain');
      board.active = false;
      change(7);
      await scene.game.run(0.1);
      board.active = true;
    },
  ],
  [
    'the app is hidden',
    () => {
      scene.game.hide();
      scene.game.show();
    },
  ],
  ['the game starts again', () => scene.restart()],
])('ends at the true balance when %s while coins fly', async (_, happen) => {
  change(50);
  await scene.game.run(0.5);
  await happen();
  await scene.game.run(1.5);
  expect(coins()).toBe(scene.world.data.getCurrency('soft_currency'));
});
