export type LaunchStep =
  | 'resolve_channel'
  | 'events'
  | 'debug'
  | 'audio'
  | 'configs'
  | 'storage'
  | 'runtime_ready'
  | 'boot_entry'
  | 'complete';

/** One report of the launch to the loading screen. */
export interface LaunchProgress {
  step: LaunchStep;
  /** 0 to 1 over the whole launch. */
  progress: number;
  message: string;
}

export type ReportProgress = (step: LaunchStep, progress: number, message: string) => void;

export const PRELOAD_MAIN_SCENE = 'preload main scene';
export const LOAD_MAIN_SCENE = 'load main scene';
