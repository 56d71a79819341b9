import { AppRuntime } from '../../app/AppRuntime';
import { MergePipeline } from '../merge/MergePipeline';
import type { MergeResult } from '../merge/MergeResult';
import { MergeService } from '../merge/MergeService';
import type { FixtureWorld } from './FixtureWorld';
/** A merge by the road of every merge of the game, with all its settlements. */
export function mergeIn({ config, data, events }: FixtureWorld, inputIds: readonly string[]): Promise<MergeResult> {
  const service = new MergeService(config, data, events, () => {});
  return new MergePipeline(service, data, AppRuntime.getDebugRuntime().logger).execute(inputIds);
}
