import { GameNode, type NodeOptions, type Prefab, Widget } from '@engine';
import { picture } from '@loader/kit';
import { ListScrollBar } from './ListScrollBar';
import { ListScrollView, TemplateType } from './ListScrollView';
import { scrollViewExecuteOreFrame } from './scrollViewExecuteOreFrame';

/** Clear of a list's round corners. */
const SCROLL_BAR_MARGIN = 16;

export interface VirtualListOptions extends NodeOptions {
  name: string;
  width: number;
  height: number;
  /** A row; its component has `initItem`. */
  row: Prefab;
  spacing?: number;
  topPadding?: number;
  bottomPadding?: number;
  /** Left and right margins. */
  sides?: number;
  scrollBar?: boolean;
}

/** A vertical list whose middle lies at (x, y). Fill it with `init({ getListData })`. */
export function virtualList(parent: GameNode, options: VirtualListOptions): ListScrollView {
  const { x = 0, y = 0, width, height, row, spacing = 14, topPadding = 8, bottomPadding = 16, sides = 0 } = options;
  const place = { x: x - width / 2, y: y + height / 2, anchorX: 0, anchorY: 1 };
  const node = parent.addChild(new GameNode(options.name, { ...options, ...place }));
  const bar = options.scrollBar ? scrollBar(node, { x: width - 6 }) : null;
  bar?.node.addComponent(Widget, { top: SCROLL_BAR_MARGIN, bottom: SCROLL_BAR_MARGIN });
  return node.addComponent(ListScrollView, {
    templateType: TemplateType.Prefab,
    itemPrefabTemplate: row,
    frameLoad: node.addComponent(scrollViewExecuteOreFrame),
    spacing,
    topPadding,
    bottomPadding,
    padding: { x: sides, y: sides },
    scrollBar: bar,
  });
}

export function scrollBar(parent: GameNode, place: NodeOptions): ListScrollBar {
  const track = picture(parent, 'scroll-track', { name: 'scrollBar', width: 8, ...place });
  const handle = picture(track.node, 'scroll-handle', { name: 'handle', width: 8, height: 80 }).node;
  return track.node.addComponent(ListScrollBar, { handle });
}
