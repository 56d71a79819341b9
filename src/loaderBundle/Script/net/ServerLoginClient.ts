import { toNonNegativeInteger } from '../model/records';
import { SystemTimeManager } from '../time/SystemTimeManager';
import { Md5HashDriver } from './Md5HashDriver';
import type {
  LoginCodeExchangeAnswer,
  LoginCodeExchangeRequest,
  ServerLoginRequest,
  ServerLoginResponse,
  ServerTimeRequest,
} from './ServerLoginTypes';
import { WebRequestSigner } from './WebRequestSigner';
import { XhrWebHttpClient } from './XhrWebHttpClient';

/** The requests around an account: login, exchange of a login code, server time. */
export class ServerLoginClient {
  async login(request: ServerLoginRequest): Promise<ServerLoginResponse> {
    const signer = new WebRequestSigner(request.signKey, request.hashDriver);
    const body = signer.signed({
      sdkID: request.sdkId,
      gameType: request.gameType,
      channelID: request.channelNumericId,
      inviteUserID: request.inviteUserId,
      utc: SystemTimeManager.getNowSec(),
    });
    const answer = await new XhrWebHttpClient(request.serverBaseUrl, 'Login').post('/User/Login', body);
    return asRecord(answer, 'login');
  }

  async getWeChatOpenId(request: LoginCodeExchangeRequest): Promise<LoginCodeExchangeAnswer> {
    const signer = new WebRequestSigner(request.signKey, request.hashDriver);
    const body = signer.signed({
      appID: request.appId,
      code: request.code,
      gameType: request.gameType,
      channelID: request.channelNumericId,
      utc: request.utc,
    });
    const client = request.httpClient ?? new XhrWebHttpClient(request.serverBaseUrl, 'Login');
    return asRecord(await client.post('/User/GetOpenID', body), 'open id');
  }

  /** The server's time in milliseconds; 0 when it names none. */
  async getServerTime(request: ServerTimeRequest): Promise<number> {
    const body = new WebRequestSigner(request.signKey, new Md5HashDriver()).signed({
      token: request.token,
      userID: request.userID,
      utc: SystemTimeManager.getNowSec(),
    });
    const answer = await new XhrWebHttpClient(request.serverBaseUrl, 'Time').post('/User/GetServerTime', body);
    return toMilliseconds(asRecord<{ serverTime?: unknown }>(answer, 'time').serverTime);
  }
}

/** 0 when the server names no time. It may count in seconds, as requests do: so few milliseconds would be 1970. */
export function toMilliseconds(serverTime: unknown): number {
  const time = toNonNegativeInteger(serverTime);
  return time < 1e11 ? time * 1_000 : time;
}

function asRecord<T extends object>(answer: unknown, purpose: string): T {
  if (typeof answer !== 'object' || answer === null) throw new Error(`the server's ${purpose} answer is not readable`);
  return answer as T;
}
