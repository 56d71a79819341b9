import { engine, type GameNode } from '@engine';
import { pathOf } from '@engine/testing';
import { EventManager } from '@loader/event/EventManager';
import type { Monkey } from './Monkey';
import { SHOW_ALL_CARDS } from './routes';
import { shownNodes } from './screen';

/** Made when first needed, and then kept. */
const KEPT_NODES = ['mergeEffect', 'tipBoxRText'];
/** Longer than tips, bubbles and the timeouts of requests last. */
const RESTING_SECONDS = 40;

/** Counts by what is counted. */
type Stock = Map<string, number>;

/** What lives at the bar once all has come to rest. */
export async function takeStock(monkey: Monkey): Promise<Stock> {
  await monkey.goBack();
  await monkey.follow(SHOW_ALL_CARDS);
  const samples = [];
  for (let second = 0; second < RESTING_SECONDS; second += 2) {
    await monkey.wait(1.5);
    await monkey.goBack();
    samples.push(engine.counts());
  }
  const stock: Stock = new Map([
    ['timers', Math.min(...samples.map(({ timers }) => timers))],
    ['tweens', Math.min(...samples.map(({ tweens }) => tweens))],
    ['listeners of the app', engine.appEvents.size],
    ['listeners on the bus', EventManager.listenerCount],
  ]);
  countNodes(monkey.game.scene, stock);
  for (const node of shownNodes(monkey.game.scene)) {
    const name = `listeners of ${pathOf(node)}`;
    stock.set(name, Math.max(stock.get(name) ?? 0, node.listeners?.size ?? 0));
  }
  return stock;
}

/** What there is more of after playing than in a game that has just started on the same save. */
export function findLeftovers(played: Stock, fresh: Stock): string[] {
  return [...played]
    .filter(([name, count]) => count > (fresh.get(name) ?? (name.startsWith('nodes') ? 0 : count)))
    .map(([name, count]) => `${name}: ${count} instead of ${fresh.get(name) ?? 0}`);
}

function countNodes(node: GameNode, stock: Stock): void {
  if (KEPT_NODES.includes(node.name)) return;
  const name = `nodes ${pathOf(node)}`;
  stock.set(name, (stock.get(name) ?? 0) + 1);
  for (const child of node.children) countNodes(child, stock);
}
