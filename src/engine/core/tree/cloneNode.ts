/*
 * Copies a node with everything below it in two passes. The first builds the whole tree of new
 * nodes and bare components, and records in a map what each original has become. The second fills
 * in the component properties and swaps references through that map, so it has to wait until the
 * map is complete: a property may point to a node further down or in a later branch. Only then are
 * the components told that they are attached.
 */
import { Asset } from '../assets/Asset';
import { Component } from './Component';
import type { GameNode } from './GameNode';
import { SpatialNode } from './SpatialNode';

const notCopied = Symbol('not copied');
/**
 * A copied `stage` with Loaded and Running set would make loadComponent and enableComponent pass
 * over the twin, and its hooks would not run.
 */
const ofComponentBase = new Set(['node', 'stage']);

/** What each original node and component has become in the copy. */
type Copies = Map<object, object>;
type CreateNode = (name: string) => GameNode;

export function cloneNode(original: GameNode, createNode: CreateNode): GameNode {
  const copies: Copies = new Map();
  const copy = copyShape(original, copies, createNode);
  const components: Component[] = [];
  // A Map keeps insertion order, so components come parents first, and `onAttached` below follows
  // the same order.
  for (const [from, to] of copies) {
    if (!(from instanceof Component) || !(to instanceof Component)) continue;
    copyProperties(from, to, copies);
    components.push(to);
  }
  for (const component of components) component.onAttached();
  return copy;
}

/** Nodes with their places and looks, and components still in the state in which they were made. */
function copyShape(original: GameNode, copies: Copies, createNode: CreateNode): GameNode {
  const copy = createNode(original.name);
  copies.set(original, copy);
  copy.setPosition(original.x, original.y);
  copy.setScale(original.scaleX, original.scaleY);
  // Reading `width` here would make the size source settle first; the stored size leaves the
  // original untouched.
  copy.setContentSize(original.storedWidth, original.storedHeight);
  copy.setAnchorPoint(original.anchorX, original.anchorY);
  copy.angle = original.angle;
  copy.opacity = original.opacity;
  copy.color = original.color;
  copy.zIndex = original.zIndex;
  copy.active = original.active;
  copy.calm = original.calm;
  for (const component of original.components) {
    // Component classes must be constructible without arguments; their field initialisers supply
    // the value of whatever is not copied.
    const twin = new (component.constructor as new () => Component)();
    copy.adoptComponent(twin);
    copies.set(component, twin);
  }
  for (const child of original.children) copy.addChild(copyShape(child, copies, createNode));
  return copy;
}

function copyProperties(from: Component, to: Component, copies: Copies): void {
  const exceptions = (from.constructor as typeof Component).notCopied;
  for (const [key, value] of Object.entries(from)) {
    if (ofComponentBase.has(key) || exceptions.includes(key)) continue;
    const copied = copyValue(value, copies);
    if (copied !== notCopied) (to as unknown as Record<string, unknown>)[key] = copied;
  }
}

/** Functions are callbacks set in code, and a record that holds one is running state: neither belongs to a copy. */
function copyValue(value: unknown, copies: Copies): unknown {
  if (typeof value === 'function') return notCopied;
  if (typeof value !== 'object' || value === null) return value;
  // Has to come before the next check, which would hand back a node or component of the original
  // subtree instead of its twin.
  const twin = copies.get(value);
  if (twin) return twin;
  if (value instanceof SpatialNode || value instanceof Component || value instanceof Asset) return value;
  // Dropped items close the gap: [1, callback, 2] becomes [1, 2], so indexes may shift.
  if (Array.isArray(value)) return value.map((item) => copyValue(item, copies)).filter((item) => item !== notCopied);
  if (Object.getPrototypeOf(value) !== Object.prototype) return notCopied;
  const copy: Record<string, unknown> = {};
  for (const [key, item] of Object.entries(value)) {
    const copied = copyValue(item, copies);
    if (copied === notCopied) return notCopied;
    copy[key] = copied;
  }
  return copy;
}
