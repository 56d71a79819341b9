import { AppRuntime } from '../../app/AppRuntime';
import { SAVE_RULES } from '../../boot/saveRules';
import { createConfigRuntime } from '../../config/ConfigBootstrap';
import { ConfigManager } from '../../config/ConfigManager';
import type { ConfigRuntime } from '../../config/ConfigRuntime';
import type { ConfigTables, TableName } from '../../config/ConfigTypes';
import { GameDataManager } from '../../data/GameDataManager';
import type { LocalStorageDriver } from '../../data/LocalStorageDriver';
import type { InitialDataSources } from '../../data/resolveInitialPlayerData';
import { DebugLogger } from '../../debug/DebugLogger';
import { EventManager } from '../../event/EventManager';
import type { EventPayloadMap } from '../../event/EventPayloadMap';
import { GameEvent, type GameEventName } from '../../event/GameEvent';
import { type FixtureTables, firstDrinkTables } from './fixtureTables';

export interface FixtureOptions {
  /** Replace or add whole tables; `firstDrinkTables` gives the others. */
  tables?: FixtureTables;
  discovered?: readonly string[];
  currencies?: Readonly<Record<string, number>>;
}

/** A table that the fixture does not name is empty. */
class FixtureConfigManager extends ConfigManager {
  override getTable<K extends TableName>(name: K): readonly ConfigTables[K][] {
    return this.tryGetTable(name);
  }
}

/**
 * A small world for tests of the rules: real repositories over a few rows, and the real game data manager on a store in
 * memory. Only one lives at a time, since both are reached through the process-wide registry.
 */
export class FixtureWorld {
  readonly events = EventManager;
  readonly config: ConfigRuntime;
  /** Every event since the world was made, oldest first. */
  readonly emitted: { name: GameEventName; payload: unknown }[] = [];
  /** The store refuses to write while it is set. The save stays out of use afterwards, until the next launch. */
  isStoreFull = false;

  /** What the device holds, by key. */
  readonly store = new Map<string, string>();

  private constructor(tables: FixtureTables) {
    const manager = new FixtureConfigManager(Object.entries({ ...firstDrinkTables, ...tables }));
    this.config = createConfigRuntime(manager);
  }

  static async create({ tables = {}, discovered = [], currencies = {} }: FixtureOptions = {}): Promise<FixtureWorld> {
    const world = new FixtureWorld(tables);
    await world.restart();
    for (const id of discovered) world.data.discoveryModel.markDiscovered(id);
    for (const [id, amount] of Object.entries(currencies)) world.data.playerStateModel.setCurrency(id, amount);
    world.data.savePlayerStateAndDiscovery();
    world.emitted.length = 0;
    return world;
  }

  get data(): GameDataManager {
    return GameDataManager.instance;
  }

  /** Forgets everything in memory and loads the save again, as a new launch does. */
  async restart(sources: InitialDataSources = {}): Promise<void> {
    AppRuntime.clear();
    AppRuntime.setConfigRuntime(this.config);
    AppRuntime.setDebugRuntime({ logger: new DebugLogger({ enabled: false }) });
    for (const name of Object.values(GameEvent)) {
      this.events.on(name, (payload) => this.emitted.push({ name, payload }), this);
    }
    const localDriver: LocalStorageDriver = {
      getItem: (key) => this.store.get(key) ?? null,
      setItem: (key, value) => {
        if (this.isStoreFull) throw new Error('store is full');
        this.store.set(key, value);
      },
      removeItem: (key) => void this.store.delete(key),
    };
    const account = { channelId: 'test', sdkId: 'player' };
    await this.data.initialize({ ...account, localDriver, rules: SAVE_RULES, ...sources }, this.events);
  }

  payloadsOf<K extends GameEventName>(name: K): EventPayloadMap[K][] {
    return this.emitted.filter((event) => event.name === name).map((event) => event.payload as EventPayloadMap[K]);
  }

  /** The texts of the tips that were asked for. */
  tips(): string[] {
    return this.payloadsOf(GameEvent.UI_TIP_REQUESTED).map((tip) => (typeof tip === 'string' ? tip : tip.text));
  }
}

/** For one save that fails while the next one works: `vi.spyOn(world.data, 'savePlayerState').mockImplementationOnce(refuseSave)`. */
export function refuseSave(): never {
  throw new Error('save refused');
}

/** A stored value that throws when it is turned into a text or a number. */
export const HOSTILE = { toString: 1, valueOf: 1 };
