import { expect, it } from 'vitest';
import type { LaunchProgress } from './LaunchProgress';
import { LoadingProgress } from './LoadingProgress';

const report = (step: LaunchProgress['step'], progress: number, message = '') => ({ step, progress, message });

it('never goes back over a launch with a privacy dialog and an account entry', () => {
  const bar = new LoadingProgress();
  const seen = [
    report('resolve_channel', 0.06),
    report('storage', 0.46),
    report('configs', 0.36),
    report('configs', 0.48, '等待账号登录'),
    report('storage', 0.5),
    report('storage', 0.52),
    report('runtime_ready', 0.7),
    report('boot_entry', 0.9, 'preload main scene'),
    report('boot_entry', 0.96, 'load main scene'),
    report('complete', 1),
  ].map((step) => bar.take(step).status);
  expect(seen).toEqual([
    '加载游戏数据 3%',
    '玩家登录 58%',
    '加载游戏数据 58%',
    '加载游戏数据 58%',
    '玩家登录 60%',
    '玩家登录 74%',
    '开始创建游戏场景 78%',
    '开始创建游戏场景 78%',
    '开始创建游戏场景 98%',
    '加载完成 100%',
  ]);
});

it.each([
  [report('events', 0.12), 0.1],
  [report('debug', 0.18), 0.14],
  [report('audio', 0.24), 0.18],
  [report('configs', 0.36), 0.34],
])('shows %j at its own place', (step, ratio) => {
  expect(new LoadingProgress().take(step).ratio).toBeCloseTo(ratio);
});
