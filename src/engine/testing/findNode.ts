import { type GameNode, Label, RichText } from '@engine';

/** By name at any depth, or by a path whose first name may lie anywhere. What is visible goes before what is hidden. */
export function queryNode(root: GameNode, nameOrPath: string): GameNode | null {
  const [first, ...rest] = nameOrPath.split('/');
  const found = withName(root, first!).flatMap((node) => {
    const end = rest.length ? node.findByPath(rest.join('/')) : node;
    return end ? [end] : [];
  });
  return found.find((node) => node.activeInHierarchy) ?? found[0] ?? null;
}

export function findNode(root: GameNode, nameOrPath: string): GameNode {
  const node = queryNode(root, nameOrPath);
  if (node) return node;
  const last = nameOrPath.split('/').at(-1)!.toLowerCase();
  const names = [...new Set(everyNode(root).map((other) => other.name))].filter(Boolean);
  const similar = names.filter((name) => name.toLowerCase().includes(last) || last.includes(name.toLowerCase()));
  const shown = (similar.length ? similar : names).slice(0, 40).join(', ');
  throw new Error(
    `There is no node "${nameOrPath}". ${similar.length ? 'Similar names' : 'Names'}: ${shown || 'none'}`,
  );
}

/** "Canvas/dialogNode/taskDialog/closeBtn" */
export function pathOf(node: GameNode): string {
  const names: string[] = [];
  for (let at: GameNode | null = node; at?.parent; at = at.parent) names.unshift(at.name || '(no name)');
  return names.join('/') || node.name || '(scene)';
}

/** All text that can be seen below the node, in the order of the tree; parts of one rich text are not separated. */
export function textOf(node: GameNode): string {
  return node.activeInHierarchy && node.shownOpacity > 0 ? textsOf(node).join(' ') : '';
}

function textsOf(node: GameNode): string[] {
  if (!node.active || node.opacity === 0) return [];
  const rich = node.getComponent(RichText);
  if (rich?.enabled) return [rich.plainText];
  const label = node.getComponent(Label);
  const own = label?.enabled && label.string !== '' ? [String(label.string)] : [];
  return [...own, ...node.children.flatMap(textsOf)];
}

function everyNode(root: GameNode): GameNode[] {
  return [root, ...root.children.flatMap(everyNode)];
}

function withName(root: GameNode, name: string): GameNode[] {
  return everyNode(root).filter((node) => node !== root && node.name === name);
}
