import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterEach, describe, expect, it, vi } from 'vitest';
import { browserHttp } from './browserHttp';
import { detectSystem } from './detectSystem';
import { openPage } from './openPage';

afterEach(() => vi.unstubAllGlobals());

describe('the device', () => {
  it.each([
    ['Mozilla/5.0 (iPhone; CPU iPhone OS 17_0 like Mac OS X) Mobile/15E148', 5, 'mobile-browser', 'iOS'],
    ['Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) Safari/605.1', 5, 'mobile-browser', 'iOS'],
    ['Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7) Safari/605.1', 0, 'desktop-browser', 'OS X'],
    ['Mozilla/5.0 (Linux; Android 14; Pixel 8) Mobile Safari/537.36', 5, 'mobile-browser', 'Android'],
    ['Mozilla/5.0 (X11; Linux x86_64) Chrome/130', 0, 'desktop-browser', 'Linux'],
    ['Mozilla/5.0 (Windows NT 10.0; Win64; x64) Chrome/130', 10, 'desktop-browser', 'Windows'],
  ])('%s', (userAgent, maxTouchPoints, platform, os) => {
    expect(detectSystem({ userAgent, maxTouchPoints })).toMatchObject({ platform, os, isBrowser: true });
  });
});

describe('opening a page', () => {
  const location = { href: 'https://bar.example/play/', assign: vi.fn() };
  afterEach(() => location.assign.mockClear());

  it('gives web pages a window that cannot reach the game, and refuses everything else', () => {
    const open = vi.fn(() => null);
    vi.stubGlobal('window', { open });
    vi.stubGlobal('location', location);
    for (const url of [
      'https://example.com/terms',
      'javascript:alert(1)',
      'data:text/html,x',
      'file:///etc',
      'http://',
    ]) {
      openPage(url);
    }
    expect(open.mock.calls).toEqual([['https://example.com/terms', '_blank', 'noopener']]);
    expect(location.assign).not.toHaveBeenCalled();
  });

  it('leaves the game only where no window can be opened', () => {
    vi.stubGlobal('window', {});
    vi.stubGlobal('location', location);
    openPage('https://example.com/terms');
    expect(location.assign).toHaveBeenCalledWith('https://example.com/terms');
  });
});

it.each([
  ['never answers', 0],
  ['stops in the middle of its answer', 5],
])('a request to a server that %s ends after its time', async (_, bytes) => {
  const server = createServer((_request, response) => {
    response.setHeader('Content-Length', 10);
    if (bytes > 0) response.write('x'.repeat(bytes));
  });
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  const url = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  await expect(browserHttp.request({ url, method: 'GET', timeoutMs: 60 })).rejects.toThrow();
  server.closeAllConnections();
  server.close();
});

it('requests may outlive their page as far as the browser allows it', async () => {
  const keptAlive: boolean[] = [];
  let bytes = 0;
  vi.stubGlobal('fetch', async (_url: string, { body, keepalive }: { body: string; keepalive: boolean }) => {
    keptAlive.push(keepalive);
    const size = keepalive ? body.length : 0;
    bytes += size;
    if (bytes > 65_536) throw new TypeError('Failed to fetch');
    await Promise.resolve();
    bytes -= size;
    return new Response();
  });
  const sendAtOnce = (...sizes: number[]) =>
    Promise.all(
      sizes.map((size) => browserHttp.request({ url: 'https://game.example', method: 'POST', body: 'x'.repeat(size) })),
    );
  await sendAtOnce(40_000, 40_000, 5_000);
  await sendAtOnce(70_000);
  await sendAtOnce(50_000);
  expect(keptAlive).toEqual([true, false, true, false, true]);
});
