import type { HttpClient } from '@engine';

/** The network for tests that run without a browser. */
export const fetchHttp: HttpClient = {
  async request({ url, timeoutMs, ...options }) {
    const signal = timeoutMs === undefined ? undefined : AbortSignal.timeout(timeoutMs);
    const response = await fetch(url, { ...options, signal });
    return { status: response.status, text: await response.text() };
  },
};
