import type { HttpClient } from '../core/host/Host';

const DEFAULT_TIMEOUT_MS = 15_000;

/** Rejects when the server cannot be reached or the answer is not complete in time; any status is an answer. */
export const browserHttp: HttpClient = {
  async request({ url, method, headers, body, timeoutMs = DEFAULT_TIMEOUT_MS }) {
    const exchange = new AbortController();
    const timer = setTimeout(() => exchange.abort(), timeoutMs);
    try {
      const response = await fetch(url, { method, headers, body, signal: exchange.signal });
      return { status: response.status, text: await response.text() };
    } finally {
      clearTimeout(timer);
    }
  },
};
