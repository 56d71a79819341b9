import { type Component, GameNode, Label, Layout, type NodeOptions, TouchArea, Widget } from '@engine';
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

/** Makes a node as large as the screen, whatever size that takes. It takes the touches beside the game, too. */
export function screenSized(node: GameNode): GameNode {
  node.addComponent(Widget, { fullScreen: true });
  node.addComponent(TouchArea, { minWidth: Number.POSITIVE_INFINITY, minHeight: Number.POSITIVE_INFINITY });
  return node;
}

/** The x of one of `count` things that stand `pitch` apart, around the middle of their parent. */
export const xInRow = (index: number, count: number, pitch: number) => (index - (count - 1) / 2) * pitch;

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

/** The component that must be on a node; a missing one is a mistake in a prefab and ends in an error that names it. */
export function componentOf<T extends Component>(node: GameNode, type: abstract new () => T): T {
  const component = node.getComponent(type);
  if (!component) throw new Error(`${node.name} has no ${type.name}`);
  return component;
}

/** The text at a path below a node, for what was copied from a template. */
export function labelIn(node: GameNode, path = 'Label'): Label {
  return componentOf(node.findByPath(path)!, Label);
}
