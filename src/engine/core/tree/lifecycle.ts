import { frameLists } from '../frame/FrameLists';
import { scheduler } from '../frame/Scheduler';
import { guard } from '../host/errors';
import { host } from '../host/Host';
import { DrawFlag } from '../RenderSeam';
import type { Component } from './Component';
import type { GameNode } from './GameNode';
import { Stage } from './Stage';

/**
 * The node has become active in the running scene. All `onLoad` of the subtree run before the first `onEnable`, parents
 * first. Hooks may change the tree: whatever has been handled meanwhile is passed over.
 */
export function show(top: GameNode): void {
  const components: Component[] = [];
  const mark = (node: GameNode): void => {
    node.shown = true;
    node.markDrawn(0);
    components.push(...node.components);
    for (const child of node.children) if (child.active) mark(child);
  };
  mark(top);
  for (const component of components) loadComponent(component);
  for (const component of components) enableComponent(component);
}

/** The node has stopped being active in the running scene. */
export function hide(top: GameNode): void {
  const components: Component[] = [];
  const mark = (node: GameNode): void => {
    if (!node.shown) return;
    node.shown = false;
    components.push(...node.components);
    for (const child of node.children) mark(child);
  };
  mark(top);
  for (const component of components) if (!component.node.shown) disableComponent(component);
}

export function loadComponent(component: Component): void {
  if (component.stage & (Stage.Loaded | Stage.Ended) || !component.node.shown) return;
  component.stage |= Stage.Loaded;
  guard(() => component.onLoad());
}

export function enableComponent(component: Component): void {
  if (component.stage & (Stage.Running | Stage.Ended) || !component.enabled || !component.node.shown) return;
  component.stage |= Stage.Running;
  frameLists.add(component);
  component.node.markDrawn(DrawFlag.Content);
  guard(() => component.onEnable());
}

export function disableComponent(component: Component): void {
  if (!component.running) return;
  component.stage &= ~Stage.Running;
  component.node.markDrawn(DrawFlag.Content);
  guard(() => component.onDisable());
}

/** Runs once for each component, whoever asks first. */
function endComponent(component: Component): void {
  if (component.stage & Stage.Ended) return;
  disableComponent(component);
  component.stage |= Stage.Ended;
  scheduler.cancelAll(component);
  if (component.stage & Stage.Loaded) guard(() => component.onDestroy());
}

export function removeComponent(component: Component): void {
  if (!component.node || component.stage & Stage.Removed) return;
  endComponent(component);
  component.stage |= Stage.Removed;
  component.node.forgetComponent(component);
}

/**
 * All `onDisable`, then all `onDestroy` with parents before children; only then the subtree turns invalid, so that
 * hooks can still read everything.
 */
export function destroyTree(top: GameNode): void {
  hide(top);
  const end = (node: GameNode): void => {
    for (const component of node.components) endComponent(component);
    for (const child of node.children) end(child);
  };
  end(top);
  const release = (node: GameNode): void => {
    const { children } = node;
    node.invalidate();
    if (node.drawn !== null) host.renderer?.release(node);
    for (const child of children) release(child);
  };
  top.removeFromParent();
  release(top);
}
