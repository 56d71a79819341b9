import { type GameNode, type Label, stopTweensOf } from '@engine';
import { clamp } from '@loader/common/clamp';
import { speechBubble, typeSize } from '@loader/kit';
import { tweenOf } from '../../../commPre/moves';
import { CUP_CENTER, CUP_INK } from './faces';

/** Above the slots, below the dialogs. */
const BUBBLE_Z = 240;
const WIDTH = { least: 220, most: 500, margins: 56 };

/** The bubble over the cup. */
export class CupSpeech {
  private readonly text: Label;
  private readonly bubble: GameNode;

  constructor(board: GameNode) {
    const place = { x: CUP_CENTER.x, width: WIDTH.most, zIndex: BUBBLE_Z, active: false };
    this.text = speechBubble(board, { name: 'CupSpeechBubble', ...place });
    this.text.node.color = CUP_INK;
    this.text.wrap = false;
    this.bubble = this.text.node.parent!;
  }

  /** Cuts short what was said before. */
  say(line: string): void {
    const { bubble } = this;
    this.text.string = line;
    stopTweensOf(bubble);
    const width = clamp(typeSize.body * line.length + WIDTH.margins, WIDTH.least, WIDTH.most);
    Object.assign(bubble, { width, y: 804, scale: 0.68, opacity: 0, active: true });
    tweenOf(bubble, [[0.18, { y: 812 }, 'sineOut']]).start();
    tweenOf(bubble, [
      [0.18, { scale: 1.05, opacity: 255 }, 'backOut'],
      [0.1, { scale: 1 }, 'sineInOut'],
      [2.2, {}],
      [0.32, { y: 826, scale: 0.94, opacity: 0 }, 'sineIn'],
    ])
      .call(() => {
        bubble.active = false;
      })
      .start();
  }
}
