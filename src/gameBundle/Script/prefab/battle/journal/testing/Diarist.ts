import { BarFeatureUnlockService } from '@loader/service/journal/BarFeatureUnlockService';
import { BASICS, DRINKS, dayOfJune, smallBarTables } from '@loader/service/testing/smallBar';
import { Barkeeper } from '../../../../scene/testing/Barkeeper';
import { type MainSceneOptions, startMainScene } from '../../../../scene/testing/startMainScene';
import type { JournalTabId } from '../journalPlaces';

/** A player in the first days of a small bar, who keeps its journal. */
export class Diarist extends Barkeeper {
  static override async start({ tables, ...options }: MainSceneOptions = {}): Promise<Diarist> {
    const discovered = [...BASICS, ...DRINKS];
    return new Diarist(await startMainScene({ discovered, ...options, tables: { ...smallBarTables, ...tables } }));
  }

  async unlockEverything(): Promise<void> {
    BarFeatureUnlockService.setGmForceUnlockAll(true);
    this.board.refreshImmediately();
    await this.wait();
  }

  async comeBackOn(day: number, hour?: number): Promise<void> {
    this.game.setDeviceTime(dayOfJune(day, hour));
    await this.scene.restart();
    await this.wait();
  }

  async openJournal(tab?: JournalTabId): Promise<void> {
    await this.tap('BarJournalEntryBtn');
    if (tab) await this.tap(`tab_${tab}`);
  }

  /** Mixes what lies in the slots, sees the result, and answers the coins it brought. */
  async mixSlots(): Promise<number> {
    const before = this.coins;
    await this.tap('MergeButton');
    await this.waitFor('mergeSuccessDialog');
    await this.wait();
    await this.follow();
    return this.coins - before;
  }
}
