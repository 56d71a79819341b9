import { engine } from '@engine';
/** Null, after a line in the log, when the operation could not be saved. */
export function unlessUnwritable<T>(warning: string, operation: () => T): T | null {
  try {
    return operation();
  } catch (error) {
    engine.log.warn(warning, error);
    return null;
  }
}
