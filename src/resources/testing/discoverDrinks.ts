import { GameDataManager } from '@loader/data/GameDataManager';
import { realTables } from '../../../tests/realTables';

export const DRINKS = realTables()
  .elements!.filter(({ category }) => category === 'dish')
  .map(({ id }) => id!);

/** The player is past the tutorial and knows these drinks too. */
export function discover(drinkIds: readonly string[]): void {
  const { instance: data } = GameDataManager;
  data.transact(() => {
    data.tutorialStateModel.markCompleted();
    for (const id of drinkIds) data.discoveryModel.markDiscovered(id);
  });
}
