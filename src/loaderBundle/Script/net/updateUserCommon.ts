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
  const body = signer.signed({
    token: update.token,
    utc: SystemTimeManager.getNowSec(),
    userID: update.userId,
    type: update.type,
    data: update.data,
  });
  await new XhrWebHttpClient(update.serverBaseUrl, 'PlayerData').post('/User/UpdateUserCommon', body);
}
