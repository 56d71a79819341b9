import { engine, type GameNode } from '@engine';
import { pathOf } from '@engine/testing';
import { EventManager } from '@loader/event/EventManager';
import type { Monkey } from './Monkey';
import { SHOW_ALL_CARDS } from './routes';
import { shownNodes } from './screen';

/** Made when first needed, and then kept. */
const KEPT_NODES = ['mergeEffect', 'tipBoxRText', 'ClaimGlow'];
/** A list that has been scrolled keeps a spare row. */
const POOLED_ROW = 'elementRow';
/** By how much a count may rightly grow. A slot that is emptied while it wobbles goes on when it is filled again. */
const ALLOWANCES: Readonly<Record<string, number>> = { [POOLED_ROW]: 1, tweens: 4 };
/** Longer than tips, bubbles and the timeouts of requests last. */
const RESTING_SECONDS = 40;

/** Counts by what is counted. */
type Stock = Map<string, number>;

/** What stays at the bar: the least of each count over a while, as the cat and the weather never stand still. */
export async function takeStock(monkey: Monkey): Promise<Stock> {
  await monkey.goBack();
  await monkey.follow(SHOW_ALL_CARDS);
  const stock = count(monkey.game.scene);
  for (let second = 0; second < RESTING_SECONDS; second += 2) {
    await monkey.wait(1.5);
    await monkey.goBack();
    const now = count(monkey.game.scene);
    for (const [name, least] of stock) {
      if (now.has(name)) stock.set(name, Math.min(least, now.get(name)!));
      else stock.delete(name);
    }
  }
  return stock;
}

/** What there is more of after playing than in a game that has just started on the same save. */
export function findLeftovers(played: Stock, fresh: Stock): string[] {
  return [...played].flatMap(([name, amount]) => {
    // A button listens only while it shows.
    const expected = fresh.get(name) ?? (name.startsWith('listeners') ? amount : 0);
    return amount > expected + (ALLOWANCES[name] ?? 0) ? [`${name}: ${amount} instead of ${expected}`] : [];
  });
}

function count(scene: GameNode): Stock {
  const { timers, tweens } = engine.counts();
  const stock: Stock = new Map([
    ['timers', timers],
    ['tweens', tweens],
    ['listeners of the app', engine.appEvents.size],
    ['listeners on the bus', EventManager.listenerCount],
  ]);
  countNodes(scene, stock);
  for (const node of shownNodes(scene)) {
    const name = `listeners of ${pathOf(node)}`;
    stock.set(name, Math.max(stock.get(name) ?? 0, node.listeners?.size ?? 0));
  }
  return stock;
}

function countNodes(node: GameNode, stock: Stock): void {
  if (KEPT_NODES.includes(node.name)) return;
  const isPooled = node.name === POOLED_ROW;
  const name = isPooled ? POOLED_ROW : pathOf(node);
  stock.set(name, (stock.get(name) ?? 0) + 1);
  if (!isPooled) for (const child of node.children) countNodes(child, stock);
}
