import { host } from './Host';

/** An error of the game that must not stop the frame, the event or the destruction it happened in. */
export function reportError(error: unknown): void {
  host.reportError(error);
}

export function guard(call: () => void): void {
  try {
    call();
  } catch (error) {
    reportError(error);
  }
}
