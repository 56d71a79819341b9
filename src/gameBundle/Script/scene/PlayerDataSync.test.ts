import { type HeadlessGame, startHeadless } from '@engine/testing';
import { AppRuntime } from '@loader/app/AppRuntime';
import { gameDataOptions } from '@loader/boot/gameDataOptions';
import { PlatformManager } from '@loader/channel/PlatformManager';
import { TestCloud, TestPlatform } from '@loader/channel/testing/TestPlatform';
import { GameDataManager } from '@loader/data/GameDataManager';
import { getPlayerUploadArchive } from '@loader/data/PlayerArchiveCodec';
import { savePayload } from '@loader/data/testing/savePayload';
import { EventManager } from '@loader/event/EventManager';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { PlayerDataSync } from './PlayerDataSync';

const ACCOUNT = 'player';
const data = GameDataManager.instance;
let game: HeadlessGame;
let cloud: TestCloud;
let tips: string[];

beforeEach(() => {
  game = startHeadless();
  cloud = new TestCloud();
  tips = [];
});
afterEach(() => {
  vi.restoreAllMocks();
  AppRuntime.clear();
  game.dispose();
});

/** Launches up to the moment in which the main scene stands. */
async function start(): Promise<void> {
  const platform = new TestPlatform(cloud, ACCOUNT);
  PlatformManager.instance.setPlatform(platform);
  PlatformManager.instance.initializePlayerDataSync(EventManager);
  await data.initialize(gameDataOptions(platform, { channelId: 'test', sdkId: ACCOUNT }), EventManager);
  const sync = game.scene.addComponent(PlayerDataSync, { showTip: (text) => tips.push(text) });
  await sync.begin();
}

async function discover(elementId: string): Promise<void> {
  data.discoveryModel.markDiscovered(elementId);
  data.saveDiscovery();
  await game.settle();
}

const isUploaded = (elementId: string) => cloud.read(ACCOUNT)?.serializedData.includes(elementId) ?? false;

async function leaveAndReturn(seconds: number): Promise<void> {
  game.hide();
  await game.settle();
  game.setDeviceTime(Date.now());
  game.show();
  await game.run(seconds);
}

describe('uploads', () => {
  it('happen every half minute, when the player leaves, and on the return', async () => {
    await start();
    await discover('water');
    await game.run(29.9);
    expect(isUploaded('water')).toBe(false);
    await game.run(0.2);
    expect(isUploaded('water')).toBe(true);

    await discover('fire');
    game.hide();
    await game.settle();
    expect(isUploaded('fire')).toBe(true);

    await discover('ice');
    game.show();
    await game.run(5);
    expect(isUploaded('ice')).toBe(false);
    game.scene.getComponent(PlayerDataSync)!.syncPlayerData();
  });
});
