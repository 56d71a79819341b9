import type { AssetEntry, BundleIndex, FileRef } from './BundleIndex';
import { fetchFile } from './fetchFile';
import { SharedLoads } from './SharedLoads';
import { unpack } from './unpack';

/** The files of one bundle. Packs are fetched once and serve many assets. */
export class BundleFiles {
  private readonly packs = new SharedLoads<Record<string, string>>();

  private constructor(
    private readonly folder: string,
    private readonly version: string,
    private readonly index: BundleIndex,
  ) {}

  /** `list` is the address of the bundle's list, plain or packed; its files lie beside that. */
  static async open(list: string, version: string, heard: () => void): Promise<BundleFiles> {
    const file = await fetchFile(withVersion(list, version), heard);
    const index: BundleIndex = await (list.endsWith('.pack') ? unpack(file) : file.json());
    return new BundleFiles(list.slice(0, list.lastIndexOf('/') + 1), version, index);
  }

  entry<K extends AssetEntry['kind']>(path: string, kind: K): Extract<AssetEntry, { kind: K }> | null {
    const entry = this.index.assets[path]?.find((candidate) => candidate.kind === kind);
    return (entry as Extract<AssetEntry, { kind: K }> | undefined) ?? null;
  }

  address(file: string): string {
    return withVersion(this.folder + file, this.version);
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
    return this.packs.get(file, heard, async (anyHeard) => unpack(await fetchFile(this.address(file), anyHeard)));
  }
}

function withVersion(address: string, version: string): string {
  return version ? `${address}?v=${encodeURIComponent(version)}` : address;
}
