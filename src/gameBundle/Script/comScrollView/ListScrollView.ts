import { Component, engine, GameNode, Mask, type Prefab, ScrollView, type TouchEvent2D, Widget } from '@engine';
import { clamp } from '@loader/common/clamp';
import { type IndexRange, ItemPlaces, NO_RANGE } from './ItemPlaces';
import type { ListScrollBar } from './ListScrollBar';
import type { ListScrollItem } from './ListScrollItem';
import { RowPool } from './RowPool';
import { scrollViewExecuteOreFrame } from './scrollViewExecuteOreFrame';

export enum TemplateType {
  Node = 0,
  Prefab = 1,
}

export enum ScrollDirection {
  Vertical = 1,
  Horizontal = 2,
}

export interface ListDelegate {
  getListData(): readonly unknown[];
  /** After `init` of a list that does not load at once. */
  whitoutInitLoadEnd?(): void;
}

type TouchCallback = (event: TouchEvent2D) => void;

/**
 * A scrolling list of any length that keeps nodes only for the rows in view. Its node has the anchor (0, 1). Rows are
 * copies of a template and get their records through `ListItemView.initItem`.
 */
export class ListScrollView extends Component {
  static override readonly unique = true;
  static override readonly requires = [Mask];
  /** Emitted on the list's node by a row, with its data index, when its entry animation has ended. */
  static readonly ON_ITEM_ANIMATION_END = 'ON_ITEM_ANIMATION_END';
  static override readonly notCopied = ['delegate', 'data', 'scrollPosition', 'activeRange', 'loadingOverFrames'];

  templateType = TemplateType.Node;
  itemTemplate: GameNode | null = null;
  itemPrefabTemplate: Prefab | null = null;
  /** Key of the row pool; the template's name when empty. */
  itemComponent = '';
  scrollDirection = ScrollDirection.Vertical;
  /** All rows have the template's size; otherwise each is measured. */
  isItemFixed = true;
  /** Milliseconds for each frame. */
  calcItemSizeDuration = 10;
  isElastic = true;
  brake = 0.75;
  /** Spreads the making of the first rows over frames. */
  frameLoad: scrollViewExecuteOreFrame | null = null;
  frameLoadDuration = 10;
  scrollBar: ListScrollBar | null = null;
  spacing = 0;
  topPadding = 0;
  bottomPadding = 0;
  /** Margins on both sides across the axis. */
  padding = { x: 0, y: 0 };
  /** `init` makes the visible rows at once. */
  isLoadOnInit = true;

  private delegate: ListDelegate | null = null;
  private data: readonly unknown[] = [];
  private places = new ItemPlaces({ top: 0, bottom: 0, spacing: 0 }, null);
  private scroll: ScrollView | null = null;
  private contentNode: GameNode | null = null;
  private readonly pool = new RowPool(() => this.makeRow());
  private readonly items = new Map<number, ListScrollItem>();
  private scrollPosition = 0;
  private activeRange: IndexRange = NO_RANGE;
  /** Rows outside it never play their entry animation. */
  private animatedRange: IndexRange = NO_RANGE;
  private defaultRange: IndexRange = NO_RANGE;
  private readonly played = new Set<number>();
  private frameLoadOn = true;
  private loadingOverFrames = false;
  private listening = true;
  private onLoadEnd: (() => void) | null = null;
  private onScrolling: (() => void) | null = null;
  private onScrollEnd: (() => void) | null = null;
  private onTouchStart: TouchCallback | null = null;
  private onTouchMoving: TouchCallback | null = null;
  private onTouchEndOrCancel: TouchCallback | null = null;

  get content(): GameNode | null {
    return this.contentNode;
  }

  get scrollView(): ScrollView | null {
    return this.scroll;
  }

  // ---------- life ----------

  /** May be called again with another delegate. */
  init(delegate: ListDelegate): void {
    this.setUp();
    const again = this.delegate !== null;
    this.delegate = delegate;
    this.data = delegate.getListData();
    if (this.isLoadOnInit) {
      if (again) this.clear(false);
      if (this.data.length > 0) this.load(true);
    } else {
      this.updateContentSize(() => {});
      delegate.whitoutInitLoadEnd?.();
    }
  }

  isInited(): boolean {
    return this.delegate !== null;
  }

  /** Reads the data anew and makes all rows again. `onEnd` is not called for an empty list. */
  reload(keepPosition = false, onEnd: (() => void) | null = null, updateSize = true): void {
    if (!this.checkInit()) return;
    this.onLoadEnd = onEnd;
    const { places } = this;
    this.readData();
    this.clear(keepPosition);
    if (!updateSize) {
      this.places = places;
      this.setContentLength(places.length);
    }
    if (this.data.length > 0) this.load(updateSize);
    else this.scrollBar?.show(0, 1);
  }

  /** Gives the visible rows their records again, for a list of the same length. */
  refresh(): void {
    if (!this.checkInit()) return;
    this.readData();
    this.updateItems();
  }

  /** Removes all rows, those in the pools too. A later `reload` makes new ones. */
  cleanScroll(): void {
    if (this.contentNode?.isValid) this.clear(false);
    this.pool.clear();
  }

  override onEnable(): void {
    // Hiding the list has ended the making of its rows.
    if (this.loadingOverFrames) this.showRest();
    this.node.on(ListScrollView.ON_ITEM_ANIMATION_END, this.markPlayed, this);
    if (!this.listening) return;
    this.node.on('scrolling', this.handleScrolling, this);
    this.node.on('scroll-ended', this.handleScrollEnd, this);
    this.node.on('touchstart', this.handleTouchStart, this);
    this.node.on('touchmove', this.handleTouchMove, this);
    this.node.on('touchend', this.handleTouchEnd, this);
    this.node.on('touchcancel', this.handleTouchEnd, this);
  }

  override onDisable(): void {
    this.node.offTarget(this);
  }

  override onDestroy(): void {
    this.cleanScroll();
  }

  // ---------- what changes the list ----------

  refreshAfterAddItem(): void {
    if (!this.checkInit()) return;
    this.readData();
    this.updateContentSize(() => this.showChanges());
  }

  /** For rows of one size only. */
  refreshAfterRemoveItem(count = 1): void {
    if (!this.checkInit()) return;
    if (!this.isItemFixed) {
      engine.log.warn('only used with item fixed');
      return;
    }
    this.readData();
    this.scroll?.stopAutoScroll();
    if (this.data.length === 0) {
      this.clear(false);
      return;
    }
    this.updateContentSize(() => {
      const max = this.maxPosition();
      const removed = count * (this.templateLength() + this.spacing);
      const position = this.scrollPosition > max ? this.scrollPosition - removed : this.scrollPosition;
      this.moveContent(clamp(position, 0, max));
      this.showChanges();
    });
  }

  scrollToBottomAfterAddItem(keepPosition = false): void {
    this.reachEndAfterAdding(() => (keepPosition ? this.scrollPosition : this.maxPosition()));
  }

  scrollToHeadAfterAddItem(): void {
    this.reachEndAfterAdding(() => 0);
  }

  scrollToTopAfterAddItem(keepPosition = false): void {
    this.reload(keepPosition);
    this.scrollToItem(0);
  }

  changeTemplate(type: TemplateType, template: GameNode | Prefab, componentName = ''): void {
    this.templateType = type;
    if (template instanceof GameNode) this.itemTemplate = template;
    else this.itemPrefabTemplate = template;
    this.itemComponent = componentName || this.rowTemplate()?.name || '';
    this.pool.use(this.itemComponent);
  }

  // ---------- scrolling ----------

  /** Brings the row's start to the start of the view. */
  scrollToItem(index: number, duration = 0.1, attenuated = true): void {
    this.scrollToPos(this.getItemPosInScroll(index), duration, attenuated);
  }

  scrollToPos(position: { x: number; y: number }, duration = 0.1, attenuated = true): void {
    const offset = this.isVertical() ? { y: position.y } : { x: position.x };
    this.scroll?.scrollToOffset(offset, duration, attenuated);
  }

  getItemPosInScroll(index: number): { x: number; y: number } {
    const start = this.places.startOf(index);
    return this.isVertical() ? { x: 0, y: start } : { x: start, y: 0 };
  }

  getItemsInScroll(): readonly GameNode[] {
    return this.contentNode?.children ?? [];
  }

  getCurListData(): readonly unknown[] {
    return this.checkInit() ? this.data : [];
  }

  getScrollOffY(): number {
    return this.scroll?.getScrollOffset().y ?? 0;
  }

  getMaxScrollOffY(): number {
    return this.scroll?.getMaxScrollOffset().y ?? 0;
  }

  /** Only rows in this range play their entry animation. */
  defaultShowRange(first: number, last: number): void {
    this.defaultRange = { first, last };
  }

  switchFrameLoad(on: boolean): void {
    this.frameLoadOn = on;
  }

  /** Whether the next time it is enabled the list hears scrolling and touches. */
  setCanScoll(on: boolean): void {
    this.listening = on;
  }

  setOnCustomScrolling(callback: () => void): void {
    this.onScrolling = callback;
  }

  setOnCustomScrollEnd(callback: () => void): void {
    this.onScrollEnd = callback;
  }

  setOnCustomTouchStart(callback: TouchCallback): void {
    this.onTouchStart = callback;
  }

  setOnCustomTouchMoving(callback: TouchCallback): void {
    this.onTouchMoving = callback;
  }

  setOnCustomTouchEndOrCancel(callback: TouchCallback): void {
    this.onTouchEndOrCancel = callback;
  }

  setScrollMove(on: boolean): void {
    if (this.scroll) this.scroll.enabled = on;
  }

  updateWidget(): void {
    this.node.getComponent(Widget)?.updateNow();
  }

  updateScrollViewSize(width: number, height: number): void {
    this.node.setContentSize(width, height);
  }

  // ---------- set-up ----------

  private setUp(): void {
    const { node } = this;
    if (node.anchorX !== 0 || node.anchorY !== 1) engine.log.error('ListScrollView锚点必须为 0,1');
    this.contentNode ??= node.getChildByName('content');
    this.contentNode ??= node.addChild(new GameNode('content', { anchorX: 0, anchorY: 1 }));
    this.scroll ??=
      node.getComponent(ScrollView) ??
      node.addComponent(ScrollView, {
        vertical: this.isVertical(),
        horizontal: !this.isVertical(),
        bounceTime: 0.1,
        elastic: this.isElastic,
        brake: this.brake,
      });
    this.scroll.content = this.contentNode;
    if (this.scrollBar) this.scrollBar.node.zIndex = 99;
    this.itemComponent ||= this.rowTemplate()?.name ?? '';
    this.pool.use(this.itemComponent);
    this.updateWidget();
  }

  private rowTemplate(): GameNode | Prefab | null {
    return this.templateType === TemplateType.Prefab ? this.itemPrefabTemplate : this.itemTemplate;
  }

  private makeRow(): GameNode {
    const template = this.rowTemplate();
    if (!template) throw new Error(`the list "${this.node.name}" has no row template`);
    const row = template instanceof GameNode ? template.clone() : template.instantiate();
    row.active = true;
    return row;
  }

  private checkInit(): boolean {
    if (this.delegate) return true;
    engine.log.warn('ListScrollView没有调用init初始化');
    return false;
  }

  private readData(): void {
    this.data = this.delegate?.getListData() ?? [];
  }

  // ---------- loading ----------

  private load(updateSize: boolean): void {
    if (updateSize) this.updateContentSize(() => this.loadVisible());
    else this.loadVisible();
  }

  private loadVisible(): void {
    this.activeRange = this.visibleRange();
    this.animatedRange = this.defaultRange.first === -1 ? this.activeRange : this.defaultRange;
    this.played.clear();
    if (this.frameLoad && this.frameLoadOn) {
      this.loadingOverFrames = true;
      void this.frameLoad.executePreFrame(this.addItemsOneByOne(this.activeRange), this.frameLoadDuration);
      return;
    }
    this.showRange(this.activeRange);
    this.endLoad();
  }

  private *addItemsOneByOne({ first, last }: IndexRange): Generator<void> {
    for (let index = Math.max(0, first); index <= last; index++) {
      this.addItem(index, null);
      yield;
    }
    this.loadingOverFrames = false;
    this.endLoad();
  }

  private endLoad(): void {
    const max = this.maxPosition();
    if (this.scrollPosition > max) {
      this.moveContent(max);
      this.refreshVisibleRange();
    }
    this.showScrollBar();
    this.onLoadEnd?.();
  }

  /** Not even `then` runs for an empty list. */
  private updateContentSize(then: () => void): void {
    if (this.data.length === 0) return;
    const gaps = { top: this.topPadding, bottom: this.bottomPadding, spacing: this.spacing };
    if (this.isItemFixed) {
      this.places = ItemPlaces.fixed(this.data.length, this.templateLength(), gaps);
      this.setContentLength(this.places.length);
      then();
      return;
    }
    const measured = new ItemPlaces(gaps, null);
    const runner =
      this.contentNode!.getComponent(scrollViewExecuteOreFrame) ??
      this.contentNode!.addComponent(scrollViewExecuteOreFrame);
    void runner.executePreFrame(this.measureItems(measured, then), this.calcItemSizeDuration);
  }

  private *measureItems(measured: ItemPlaces, then: () => void): Generator<void> {
    const item = this.pool.take();
    item.isResizeBeforeShow = true;
    for (const [index, record] of this.data.entries()) {
      item.dataIndex = index;
      item.updateItemData(record);
      measured.add(this.isVertical() ? item.node.height : item.node.width);
      yield;
    }
    item.node.destroy();
    this.places = measured;
    this.setContentLength(measured.length);
    then();
  }

  private reachEndAfterAdding(position: () => number): void {
    if (!this.checkInit()) return;
    this.scroll?.stopAutoScroll();
    this.readData();
    if (this.data.length === 0) {
      this.clear(true);
      return;
    }
    this.updateContentSize(() => {
      this.moveContent(position());
      if (!this.isItemFixed) this.clear(true);
      this.showChanges();
    });
  }

  private showChanges(): void {
    this.refreshVisibleRange();
    this.updateItems();
    this.showScrollBar();
  }

  private clear(keepPosition: boolean): void {
    this.contentNode?.getComponent(scrollViewExecuteOreFrame)?.stopExecuteFrame();
    this.frameLoad?.stopExecuteFrame();
    this.loadingOverFrames = false;
    for (const item of this.items.values()) this.pool.put(item);
    this.items.clear();
    this.activeRange = NO_RANGE;
    // An emptied list of its old length could be swiped to where its next rows don't show.
    if (keepPosition && this.data.length > 0) return;
    this.scroll?.stopAutoScroll();
    this.places = ItemPlaces.fixed(0, 0, { top: 0, bottom: 0, spacing: 0 });
    this.setContentLength(0);
    this.moveContent(0);
  }

  // ---------- rows ----------

  private refreshVisibleRange(): void {
    const range = this.visibleRange();
    if (range.first === this.activeRange.first && range.last === this.activeRange.last) return;
    this.activeRange = range;
    if (this.loadingOverFrames) this.showRest();
    else this.showRange(range);
  }

  /** Ends a load over frames at once. */
  private showRest(): void {
    this.loadingOverFrames = false;
    this.frameLoad?.stopExecuteFrame();
    this.showRange(this.activeRange);
    this.endLoad();
  }

  /** Rows that leave the view become the rows that enter it, without leaving the tree. */
  private showRange({ first, last }: IndexRange): void {
    const leaving: ListScrollItem[] = [];
    for (const [index, item] of this.items) {
      if (index >= first && index <= last) continue;
      this.items.delete(index);
      this.played.add(index);
      leaving.push(item);
    }
    for (let index = Math.max(0, first); index <= last; index++) {
      if (!this.items.has(index)) this.addItem(index, this.takeLeaving(leaving));
    }
    for (const item of leaving) this.pool.put(item);
  }

  private takeLeaving(leaving: ListScrollItem[]): ListScrollItem | null {
    const at = leaving.findIndex((item) => item.itemType === this.itemComponent && item.node.isValid);
    return at === -1 ? null : leaving.splice(at, 1)[0]!;
  }

  private addItem(index: number, reused: ListScrollItem | null): void {
    const item = reused ?? this.pool.take();
    const { node } = item;
    item.dataIndex = index;
    item.enabled = true;
    const start = this.places.startOf(index);
    const size = this.places.sizeOf(index);
    const { x: before, y: after } = this.padding;
    node.setAnchorPoint(0, 1);
    if (this.isVertical()) {
      node.setPosition(before, -start);
      node.setContentSize(this.node.width - before - after, size);
    } else {
      node.setPosition(start, -before);
      node.setContentSize(size, this.node.height - before - after);
    }
    this.items.set(index, item);
    if (!reused) this.contentNode!.addChild(node);
    this.updateItem(item);
  }

  private updateItems(): void {
    for (const item of this.items.values()) this.updateItem(item);
  }

  private updateItem(item: ListScrollItem): void {
    const index = item.dataIndex;
    const record = this.data[index];
    if (!item.isValid) {
      engine.log.error('item更新失败', record);
      return;
    }
    if (record === undefined) engine.log.error('列表数据为空, 当前数据缓存：', this.data);
    const { first, last } = this.animatedRange;
    item.isPlayed = index < first || index > last || this.played.has(index);
    item.updateItemData(record);
  }

  // ---------- places ----------

  private isVertical(): boolean {
    return this.scrollDirection === ScrollDirection.Vertical;
  }

  private viewLength(): number {
    return this.isVertical() ? this.node.height : this.node.width;
  }

  private templateLength(): number {
    const { width, height } = this.pool.rowSize();
    return this.isVertical() ? height : width;
  }

  private maxPosition(): number {
    return Math.max(0, this.places.length - this.viewLength());
  }

  private visibleRange(): IndexRange {
    return this.places.visibleRange(Math.min(this.scrollPosition, this.maxPosition()), this.viewLength());
  }

  private setContentLength(length: number): void {
    if (this.isVertical()) this.contentNode?.setContentSize(this.node.width, length);
    else this.contentNode?.setContentSize(length, this.node.height);
  }

  private moveContent(position: number): void {
    this.scrollPosition = position;
    if (this.isVertical()) this.contentNode?.setPosition(0, position);
    else this.contentNode?.setPosition(-position, 0);
  }

  private showScrollBar(): void {
    const { length } = this.places;
    if (length > 0) this.scrollBar?.show(this.scrollPosition / length, this.viewLength() / length);
    else this.scrollBar?.show(0, 1);
  }

  // ---------- events ----------

  private handleScrolling(): void {
    if (!this.delegate || !this.scroll || this.data.length === 0) return;
    const { x, y } = this.scroll.getScrollOffset();
    this.scrollPosition = this.isVertical() ? y : -x;
    this.refreshVisibleRange();
    this.showScrollBar();
    this.onScrolling?.();
  }

  private handleScrollEnd(): void {
    if (this.delegate) this.onScrollEnd?.();
  }

  private handleTouchStart(event: TouchEvent2D): void {
    if (this.delegate && event.touchId === 0) this.onTouchStart?.(event);
  }

  private handleTouchMove(event: TouchEvent2D): void {
    if (this.delegate && event.touchId === 0) this.onTouchMoving?.(event);
  }

  private handleTouchEnd(event: TouchEvent2D): void {
    if (this.delegate && event.touchId === 0) this.onTouchEndOrCancel?.(event);
  }

  private markPlayed(index: number): void {
    this.played.add(index);
  }
}
