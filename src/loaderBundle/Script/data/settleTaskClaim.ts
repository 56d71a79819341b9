import { toNonNegativeInteger } from '../model/records';
import type { GameDataManager } from './GameDataManager';

export interface TaskReward {
  currencyId: string;
  amount: number;
  /** The part that is no bonus; the whole amount when absent. */
  baseAmount?: number;
}

/** Pays a task's rewards, uses up its bonus and marks it claimed in one save; a failure restores everything. */
export function settleTaskClaim(
  data: GameDataManager,
  taskId: string,
  rewards: readonly TaskReward[],
  culinaryEffectId: string,
): void {
  data.assertPlayerDataWritable();
  const id = taskId.trim();
  const { playerStateModel: player, culinaryEncounterData: encounters } = data;
  if (!id || player.isTaskClaimed(id)) throw new Error(`task_claim_invalid:${id}`);
  const changedIds = new Set<string>();
  try {
    data.transact(() => {
      for (const { currencyId, amount } of rewards) {
        const before = data.getCurrency(currencyId);
        player.addCurrency(currencyId, toNonNegativeInteger(amount));
        if (data.getCurrency(currencyId) !== before) changedIds.add(currencyId);
      }
      player.markTaskClaimed(id);
      if (!encounters.consumeTaskBonus(id, culinaryEffectId.trim(), sumBonuses(rewards))) {
        throw new Error(`task_bonus_binding_invalid:${id}`);
      }
      data.savePlayerState();
    });
  } finally {
    if (changedIds.size > 0) data.emitCurrencyChanged([...changedIds]);
  }
}

function sumBonuses(rewards: readonly TaskReward[]): number {
  return rewards.reduce((total, { amount, baseAmount = amount }) => {
    return total + Math.max(0, toNonNegativeInteger(amount) - toNonNegativeInteger(baseAmount));
  }, 0);
}
