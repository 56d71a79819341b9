import { Component, type GameNode, type Label, stopTweensOf, tween } from '@engine';
import type { BaseButton } from '@loader/component/BaseButton';
import { buttonLabel, palette, setButtonLook, setButtonText, title } from '@loader/kit';
import { getRemainingOutingMs, type ShopCatState } from '@loader/service/cat/catState';
import { formatCountdown } from '@loader/service/cat/outings';
import { hasNotificationBadge } from '@loader/service/cat/petNaigai';
import { breakLongName } from '../../commPre/breakLongName';
import { type Move, playAndDestroy, replay, tweenOf } from '../../commPre/moves';
import type { CatFigure } from './CatFigure';
import { BREATHING, COUNTER_ACTS, type CounterAct } from './counterActs';

const FACE_SECONDS = 1.4;
const SIGN_RISE = 72;
const CLOVER_SWAY: Move = [
  [1.1, { angle: -10, y: 16 }, 'sineInOut'],
  [1.1, { angle: 10, y: 12 }, 'sineInOut'],
];
/** The bubble is narrow: a drink's name has lines of its own. */
const NAME = /【(.+)】/;
/** Her longer sentences pause after these, so that no word is torn apart. */
const PAUSES = /快来看|叼回的|带回一张|出门|换种|喵呜~(?!【)/g;
export const CAT_LETTER_SIZE = 28;
const LOWEST_BUBBLE = 88;
const BUBBLE_PADDING = 36;
const BUBBLE_POP: Move = [
  [0.18, { scale: 1.04, opacity: 255 }, 'backOut'],
  [0.08, { scale: 1 }],
];

/** The cat's corner of the counter: she in her bed or the sign that she is out, her pad and her bubble. */
export class CatCompanion extends Component {
  /** Bed and cat. */
  home!: BaseButton;
  figure!: CatFigure;
  sign!: BaseButton;
  clover!: GameNode;
  pad!: BaseButton;
  dot!: GameNode;
  bubbleLabel!: Label;

  get isTalking(): boolean {
    return this.bubble.active;
  }

  override onLoad(): void {
    tweenOf(this.clover, CLOVER_SWAY).repeatForever().onSlowBeat().start();
    this.breathe();
  }

  show(cat: ShopCatState): void {
    const isOut = cat.status === 'outing';
    const hasClue = cat.status === 'clue_ready';
    this.node.active = true;
    this.home.node.active = !isOut;
    this.sign.node.active = isOut;
    this.dot.active = hasNotificationBadge(cat);
    this.figure.show(cat);
    setButtonLook(this.pad, hasClue ? 'highlight' : 'plain');
    if (isOut) setButtonText(this.pad, `寻宝 ${formatCountdown(getRemainingOutingMs(cat))}`);
    else setButtonText(this.pad, hasClue ? '爪印线索!' : '闻香寻宝');
    buttonLabel(this.pad).node.color = isOut ? palette.amber : palette.ink;
  }

  play(name: keyof typeof COUNTER_ACTS): void {
    const { move, mood, signs = [] }: CounterAct = COUNTER_ACTS[name];
    const { node } = this.figure;
    stopTweensOf(node);
    // She may have been half way in at the door.
    Object.assign(node, { x: 0, opacity: 255 });
    tweenOf(node, move)
      .call(() => this.breathe())
      .start();
    if (mood) this.figure.makeFace(mood, FACE_SECONDS);
    for (const [text, x, y, color] of signs) {
      const sign = title(this.node, { name: 'FloatText', text, x, y, color, size: 30 }).node;
      playAndDestroy(sign, [[0.85, { y: y + SIGN_RISE, opacity: 0, scale: 1.2 }, 'quadOut']]);
    }
  }

  say(text: string, seconds: number): void {
    let size = CAT_LETTER_SIZE;
    this.bubbleLabel.string = text.replace(PAUSES, '$&\n').replace(NAME, (_, name) => {
      const lines = `【${breakLongName(name)}】`;
      const longest = Math.max(...lines.split('\n').map(({ length }) => length));
      size = Math.min(size, Math.floor(this.bubbleLabel.node.width / longest));
      return `\n${lines}\n`;
    });
    this.bubbleLabel.fontSize = size;
    this.bubble.height = Math.max(LOWEST_BUBBLE, this.bubbleLabel.node.height + BUBBLE_PADDING);
    this.bubbleLabel.node.y = this.bubble.height / 2;
    replay(Object.assign(this.bubble, { active: true, scale: 0.6, opacity: 0 }), BUBBLE_POP);
    stopTweensOf(this);
    tween(this)
      .stay(seconds)
      .call(() => {
        this.bubble.active = false;
      })
      .start();
  }

  private get bubble(): GameNode {
    return this.bubbleLabel.node.parent!;
  }

  private breathe(): void {
    tweenOf(this.figure.node, BREATHING).repeatForever().onSlowBeat().start();
  }
}
