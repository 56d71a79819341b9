import type { Md5HashDriver } from './Md5HashDriver';

export type RequestFields = Record<string, string | number>;

/** Signs a request's fields: the digest of the fields, sorted by name and written as JSON pairs, and the key. */
export class WebRequestSigner {
  constructor(
    private readonly key: string,
    private readonly hashDriver: Md5HashDriver,
  ) {}

  sign(fields: RequestFields): string {
    if (!this.key) throw new Error('server sign key is not configured');
    const pairs = Object.keys(fields)
      .sort()
      .map((name) => [name, fields[name]]);
    return this.hashDriver.hash(JSON.stringify(pairs) + this.key);
  }

  /** The fields followed by their signature. */
  signed<T extends RequestFields>(fields: T): T & { sign: string } {
    return { ...fields, sign: this.sign(fields) };
  }
}
