import { type GameNode, Graphics, type Label, type Tween, tween } from '@engine';
import { clamp } from '@loader/common/clamp';
import { box, drawMiniHeart, speechBubble } from '@loader/kit';

const LETTER_SIZE = 28;
const BUBBLE = { height: 64, padding: 52, minWidth: 150, maxWidth: 470 };
/** From the bubble's middle down to the tip of its tail. */
const TAIL_REACH = BUBBLE.height / 2 + 18;
/** Bubbles stay between these sides of the street. */
const STREET_EDGE = 510;
const LEAST_HOLD_SECONDS = 0.8;

/**
 * The bubble and the hearts of one passer-by. They stand in a layer above nightfall and signboards, which would dim
 * and hide them, and are carried along by `follow`.
 */
export class NpcSpeech {
  private readonly root: GameNode;
  private readonly bubble: GameNode;
  private readonly text: Label;
  private bubbleTween: Tween<GameNode> | null = null;

  constructor(layer: GameNode) {
    this.root = box(layer, { name: 'NpcSpeech' });
    this.bubble = box(this.root, { name: 'NpcChatterBubble', active: false });
    this.text = speechBubble(this.bubble, { name: 'Bg', height: BUBBLE.height, size: LETTER_SIZE });
  }

  get isShowingBubble(): boolean {
    return this.bubble.active;
  }

  follow({ x, y }: GameNode): void {
    this.root.setPosition(x, y);
  }

  /** `headHeight` is where the tail points. A bubble that is up begins again with the new text. */
  showBubble(line: string, holdSeconds: number, headHeight: number): void {
    const { bubble } = this;
    this.hideBubbleImmediate();
    this.write(line);
    // The newest words lie on top.
    this.root.setAsLastSibling();
    const top = headHeight + TAIL_REACH;
    Object.assign(bubble, { active: true, y: top - 6, scale: 0.6, opacity: 0 });
    this.bubbleTween = tween(bubble)
      .parallel(
        tween(bubble).to(0.16, { scale: 1.06, opacity: 255 }, { easing: 'backOut' }),
        tween(bubble).to(0.16, { y: top }, { easing: 'sineOut' }),
      )
      .to(0.08, { scale: 1 }, { easing: 'sineInOut' })
      .stay(Math.max(LEAST_HOLD_SECONDS, holdSeconds))
      .to(0.28, { y: top + 12, opacity: 0, scale: 0.92 }, { easing: 'sineIn' })
      .call(() => this.hideBubbleImmediate())
      .start();
  }

  hideBubbleImmediate(): void {
    this.bubbleTween?.stop();
    this.bubble.active = false;
  }

  /** Beside the head, where the bubble leaves it room. */
  spawnPokeHeart(headHeight: number): void {
    const heart = box(this.root, { name: 'NpcPokeHeart', x: 40, y: headHeight - 24, scale: 0.4, opacity: 245 });
    drawMiniHeart(heart.addComponent(Graphics), { size: 20, color: '#FF82AE', alpha: 255 });
    tween(heart)
      .parallel(
        tween(heart).by(0.55, { y: 34 }, { easing: 'sineOut' }),
        tween(heart)
          .to(0.18, { scale: 1.05 }, { easing: 'backOut' })
          .to(0.37, { scale: 0.65, opacity: 0 }, { easing: 'sineIn' }),
      )
      .call(() => heart.destroy())
      .start();
  }

  /** Near the screen's edge the plate moves inwards, and its tail stays over the speaker. */
  private write(line: string): void {
    const plate = this.text.node.parent!;
    const width = clamp(LETTER_SIZE * line.length + BUBBLE.padding, BUBBLE.minWidth, BUBBLE.maxWidth);
    const room = STREET_EDGE - width / 2;
    const tailRoom = width / 2 - BUBBLE.padding;
    const wanted = clamp(this.root.x, -room, room) - this.root.x;
    plate.width = width;
    plate.x = clamp(wanted, -tailRoom, tailRoom);
    plate.getChildByName('tail')!.x = -plate.x;
    this.text.node.width = width - BUBBLE.padding / 2;
    this.text.string = line;
  }
}
