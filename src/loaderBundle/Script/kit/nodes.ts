import { type Component, GameNode, Layout, Mask, type NodeOptions, ScrollView, TouchArea } from '@engine';
import { touchSize } from './theme';

export interface BoxOptions extends NodeOptions {
  name: string;
}

/** An invisible node that holds others. */
export function box(parent: GameNode, options: BoxOptions): GameNode {
  return parent.addChild(new GameNode(options.name, options));
}

/** For laying out a panel from its top down: answers the y of what lies a distance below its upper edge. */
export const belowTopOf = (panelHeight: number) => (distance: number) => panelHeight / 2 - distance;

/** Lets a node take touches over a finger's size at least, however small it looks. */
export function fingerSized(node: GameNode, minHeight = touchSize): GameNode {
  (node.getComponent(TouchArea) ?? node.addComponent(TouchArea, { minWidth: touchSize })).minHeight = minHeight;
  return node;
}

export interface LayoutOptions extends BoxOptions {
  spacing?: number;
  /** Grows and shrinks with its content (default); else it keeps the given size. */
  resizeToContent?: boolean;
  align?: 'start' | 'center';
}

/** Puts its visible children side by side. Add the children in order, without positions. */
export function row(parent: GameNode, options: LayoutOptions): GameNode {
  return layout(parent, 'horizontal', options);
}

/** Puts its visible children one below the other; a hidden child takes no place. */
export function column(parent: GameNode, options: LayoutOptions): GameNode {
  return layout(parent, 'vertical', options);
}

function layout(parent: GameNode, direction: 'horizontal' | 'vertical', options: LayoutOptions): GameNode {
  const { spacing = 0, resizeToContent = true, align = 'center' } = options;
  const node = box(parent, options);
  node.addComponent(Layout, { direction, spacing, spacingY: spacing, resizeToContent, align });
  return node;
}

/** A clipped box that scrolls up and down. Its `content` hangs from the upper edge: give it the height of what it holds. */
export function scrollArea(parent: GameNode, options: BoxOptions & { width: number; height: number }): ScrollView {
  const { width, height } = options;
  const view = box(parent, options);
  view.addComponent(Mask);
  const content = box(view, { name: 'content', y: height / 2, anchorY: 1, width, height });
  return view.addComponent(ScrollView, { content });
}

/** The root of a list's row, and in it a place for the children whose origin is the row's middle. */
export function listItem(name: string, width: number, height: number): { root: GameNode; content: GameNode } {
  const root = new GameNode(name, { width, height, anchorX: 0, anchorY: 1 });
  return { root, content: box(root, { name: 'content', x: width / 2, y: -height / 2, width, height }) };
}

/** The component that must be on a node; a missing one is a mistake in a prefab and ends in an error that names it. */
export function componentOf<T extends Component>(node: GameNode, type: abstract new () => T): T {
  const component = node.getComponent(type);
  if (!component) throw new Error(`${node.name} has no ${type.name}`);
  return component;
}
