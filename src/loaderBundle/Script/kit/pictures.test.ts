import { Scene } from '@engine';
import { startHeadless } from '@engine/testing';
import { expect, test } from 'vitest';
import { card, loadKitPictures, setCardTone } from '.';

test('a card that changed its tone before the pictures came shows the last one', async () => {
  const game = startHeadless();
  const ground = card(new Scene('bar'), { name: 'card' });
  setCardTone(ground, 'dish');
  expect(ground.spriteFrame).toBeNull();
  await loadKitPictures();
  expect(ground.spriteFrame?.name).toBe('card-dish');
  game.dispose();
});
