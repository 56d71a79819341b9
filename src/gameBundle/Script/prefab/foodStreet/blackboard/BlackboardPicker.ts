import { Component, type GameNode, type ScrollView } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import { componentOf, setButtonLook, setButtonText } from '@loader/kit';
import { elementName } from '@loader/service/shared/barTables';
import { breakLongName } from '../../commPre/breakLongName';
import { showElementIcon } from '../../commPre/elementIcons';

const COLUMNS = 3;
const COLUMN_PITCH = 282;
const ROW_PITCH = 102;
/** From the card's upper edge to the first row. */
const HEAD_HEIGHT = 84;
const FOOT_HEIGHT = 22;
/** Rows that are ready above and below those in view. */
const SPARE_ROWS = 2;
const PAGE_MARGIN = 12;
const SCROLL_SECONDS = 0.12;

export interface DrinkChoice {
  dishIds: readonly string[];
  featuredIds: readonly string[];
  /** The few drinks that a search finds can be scrolled to the top as well, clear of the keyboard. */
  isSearchResult: boolean;
  iconOwner: GameNode;
  onTap(dishId: string): void;
}

/** The last card of the blackboard's page. It can list every drink, so only the rows near the view have buttons. */
export class BlackboardPicker extends Component {
  /** The page, on which the card hangs by its upper edge. */
  scroll!: ScrollView;
  buttonTemplate!: GameNode;

  private choice!: DrinkChoice;
  /** By their drinks: one that moves in the list takes its button along, so its picture never blinks. */
  private readonly placed = new Map<string, GameNode>();
  private readonly spare: GameNode[] = [];

  /** The page stays where it is, as far as it still reaches. */
  show(choice: DrinkChoice): void {
    const { scroll, node } = this;
    const offset = scroll.getScrollOffset().y;
    const rowCount = Math.max(1, Math.ceil(choice.dishIds.length / COLUMNS));
    if (!this.choice) scroll.node.on('scrolling', this.followScroll, this);
    this.choice = choice;
    node.height = HEAD_HEIGHT + rowCount * ROW_PITCH + FOOT_HEIGHT;
    const leastHeight = scroll.node.height + (choice.isSearchResult ? this.topOffset() : 0);
    scroll.content.height = Math.max(leastHeight, node.height - node.y + PAGE_MARGIN);
    scroll.scrollToOffset({ y: offset });
    this.followScroll();
    for (const [dishId, button] of this.placed) this.draw(button, choice.dishIds.indexOf(dishId));
  }

  scrollIntoView(): void {
    this.scroll.scrollToOffset({ y: this.topOffset() }, SCROLL_SECONDS);
  }

  private topOffset(): number {
    return -this.node.y - PAGE_MARGIN;
  }

  /** Buttons that leave the view serve the rows that enter it. */
  private followScroll(): void {
    const top = this.scroll.getScrollOffset().y + this.node.y - HEAD_HEIGHT;
    const firstRow = Math.max(0, Math.floor(top / ROW_PITCH) - SPARE_ROWS);
    const endRow = Math.ceil((top + this.scroll.node.height) / ROW_PITCH) + SPARE_ROWS;
    const nearIds = this.choice.dishIds.slice(firstRow * COLUMNS, Math.max(0, endRow) * COLUMNS);
    for (const [dishId, button] of this.placed) {
      if (nearIds.includes(dishId)) continue;
      this.placed.delete(dishId);
      this.spare.push(button);
    }
    for (const [index, dishId] of nearIds.entries()) {
      if (this.placed.has(dishId)) continue;
      const button = this.spare.pop() ?? this.node.addChild(this.buttonTemplate.clone());
      this.placed.set(dishId, button);
      this.draw(button, firstRow * COLUMNS + index);
    }
    for (const button of this.spare) button.active = false;
  }

  private draw(node: GameNode, index: number): void {
    const { dishIds, featuredIds, iconOwner, onTap } = this.choice;
    const dishId = dishIds[index]!;
    const isFeatured = featuredIds.includes(dishId);
    const button = componentOf(node, BaseButton);
    const [column, row] = [index % COLUMNS, Math.floor(index / COLUMNS)];
    node.name = `drink_${dishId}`;
    node.active = true;
    node.setPosition((column - (COLUMNS - 1) / 2) * COLUMN_PITCH, -HEAD_HEIGHT - (row + 0.5) * ROW_PITCH);
    setButtonText(button, `${isFeatured ? '✓ ' : ''}${breakLongName(elementName(dishId))}`);
    setButtonLook(button, isFeatured ? 'highlight' : 'plain');
    button.registerClickCallback(() => onTap(dishId));
    showElementIcon(node.getChildByName('icon')!, dishId, iconOwner);
  }
}
