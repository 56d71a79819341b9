import { Component, type ScrollView } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import { componentOf, setTabSelected, tab } from '@loader/kit';
import type { CollectionVolume } from '@loader/service/collection/CollectionBook';

const TAB_WIDTH = 160;
const TAB_STEP = 176;
const SCROLL_SECONDS = 0.18;

/** The volumes of a theme in a strip that scrolls when it is too long. */
export class VolumeTabs extends Component {
  scroll!: ScrollView;
  onSelect: (volumeId: string) => void = () => {};

  private volumes: readonly CollectionVolume[] = [];

  /** Other volumes begin at the strip's start; a selected one that is out of sight comes into view. */
  show(volumes: readonly CollectionVolume[], selectedId: string): void {
    const areOthers = volumes !== this.volumes;
    if (areOthers) this.makeTabs(volumes);
    const selected = volumes.findIndex(({ id }) => id === selectedId);
    for (const [index, node] of this.scroll.content.children.entries()) {
      setTabSelected(node, index === selected);
      componentOf(node, BaseButton).setButtonInteractable(index !== selected, false);
    }
    if (areOthers) this.scroll.scrollToLeft();
    this.bringIntoView(selected);
  }

  private makeTabs(volumes: readonly CollectionVolume[]): void {
    this.volumes = volumes;
    this.scroll.content.destroyAllChildren();
    for (const [index, { id, name }] of volumes.entries()) {
      const button = tab(this.scroll.content, {
        name: `CategoryTab_${index}`,
        text: name,
        x: index * TAB_STEP + TAB_WIDTH / 2,
        width: TAB_WIDTH,
        size: 28,
        bold: true,
      });
      button.registerClickCallback(() => this.onSelect(id));
    }
    this.scroll.content.width = Math.max(0, volumes.length * TAB_STEP - (TAB_STEP - TAB_WIDTH));
    const isTooLong = this.scroll.content.width > this.node.width;
    this.scroll.horizontal = isTooLong;
    this.scroll.elastic = isTooLong;
  }

  private bringIntoView(index: number): void {
    const start = index * TAB_STEP;
    const offset = -this.scroll.getScrollOffset().x;
    const target = Math.min(start, Math.max(offset, start + TAB_WIDTH - this.node.width));
    if (Math.abs(target - offset) > 1) this.scroll.scrollToOffset({ x: target }, SCROLL_SECONDS);
  }
}
