import { Component, type GameNode, input, type Label, type Sprite } from '@engine';
import { formatAmount } from '@loader/common/formatAmount';
import { GameDataManager } from '@loader/data/GameDataManager';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { type Announcer, findAnnouncerOf } from './announcers';
import { rainCoins } from './rainCoins';

/** So long after the last coin has landed a large balance is written out, before it is shortened again. */
const WRITTEN_OUT_SECONDS = 0.9;
/** More digits have no room. */
const MOST_WRITTEN_OUT = 9_999_999;

/** Those in view. */
const shownCounters = new Set<CurrencyCounter>();

/**
 * Shows how much the player has of a currency. What is spent goes at once. What is earned flies in from where it was
 * earned and counts when it lands. The balance itself never waits: the counter shows it less what is still on its way, so
 * that it ends at the true amount whatever happens meanwhile.
 */
export class CurrencyCounter extends Component {
  static override readonly notCopied = ['balance', 'waiting', 'flight', 'announcer', 'isCounting'];

  currencyId = '';
  label!: Label;
  /** What flies looks like it, and lands on it. */
  icon!: Sprite;

  private balance = 0;
  /** Earned, but not on its way yet. */
  private waiting = 0;
  /** Replaced when the counter has been hidden: what lands later no longer counts. */
  private flight = { amount: 0 };
  /** Who has shown the waiting amount last. */
  private announcer: Announcer | null = null;
  /** "2.4万" would hide that it grows. */
  private isCounting = false;

  /** The lower edge of the counters in view, in the node's space; null when there are none. */
  static lowestEdgeIn(node: GameNode): number | null {
    const edges = [...shownCounters].map((counter) => counter.node.boxIn(node).y);
    return edges.length > 0 ? Math.min(...edges) : null;
  }

  override onEnable(): void {
    shownCounters.add(this);
    EventManager.on(GameEvent.PLAYER_CURRENCY_CHANGED, this.followBalance, this);
    this.showBalance();
  }

  override onDisable(): void {
    shownCounters.delete(this);
    EventManager.targetOff(this);
  }

  /** Shows the true amount at once; whatever is on its way has arrived. */
  showBalance(): void {
    this.balance = GameDataManager.instance.getCurrency(this.currencyId);
    this.waiting = 0;
    this.flight = { amount: 0 };
    this.shorten();
  }

  private followBalance(): void {
    const balance = GameDataManager.instance.getCurrency(this.currencyId);
    this.waiting += Math.max(0, balance - this.balance);
    this.balance = balance;
    this.draw();
  }

  /** A frame after the gain, when whoever shows it has been asked to. */
  override update(): void {
    if (this.waiting === 0) return;
    const announcer = findAnnouncerOf(this.currencyId);
    if (announcer) this.announcer = announcer;
    else this.takeOff();
  }

  private takeOff(): void {
    const { waiting: amount, flight, icon } = this;
    const from = this.announcer ? this.announcer.originOf(this.currencyId) : null;
    this.waiting = 0;
    this.announcer = null;
    flight.amount += amount;
    const land = (landed: number) => {
      flight.amount -= landed;
      if (this.isValid) this.writeOut();
    };
    this.writeOut();
    const start = from ?? input.lastStart;
    if (!start || !icon.spriteFrame || !rainCoins(icon.spriteFrame, amount, start, icon.node, land)) land(amount);
  }

  private writeOut(): void {
    this.isCounting = true;
    this.unschedule(this.shorten);
    this.scheduleOnce(this.shorten, WRITTEN_OUT_SECONDS);
    this.draw();
  }

  private shorten(): void {
    this.isCounting = false;
    this.draw();
  }

  private draw(): void {
    const amount = Math.max(0, this.balance - this.waiting - this.flight.amount);
    this.label.string = this.isCounting && amount <= MOST_WRITTEN_OUT ? String(amount) : formatAmount(amount);
  }
}
