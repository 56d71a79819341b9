import type { GameNode } from '@engine';
import type { BattleMain } from '../../prefab/battle/BattleMain';

const SCROLL_SECONDS = 0.12;
const MOST_SCROLLS = 3;

/** Finds the card of an element in the drawer, and scrolls there when it is out of sight. */
export class DrawerCardFinder {
  private elementId = '';
  private scrolls = 0;

  constructor(private readonly getBoard: () => BattleMain | null) {}

  /** Null while the drawer travels: ask again a little later. */
  find(elementId: string): GameNode | null {
    const board = this.getBoard();
    if (!board) return null;
    if (elementId !== this.elementId || board.isTutorialElementTargetReady(elementId)) this.scrolls = 0;
    this.elementId = elementId;
    const card = board.resolveTutorialElementTargetNode(elementId, 'item');
    if (this.isGoodEnough(card)) return card;
    this.scrolls += 1;
    board.ensureTutorialElementVisible(elementId, SCROLL_SECONDS);
    return null;
  }

  /** The card that was found still shows the element, and can be seen. */
  isStillThere(card: GameNode): boolean {
    return (
      this.getBoard()?.resolveTutorialElementTargetNode(this.elementId, 'item') === card && this.isGoodEnough(card)
    );
  }

  /** A card that never comes into full sight has to do. */
  private isGoodEnough(card: GameNode | null): boolean {
    const isReady = this.getBoard()?.isTutorialElementTargetReady(this.elementId) ?? false;
    return card !== null && (isReady || this.scrolls >= MOST_SCROLLS);
  }
}
