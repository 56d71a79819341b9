import { BuildSettings } from '../../common/BuildSettings';
import { httpUrl } from '../../common/httpUrl';

/**
 * Whether an address from outside may be the game server. It would receive the account and the whole save, so only
 * the page's own origin, this machine and the servers named by the build are allowed.
 */
export function isAllowedGameServer(address: string, pageUrl: string): boolean {
  const server = httpUrl(address);
  if (!server) return false;
  const known = [pageUrl, BuildSettings.WEB_SERVER_BASE_URL, ...BuildSettings.ALLOWED_GAME_SERVERS.split(/[\s,]+/)];
  return isLoopback(server.hostname) || known.some((allowed) => httpUrl(allowed)?.origin === server.origin);
}

function isLoopback(hostname: string): boolean {
  return hostname === 'localhost' || hostname === '[::1]' || /^127(\.\d+){3}$/.test(hostname);
}
