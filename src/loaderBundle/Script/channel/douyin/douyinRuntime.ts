import { engine, host } from '@engine';
import { asRecord, type PlainRecord } from '../../model/records';
import { hostText } from '../hostValues';

// Which operations the runtime has differs from phone to phone, and any of them may throw.

export interface RuntimeAnswer {
  success: boolean;
  data: PlainRecord;
  /** The runtime's own words for a failure; may be empty. */
  message: string;
}

export function runtimeHas(operation: string): boolean {
  return typeof host.miniGame?.[operation] === 'function';
}

/** An operation that answers at once; undefined when it is missing or throws. */
export function callRuntime(operation: string, ...args: unknown[]): unknown {
  try {
    return host.miniGame?.[operation]?.(...args);
  } catch (error) {
    engine.log.warn(`[DYPlatform] ${operation} failed`, error);
    return undefined;
  }
}

/** An operation that answers through `success` or `fail`. Only its first answer counts; a missing one fails. */
export function askRuntime(operation: string, options: PlainRecord = {}): Promise<RuntimeAnswer> {
  return new Promise((resolve) => {
    const answer = (success: boolean) => (data?: unknown) =>
      resolve({ success, data: asRecord(data), message: success ? '' : runtimeMessage(data) });
    const fail = answer(false);
    try {
      if (runtimeHas(operation)) host.miniGame?.[operation]({ ...options, success: answer(true), fail });
      else fail();
    } catch (error) {
      fail(error);
    }
  });
}

export function runtimeMessage(failure: unknown): string {
  const { errMsg, message } = asRecord(failure);
  return hostText(errMsg) || hostText(message);
}

/** From where the player came, and with which parameters. */
export function readLaunchOptions(): { scene: string; query: PlainRecord } {
  const { scene, query } = asRecord(callRuntime('getLaunchOptionsSync'));
  return { scene: hostText(scene), query: asRecord(query) };
}
