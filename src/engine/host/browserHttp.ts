import type { HttpClient } from '../core/host/Host';

const DEFAULT_TIMEOUT_MS = 15_000;

/** Rejects when the server cannot be reached or the answer is not complete in time; any status is an answer. */
export const browserHttp: HttpClient = {
  async request({ url, method, headers, body, timeoutMs = DEFAULT_TIMEOUT_MS }) {
    const response = await fetch(url, { method, headers, body, signal: AbortSignal.timeout(timeoutMs) });
    return { status: response.status, text: await response.text() };
  },
};
