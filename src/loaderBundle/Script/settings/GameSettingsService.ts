import { AppRuntime } from '../app/AppRuntime';
import { AudioChannel } from '../audio/AudioChannel';
import { PlatformManager } from '../channel/PlatformManager';
import { GameDataManager } from '../data/GameDataManager';
import { normalizeSettings, type PlayerSettings } from '../model/PlayerSettings';

/** Reads, changes and applies the player's switches for sound and vibration. */
export class GameSettingsService {
  /** Everything is on while there is no player data yet. */
  static getSettings(): PlayerSettings {
    try {
      return GameDataManager.instance.playerStateModel.getSnapshot().settings;
    } catch {
      return normalizeSettings({});
    }
  }

  /**
   * Changes, saves and applies one switch. Nothing has changed when it raises. A switch is no progress: it gives way to what
   * was played on another device, and is set again with one tap.
   */
  static setSetting(key: keyof PlayerSettings, value: boolean): PlayerSettings {
    const data = GameDataManager.instance;
    data.assertPlayerDataWritable();
    const previous = GameSettingsService.getSettings()[key];
    data.playerStateModel.setSetting(key, value);
    try {
      data.runUnplayed(() => data.savePlayerState());
    } catch (error) {
      data.playerStateModel.setSetting(key, previous);
      throw error;
    }
    const settings = GameSettingsService.getSettings();
    GameSettingsService.applySettings(settings);
    return settings;
  }

  static applySettings(settings: PlayerSettings): void {
    attempt(() => PlatformManager.instance.platform.setVibrationEnabled(settings.shakeEnabled));
    attempt(() => {
      const { audioManager } = AppRuntime.getAudioRuntime();
      audioManager.setChannelEnabled(AudioChannel.BGM, settings.bgmEnabled);
      audioManager.setChannelEnabled(AudioChannel.SFX, settings.sfxEnabled);
      audioManager.setChannelEnabled(AudioChannel.UI, settings.sfxEnabled);
      audioManager.setChannelEnabled(AudioChannel.AMBIENT, settings.ambientEnabled !== false);
    });
  }

  static vibrate(kind: 'short' | 'long' = 'short'): void {
    attempt(() => {
      if (GameSettingsService.getSettings().shakeEnabled) {
        PlatformManager.instance.platform.callUnique('vibrate', kind);
      }
    });
  }
}

/** Settings apply as far as the running parts of the game allow. */
function attempt(apply: () => void): void {
  try {
    apply();
  } catch {
    // the channel or the sound is not there yet
  }
}
