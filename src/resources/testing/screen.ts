import { type GameNode, input, Label, type Point, RichText } from '@engine';
import { type HeadlessGame, pathOf } from '@engine/testing';
import { BaseDialog } from '@loader/component/BaseDialog';

/** Ids, "undefined", "NaN", "[object Object]" and blanks of a text that nobody filled in. */
const RAW_TEXT = /\b[a-z]{3,}|[a-z]_|NaN|Infinity|\de\+\d|[{}]|%[sd]/;
/** They show ids, accounts and addresses on purpose. */
const TECHNICAL_SCREENS = ['debugDilalog', 'accountLogin'];
/** Shares of a node's size, from its centre: a shade can be touched only beside its panel. */
const AIMS = [
  [0, 0],
  [0, 0.48],
  [0, -0.48],
  [-0.35, 0],
  [0.35, 0],
] as const;

export interface Target extends Point {
  node: GameNode;
}

/** Every node that can be seen, in the order of the tree. */
export function shownNodes(root: GameNode, found: GameNode[] = []): GameNode[] {
  if (!root.active) return found;
  found.push(root);
  for (const child of root.children) shownNodes(child, found);
  return found;
}

export function openDialogs(game: HeadlessGame): BaseDialog[] {
  return shownNodes(game.scene).flatMap((node) => node.getComponent(BaseDialog) ?? []);
}

/** All that listens to a finger and can be reached by one. */
export function findTargets(game: HeadlessGame): Target[] {
  const listening = shownNodes(game.scene).filter((node) => node.listeners?.hasAny(['touchstart', 'touchend']));
  return listening.flatMap((node) => aimAt(node) ?? []);
}

/** The first node whose path ends so, where a finger reaches it, a part of it, or the layer that listens for it. */
export function findTarget(game: HeadlessGame, pathEnd: string): Target | null {
  const name = pathEnd.split('/').at(-1);
  for (const node of shownNodes(game.scene)) {
    if (node.name !== name || !pathOf(node).endsWith(pathEnd)) continue;
    const { x, y } = node.worldPosition();
    const hit = input.hitAt(x, y);
    const target =
      aimAt(node) ?? ((hit && [hit.parent, hit].includes(node)) || hit === node.parent ? { node, x, y } : null);
    if (target) return target;
  }
  return null;
}

export function aimAt(node: GameNode): Target | null {
  const box = node.worldBox();
  const screen = node.scene!.worldBox();
  for (const [right, up] of AIMS) {
    const x = box.x + box.width * (0.5 + right);
    const y = box.y + box.height * (0.5 + up);
    const isOnScreen = Math.abs(x) < screen.width / 2 && Math.abs(y) < screen.height / 2;
    if (isOnScreen && input.hitAt(x, y) === node) return { node, x, y };
  }
  return null;
}

/** Texts that no player should see, each with its place. */
export function findRawTexts(node: GameNode): string[] {
  if (!node.active || node.opacity === 0 || TECHNICAL_SCREENS.includes(node.name)) return [];
  const rich = node.getComponent(RichText);
  const text = rich?.plainText ?? String(node.getComponent(Label)?.string ?? '');
  const own = RAW_TEXT.test(text) ? [`"${text}" at ${pathOf(node)}`] : [];
  return rich ? own : [...own, ...node.children.flatMap(findRawTexts)];
}
