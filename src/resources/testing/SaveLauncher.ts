import { engine } from '@engine';
import { startHeadless } from '@engine/testing';
import { AppRuntime } from '@loader/app/AppRuntime';
import { GameDataManager } from '@loader/data/GameDataManager';
import type { PlayerDataArchive } from '@loader/data/GameDataTypes';
import { GameEvent } from '@loader/event/GameEvent';
import { initializeCulinaryEncounterLoginState } from '@loader/service/encounter/launchRepair';
import { FixtureWorld } from '@loader/service/testing/FixtureWorld';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import { browserPhone } from '../../../tests/hosts/phones';
import { realTables } from '../../../tests/realTables';
import { BROWSER_ACCOUNT, PhonePlayer } from './PhonePlayer';
import { saveKeyOf } from './playSave';
import { rewriteEverything } from './rewriteEverything';

/** What has become of a stored record. */
export interface LaunchedSave {
  /** After each section and record has been written again. */
  archive: PlayerDataArchive;
  /** Titles of what the player is told. */
  notices: string[];
  /** As it lies in the store now. */
  record: string;
  hasBackup: boolean;
}

/** Starts the game on a stored record, where no channel has another one. Raises where the player would have to begin anew. */
export interface SaveLauncher {
  readonly accountKey: string;
  launch(record: string): Promise<LaunchedSave>;
  end(): void;
}

/** ALL_DAMAGES=1 starts the whole game each time, which takes fifty times as long as its rules alone. */
export const createSaveLauncher = () => (process.env.ALL_DAMAGES ? launchGames() : launchRules());

function readLaunched(store: { get(key: string): string | undefined | null }, key: string, notices: string[]) {
  rewriteEverything();
  const archive = GameDataManager.instance.requireLocalStorage().exportPlayerData();
  return { archive, notices, record: store.get(key)!, hasBackup: Boolean(store.get(`${key}:invalid_backup`)) };
}

async function launchRules(): Promise<SaveLauncher> {
  const game = startHeadless();
  const world = await FixtureWorld.create({ tables: realTables() });
  SystemTimeManager.init(engine.clock.deviceNowMs());
  const key = [...world.store.keys()].find((name) => name.endsWith(':player_save_v2'))!;
  return {
    accountKey: 'player',
    async launch(record) {
      world.store.clear();
      world.store.set(key, record);
      await world.restart({
        resolvePlayerData: async (local) => ({ success: true, data: local }),
        confirmNewStart: () => Promise.reject(new Error('Nothing is left but to begin anew')),
      });
      initializeCulinaryEncounterLoginState();
      world.emitted.length = 0;
      world.events.emit(GameEvent.SCENE_MAIN_READY, {});
      const dialogs = world.payloadsOf(GameEvent.UI_TOP_PRIORITY_DIALOG_REQUESTED);
      return readLaunched(
        world.store,
        key,
        dialogs.map(({ data }) => data.title as string),
      );
    },
    end() {
      AppRuntime.clear();
      game.dispose();
    },
  };
}

function launchGames(): SaveLauncher {
  let player: PhonePlayer | null = null;
  return {
    accountKey: BROWSER_ACCOUNT,
    async launch(record) {
      player?.leave();
      player = new PhonePlayer(); // at the same moment each time
      const phone = browserPhone();
      const key = saveKeyOf(phone);
      phone.storage.setItem(key, record);
      await player.launchOn(phone);
      const notices = player.sees('commonDialog') ? player.reads('commonDialog').split(' ', 1) : [];
      return readLaunched({ get: (name) => phone.storage.getItem(name) }, key, notices);
    },
    end: () => player?.leave(),
  };
}
