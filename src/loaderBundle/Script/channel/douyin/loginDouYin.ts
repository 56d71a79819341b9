import { engine } from '@engine';
import { hostText } from '../hostValues';
import { askRuntime, runtimeHas } from './douyinRuntime';

const MAX_ATTEMPTS = 10;

/** A login code for the game server. Rejects with the reason of the last attempt. */
export async function loginDouYin(): Promise<string> {
  if (!runtimeHas('login')) throw new Error('douyin_login_api_unavailable');
  for (let attempt = 1; ; attempt++) {
    const { success, data, message } = await askRuntime('login');
    const code = success ? hostText(data.code) : '';
    if (code) {
      engine.log.info('[DYPlatform] douyin login code received');
      return code;
    }
    if (attempt >= MAX_ATTEMPTS)
      throw new Error(success ? 'douyin_login_code_empty' : message || 'douyin_login_failed');
  }
}
