import { type Color, type GameNode, Mask, type NodeOptions, Sprite } from '@engine';
import { bundlePicture, showBundlePicture } from './BundlePicture';
import { drawings } from './drawings';
import { box, componentOf, row } from './nodes';
import { emptyPicture, picture } from './pictures';

/** A bust is a figure this much higher than its window, which cuts it. */
const BUST_ZOOM = 1.5;
const SNAPSHOT_EDGE = 10;
const SNAPSHOT_TILT = 4;

export interface PortraitOptions extends NodeOptions {
  name: string;
  height: number;
  /** "people5"; or later, with `showPerson`. */
  person?: string;
}

/** One of the street's people from head to foot. */
export function figure(parent: GameNode, { person, ...options }: PortraitOptions): Sprite {
  const sprite = emptyPicture(parent, { width: options.height, ...options });
  if (person) showPerson(sprite, person);
  return sprite;
}

/** Head and shoulders in a window, square unless told otherwise. Answers the figure. */
export function bust(parent: GameNode, { person, ...options }: PortraitOptions): Sprite {
  const window = box(parent, { width: options.height, ...options });
  window.addComponent(Mask);
  const height = options.height * BUST_ZOOM;
  return figure(window, { name: 'Figure', person, y: (options.height - height) / 2 - 2, height });
}

/** A bust as a photograph, taped on a little askew. Answers the figure. */
export function snapshot(parent: GameNode, options: PortraitOptions & { ground?: Color }): Sprite {
  const { person, ground = '#DCF1FD', height, width = height, ...place } = options;
  const photo = bundlePicture(parent, {
    angle: SNAPSHOT_TILT,
    ...place,
    ...drawings.stationery('snapshot'),
    width,
    height,
  });
  const window = { width: width - 2 * SNAPSHOT_EDGE, height: height - 2 * SNAPSHOT_EDGE };
  picture(photo.node, 'white', { name: 'Ground', color: ground, ...window });
  const sprite = bust(photo.node, { name: 'Window', person, ...window });
  bundlePicture(photo.node, { name: 'Tape', ...drawings.stationery('tape'), y: height / 2, width: 72, height: 26 });
  return sprite;
}

/** With or without ".png". */
export function showPerson(sprite: Sprite, person: string): void {
  showBundlePicture(sprite, drawings.person(person.replace(/\.png$/, '')));
}

/** A row of hearts for the episodes of a story; `setStamps` says how many are stamped. */
export function stampRow(parent: GameNode, options: NodeOptions & { count: number; size?: number }): GameNode {
  const { count, size = 44, ...place } = options;
  const stamps = row(parent, { name: 'Stamps', height: size, spacing: 6, ...place });
  for (let index = 0; index < count; index++)
    emptyPicture(stamps, { name: `Stamp${index}`, width: size, height: size });
  setStamps(stamps, 0);
  return stamps;
}

export function setStamps(stamps: GameNode, stamped: number): void {
  for (const [index, stamp] of stamps.children.entries()) {
    showBundlePicture(componentOf(stamp, Sprite), drawings.stationery(index < stamped ? 'stamp_on' : 'stamp_off'));
  }
}
