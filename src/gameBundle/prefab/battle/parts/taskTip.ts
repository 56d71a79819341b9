import type { GameNode, RichText } from '@engine';
import { palette, picture, richText } from '@loader/kit';

/** The dark line above the drawer with the tracked task. */
export function taskTip(parent: GameNode): RichText {
  const { node } = picture(parent, 'night-plate', { name: 'TaskNode', y: 87, width: 984, height: 66, active: false });
  picture(node, 'icon-goal', { name: 'Icon', x: -452, width: 46, height: 46 });
  return richText(node, { name: 'TaskLab', x: -416, size: 31, align: 'left', font: 'title', color: palette.white });
}
