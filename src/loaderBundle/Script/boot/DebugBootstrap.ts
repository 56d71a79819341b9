import { AppRuntime, type DebugRuntime } from '../app/AppRuntime';
import { DebugLogger, type DebugLoggerOptions } from '../debug/DebugLogger';

export function bootstrapDebug(options: DebugLoggerOptions): DebugRuntime {
  const runtime = { logger: new DebugLogger(options) };
  AppRuntime.setDebugRuntime(runtime);
  return runtime;
}
