import type { AssetEntry, BundleIndex, FileRef } from './BundleIndex';
import { fetchBytes } from './fetchBytes';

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
    const blob = await fetchBytes(addressOf(folder, 'bundle.json', version), heard);
    return new BundleFiles(folder, version, JSON.parse(await blob.text()));
  }

  entry<K extends AssetEntry['kind']>(path: string, kind: K): Extract<AssetEntry, { kind: K }> | null {
    const entry = this.index.assets[path]?.find((candidate) => candidate.kind === kind);
    return (entry as Extract<AssetEntry, { kind: K }> | undefined) ?? null;
  }

  address(file: string): string {
    return addressOf(this.folder, file, this.version);
  }

  bytes(file: string, heard: () => void): Promise<Blob> {
    return fetchBytes(this.address(file), heard);
  }

  async text(ref: FileRef, heard: () => void): Promise<string> {
    if ('file' in ref) return (await this.bytes(ref.file, heard)).text();
    const text = (await this.pack(ref.pack, heard))[ref.key];
    if (text === undefined) throw new Error(`Pack ${ref.pack} has no "${ref.key}"`);
    return text;
  }

  private pack(file: string, heard: () => void): Promise<Record<string, string>> {
    const present = this.packs.get(file);
    if (present) return present;
    const pack = this.bytes(file, heard).then(async (blob) => JSON.parse(await unzip(blob)));
    this.packs.set(file, pack);
    // A failure is not kept: the next asset asks again.
    pack.catch(() => this.packs.delete(file));
    return pack;
  }
}

function unzip(blob: Blob): Promise<string> {
  return new Response(blob.stream().pipeThrough(new DecompressionStream('gzip'))).text();
}

function addressOf(folder: string, file: string, version: string): string {
  return `${folder}${file}${version && `?v=${encodeURIComponent(version)}`}`;
}
