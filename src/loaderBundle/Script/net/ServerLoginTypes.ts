import type { Md5HashDriver } from './Md5HashDriver';
import type { XhrWebHttpClient } from './XhrWebHttpClient';

export interface ServerLoginRequest {
  /** The account key. */
  sdkId: string;
  serverBaseUrl: string;
  gameType: number;
  channelNumericId: number;
  /** 0 for none. */
  inviteUserId: number;
  signKey: string;
  hashDriver: Md5HashDriver;
}

/** One stored section of the user's data: type 17 is the whole save, 2 to 16 are older copies of its sections. */
export interface ServerCommonEntry {
  type: number | string;
  data?: string | null;
}

export interface ServerLoginUser {
  userID?: number | string;
  token?: string;
  /** Milliseconds or seconds. */
  serverTime?: number;
  profile?: Record<string, unknown>;
  userInfo?: Record<string, unknown>;
  fields?: Record<string, unknown>;
  nickname?: string;
  head?: string;
  common?: ServerCommonEntry[];
}

/** The user record itself, or a record that wraps it. */
export type ServerLoginResponse = ServerLoginUser & { user?: ServerLoginUser };

export interface LoginCodeExchangeRequest {
  appId: string;
  code: string;
  serverBaseUrl: string;
  gameType: number;
  channelNumericId: number;
  signKey: string;
  hashDriver: Md5HashDriver;
  httpClient?: XhrWebHttpClient;
  /** Whole seconds. */
  utc: number;
}

export interface LoginCodeExchangeAnswer {
  openid?: string | number;
}

export interface ServerTimeRequest {
  serverBaseUrl: string;
  token: string;
  userID: number;
  signKey: string;
}
