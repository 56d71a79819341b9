import type { HeadlessGame } from '@engine/testing';
import type { BaseDialog } from '@loader/component/BaseDialog';
import { GameEvent } from '@loader/event/GameEvent';
import type { StreetPlan } from '@loader/service/street/testing/buildStreet';
import { type AdvertChannel, START_MS, useAdvertChannel } from '@loader/service/street/testing/startStreet';
import type { FixtureOptions, FixtureWorld } from '@loader/service/testing/FixtureWorld';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import { Player } from '../../../scene/testing/Player';
import { openDialog } from '../../commPre/openDialog';
import { visitStreet } from './visitStreet';

/** A player who stands in the small street and uses its dialogs. */
export class StreetVisitor extends Player {
  private constructor(
    game: HeadlessGame,
    readonly world: FixtureWorld,
    public channel: AdvertChannel,
    private readonly restart: () => Promise<void>,
  ) {
    super(game);
  }

  static async arrive(plan: StreetPlan, options: FixtureOptions = {}): Promise<StreetVisitor> {
    const { game, world, restart } = await visitStreet(plan, options);
    SystemTimeManager.init(START_MS);
    return new StreetVisitor(game, world, useAdvertChannel(), restart);
  }

  /** Launches the game anew on the stored save, and walks from the bar to the street. */
  async comeBack(): Promise<void> {
    await this.restart();
    this.channel = useAdvertChannel();
    await this.waitFor('FoodStreetBtn');
    await this.tap('FoodStreetBtn');
    await this.waitFor('banquetBtn');
  }

  /** Opens a dialog of the street by its prefab's name; answers whether it shows. */
  async open(name: string, ...args: unknown[]): Promise<boolean> {
    const show = (dialog: BaseDialog & { show(...args: unknown[]): unknown }) => dialog.show(...args);
    const street = this.game.find('foodStreetMain');
    const isShown = await openDialog(`prefab/foodStreet/${name}`, street, show, { above: street });
    await this.wait();
    return isShown;
  }

  lastTip(): string | undefined {
    return this.world.tips().at(-1);
  }

  /** For each reward dialog so far, its items as "fame 34". */
  rewardsShown(): string[][] {
    const requests = this.world.payloadsOf(GameEvent.UI_GET_ITEM_DIALOG_REQUESTED);
    return requests.map(({ data }) => data.items.map(({ id, count }) => `${id} ${count}`));
  }

  warnings(): string[] {
    return this.game.logs.filter(({ level }) => level !== 'info').map(({ parts }) => String(parts[0]));
  }
}
