import { createRequire } from 'node:module';

interface IconSet {
  icons: Record<string, { body: string }>;
}

let icons: IconSet['icons'] | undefined;

/** The inside of a ready-made picture, drawn in a box of 32. Read only when one is needed: the set is large. */
export function emojiBody(name: string): string {
  icons ??= (createRequire(import.meta.url)('@iconify-json/fluent-emoji/icons.json') as IconSet).icons;
  const icon = icons[name];
  if (!icon) throw new Error(`No emoji is called ${name}`);
  return icon.body;
}
