import { Component, type GameNode, type Point, type Sprite, type SpriteFrame, type Tween, tween } from '@engine';
import type { MotionStyle } from '@loader/service/street/crowd/roleProfiles';
import type { NpcRouteStep } from '@loader/service/street/crowd/routes';
import { GAITS, hop } from './gaits';
import type { NpcSpeech } from './NpcSpeech';

const PICTURE_SCALE = 1.05;
const LEAST_HEIGHT = 80;
/** The top of the head, as a share of the height above the figure's middle. */
const HEAD_SHARE = 0.5;
const TAP_MARGIN = 12;
const POKE_HOLD_SECONDS = 2;

export interface NpcInitialRule extends NpcRouteStep {
  spriteFrame: SpriteFrame;
  motionStyle: MotionStyle;
}

/**
 * One passer-by, who plays what the crowd tells it. The root crosses the street, the motion node fades, bobs and hops,
 * and only the picture is mirrored. An action that is overtaken by another never reports its end.
 */
export class FoodStreetNpc extends Component {
  motionNode!: GameNode;
  roleSprite!: Sprite;
  speech!: NpcSpeech;

  private motionStyle: MotionStyle = 'walk';
  private isMoving = false;
  private transition: Tween<GameNode> | null = null;
  private gait: Tween<GameNode> | null = null;
  private poke: Tween<GameNode> | null = null;

  initialize({ spriteFrame, position, horizontallyFlipped, motionStyle }: NpcInitialRule): void {
    this.resetForPool();
    this.motionStyle = motionStyle;
    this.roleSprite.spriteFrame = spriteFrame;
    this.roleSprite.node.setContentSize(
      PICTURE_SCALE * spriteFrame.originalWidth,
      Math.max(LEAST_HEIGHT, PICTURE_SCALE * spriteFrame.originalHeight),
    );
    this.face(horizontallyFlipped);
    this.node.position = position;
    this.refreshDepth();
  }

  playEnter(seconds: number, onDone: () => void): void {
    this.beginAction();
    this.motionNode.opacity = 0;
    this.finishWith(tween(this.motionNode).to(seconds, { opacity: 255 }, { easing: 'sineOut' }), onDone);
  }

  /** In a straight line, at `speed` units a second. */
  playMove({ position, horizontallyFlipped }: NpcRouteStep, speed: number, onArrival: () => void): void {
    const { node } = this;
    const seconds = Math.hypot(position.x - node.x, position.y - node.y) / Math.max(1, speed);
    this.beginAction();
    this.face(horizontallyFlipped);
    this.motionNode.opacity = 255;
    this.isMoving = true;
    this.startGait();
    this.finishWith(tween(node).to(seconds, { position }, { onUpdate: () => this.refreshDepth() }), onArrival);
  }

  playExit(seconds: number, onDone: () => void): void {
    this.beginAction();
    this.transition = tween(this.motionNode).to(seconds, { opacity: 0 }, { easing: 'sineIn' }).call(onDone).start();
  }

  showBubble(text: string, holdSeconds: number): void {
    this.speech.showBubble(text, holdSeconds, this.headHeight);
  }

  isShowingBubble(): boolean {
    return this.speech.isShowingBubble;
  }

  /** Somebody who walks goes on walking. */
  playPokeReaction(line: string): void {
    this.stopGaitAnimation();
    this.poke?.stop();
    this.poke = hop(this.motionNode)
      .call(() => this.startGait())
      .start();
    this.speech.spawnPokeHeart(this.headHeight);
    this.showBubble(line, POKE_HOLD_SECONDS);
  }

  containsWorldPoint({ x, y }: Point): boolean {
    const box = this.roleSprite.node.worldBox();
    const isWithin = (at: number, from: number, length: number) =>
      at >= from - TAP_MARGIN && at <= from + length + TAP_MARGIN;
    return isWithin(x, box.x, box.width) && isWithin(y, box.y, box.height);
  }

  resetForPool(): void {
    this.beginAction();
    this.speech.hideBubbleImmediate();
    this.motionNode.opacity = 255;
  }

  private get headHeight(): number {
    return HEAD_SHARE * this.roleSprite.node.height;
  }

  private face(isFlipped: boolean): void {
    this.roleSprite.node.scaleX = isFlipped ? -1 : 1;
  }

  /** Who stands lower is nearer. */
  private refreshDepth(): void {
    this.node.zIndex = Math.round(-this.node.y);
    this.speech.follow(this.node);
  }

  private beginAction(): void {
    this.transition?.stop();
    this.poke?.stop();
    this.stopGaitAnimation();
    this.isMoving = false;
  }

  private finishWith(transition: Tween<GameNode>, onDone: () => void): void {
    const stand = () => {
      this.isMoving = false;
      this.startGait();
      onDone();
    };
    this.transition = transition.call(stand).start();
  }

  private startGait(): void {
    this.stopGaitAnimation();
    this.gait = GAITS[this.isMoving ? this.motionStyle : 'breathe'](this.motionNode).repeatForever().start();
  }

  private stopGaitAnimation(): void {
    this.gait?.stop();
    this.motionNode.setPosition(0, 0).setScale(1).angle = 0;
  }
}
