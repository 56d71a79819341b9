import { AppRuntime } from '../../app/AppRuntime';
import { AudioChannel } from '../../audio/AudioChannel';
import { GameSettingsService } from '../../settings/GameSettingsService';
import { getActiveWeather } from './weather';

/** Fixed when a loop starts. */
const VOLUME_UNDER_MUSIC = 0.34;
const VOLUME_ALONE = 0.62;

let requestedClip = '';

/** Plays the murmur of the bar or the rain. Unless forced, a loop of the right clip goes on. */
export function syncAmbientAudioForAtmosphere(force = false): void {
  try {
    const { audioManager } = AppRuntime.getAudioRuntime();
    if (!isAmbientSoundOn()) {
      audioManager.stopChannel(AudioChannel.AMBIENT);
      requestedClip = '';
      return;
    }
    const clip = getActiveWeather() === 'drizzle' ? 'ambient_rain' : 'ambient_bar';
    if (!force && clip === requestedClip && audioManager.getChannelState(AudioChannel.AMBIENT).currentClipId) return;
    requestedClip = clip;
    const volumeScale = GameSettingsService.getSettings().bgmEnabled ? VOLUME_UNDER_MUSIC : VOLUME_ALONE;
    audioManager.playAmbient(clip, { loop: true, volumeScale });
  } catch {
    // there is no sound yet; the next sync tries again
  }
}

export function isAmbientSoundOn(): boolean {
  return GameSettingsService.getSettings().ambientEnabled !== false;
}

/** Answers the switch as it stands afterwards: unchanged when it could not be stored. */
export function toggleAmbientSetting(): boolean {
  const isOn = !isAmbientSoundOn();
  try {
    GameSettingsService.setSetting('ambientEnabled', isOn);
  } catch {
    return !isOn;
  }
  syncAmbientAudioForAtmosphere(isOn);
  return isOn;
}
