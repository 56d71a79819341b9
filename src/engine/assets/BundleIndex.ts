/**
 * What a bundle's `bundle.json` says about the files beside it. The build writes it, the asset loader reads it.
 * Sizes are design units; `rect` counts pixels of the picture file.
 */
export interface BundleIndex {
  name: string;
  /** One path may hold several assets of different kinds. */
  assets: Record<string, AssetEntry[]>;
}

export type AssetEntry = JsonEntry | AudioEntry | SpriteFrameEntry | AtlasEntry | FlipBookEntry;

/** A file of its own, or one member of a pack: a gzipped JSON file that maps keys to texts. */
export type FileRef = { file: string } | { pack: string; key: string };

export type JsonEntry = { kind: 'json' } & FileRef;

export interface AudioEntry {
  kind: 'audio';
  /** The same sound in several formats, the best one first. */
  files: string[];
}

export interface FrameShape {
  /** Full size of the picture. */
  size: [width: number, height: number];
  /** Its visible part, from the top left; left out when that is everything. */
  trim?: [x: number, y: number, width: number, height: number];
  /** Margins that keep their size when the frame is stretched as a nine-slice. */
  border?: [left: number, top: number, right: number, bottom: number];
}

export interface SpriteFrameEntry extends FrameShape {
  kind: 'spriteFrame';
  /** A png or webp file that shows the full size, untrimmed. */
  file: string;
  /** A pack that holds the picture as an svg text under its path, for when it is shown much larger than its file. */
  drawings?: string;
}

export interface AtlasFrame extends FrameShape {
  page: number;
  /** Where the visible part lies on the page, in pixels. */
  rect: [x: number, y: number, width: number, height: number];
}

export interface AtlasEntry {
  kind: 'atlas';
  pages: string[];
  frames: Record<string, AtlasFrame>;
}

export interface FlipBookEntry {
  kind: 'flipBook';
  /** Path of the atlas in the same bundle. */
  atlas: string;
  clips: Record<string, { frames: string[]; fps: number }>;
}
