import { host } from '@engine';

export const HTTP_TIMEOUT_MS = 15_000;

/** Answers of the server: code 0 carries data, any other code refuses. */
interface ServerAnswer {
  code: number;
  message?: string;
  data?: unknown;
}

/** Posts JSON to one server. Rejects unless the server itself says that it accepted the request. */
export class XhrWebHttpClient {
  constructor(
    private readonly baseUrl: string,
    /** Names the purpose in error messages. */
    private readonly tag: string,
  ) {}

  async post(path: string, body: object): Promise<unknown> {
    const { status, text } = await host.http.request({
      url: `${this.baseUrl.replace(/\/+$/, '')}${path}`,
      method: 'POST',
      headers: { 'Content-Type': 'application/json' },
      body: JSON.stringify(body),
      timeoutMs: HTTP_TIMEOUT_MS,
    });
    if (status < 200 || status > 299) throw new Error(`${this.tag} request failed with status ${status}`);
    const answer = readAnswer(text);
    if (!answer) throw new Error(`${this.tag} request got an unreadable answer`);
    if (answer.code !== 0) throw new Error(answer.message || `${this.tag} request refused with code ${answer.code}`);
    return answer.data;
  }
}

function readAnswer(text: string): ServerAnswer | null {
  try {
    const answer = JSON.parse(text);
    return typeof answer?.code === 'number' ? answer : null;
  } catch {
    return null;
  }
}
