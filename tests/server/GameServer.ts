import { createHash, randomBytes } from 'node:crypto';
import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';

type Fields = Record<string, string | number>;

interface User {
  userID: number;
  token: string;
  sdkID: string;
  /** Stored data by section type. */
  common: Map<number, string>;
}

/**
 * What happens to a request: a refusal, a server error, an answer that is no answer, one that comes late, or one that
 * is lost after the server did its work.
 */
export type Fault =
  | { kind: 'refuse'; message: string }
  | { kind: 'error' }
  | { kind: 'nonsense' }
  | { kind: 'delay'; ms: number }
  | { kind: 'lose' };

const UPLOAD_PATH = '/User/UpdateUserCommon';

/** The type of the section under which the game stores its whole save. */
export const WHOLE_SAVE = 17;

/** Made up: the browser tests' game is built with it. */
export const TEST_SIGN_KEY = 'MadeUpKeyForTestsOnly0123456789x';

/**
 * A game server for tests on this machine only: whoever names an account gets it. It checks the signature of every
 * request and the token of every write, and fails on demand.
 */
export class GameServer {
  /** Paths of the requests that were served, in order. */
  readonly requests: { path: string; fields: Fields }[] = [];
  /** Given as the server's time; the machine's own when null. */
  nowMs: number | null = null;
  /** The next login brings the player's name, but nothing of what is stored. Never two in a row: nobody could tell. */
  hidesSaveOnce = false;
  /** The list of stored data in such an answer. */
  hiddenList: [] | undefined;
  /** Such an answer does not say who the player is either. */
  hidesUser = false;
  private hasJustHidden = false;
  onWrite: (data: string, replaced: string | undefined) => void = () => {};
  private readonly users = new Map<string, User>();
  private readonly faults: { fault: Fault; path?: string }[] = [];
  private server: Server | null = null;

  constructor(private readonly signKey = TEST_SIGN_KEY) {}

  /** Answers the server's address. */
  async start(): Promise<string> {
    const server = createServer((request, response) => void this.serve(request, response));
    this.server = server;
    await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
    return `http://127.0.0.1:${(server.address() as AddressInfo).port}`;
  }

  async stop(): Promise<void> {
    const { server } = this;
    this.server = null;
    server?.closeAllConnections();
    await new Promise((resolve) => (server ? server.close(resolve) : resolve(null)));
  }

  /** The next requests meet these faults, one each. */
  failNext(...faults: Fault[]): void {
    this.faults.push(...faults.map((fault) => ({ fault })));
  }

  /** The next request that stores something meets this fault. */
  failNextUpload(fault: Fault): void {
    this.faults.push({ fault, path: UPLOAD_PATH });
  }

  stored(sdkID: string, type: number): string | undefined {
    return this.users.get(sdkID)?.common.get(type);
  }

  store(sdkID: string, type: number, data: string): void {
    this.userOf(sdkID).common.set(type, data);
  }

  private async serve(request: IncomingMessage, response: ServerResponse): Promise<void> {
    response.setHeader('Access-Control-Allow-Origin', '*');
    response.setHeader('Access-Control-Allow-Headers', 'Content-Type');
    if (request.method === 'OPTIONS') {
      response.end();
      return;
    }
    const path = request.url ?? '';
    const body = await readBody(request);
    const fault = this.takeFault(path);
    if (fault?.kind === 'delay') await new Promise((resolve) => setTimeout(resolve, fault.ms));
    if (fault?.kind === 'refuse') return answer(response, { code: 1, message: fault.message });
    if (fault?.kind === 'error') {
      response.statusCode = 500;
      response.end('out of order');
      return;
    }
    if (fault?.kind === 'nonsense') {
      response.end('<html>Welcome to our Wi-Fi</html>');
      return;
    }
    const result = this.handle(path, body);
    if (fault?.kind === 'lose') request.socket.destroy();
    else answer(response, result);
  }

  private takeFault(path: string): Fault | undefined {
    const index = this.faults.findIndex((entry) => (entry.path ?? path) === path);
    return index < 0 ? undefined : this.faults.splice(index, 1)[0]!.fault;
  }

  /** One request without the network. */
  handle(path: string, body: string): object {
    const { sign, ...fields } = JSON.parse(body) as Fields;
    this.requests.push({ path, fields });
    if (sign !== this.signatureOf(fields)) return { code: 2, message: 'bad signature' };
    // A stand-in runtime's login code ends in the player's name.
    if (path === '/User/GetOpenID')
      return { code: 0, data: { openid: `open-${String(fields.code).split('.').pop()}` } };
    if (path === '/User/Login') return { code: 0, data: this.logIn(String(fields.sdkID)) };
    const user = [...this.users.values()].find(({ token }) => token === fields.token);
    if (!user || user.userID !== fields.userID) return { code: 3, message: 'bad token' };
    if (path === '/User/GetServerTime') return { code: 0, data: { serverTime: this.now() } };
    if (path === UPLOAD_PATH) {
      this.onWrite(String(fields.data), user.common.get(Number(fields.type)));
      user.common.set(Number(fields.type), String(fields.data));
      return { code: 0 };
    }
    return { code: 4, message: 'unknown path' };
  }

  /** A new login ends the earlier one. */
  private logIn(sdkID: string): object {
    const user = this.userOf(sdkID);
    user.token = randomBytes(12).toString('hex');
    const account = { userID: user.userID, token: user.token, serverTime: this.now() };
    this.hasJustHidden = this.hidesSaveOnce && !this.hasJustHidden;
    this.hidesSaveOnce = false;
    if (this.hasJustHidden) {
      return { user: { ...(!this.hidesUser && account), nickname: sdkID }, common: this.hiddenList };
    }
    return { user: account, common: [...user.common].map(([type, data]) => ({ type, data })) };
  }

  private userOf(sdkID: string): User {
    const user = this.users.get(sdkID) ?? { userID: 1000 + this.users.size, token: '', sdkID, common: new Map() };
    this.users.set(sdkID, user);
    return user;
  }

  private signatureOf(fields: Fields): string {
    const pairs = Object.entries(fields).sort(([a], [b]) => (a < b ? -1 : 1));
    return createHash('md5')
      .update(JSON.stringify(pairs) + this.signKey)
      .digest('hex');
  }

  private now(): number {
    return this.nowMs ?? Date.now();
  }
}

function answer(response: ServerResponse, result: object): void {
  response.setHeader('Content-Type', 'application/json');
  response.end(JSON.stringify(result));
}

async function readBody(request: IncomingMessage): Promise<string> {
  const parts: Buffer[] = [];
  for await (const part of request) parts.push(part as Buffer);
  return Buffer.concat(parts).toString('utf8');
}
