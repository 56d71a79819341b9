import type { GameNode } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { advertButton, button } from '@loader/kit';

const WIDTH = 620;

/** The upper of the two ways to take a reward of the street. */
export function doubleClaimButton(panel: GameNode, y: number): BaseButton {
  return advertButton(panel, {
    name: 'doubleClaimButton',
    text: '看广告双倍领取',
    y,
    width: WIDTH,
    height: 116,
    size: 46,
  });
}

export function normalClaimButton(panel: GameNode, options: { y: number; height: number }): BaseButton {
  return button(panel, { name: 'normalClaimButton', text: '普通领取', width: WIDTH, size: 44, ...options });
}
