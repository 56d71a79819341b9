import type { GameNode, RichText } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { button, palette, picture, richText } from '@loader/kit';

/** The dark line above the drawer with the tracked task, and the button that leads to its reward. */
export function taskTip(parent: GameNode): { text: RichText; claimButton: BaseButton } {
  const { node } = picture(parent, 'night-plate', { name: 'TaskNode', y: 85, width: 1016, height: 74, active: false });
  picture(node, 'icon-goal', { name: 'Icon', x: -466, width: 50, height: 50 });
  const claim = { x: 424, width: 156, height: 64, size: 38, active: false };
  return {
    text: richText(node, { name: 'TaskLab', x: -430, align: 'left', color: palette.white }),
    claimButton: button(node, { name: 'TaskClaimBtn', text: '领取', look: 'main', ...claim }),
  };
}
