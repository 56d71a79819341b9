import { host } from '@engine';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { AppRuntime } from '../../app/AppRuntime';
import { bootstrapAudio } from '../../boot/AudioBootstrap';
import { GameSettingsService } from '../../settings/GameSettingsService';
import { SystemTimeManager } from '../../time/SystemTimeManager';
import { dayOfJune, SmallBar } from '../testing/smallBar';
import {
  cycleAtmosphereMode,
  getActiveAtmospherePeriod,
  getActiveAtmosphereWeather,
  getAtmosphereModeLabel,
  notifyAtmosphereWeatherChanged,
  resolvePeriodForHour,
  subscribeAtmosphereMode,
  subscribeAtmosphereWeather,
} from './AtmosphereTimePeriod';
import { syncAmbientAudioForAtmosphere, toggleAmbientSetting } from './ambientSound';

let bar: SmallBar;
beforeEach(async () => {
  bar = await SmallBar.open();
});
afterEach(() => bar.close());

describe('the ambient sound', () => {
  const started = () => bar.game.sounds.map(({ clip, volume }) => `${clip} ${volume}`);
  const turnTo = async (hour: number) => {
    bar.moveTo(16, hour);
    notifyAtmosphereWeatherChanged(getActiveAtmosphereWeather());
    await bar.game.settle();
  };
  beforeEach(async () => {
    bootstrapAudio({ eventManager: bar.world.events, logger: AppRuntime.getDebugRuntime().logger });
    syncAmbientAudioForAtmosphere(true);
    await bar.game.settle();
  });

  it('follows the weather without starting over, louder where there is no music', async () => {
    const heard: string[] = [];
    const unsubscribe = subscribeAtmosphereWeather((_, weather) => heard.push(weather));
    await turnTo(13);
    GameSettingsService.setSetting('bgmEnabled', false);
    await turnTo(15);
    unsubscribe();
    await turnTo(15);
    expect([started(), heard]).toEqual([
      ['music/ambient_bar 0.34', 'music/ambient_rain 0.62'],
      ['clear', 'drizzle'],
    ]);
  });

  it('is silent while switched off, and comes back with the weather of the hour', async () => {
    expect(toggleAmbientSetting()).toBe(false);
    await turnTo(15);
    expect(started()).toHaveLength(1);
    expect(toggleAmbientSetting()).toBe(true);
    await bar.game.settle();
    expect(started().at(-1)).toBe('music/ambient_rain 0.34');
  });

  it('answers its switch as it is when the save fails', () => {
    bar.world.isStoreFull = true;
    expect(toggleAmbientSetting()).toBe(true);
  });
});

it.each([
  ['night', [5, 20, 0, 24, -1]],
  ['morning', [6, 10.9]],
  ['day', [11, 16]],
  ['dusk', [17, 19]],
])('it is %s at %o', (period, hours) => {
  expect(hours.map(resolvePeriodForHour)).toEqual(hours.map(() => period));
});

it('steps through the modes, keeps the choice on the device, and tells every listener', () => {
  const labels: string[] = [];
  const unsubscribe = [
    subscribeAtmosphereMode(() => {
      throw new Error('a broken view');
    }),
    subscribeAtmosphereMode((mode, period) =>
      labels.push(`${getAtmosphereModeLabel(mode, period)} ${host.storage?.getItem('drink_atmosphere_mode_v1')}`),
    ),
  ];
  for (let i = 0; i < 5; i++) cycleAtmosphereMode();
  for (const stop of unsubscribe) stop();
  expect(labels).toEqual(['清晨 morning', '午间 day', '黄昏 dusk', '微醺夜 night', '自动·午 auto']);
});

// Last: the game's one clock stays corrected afterwards.
it('takes the period from the device and the weather from the corrected clock', () => {
  SystemTimeManager.init(dayOfJune(16, 21));
  expect([getActiveAtmospherePeriod(), getActiveAtmosphereWeather()]).toEqual(['day', 'drizzle']);
  SystemTimeManager.dispose();
});
