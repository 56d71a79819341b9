import { Component, engine, type GameNode } from '@engine';
import { inRows } from '@loader/common/inRows';
import type { MainSceneElementEntry } from '@loader/service/drawer/MainSceneViewData';
import type { ListScrollView } from '../../../comScrollView/ListScrollView';
import type { ElementTargetKind } from './BoardDrawer';
import { CardGlide, GLIDE_SECONDS } from './CardGlide';
import type { CardTouches, ElementItem } from './ElementItem';
import { CARDS_IN_ROW, type ElementRowData, ElementScrollRow } from './ElementScrollRow';

/** How far a card may reach out of the list and still count as visible. */
const EDGE_TOLERANCE = 4;

/** The grid of element cards. */
export class ElementListLayer extends Component {
  list!: ListScrollView;

  private touches!: CardTouches;
  private elements: readonly MainSceneElementEntry[] = [];
  private selectedIds: ReadonlySet<string> = new Set();
  private rows: ElementRowData[] = [];
  /** Until then (`engine.clock.frameTime`) the list travels to an element, and no card is a target. */
  private arrivalTime = 0;
  /** What waits for cards to be there. */
  private readonly waiting: (() => void)[] = [];
  private readonly glide = new CardGlide();

  initialize(touches: CardTouches): void {
    this.touches = touches;
    // All rows at once: a half-filled list would flicker whenever its order changes.
    this.list.switchFrameLoad(false);
    this.list.init({ getListData: () => this.rows });
    // A higher list has room for more rows.
    this.node.on('sizechanged', () => this.node.emit('scrolling'), this);
    this.node.on('touchstart', () => this.glide.hold(), this, true);
    for (const event of ['touchend', 'touchcancel', 'scrolling'] as const) {
      this.node.on(event, () => this.glide.finish(), this, true);
    }
  }

  /** Shows the elements in their order; the same ones as before leave the list as it stands. */
  show(
    elements: readonly MainSceneElementEntry[],
    selectedIds: ReadonlySet<string>,
    { keepPosition, marksFitting }: { keepPosition: boolean; marksFitting: boolean },
  ): void {
    if (isSameList(elements, this.elements) && isSameSet(selectedIds, this.selectedIds)) return;
    const rowsBefore = this.rows.length;
    const mayGlide = keepPosition && rowsBefore > 0 && !this.list.scrollView?.isScrolling();
    const placesBefore = mayGlide ? CardGlide.placesOf(this.shownCards) : null;
    this.glide.finish();
    this.elements = elements;
    this.selectedIds = selectedIds;
    this.rows = this.buildRows(marksFitting);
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
    const place = this.elements.findIndex(({ id }) => id === elementId);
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

  private buildRows(marksFitting: boolean): ElementRowData[] {
    const { elements, selectedIds, touches } = this;
    return inRows(elements, CARDS_IN_ROW).map((row) => ({ elements: row, selectedIds, marksFitting, touches }));
  }

  private get shownCards(): ElementItem[] {
    return this.list
      .getItemsInScroll()
      .flatMap((row) => row.getComponent(ElementScrollRow)?.cards ?? [])
      .filter((card) => card.node.active);
  }

  private findCard(elementId: string): ElementItem | undefined {
    if (engine.clock.frameTime < this.arrivalTime) return undefined;
    return this.shownCards.find((card) => card.elementId === elementId);
  }
}

const isSameList = (a: readonly MainSceneElementEntry[], b: readonly MainSceneElementEntry[]) =>
  a.length === b.length && a.every((element, index) => element === b[index]);

const isSameSet = (a: ReadonlySet<string>, b: ReadonlySet<string>) =>
  a.size === b.size && [...a].every((id) => b.has(id));
