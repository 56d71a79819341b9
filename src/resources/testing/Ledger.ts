import type { GameNode } from '@engine';
import type { HeadlessGame } from '@engine/testing';

interface Purse {
  coins: number;
  cards: number;
  fame: number;
}

const CURRENCIES = { 金币: 'coins', 配方卡: 'cards', 口碑: 'fame' } as const;
const NAMES = Object.keys(CURRENCIES).join('|');
/** "+15 金币" and "金币 x15". */
const IN_TIP = new RegExp(`\\+(?<count>\\d+) ?(?<name>${NAMES})`, 'g');
const IN_TIP_NAME_FIRST = new RegExp(`(?<name>${NAMES}) x(?<count>\\d+)`, 'g');
/** A reward's tile has its count above its name. */
const ON_TILE = new RegExp(`^x(?<count>\\d+) .*?(?<name>${NAMES})`, 'g');
/** A closing bracket repeats what is shown elsewhere, and the fortune only promises. */
const NOT_PAID = /（[^（]*）$|今日亲手重调此杯.*/;

/** A player's own accounts, kept of nothing but what stands on the screen. */
export class Ledger {
  readonly purse: Purse = { coins: 0, cards: 0, fame: 0 };
  /** Every tip and reward that has been read, and every price paid, oldest first. */
  readonly lines: string[] = [];
  private readonly read = new WeakSet<GameNode>();

  constructor(private readonly game: HeadlessGame) {}

  /** Enters what has come into sight: tips, rewards, and the coins that fly from the petted cat. */
  look(): void {
    for (const text of this.readNew('tipBoxRText')) {
      this.enter(text.replace(NOT_PAID, ''), IN_TIP, IN_TIP_NAME_FIRST);
    }
    for (const text of this.readNew('getItemDialog/panel/content/layout')) this.enter(text, ON_TILE);
    for (const text of this.readNew('Effects')) this.enter(text, IN_TIP);
  }

  pay(coins: number): void {
    this.lines.push(`-${coins} 金币`);
    this.purse.coins -= coins;
  }

  private readNew(holder: string): string[] {
    const nodes = this.game.query(holder)?.children.filter((node) => !this.read.has(node) && this.game.textOf(node));
    return (nodes ?? []).map((node) => {
      this.read.add(node);
      const text = this.game.textOf(node).replaceAll('\n', '');
      this.lines.push(text);
      return text;
    });
  }

  private enter(text: string, ...patterns: RegExp[]): void {
    for (const { groups } of patterns.flatMap((pattern) => [...text.matchAll(pattern)])) {
      this.purse[CURRENCIES[groups!.name as keyof typeof CURRENCIES]] += Number(groups!.count);
    }
  }
}
