import type { GameNode } from '@engine';
import type { BoardDrawer } from '../../prefab/battle/drawer/BoardDrawer';

const SCROLL_SECONDS = 0.12;
const MOST_SCROLLS = 3;

/** Finds the card of an element in the drawer, and scrolls there when it is out of sight. */
export class DrawerCardFinder {
  private elementId = '';
  private scrolls = 0;

  constructor(private readonly getDrawer: () => BoardDrawer | null) {}

  /** Null while the drawer travels: ask again a little later. */
  find(elementId: string): GameNode | null {
    const drawer = this.getDrawer();
    if (!drawer) return null;
    if (elementId !== this.elementId || drawer.isElementTargetReady(elementId)) this.scrolls = 0;
    this.elementId = elementId;
    const card = drawer.getElementTargetNode(elementId, 'item');
    if (this.isGoodEnough(card)) return card;
    this.scrolls += 1;
    drawer.ensureElementVisible(elementId, SCROLL_SECONDS);
    return null;
  }

  /** The card that was found still shows the element, and can be seen. */
  isStillThere(card: GameNode): boolean {
    return this.getDrawer()?.getElementTargetNode(this.elementId, 'item') === card && this.isGoodEnough(card);
  }

  /** A card that never comes into full sight has to do. */
  private isGoodEnough(card: GameNode | null): boolean {
    const isReady = this.getDrawer()?.isElementTargetReady(this.elementId) ?? false;
    return card !== null && (isReady || this.scrolls >= MOST_SCROLLS);
  }
}
