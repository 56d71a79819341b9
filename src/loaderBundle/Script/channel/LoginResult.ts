import type { ServerLoginResponse } from '../net/ServerLoginTypes';

/** What every channel's login answers; it never rejects. */
export interface LoginResult {
  success: boolean;
  channelId: string;
  userId?: string;
  /** Login code of the runtime or host, where there is one. */
  code?: string;
  serverLoginResult?: ServerLoginResponse;
  errorMessage?: string;
}

export type LoginCallback = (account: string, result: LoginResult) => void;
