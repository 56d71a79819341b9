import { Component } from '../tree/Component';
import type { GameNode } from '../tree/GameNode';
import type { ScrollView } from './ScrollView';

const SHORTEST_HANDLE = 40;

/** Its node is the track; the handle shows which part of the content is in view. */
export class ScrollBar extends Component {
  static override readonly unique = true;

  scrollView: ScrollView | null = null;
  handle: GameNode | null = null;
  direction: 'vertical' | 'horizontal' = 'vertical';

  override lateUpdate(): void {
    const { scrollView, handle } = this;
    if (!scrollView?.isValid || !scrollView.content?.isValid || !handle?.isValid) return;
    const max = scrollView.getMaxScrollOffset();
    const offset = scrollView.getScrollOffset();
    const track = this.node.localBox();
    if (this.direction === 'vertical') {
      const length = handleLength(track.height, scrollView.content.height, max.y);
      handle.height = length;
      const way = (track.height - length) * share(offset.y, max.y);
      handle.y = track.y + track.height - way - (1 - handle.anchorY) * length;
    } else {
      const length = handleLength(track.width, scrollView.content.width, max.x);
      handle.width = length;
      handle.x = track.x + (track.width - length) * share(-offset.x, max.x) + handle.anchorX * length;
    }
  }
}

function handleLength(track: number, content: number, max: number): number {
  return max === 0 ? track : Math.min(track, Math.max(SHORTEST_HANDLE, (track * (content - max)) / content));
}

function share(offset: number, max: number): number {
  return max === 0 ? 0 : Math.min(1, Math.max(0, offset / max));
}
