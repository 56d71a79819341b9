import type { AssetEntry, BundleIndex, FileRef } from './BundleIndex';
import { fetchFile } from './fetchFile';

/** The files of one bundle. Packs are fetched once and serve many assets. */
export class BundleFiles {
  private readonly packs = new Map<string, Promise<Record<string, string>>>();

  private constructor(
    private readonly folder: string,
    private readonly version: string,
    private readonly index: BundleIndex,
  ) {}

  /** `folder` is an address that ends in a slash. */
  static async open(folder: string, version: string, heard: () => void): Promise<BundleFiles> {
    const list = await fetchFile(addressOf(folder, 'bundle.json', version), heard);
    return new BundleFiles(folder, version, await list.json());
  }

  entry<K extends AssetEntry['kind']>(path: string, kind: K): Extract<AssetEntry, { kind: K }> | null {
    const entry = this.index.assets[path]?.find((candidate) => candidate.kind === kind);
    return (entry as Extract<AssetEntry, { kind: K }> | undefined) ?? null;
  }

  address(file: string): string {
    return addressOf(this.folder, file, this.version);
  }

  async bytes(file: string, heard: () => void): Promise<Blob> {
    return (await fetchFile(this.address(file), heard)).blob();
  }

  async text(ref: FileRef, heard: () => void): Promise<string> {
    if ('file' in ref) return (await fetchFile(this.address(ref.file), heard)).text();
    const text = (await this.pack(ref.pack, heard))[ref.key];
    if (text === undefined) throw new Error(`Pack ${ref.pack} has no "${ref.key}"`);
    return text;
  }

  private pack(file: string, heard: () => void): Promise<Record<string, string>> {
    const present = this.packs.get(file);
    if (present) return present;
    const pack = fetchFile(this.address(file), heard).then(unzip);
    this.packs.set(file, pack);
    // A failure is not kept: the next asset asks again.
    pack.catch(() => this.packs.delete(file));
    return pack;
  }
}

function unzip({ body }: Response): Promise<Record<string, string>> {
  return new Response(body!.pipeThrough(new DecompressionStream('gzip'))).json();
}

function addressOf(folder: string, file: string, version: string): string {
  return `${folder}${file}${version && `?v=${encodeURIComponent(version)}`}`;
}
