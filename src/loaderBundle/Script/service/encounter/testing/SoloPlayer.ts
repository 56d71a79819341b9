import { type HeadlessGame, startHeadless } from '@engine/testing';
import { onTestFinished } from 'vitest';
import { realTables } from '../../../../../../tests/realTables';
import { DAY_MS } from '../../../common/timeUnits';
import { SystemTimeManager } from '../../../time/SystemTimeManager';
import { FixtureWorld } from '../../testing/FixtureWorld';
import { EncounterPlayer } from './EncounterPlayer';

const DRINKS = 12;

/** A player of twelve drinks without any screen, in a game of their own that ends with the test. */
export class SoloPlayer extends EncounterPlayer {
  private constructor(
    private readonly game: HeadlessGame,
    world: FixtureWorld,
  ) {
    super(world, DRINKS);
  }

  static async start(tables = realTables()): Promise<SoloPlayer> {
    const game = startHeadless();
    onTestFinished(() => game.dispose());
    return new SoloPlayer(game, await FixtureWorld.create({ tables }));
  }

  waitADay(): void {
    this.game.setDeviceTime(SystemTimeManager.getNowMs() + DAY_MS);
  }
}
