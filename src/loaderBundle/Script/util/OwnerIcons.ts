import type { GameNode, SpriteFrame } from '@engine';
import resourceManager from '../resource/ResourceManager';
import type { PictureSource } from './PictureSource';

/** The element icons loaded for one owner. Each stays only while one of the owner's sprites shows or awaits it. */
export class OwnerIcons {
  private readonly frames = new Map<string, SpriteFrame>();
  private readonly sources = new Map<string, PictureSource>();
  private readonly running = new Map<string, Promise<SpriteFrame>>();
  private readonly shown = new Map<GameNode, string>();
  private readonly awaited = new Map<GameNode, string>();
  private readonly pinned = new Set<string>();

  constructor(private readonly owner: GameNode) {}

  /** Keeps a key as long as the owner lives. */
  pin(key: string): void {
    this.pinned.add(key);
  }

  await(iconNode: GameNode, key: string): void {
    this.shown.delete(iconNode);
    this.awaited.set(iconNode, key);
    this.prune();
  }

  show(iconNode: GameNode, key: string | null): void {
    this.awaited.delete(iconNode);
    if (key === null) this.shown.delete(iconNode);
    else this.shown.set(iconNode, key);
    this.prune();
  }

  load(key: string, source: PictureSource): Promise<SpriteFrame> {
    const known = this.frames.get(key);
    if (known?.isValid) return Promise.resolve(known);
    let load = this.running.get(key);
    if (!load) {
      load = this.fetch(key, source).finally(() => this.running.delete(key));
      this.running.set(key, load);
    }
    return load;
  }

  prune(): void {
    if (!this.owner.isValid || this.sources.size === 0) return;
    const used = new Set([...this.pinned, ...this.running.keys()]);
    for (const nodes of [this.shown, this.awaited]) {
      for (const [node, key] of nodes) {
        if (node.isValid) used.add(key);
        else nodes.delete(node);
      }
    }
    const assetOf = ({ bundle, path }: PictureSource) => `${bundle}:${path}`;
    const keptAssets = new Set([...this.sources].filter(([key]) => used.has(key)).map(([, source]) => assetOf(source)));
    for (const [key, source] of this.sources) {
      if (keptAssets.has(assetOf(source))) continue;
      this.sources.delete(key);
      this.frames.delete(key);
      resourceManager.releasePrefabAsset(source.path, 'spriteFrame', this.owner, source.bundle);
    }
  }

  private async fetch(key: string, source: PictureSource): Promise<SpriteFrame> {
    const frame = await resourceManager.loadSpriteFrameAsync(source.path, this.owner, source.bundle);
    this.frames.set(key, frame);
    this.sources.set(key, source);
    return frame;
  }
}
