import { AppRuntime } from '../app/AppRuntime';

/** Plays a sound of the interface, or nothing: screens work before start-up has made the sounds. */
export function playUiSound(soundId: string): void {
  try {
    AppRuntime.getAudioRuntime().audioManager.playUi(soundId);
  } catch {
    // A silent tap is still a tap.
  }
}
