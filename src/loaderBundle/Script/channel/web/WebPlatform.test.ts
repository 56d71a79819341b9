import { installHost } from '@engine';
import { startHeadless } from '@engine/testing';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { BuildSettings } from '../../common/BuildSettings';
import { WebPlatform } from './WebPlatform';

const PAGE = 'https://bar.example/play';
const log = { info: vi.fn(), warn: vi.fn(), error: vi.fn() };
const settings = { ...BuildSettings };
let game: ReturnType<typeof startHeadless>;
let before: ReturnType<typeof installHost>;
const openUrl = vi.fn();

beforeEach(() => {
  vi.clearAllMocks();
  game = startHeadless();
  before = installHost({ log, openUrl });
  Object.assign(BuildSettings, {
    WEB_SERVER_BASE_URL: 'https://game.example',
    ALLOWED_GAME_SERVERS: 'https://two.example, https://three.example',
  });
});
afterEach(() => {
  installHost(before);
  game.dispose();
  Object.assign(BuildSettings, settings);
});

const opened = (query: string) => {
  installHost({ pageUrl: PAGE + query });
  return new WebPlatform();
};

it.each([
  ['', 'https://game.example'],
  ['?server=', ''],
  ['?server=&serverBaseUrl=https://two.example', 'https://two.example'],
  ['?server=http://127.0.0.1:8080&serverBaseUrl=https://two.example', 'http://127.0.0.1:8080'],
  ['?server=https://bar.example/api', 'https://bar.example/api'],
  ['?server=https://three.example', 'https://three.example'],
  ['?server=https://thief.example', 'https://game.example'],
  ['?server=https://game.example.thief.example', 'https://game.example'],
  ['?server=https://localhost@thief.example', 'https://game.example'],
  ['?server=javascript:alert(1)&serverBaseUrl=http://localhost:1', 'http://localhost:1'],
])('the page address %j plays with the server %j', (query, server) => {
  expect(opened(query).getServerBaseUrl()).toBe(server);
});

it.each([
  [undefined, ''],
  [' ', ''],
  ['web_guest', ''],
  ['amy', 'https://game.example'],
])('whoever enters the name %j plays with the server %j', (account, server) => {
  const channel = opened('');
  channel.setUserAccount(account);
  expect(channel.getServerBaseUrl()).toBe(server);
});

it('lets code name any server, and asks the page for what code left out', () => {
  const channel = opened('?gameType=12&server=http://localhost:1');
  channel.setQueryParams({ server: 'https://anywhere.example', channelId: 5 });
  expect([channel.getServerBaseUrl(), channel.getChannelNumericId(), channel.getGameType()]).toEqual([
    'https://anywhere.example',
    5,
    12,
  ]);
  channel.setQueryParams({ server: null });
  expect(channel.getServerBaseUrl()).toBe('http://localhost:1');
  expect(channel.hasQueryKey('server')).toBe(false);
});

it.each([
  ['?channelID=0&channelId=5', 1],
  ['?channelId=5', 5],
  ['?channelID=abc', 1],
])('%s gives the channel number %d', (query, number) => {
  expect(opened(query).getChannelNumericId()).toBe(number);
});

it('plays without a server on the account that was entered', async () => {
  const channel = opened('?server=');
  channel.init();
  expect((await channel.login()).userId).toBe('web_guest');
  channel.callUnique('setUserAccount', ' amy ');
  expect(await channel.login()).toMatchObject({ success: true, channelId: 'web', userId: 'amy' });
});

it('answers features by name and keeps codes and accounts out of the log', () => {
  const channel = opened('');
  const watched = vi.fn();
  channel.callUnique('watchAd', 'rewarded_energy', watched);
  expect(watched).toHaveBeenCalledWith(true, 'rewarded_energy', { source: 'web', placement: 'rewarded_energy' });
  expect([channel.hasMethod('share'), channel.callUnique('share')]).toEqual([false, null]);
  channel.callUnique('claimTapGiftCodeAward', 'SECRET-CODE', () => {});
  channel.callUnique('setUserAccount', 'SECRET-ACCOUNT');
  expect(JSON.stringify([log.info.mock.calls, log.warn.mock.calls])).not.toContain('SECRET');
});

it('only logs a page that the browser refuses to open', () => {
  openUrl.mockImplementationOnce(() => {
    throw new Error('blocked');
  });
  opened('').openUrl('https://store.example/app');
  expect(JSON.stringify(log.warn.mock.calls)).toContain('openUrl failed');
  openUrl.mockClear();
});

it('opens web pages only', () => {
  const channel = opened('');
  for (const address of ['javascript:alert(1)', 'file:///etc/passwd', 'nonsense']) channel.openUrl(address);
  expect(openUrl).not.toHaveBeenCalled();
  channel.openUrl('https://store.example/app');
  expect(openUrl).toHaveBeenCalledWith('https://store.example/app');
});
