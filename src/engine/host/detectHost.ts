import type { FileStore, Host } from '../core/host/Host';

/** What an Android app puts into its web view. Only texts, numbers and flags cross that border. */
export interface AndroidHostObject extends FileStore {
  callStatic(className: string, method: string, signature: string, argumentsJson: string): unknown;
}

type MiniGameRuntime = NonNullable<Host['miniGame']>;

/**
 * The parts of the machine that a mini-game runtime or an Android app provides; none in a plain browser. Only an
 * object with working functions counts, which neither an address nor a message from another page can bring about.
 */
export function detectHost(page: object): Partial<Host> {
  const runtime = injected<MiniGameRuntime>(page, 'tt', 'getSystemInfoSync');
  if (runtime) return miniGameParts(runtime);
  const app = injected<AndroidHostObject>(page, 'AndroidHost', 'callStatic');
  return app ? androidParts(app) : {};
}

/** Elements and frames answer to their names on `window` too, but never as its own members. */
function injected<T>(page: object, name: string, operation: keyof T): T | null {
  const value = Object.hasOwn(page, name) ? (page as Record<string, T | null>)[name] : null;
  return value && typeof value[operation] === 'function' ? value : null;
}

function miniGameParts(runtime: MiniGameRuntime): Partial<Host> {
  const device = attempt(() => runtime.getSystemInfoSync().platform, '');
  const os = device === 'ios' ? 'iOS' : device === 'android' ? 'Android' : 'Unknown';
  return { miniGame: runtime, system: { platform: 'bytedance-mini-game', os, isNative: false, isBrowser: false } };
}

function androidParts(app: AndroidHostObject): Partial<Host> {
  return {
    system: { platform: 'android', os: 'Android', isNative: true, isBrowser: false },
    nativeBridge: {
      callStatic: (className, method, signature, ...args) =>
        app.callStatic(className, method, signature, JSON.stringify(args)),
    },
    files: {
      writableDir: () => textOf(() => app.writableDir()) ?? '',
      writeText: (path, text) => attempt(() => app.writeText(path, text) === true, false),
      readText: (path) => textOf(() => app.readText(path)),
      remove: (path) => attempt(() => app.remove(path) === true, false),
    },
  };
}

function textOf(ask: () => unknown): string | null {
  const answer = attempt(ask, null);
  return typeof answer === 'string' ? answer : null;
}

/** A host may lack an operation, and its exceptions arrive here as errors. */
function attempt<T>(ask: () => T, fallback: T): T {
  try {
    return ask();
  } catch {
    return fallback;
  }
}
