import { startHeadless } from '@engine/testing';
import { expect, it, onTestFinished } from 'vitest';
import { TapTapService } from '../../../../../tests/hosts/phones';
import { connectPlatformAchievements } from '../../service/journal/connectPlatformAchievements';
import { FixtureWorld } from '../../service/testing/FixtureWorld';
import { AndroidPlatform } from './AndroidPlatform';

it("brings the journal's milestones to the store, again after a refusal and never twice", async () => {
  const game = startHeadless();
  const { app } = new TapTapService().newPhone().pickUp();
  const world = await FixtureWorld.create();
  const channel = new AndroidPlatform();
  onTestFinished(() => {
    channel.dispose();
    game.dispose();
  });
  channel.agreePrivacy();
  channel.init();
  await channel.login();
  connectPlatformAchievements(channel);
  await game.settle();

  const stepsAfter = async (elementId: string) => {
    world.data.discoveryModel.markDiscovered(elementId);
    world.data.saveDiscovery();
    await game.settle();
    return app.achievements.get('achDiscover150') ?? 0;
  };
  app.answers.usually = () => 'refused';
  expect(await stepsAfter('milk_tea')).toBe(0);
  app.answers.usually = () => 'twice';
  expect([await stepsAfter('black_tea'), await stepsAfter('black_tea')]).toEqual([2, 2]);
});
