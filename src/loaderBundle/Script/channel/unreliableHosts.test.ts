import { engine } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, expect, it } from 'vitest';
import type { Manner } from '../../../../tests/hosts/Answers';
import { type Phone, SAVE_SERVICES } from '../../../../tests/hosts/phones';
import { StandInAndroid } from '../../../../tests/hosts/StandInAndroid';
import { SAVE_RULES } from '../boot/saveRules';
import { GameDataManager } from '../data/GameDataManager';
import type { PlayerDataPayload } from '../data/GameDataTypes';
import { saveIdentity } from '../data/SaveProtection';
import { EventBus } from '../event/EventManager';
import { GameEvent } from '../event/GameEvent';
import type { BasePlatform } from './BasePlatform';
import { PlatformManager } from './PlatformManager';

const SEEDS = [1, 2, 3, 4];
const STEPS = 500;
const FAULT_CHANCE = 0.15;
const FILE_FAULT_CHANCE = 0.04;
const FAULTS: Manner[] = ['late', 'twice', 'lost', 'refused', 'wrong', 'never'];
const TIMEOUT_SECONDS = 15;

let game: HeadlessGame;
afterEach(() => game.dispose());

const chance = (probability: number) => engine.random.next() < probability;
const oneOf = <T>(choices: readonly T[]) => choices[Math.floor(engine.random.next() * choices.length)]!;
const drinksOf = (save: PlayerDataPayload | null): string[] =>
  JSON.parse((save && JSON.parse(save.serializedData).commonData.discovery) || '[]');

/** Lets time pass until the operation has ended. */
async function finish<T>(operation: Promise<T>): Promise<T> {
  let hasEnded = false;
  const note = () => {
    hasEnded = true;
  };
  operation.then(note, note);
  for (await game.settle(); !hasEnded; await game.settle()) game.step(TIMEOUT_SECONDS);
  return operation;
}

/** The game on one of several phones that run at the same time, each with a channel and a save of its own. */
class GameOnPhone {
  readonly data = new GameDataManager();
  /** Every save for which the channel has reported success. */
  readonly reported: PlayerDataPayload[] = [];
  private platforms = new PlatformManager();

  constructor(readonly phone: Phone) {}

  /** Whatever ran before is killed. A launch may fail. */
  async launch(): Promise<void> {
    this.quit();
    this.platforms = new PlatformManager();
    const { platforms } = this;
    await platforms.loadChannelCode();
    this.phone.storage.setItem('APP_Privacy', '1');
    const channel = platforms.createAndInit();
    if (!(await finish(channel.login())).success) return;
    await finish(this.loadSave(channel)).catch(() => {});
  }

  quit(): void {
    this.platforms.clear();
    this.data.reset();
  }

  discover(id: string): void {
    this.data.discoveryModel.markDiscovered(id);
    this.data.saveDiscovery();
  }

  async upload(): Promise<void> {
    const payload = this.data.readPlayerDataForSync();
    if (payload) this.data.noteSaveSyncFailure((await finish(this.platforms.syncPlayerData(payload))).errorCode);
  }

  private loadSave(channel: BasePlatform): Promise<unknown> {
    const events = new EventBus();
    this.platforms.initializePlayerDataSync(events);
    events.on(GameEvent.PLAYER_DATA_SYNCED, ({ archive }) => this.reported.push(archive!), this);
    const saveReview = {
      isCurrent: () => this.platforms.isHolding(channel),
      isBusy: () => channel.playerDataUploadBusy,
      upload: (payload: PlayerDataPayload) => this.platforms.syncPlayerData(payload, true),
    };
    const resolvePlayerData = (local: PlayerDataPayload | null) => channel.loadPlayerData(local);
    const account = { channelId: channel.channelId, sdkId: channel.getSdkId() };
    return this.data.initialize({ ...account, rules: SAVE_RULES, resolvePlayerData, saveReview }, events);
  }
}

function setReliable({ app }: Phone, isReliable: boolean): void {
  // A login has no time limit; it is the one request that always gets its answer here.
  app.answers.usually = (operation) =>
    !isReliable && operation !== 'login' && chance(FAULT_CHANCE) ? oneOf(FAULTS) : 'prompt';
  if (app instanceof StandInAndroid) app.fileFails = () => !isReliable && chance(FILE_FAULT_CHANCE);
}

it.each(SAVE_SERVICES.flatMap(([name, create]) => SEEDS.map((seed) => ({ name, create, seed }))))(
  'on $name (seed $seed) progress is replaced only by choice, and every success is true',
  async ({ create, seed }) => {
    game = startHeadless({ seed });
    const service = create();
    const games = [1, 2, 3].map(() => new GameOnPhone(service.newPhone()));
    const arrived = new Set<string>();
    const lostUnasked: string[] = [];
    /** The drinks of the save that the player is choosing to give up. */
    let givenUp: number | undefined;
    let choices = 0;
    service.onWrite = (save, replaced) => {
      arrived.add(saveIdentity(save));
      const [kept, before] = [drinksOf(save), drinksOf(replaced)];
      if (before.length !== givenUp) lostUnasked.push(...before.filter((id) => !kept.includes(id)));
    };

    async function review(running: GameOnPhone): Promise<void> {
      const view = running.data.getSaveManagement();
      if (!view?.canResolve) return running.launch();
      const choice = view.canAutoResolveLocal || !view.remote ? 'local' : oneOf(['local', 'remote'] as const);
      if (!view.canAutoResolveLocal) {
        choices++;
        givenUp = view.remote?.discoveries;
      }
      await finish(running.data.resolveSaveReview(choice, view.comparisonKey));
      givenUp = undefined;
      if (choice === 'remote') await running.launch();
    }

    for (const { phone } of games) setReliable(phone, false);
    let running = games[0]!;
    for (let step = 0; step < STEPS; step++) {
      if (chance(0.15)) running = oneOf(games);
      running.phone.pickUp();
      if (chance(0.3)) running.phone.app.answers.deliverLate();
      if (!running.data.isInitialized() || chance(0.1)) await running.launch();
      else if (running.data.hasPendingSaveReview() && chance(0.6)) await review(running);
      else {
        running.discover(`drink ${step}`);
        if (chance(0.7)) await running.upload();
      }
    }

    const reported = games.flatMap((each) => each.reported).map(saveIdentity);
    expect(lostUnasked).toEqual([]);
    expect(reported.filter((identity) => !arrived.has(identity))).toEqual([]);
    // The run has met uploads that worked, uploads whose success never became known, and conflicts.
    const unconfirmed = [...arrived].filter((identity) => !reported.includes(identity));
    for (const count of [reported.length, unconfirmed.length, choices]) expect(count).toBeGreaterThan(0);

    // Once the hosts behave, every phone finds its way back to the cloud.
    for (const each of games) {
      setReliable(each.phone.pickUp(), true);
      await each.launch();
      if (each.data.hasPendingSaveReview()) await review(each);
      each.discover(`last drink ${games.indexOf(each)}`);
      await each.upload();
      expect(drinksOf(service.storedSave())).toEqual(each.data.discoveryModel.getSnapshot());
      each.quit();
    }
  },
);
