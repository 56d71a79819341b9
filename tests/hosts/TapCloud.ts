export interface CloudArchive {
  uuid: string | number;
  fileId: string;
  name: string;
  text: string;
}

/** The store's cloud as an app reaches it; a page reaches it only by waiting. */
export interface CloudAccess {
  list(account: string): CloudArchive[] | Promise<CloudArchive[]>;
  /** An empty `uuid` adds an archive. Answers false when none has that uuid. */
  write(account: string, uuid: string, name: string, text: string): boolean | Promise<boolean>;
}

/** The archives of all accounts, shared by all devices of a test. It takes every write: the last one wins. */
export class TapCloud implements CloudAccess {
  onWrite: (text: string, replaced: string | undefined) => void = () => {};
  private readonly archives = new Map<string, CloudArchive[]>();
  private writes = 0;

  list(account: string): CloudArchive[] {
    if (!this.archives.has(account)) this.archives.set(account, []);
    return this.archives.get(account)!;
  }

  write(account: string, uuid: string, name: string, text: string): boolean {
    const archives = this.list(account);
    const index = uuid ? archives.findIndex((archive) => String(archive.uuid) === uuid) : archives.length;
    if (index < 0) return false;
    this.onWrite(text, archives[index]?.text);
    this.writes++;
    archives[index] = { uuid: uuid || `archive-${this.writes}`, fileId: `file-${this.writes}`, name, text };
    return true;
  }
}
