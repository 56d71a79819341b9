import { afterAll, expect, it } from 'vitest';
import { BrowserGame, closeBrowser } from './BrowserGame.ts';

/** What the sound library leaves on the page. */
interface Library {
  Howler: { _howls: { playing(): boolean; state(): string }[] };
}

const SOON = { timeout: 15_000 };

afterAll(closeBrowser);

it('plays loops, drops short sounds before the first touch, and never starts what was stopped while loading', async () => {
  const game = await BrowserGame.openScene('typing');
  const play = (clip: string, loop: boolean) =>
    game.page.evaluate(
      ([path, isLoop]) =>
        window.__game.host.audio.play(isLoop ? 'bgm' : 'ui', path, { loop: isLoop, volumeScale: 0.4 }),
      [clip, loop] as const,
    );
  /** State of each clip in the order of loading. */
  const clips = () =>
    game.page.evaluate(() =>
      (window as unknown as Library).Howler._howls.map((clip) => (clip.playing() ? 'playing' : clip.state())),
    );

  expect(await play('music/click', false)).toBeNull();
  expect(await play('music/bgm', true)).toMatchObject({ channel: 'bgm', clipId: 'music/bgm' });
  await expect.poll(clips, SOON).toEqual(['playing']);
  await game.page.evaluate(() => window.__game.host.audio.stopChannel('bgm'));
  expect(await clips()).toEqual(['loaded']);

  await game.tap('heard');
  expect(await play('music/click', false)).not.toBeNull();
  const ambient = await play('music/ambient_bar', true);
  await game.page.evaluate((id) => window.__game.host.audio.stop(id), ambient!.playbackId);
  await expect.poll(clips, SOON).toEqual(['loaded', 'loaded', 'loaded']);
  await game.close();
});
