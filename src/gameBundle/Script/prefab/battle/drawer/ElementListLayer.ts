import { Component, engine, type GameNode, input, type TouchEvent2D } from '@engine';
import { inRows } from '@loader/common/inRows';
import { keepPlaces } from '@loader/service/drawer/keepPlaces';
import type { MainSceneElementEntry } from '@loader/service/drawer/MainSceneViewData';
import type { ListScrollView } from '../../../comScrollView/ListScrollView';
import type { ElementTargetKind } from './BoardDrawer';
import { CardGlide, GLIDE_SECONDS } from './CardGlide';
import type { CardTouches, ElementItem } from './ElementItem';
import { CARDS_IN_ROW, type ElementPlaces, type ElementRowData, ElementScrollRow } from './ElementScrollRow';

/** How far a card may reach out of the list and still count as visible. */
const EDGE_TOLERANCE = 4;
/**
 * So long after the cup was filled or emptied by hand, nothing in sight comes, goes or moves: an ordinary thumb needs up
 * to a second to the card that it was aimed at before.
 */
const THUMB_SECONDS = 1.1;
/** Half a card. A list that has moved less was only touched: every place still shows its card. */
const SCROLLED_BACK = 113;

interface GridContent {
  /** In the order in which they come when no card holds its place. */
  elements: readonly MainSceneElementEntry[];
  selectedIds: ReadonlySet<string>;
  /** Whether cards that go well with what lies in the cup are framed. */
  marksFitting: boolean;
}

/**
 * The grid of element cards. As long as the cup holds something, a card in sight keeps its place, for the next tap is
 * aimed at it. Further down everything is in order. The cards above follow when the cup is empty, or when the player
 * scrolls back to them: on the way down, none that has not been seen yet may slip past.
 */
export class ElementListLayer extends Component {
  list!: ListScrollView;
  /** The elements that were given last are in view. */
  onShown: () => void = () => {};

  private touches!: CardTouches;
  private content: GridContent = { elements: [], selectedIds: new Set(), marksFitting: false };
  /** The element that is shown at each place. */
  private places: ElementPlaces = [];
  private rows: ElementRowData[] = [];
  /** Until then (`engine.clock.frameTime`) a thumb may be on its way. */
  private restTime = 0;
  /** The content comes into view when the thumb rests. */
  private isWaiting = false;
  /** How far down the list has been since its cards got their places. */
  private deepest = 0;
  /** Of fingers that came down on the grid and have not left it. */
  private readonly touchIds = new Set<number>();
  /** Until then the list travels to an element, and no card is a target. */
  private arrivalTime = 0;
  /** What waits for cards to be there. */
  private readonly waiting: (() => void)[] = [];
  private readonly glide = new CardGlide();

  initialize(touches: CardTouches): void {
    this.touches = {
      ...touches,
      onTap: (touched) => {
        // Any other tap is answered by a dialog over the cards.
        if (touched.element.canUseInMerge) this.waitForThumb();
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
    this.node.on('scrolling', this.followScroll, this);
  }

  private holdCards({ touchId }: TouchEvent2D): void {
    this.touchIds.add(touchId);
    this.glide.hold();
  }

  private letGoOfCards({ touchId }: TouchEvent2D): void {
    this.touchIds.delete(touchId);
    this.glide.finish();
  }

  // ---------- which card stands where ----------

  /** Shows the elements; `keepPosition` is false when the player has asked for others, which begin at the top. */
  show(content: GridContent, keepPosition: boolean): void {
    const isCupEmptied = this.content.selectedIds.size > 0 && content.selectedIds.size === 0;
    // After a merge its dialog lies over the cards.
    if (isCupEmptied && !this.touches.isInteractionDisabled()) this.waitForThumb();
    this.content = content;
    if (keepPosition) this.place();
    else this.sort(false);
  }

  private waitForThumb(): void {
    this.restTime = engine.clock.frameTime + THUMB_SECONDS;
  }

  private place(): void {
    const { elements, selectedIds } = this.content;
    const kept = this.places.slice(0, this.countPlacesToBottom());
    const places = selectedIds.size > 0 ? keepPlaces(elements, kept) : elements;
    const rest = this.restTime - engine.clock.frameTime;
    const isStill = kept.every((element, place) => !element || places[place]?.id === element.id);
    if (isStill || (rest <= 0 && !this.isTouched)) this.arrange(places, true);
    else this.waitFor(Math.max(rest, 0));
  }

  private get isTouched(): boolean {
    return [...this.touchIds].some((id) => input.isLive(id));
  }

  /** Only what the player has put into the cup is marked at once. */
  private waitFor(seconds: number): void {
    this.display(this.places, this.rows[0]?.marksFitting ?? false, true);
    this.isWaiting = true;
    this.scheduleOnce(this.placeAtRest, seconds);
  }

  private placeAtRest(): void {
    // No card moves away under a finger.
    if (this.isTouched) this.scheduleOnce(this.placeAtRest);
    else this.place();
  }

  private followScroll(): void {
    const offset = this.list.getScrollOffY();
    this.deepest = Math.max(this.deepest, offset);
    const isSorted = this.places === this.content.elements;
    if (!isSorted && this.deepest - offset > SCROLLED_BACK) this.sort(true);
  }

  private sort(keepPosition: boolean): void {
    this.arrange(this.content.elements, keepPosition);
  }

  private arrange(places: ElementPlaces, keepPosition: boolean): void {
    this.unschedule(this.placeAtRest);
    this.isWaiting = false;
    this.display(places, this.content.marksFitting, keepPosition);
    this.deepest = this.list.getScrollOffY();
    this.onShown();
  }

  /** From the first place of the list to the last one that is at least partly in sight. */
  private countPlacesToBottom(): number {
    const { list, node, rows } = this;
    const bottom = list.getScrollOffY() + node.height;
    return rows.filter((_, row) => list.getItemPosInScroll(row).y < bottom).length * CARDS_IN_ROW;
  }

  private display(places: ElementPlaces, marksFitting: boolean, keepPosition: boolean): void {
    const { touches, content, rows } = this;
    const { selectedIds } = content;
    const isSameCup = rows.length > 0 && isSameSet(rows[0]!.selectedIds, selectedIds);
    if (isSameCup && isSameList(places, this.places)) {
      this.places = places;
      return;
    }
    const mayGlide = keepPosition && rows.length > 0 && !this.list.scrollView?.isScrolling();
    const placesBefore = mayGlide ? CardGlide.placesOf(this.shownCards) : null;
    this.glide.finish();
    this.places = places;
    this.rows = inRows(places, CARDS_IN_ROW).map((row) => ({ elements: row, selectedIds, marksFitting, touches }));
    if (!keepPosition) this.list.reload();
    else if (this.rows.length === rows.length) this.list.refresh();
    else this.list.refreshAfterRemoveItem(rows.length - this.rows.length);
    if (placesBefore && this.glide.start(this.shownCards, placesBefore)) {
      this.arrivalTime = Math.max(this.arrivalTime, engine.clock.frameTime + GLIDE_SECONDS);
    }
    for (const callback of this.waiting.splice(0)) this.runAfterStable(callback);
  }

  // ---------- what the tutorial points at ----------

  /** Brings the element's row to the top, as far as the list's end allows; false for one that is not listed. */
  scrollToElement(elementId: string, seconds: number): boolean {
    this.sort(true);
    const place = this.places.findIndex((element) => element?.id === elementId);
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

  private get shownCards(): ElementItem[] {
    return this.list
      .getItemsInScroll()
      .flatMap((row) => row.getComponent(ElementScrollRow)?.cards ?? [])
      .filter((card) => card.node.active);
  }

  private findCard(elementId: string): ElementItem | undefined {
    if (this.isWaiting || engine.clock.frameTime < this.arrivalTime) return undefined;
    return this.shownCards.find((card) => card.elementId === elementId);
  }
}

const isSameList = (a: ElementPlaces, b: ElementPlaces) =>
  a === b || (a.length === b.length && a.every((element, index) => element === b[index]));

const isSameSet = (a: ReadonlySet<string>, b: ReadonlySet<string>) =>
  a.size === b.size && [...a].every((id) => b.has(id));
