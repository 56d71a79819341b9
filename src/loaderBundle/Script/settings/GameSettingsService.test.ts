import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { AppRuntime } from '../app/AppRuntime';
import { AudioChannel } from '../audio/AudioChannel';
import { bootstrapAudio } from '../boot/AudioBootstrap';
import { PlatformManager } from '../channel/PlatformManager';
import { GameDataManager } from '../data/GameDataManager';
import { DebugLogger } from '../debug/DebugLogger';
import { EventManager } from '../event/EventManager';
import { GameSettingsService } from './GameSettingsService';

let game: HeadlessGame;
beforeEach(async () => {
  game = startHeadless();
  bootstrapAudio({ eventManager: EventManager, logger: new DebugLogger({ enabled: false }) });
});
afterEach(() => {
  AppRuntime.clear();
  game.dispose();
});
const logIn = () => GameDataManager.instance.initialize({ channelId: 'web', sdkId: 'amy' }, EventManager);
const isOn = (channel: AudioChannel) => AppRuntime.getAudioRuntime().audioManager.getChannelState(channel).enabled;

it('has everything on before there is player data', () => {
  expect(Object.values(GameSettingsService.getSettings())).toEqual([true, true, true, true]);
});

it('saves a switch and applies it to sound and vibration', async () => {
  await logIn();
  const vibrate = vi.spyOn(PlatformManager.instance.platform, 'callUnique');
  GameSettingsService.setSetting('sfxEnabled', false);
  GameSettingsService.setSetting('shakeEnabled', false);
  GameSettingsService.vibrate();
  expect(vibrate).not.toHaveBeenCalled();
  expect([isOn(AudioChannel.SFX), isOn(AudioChannel.UI), isOn(AudioChannel.BGM)]).toEqual([false, false, true]);

  GameDataManager.instance.reset();
  await logIn();
  expect(GameSettingsService.getSettings()).toMatchObject({ sfxEnabled: false, bgmEnabled: true });
});

it('leaves the switch as it was when it cannot be saved', async () => {
  await logIn();
  vi.spyOn(game.storage, 'setItem').mockImplementation(() => {
    throw new Error('the device is full');
  });
  expect(() => GameSettingsService.setSetting('bgmEnabled', false)).toThrow();
  expect(GameSettingsService.getSettings().bgmEnabled).toBe(true);
  expect(isOn(AudioChannel.BGM)).toBe(true);
});
