import { type HeadlessGame, startHeadless } from '@engine/testing';
import { PlatformManager } from '@loader/channel/PlatformManager';
import { TestPlatform } from '@loader/channel/testing/TestPlatform';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { AdvertPlayer, type AdvertRequest } from './AdvertPlayer';

type Answer = (isWatched: unknown) => void;

let game: HeadlessGame;
beforeEach(() => {
  game = startHeadless();
});
afterEach(() => game.dispose());

function dialogOn(channel: (answer: Answer) => void) {
  const watchAd = (_placementId: string, answer: Answer) => channel(answer);
  PlatformManager.instance.setPlatform(Object.assign(new TestPlatform(undefined, 'player'), { watchAd }));
  const dialog = { isValid: true };
  const adverts = new AdvertPlayer(dialog);
  const heard: string[] = [];
  const watch = (more: Partial<AdvertRequest> = {}) =>
    adverts.watch({
      placementId: 'p',
      onWatched: () => heard.push('paid'),
      onFailed: () => heard.push('failed'),
      ...more,
    });
  return { dialog, heard, watch };
}

it.each<[string, (answer: Answer) => void, string]>([
  ['at once', (answer) => answer(true), 'paid'],
  ['twice', (answer) => [true, true, false].forEach(answer), 'paid'],
  ['no and then yes', (answer) => [false, true].forEach(answer), 'failed'],
  ['with a text', (answer) => answer('true'), 'failed'],
  ['by throwing', () => JSON.parse('{'), 'failed'],
])('hears one answer of a channel that answers %s, and can play the next advert', (_, channel, outcome) => {
  const { heard, watch } = dialogOn(channel);
  expect([watch(), watch()]).toEqual([true, true]);
  expect(heard).toEqual([outcome, outcome]);
});

it('plays one at a time and none beyond the quota; an old answer does not end the next advert', () => {
  const answers: Answer[] = [];
  const { heard, watch } = dialogOn((answer) => answers.push(answer));
  expect([watch({ mayPlay: () => false }), watch(), watch()]).toEqual([false, true, false]);
  answers[0]!(true);
  watch();
  answers[0]!(true);
  expect([watch(), heard]).toEqual([false, ['paid']]);
});

it.each([
  [false, []],
  [true, ['paid']],
])('with paysWhenGone %s, an answer after the dialog has gone gives %j', (paysWhenGone, outcome) => {
  const answers: Answer[] = [];
  const { dialog, heard, watch } = dialogOn((answer) => answers.push(answer));
  watch({ paysWhenGone });
  dialog.isValid = false;
  answers[0]!(true);
  expect(heard).toEqual(outcome);
});
