import type { LoginResult } from '../channel/LoginResult';

const MESSAGES: ReadonlyMap<string, string> = new Map([
  ['android_login_bridge_unavailable', '登录接口异常，请重启游戏后重试'],
  ['android_login_interrupted', '登录已中断，请重新登录'],
  ['android_login_cancel', '登录已取消，请重新登录'],
  ['android_login_failed', '登录失败，请重试'],
  ['compliance_network_error', '登录服务网络异常，请检查网络后重试'],
  ['android_login_network_error', '登录服务网络异常，请检查网络后重试'],
  ['compliance_period_restrict', '当前账号受防沉迷限制，暂时无法进入游戏'],
  ['compliance_duration_limit', '当前账号受防沉迷限制，暂时无法进入游戏'],
  ['compliance_age_restrict', '当前账号受防沉迷限制，暂时无法进入游戏'],
  ['compliance_real_name_stop', '当前账号受防沉迷限制，暂时无法进入游戏'],
  ['compliance_exited', '登录已退出，请重新登录'],
  ['compliance_switch_account', '账号切换完成，请重新登录'],
]);

export function loginErrorMessage(result: LoginResult): string {
  return MESSAGES.get(result.errorMessage || result.code || '') ?? '登录异常，请重试';
}
