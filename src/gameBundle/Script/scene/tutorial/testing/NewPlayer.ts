import type { FixtureWorld } from '@loader/service/testing/FixtureWorld';
import { BattleMain } from '../../../prefab/battle/BattleMain';
import { Player } from '../../testing/Player';
import { type MainSceneOptions, type RunningMainScene, startMainScene } from '../../testing/startMainScene';

/** Somebody who has never played before, sees only what is on the screen and does what it says. */
export class NewPlayer extends Player {
  protected constructor(readonly scene: RunningMainScene) {
    super(scene.game);
  }

  static async start(options: MainSceneOptions = {}): Promise<NewPlayer> {
    return new NewPlayer(await startMainScene({ isNewPlayer: true, ...options }));
  }

  get world(): FixtureWorld {
    return this.scene.world;
  }

  get coins(): number {
    return this.world.data.getCurrency('soft_currency');
  }

  get cards(): number {
    return this.world.data.getCurrency('hint_ticket');
  }

  get board(): BattleMain {
    return this.game.find('battleMain').getComponent(BattleMain)!;
  }
}
