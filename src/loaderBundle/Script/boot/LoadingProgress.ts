import { clamp } from '../common/clamp';
import { formatText } from '../common/formatText';
import { Texts } from '../common/Texts';
import { type LaunchProgress, type LaunchStep, LOAD_MAIN_SCENE, PRELOAD_MAIN_SCENE } from './LaunchProgress';

type Segment = LaunchStep | 'main_scene';

/** Part of the bar that each step fills, from and to. */
const SEGMENTS: Readonly<Record<Segment, readonly [start: number, end: number]>> = {
  resolve_channel: [0, 0.05],
  events: [0.05, 0.1],
  debug: [0.1, 0.14],
  audio: [0.14, 0.18],
  configs: [0.18, 0.34],
  storage: [0.46, 0.74],
  runtime_ready: [0.74, 0.78],
  main_scene: [0.78, 0.98],
  boot_entry: [0.34, 0.98],
  complete: [1, 1],
};

const SCENE_MESSAGES: ReadonlySet<string> = new Set([PRELOAD_MAIN_SCENE, LOAD_MAIN_SCENE]);

/** Turns the reports of a launch into a bar that never goes back and a status line. */
export class LoadingProgress {
  /** 0 to 1. */
  ratio = 0;

  take(report: LaunchProgress): { ratio: number; status: string } {
    const [start, end] = SEGMENTS[segmentOf(report)];
    const value = start + (end - start) * clamp(stepRatio(report), 0, 1);
    this.ratio = Math.max(this.ratio, clamp(value, 0, 1));
    const percent = formatText(Texts.launchScene.loadingPercent, Math.floor(toPercent(this.ratio)));
    return { ratio: this.ratio, status: `${stepText(report)} ${percent}` };
  }
}

function segmentOf({ step, message }: LaunchProgress): Segment {
  return step === 'boot_entry' && SCENE_MESSAGES.has(message) ? 'main_scene' : step;
}

/** How much of its segment a report has reached. */
function stepRatio(report: LaunchProgress): number {
  const { step, progress } = report;
  switch (step) {
    case 'resolve_channel':
      return 0.6;
    case 'configs':
      return mapSpan(progress, 0.24, 0.36);
    case 'storage':
      return progress >= 0.52 ? 1 : progress;
    case 'boot_entry':
      return segmentOf(report) === 'main_scene' ? mapSpan(progress, 0.9, 0.96) : progress;
    default:
      return 1;
  }
}

function stepText(report: LaunchProgress): string {
  switch (report.step) {
    case 'storage':
      return '玩家登录';
    case 'runtime_ready':
      return '开始创建游戏场景';
    case 'boot_entry':
      return segmentOf(report) === 'main_scene' ? '开始创建游戏场景' : report.message || '加载游戏数据';
    case 'complete':
      return Texts.launchScene.loadingComplete;
    default:
      return '加载游戏数据';
  }
}

function mapSpan(value: number, from: number, to: number): number {
  return clamp((value - from) / (to - from), 0, 1);
}

/** Rounded first, so that 0.58 is 58 and not 57.99. */
function toPercent(ratio: number): number {
  return Math.round(ratio * 100_000) / 1_000;
}
