import { calmBeat } from './frame/Beat';
import { guard } from './host/errors';
import type { GameNode } from './tree/GameNode';
import type { Scene } from './tree/Scene';

/**
 * How the tree reaches the screen.
 *
 * The tree is plain data. Every change ORs a bit into `node.drawFlags`; nodes with bits wait in a list. The last phase
 * of `engine.step(dtSeconds)` hands that list to the installed renderer and clears the bits afterwards.
 *
 * - A new node carries `DrawFlag.All`. Changes made while a node is hidden are kept and reported when it shows up.
 * - What the renderer makes for a node goes into `node.drawn`; `release` is called for destroyed nodes that have one.
 * - What has changed on calm nodes only may be told a frame later; see `GameNode.calm`.
 * - A node taken out without being destroyed is only missing from its old parent's `drawOrder` (flag `Children`); it
 *   keeps `drawn`, as pools put such nodes back.
 * - `node.drawOrder` holds the living children, lowest first. Inactive ones are in it: `active` tells.
 * - `Content` means: look at `node.components` again (Sprite, Label, Graphics, Mask, EditBox, WebView; one of them was
 *   added, changed, switched or removed). FlipBook and ring bars draw through a Sprite or Graphics beside them.
 * - A Label's `layout` holds the finished lines and the type size, so that no renderer breaks lines itself. Call
 *   `engine.refreshTexts()` after typefaces have arrived.
 *
 * World space is the scene's own space: the origin is the centre of the visible area, x right, y up, design units.
 * `view.viewport()` tells where the visible area lies in the frame, in device pixels from the top left.
 *
 * Everything else of the machine comes in through `installHost({ ... })`, see `host/Host.ts`: clock, renderer, text
 * measurer, frame size and safe area, sound, storage, text input, logging. Touches come in through
 * `input.touchStart / touchMove / touchEnd / touchCancel (id, worldX, worldY)`; the mouse is touch 0. Files come in
 * through `assets.installLoader(loader)`, see `assets/AssetLoader.ts`.
 */
export interface Renderer {
  /** `changed` holds every node with `drawFlags`; parents may come after their children. */
  draw(scene: Scene | null, changed: readonly GameNode[]): void;
  /** The node has just been destroyed and its `drawn` is no longer needed. */
  release(node: GameNode): void;
}

export const DrawFlag = {
  /** x, y, scale, angle */
  Transform: 1,
  /** width, height, anchor */
  Size: 2,
  /** opacity, colour */
  Tint: 4,
  /** `active` */
  Visible: 8,
  /** the list of children or their order */
  Children: 16,
  /** drawing components */
  Content: 32,
  All: 63,
} as const;

/** Nodes whose changes the next frame draws. */
class DrawQueue {
  private readonly waiting: GameNode[] = [];

  add(node: GameNode): void {
    node.drawQueued = true;
    this.waiting.push(node);
  }

  /** A renderer must not change nodes while it draws. */
  drain(renderer: Renderer | null, scene: Scene | null): void {
    const changed = this.waiting;
    // Settling a text's size may mark further nodes, which join the end of the list.
    for (let i = 0; i < changed.length; i++) changed[i]!.settleSize();
    let count = 0;
    for (const node of changed) {
      if (node.isValid && (node.shown || node.drawFlags & DrawFlag.Visible)) changed[count++] = node;
      else node.drawQueued = false;
    }
    changed.length = count;
    if (count > 0 && calmBeat.seconds === 0 && changed.every(isCalm)) return;
    for (const node of changed) node.drawQueued = false;
    if (renderer) guard(() => renderer.draw(scene, changed));
    for (const node of changed) node.drawFlags = 0;
    changed.length = 0;
  }
}

function isCalm(node: GameNode): boolean {
  let decider: GameNode | null = node;
  while (decider && decider.calm === null) decider = decider.parent;
  return decider?.calm === true;
}

export const drawQueue = new DrawQueue();
