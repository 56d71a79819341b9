import { type GameNode, type Label, stopTweensOf } from '@engine';
import { breakAtPauses } from '@loader/common/breakAtPauses';
import { clamp } from '@loader/common/clamp';
import { BOARD_LAYERS } from '@loader/common/layers';
import { speechBubble, typeSize } from '@loader/kit';
import { tweenOf } from '../../../commPre/moves';
import { COUNTERS_TOGETHER_FROM } from '../../layOutBoard';
import { CUP_CENTER, CUP_INK } from './faces';

const WIDTH = { least: 220, most: 500, margins: 56 };
const WIDE = { height: 84, size: typeSize.body, y: 836 };
/** On a low screen the counters stand left and right of the bubble, which then takes two lines. */
const NARROW = { width: 240, height: 104, size: typeSize.note, y: 826 };
const NARROW_LETTERS = 8;
/** Ends a line in the one sentence that is longer than a line and has no pause. */
const UNMARKED_PAUSE = '这组搭配';
const TEXT_MARGINS = { x: 14, y: 12 };

/** The bubble over the cup. */
export class CupSpeech {
  private readonly text: Label;
  private readonly bubble: GameNode;

  constructor(private readonly board: GameNode) {
    const place = { x: CUP_CENTER.x, width: WIDTH.most, zIndex: BOARD_LAYERS.cupSpeech, active: false };
    this.text = speechBubble(board, { name: 'CupSpeechBubble', ...place });
    this.text.node.color = CUP_INK;
    this.bubble = this.text.node.parent!;
  }

  /** Cuts short what was said before. */
  say(line: string): void {
    const { bubble } = this;
    stopTweensOf(bubble);
    const y = this.fit(line);
    Object.assign(bubble, { y: y - 8, scale: 0.68, opacity: 0, active: true });
    tweenOf(bubble, [[0.18, { y }, 'sineOut']]).start();
    tweenOf(bubble, [
      [0.18, { scale: 1.05, opacity: 255 }, 'backOut'],
      [0.1, { scale: 1 }, 'sineInOut'],
    ])
      .stay(2.2)
      .to(0.32, { y: y + 14, scale: 0.94, opacity: 0 }, { easing: 'sineIn' })
      .call(() => {
        bubble.active = false;
      })
      .start();
  }

  /** Answers the height at which the bubble stands. */
  private fit(line: string): number {
    const { bubble, text } = this;
    const isLow = this.board.height < COUNTERS_TOGETHER_FROM;
    const lineWidth = clamp(WIDE.size * line.length + WIDTH.margins, WIDTH.least, WIDTH.most);
    const { width, height, size, y } = isLow ? NARROW : { ...WIDE, width: lineWidth };
    bubble.getChildByName('tail')!.y -= (height - bubble.height) / 2;
    bubble.setContentSize(width, height);
    text.string = isLow ? breakAtPauses(line, NARROW_LETTERS).replace(UNMARKED_PAUSE, '$&\n') : line;
    text.fontSize = size;
    text.wrap = isLow;
    text.node.setContentSize(width - TEXT_MARGINS.x, height - TEXT_MARGINS.y);
    return y;
  }
}
