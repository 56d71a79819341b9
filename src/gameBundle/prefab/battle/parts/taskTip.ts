import type { GameNode, RichText } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import { palette, picture, richText, title } from '@loader/kit';
import { PLATE_HEIGHT } from '../../../Script/prefab/battle/taskTip/TaskTip';

const GOLD = '#FFD868';

/** The dark line above the drawer with the tracked task. Its mark stands right below the entrance to the tasks. */
export function taskTip(parent: GameNode): RichText {
  const place = { y: 87, width: 1016, height: PLATE_HEIGHT.oneLine };
  const { node } = picture(parent, 'night-plate', { name: 'TaskNode', ...place, active: false });
  node.addComponent(BaseButton, { pressScale: 0.98 });
  picture(node, 'icon-goal', { name: 'Icon', x: -466, width: 50, height: 50 });
  title(node, { name: 'ClaimableMark', text: '🎁可领取', x: 404, size: 36, width: 180, color: GOLD, active: false });
  return richText(node, { name: 'TaskLab', x: -430, align: 'left', color: palette.white });
}
