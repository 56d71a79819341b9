import { Component, engine, type GameNode, input, type TouchEvent2D } from '@engine';
import { inRows } from '@loader/common/inRows';
import type { MainSceneElementEntry } from '@loader/service/drawer/MainSceneViewData';
import type { ListScrollView } from '../../../comScrollView/ListScrollView';
import type { ElementTargetKind } from './BoardDrawer';
import { CardGlide, GLIDE_SECONDS } from './CardGlide';
import type { CardTouches, ElementItem } from './ElementItem';
import { CARDS_IN_ROW, type ElementRowData, ElementScrollRow } from './ElementScrollRow';

/** How far a card may reach out of the list and still count as visible. */
const EDGE_TOLERANCE = 4;
/** So long after a tap the cards keep their order: a quick thumb is already on its way to the next one. */
const REST_SECONDS = 0.4;

interface GridContent {
  elements: readonly MainSceneElementEntry[];
  selectedIds: ReadonlySet<string>;
  /** Whether cards that go well with what lies in the cup are framed. */
  marksFitting: boolean;
}

/** The grid of element cards. */
export class ElementListLayer extends Component {
  list!: ListScrollView;
  /** The elements that were given last are in view. */
  onShown: () => void = () => {};

  private touches!: CardTouches;
  private content: GridContent = { elements: [], selectedIds: new Set(), marksFitting: false };
  /** Comes into view when the thumb rests. */
  private nextContent: GridContent | null = null;
  private lastTapTime = Number.NEGATIVE_INFINITY;
  /** Of fingers that came down on the grid and have not left it. */
  private readonly touchIds = new Set<number>();
  private rows: ElementRowData[] = [];
  /** Until then (`engine.clock.frameTime`) the list travels to an element, and no card is a target. */
  private arrivalTime = 0;
  /** What waits for cards to be there. */
  private readonly waiting: (() => void)[] = [];
  private readonly glide = new CardGlide();

  initialize(touches: CardTouches): void {
    this.touches = {
      ...touches,
      onTap: (touched) => {
        this.lastTapTime = engine.clock.frameTime;
        touches.onTap(touched);
      },
    };
    // All rows at once: a half-filled list would flicker whenever its order changes.
    this.list.switchFrameLoad(false);
    this.list.init({ getListData: () => this.rows });
    // A higher list has room for more rows.
    this.node.on('sizechanged', () => this.node.emit('scrolling'), this);
    this.node.on('touchstart', this.holdCards, this, true);
    this.node.on('touchend', this.letGoOfCards, this, true);
    this.node.on('touchcancel', this.letGoOfCards, this, true);
    this.node.on('scrolling', () => this.glide.finish(), this, true);
  }

  private holdCards({ touchId }: TouchEvent2D): void {
    this.touchIds.add(touchId);
    this.glide.hold();
  }

  private letGoOfCards({ touchId }: TouchEvent2D): void {
    this.touchIds.delete(touchId);
    this.glide.finish();
  }

  /** Shows the elements in their order; the same ones as before leave the list as it stands. */
  show(content: GridContent, keepPosition: boolean): void {
    this.unschedule(this.showNextAtRest);
    this.nextContent = null;
    const rest = this.lastTapTime + REST_SECONDS - engine.clock.frameTime;
    const { elements, marksFitting } = this.content;
    if (!keepPosition || rest <= 0 || isSameOrder(content.elements, elements)) {
      this.display(content, keepPosition);
      this.onShown();
      return;
    }
    this.display({ elements, marksFitting, selectedIds: content.selectedIds }, true);
    this.nextContent = content;
    this.arrivalTime = Math.max(this.arrivalTime, engine.clock.frameTime + rest + GLIDE_SECONDS);
    this.scheduleOnce(this.showNextAtRest, rest);
  }

  private showNextAtRest(): void {
    // Nor do the cards move away under a finger that has come down meanwhile.
    if ([...this.touchIds].some((id) => input.isLive(id))) this.scheduleOnce(this.showNextAtRest);
    else this.showNext();
  }

  private showNext(): void {
    const { nextContent } = this;
    this.unschedule(this.showNextAtRest);
    this.nextContent = null;
    if (!nextContent) return;
    this.display(nextContent, true);
    this.onShown();
  }

  private display(content: GridContent, keepPosition: boolean): void {
    const { elements, selectedIds } = this.content;
    if (isSameList(content.elements, elements) && isSameSet(content.selectedIds, selectedIds)) return;
    const rowsBefore = this.rows.length;
    const mayGlide = keepPosition && rowsBefore > 0 && !this.list.scrollView?.isScrolling();
    const placesBefore = mayGlide ? CardGlide.placesOf(this.shownCards) : null;
    this.glide.finish();
    this.content = content;
    this.rows = this.buildRows();
    if (!keepPosition) this.list.reload();
    else if (this.rows.length === rowsBefore) this.list.refresh();
    else this.list.refreshAfterRemoveItem(rowsBefore - this.rows.length);
    if (placesBefore && this.glide.start(this.shownCards, placesBefore)) {
      this.arrivalTime = Math.max(this.arrivalTime, engine.clock.frameTime + GLIDE_SECONDS);
    }
    for (const callback of this.waiting.splice(0)) this.runAfterStable(callback);
  }

  /** Brings the element's row to the top, as far as the list's end allows; false for one that is not listed. */
  scrollToElement(elementId: string, seconds: number): boolean {
    this.showNext();
    const place = this.content.elements.findIndex(({ id }) => id === elementId);
    if (place < 0) return false;
    this.glide.finish();
    const { y } = this.list.getItemPosInScroll(Math.floor(place / CARDS_IN_ROW));
    this.list.scrollToPos({ x: 0, y: y - this.list.topPadding }, seconds, false);
    this.arrivalTime = engine.clock.frameTime + seconds;
    return true;
  }

  isElementVisible(elementId: string): boolean {
    const card = this.findCard(elementId);
    if (!card) return false;
    const box = card.node.boxIn(this.node, -EDGE_TOLERANCE);
    const { width, height } = this.node;
    return box.x >= 0 && box.x + box.width <= width && box.y >= -height && box.y + box.height <= 0;
  }

  getTargetNode(elementId: string, kind: ElementTargetKind): GameNode | null {
    return this.findCard(elementId)?.getTargetNode(kind) ?? null;
  }

  /** Runs it in a later frame, when the list stands still and its cards lie where they are seen. An empty one waits. */
  runAfterStable(callback: () => void): void {
    if (this.rows.length === 0) this.waiting.push(callback);
    else this.scheduleOnce(() => callback(), Math.max(0, this.arrivalTime - engine.clock.frameTime));
  }

  private buildRows(): ElementRowData[] {
    const { touches } = this;
    const { elements, selectedIds, marksFitting } = this.content;
    return inRows(elements, CARDS_IN_ROW).map((row) => ({ elements: row, selectedIds, marksFitting, touches }));
  }

  private get shownCards(): ElementItem[] {
    return this.list
      .getItemsInScroll()
      .flatMap((row) => row.getComponent(ElementScrollRow)?.cards ?? [])
      .filter((card) => card.node.active);
  }

  private findCard(elementId: string): ElementItem | undefined {
    if (this.nextContent || engine.clock.frameTime < this.arrivalTime) return undefined;
    return this.shownCards.find((card) => card.elementId === elementId);
  }
}

const isSameList = (a: readonly MainSceneElementEntry[], b: readonly MainSceneElementEntry[]) =>
  a.length === b.length && a.every((element, index) => element === b[index]);

const isSameOrder = (a: readonly MainSceneElementEntry[], b: readonly MainSceneElementEntry[]) =>
  a.length === b.length && a.every(({ id }, index) => id === b[index]!.id);

const isSameSet = (a: ReadonlySet<string>, b: ReadonlySet<string>) =>
  a.size === b.size && [...a].every((id) => b.has(id));
