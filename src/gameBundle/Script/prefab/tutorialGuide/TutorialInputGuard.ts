import { Component, type GameNode, type Point, type TouchEvent2D } from '@engine';
import { coverRect } from './rects';

interface Passage {
  area: GameNode;
  target: GameNode;
  padding: number;
  /** The finger was lifted at this point of the world. */
  onReleased(world: Point): void;
}

/** Keeps touches from the game; those on a target may be answered in its place. */
export class TutorialInputGuard extends Component {
  fullTouchBlocker!: GameNode;
  allowedTouchArea!: GameNode;
  dragTouchProxy!: GameNode;
  /** A touch that the guard has swallowed. */
  onRefused: () => void = () => {};

  private passage: Passage | null = null;

  override onAttached(): void {
    this.letEverythingThrough();
  }

  letEverythingThrough(): void {
    this.passage = null;
    this.node.active = false;
  }

  blockAll(): void {
    this.passage = null;
    this.node.active = true;
    this.allowedTouchArea.active = false;
    this.dragTouchProxy.active = false;
  }

  /** The target itself does not hear of the tap. */
  allowTap(target: GameNode, padding: number, onTap: (world: Point) => void): void {
    this.blockAll();
    this.openPassage({ area: this.allowedTouchArea, target, padding, onReleased: onTap });
  }

  allowDrag(from: GameNode, to: GameNode, padding: number, onDropped: () => void): void {
    this.blockAll();
    const onReleased = (world: Point) => {
      if (to.isValid && to.containsWorld(world)) onDropped();
    };
    this.openPassage({ area: this.dragTouchProxy, target: from, padding, onReleased });
  }

  override onEnable(): void {
    this.fullTouchBlocker.on('touchend', () => this.onRefused(), this);
    this.allowedTouchArea.on('touchend', this.release, this);
    this.dragTouchProxy.on('touchend', this.release, this);
    // The finger has left the place where the drag began.
    this.dragTouchProxy.on('touchcancel', this.release, this);
  }

  override onDisable(): void {
    for (const node of [this.fullTouchBlocker, this.allowedTouchArea, this.dragTouchProxy]) node.offTarget(this);
  }

  override lateUpdate(): void {
    this.follow();
  }

  private openPassage(passage: Passage): void {
    this.passage = passage;
    passage.area.active = true;
    this.follow();
  }

  private release({ world }: TouchEvent2D): void {
    this.passage?.onReleased(world);
  }

  private follow(): void {
    if (!this.passage?.target.isValid) return;
    const { area, target, padding } = this.passage;
    coverRect(area, target.boxIn(this.node, padding));
  }
}
