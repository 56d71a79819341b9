import { BuildSettings } from '../common/BuildSettings';
import { SystemTimeManager } from '../time/SystemTimeManager';
import { Md5HashDriver } from './Md5HashDriver';
import { WebRequestSigner } from './WebRequestSigner';
import { XhrWebHttpClient } from './XhrWebHttpClient';

export interface UserCommonUpdate {
  serverBaseUrl: string;
  token: string;
  userId: number;
  /** Number of the section to store. */
  type: number;
  /** Empty text empties the section. */
  data: string;
}

/** Stores one section of the user's data on the game server. */
export async function updateUserCommon(update: UserCommonUpdate): Promise<void> {
  const signer = new WebRequestSigner(BuildSettings.WEB_SERVER_SIGN_KEY, new Md5HashDriver());
  const { token, userId: userID, type, data } = update;
  const utc = SystemTimeManager.getNowSec();
  // The server knows the request that empties a section with its members in another order.
  const body = signer.signed(data === '' ? { token, userID, utc, type, data } : { token, utc, userID, type, data });
  await new XhrWebHttpClient(update.serverBaseUrl, 'PlayerData').post('/User/UpdateUserCommon', body);
}
