/** Second argument of every share callback. */
export interface ShareResultInfo {
  success: boolean;
  errorMessage?: string;
}

export type ShareCallback = (isShared: boolean, info: ShareResultInfo) => void;

export interface ShareOptions {
  title?: string;
  imageUrl?: string;
}

/** A share is asked for with its callback alone, or with options or a scene's name in front of it. */
export type ShareArguments = [first?: ShareOptions | string | ShareCallback | null, callback?: ShareCallback];

export function readShareArguments([first, second]: ShareArguments): ShareOptions & { callback?: ShareCallback } {
  if (typeof first === 'function') return { callback: first };
  return { ...(typeof first === 'string' ? {} : first), callback: second };
}
