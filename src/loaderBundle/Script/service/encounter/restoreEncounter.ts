import type { CulinaryEffectRow, CulinaryEventOptionRow } from '../../config/ConfigTypes';
import type {
  CulinaryEncounterOption,
  CulinaryPendingEncounter,
  CulinaryRewardSnapshot,
} from '../../model/culinaryRecords';
import type { SavedEncounter, SavedOption } from '../../model/culinarySavedForm';
import { describeEncounter } from './buildEncounter';
import { culinaryTables } from './culinaryRuntime';
import { buildCulinaryV3DelayedReward } from './delayedOffers';
import { createCulinaryRandomSequence } from './draws';
import { FREE_OPTION_COUNT, toOption } from './options';
import { coinReward, isUsable, REPLACEMENT_COINS, unlockReward } from './rewards';
import type { CulinaryTargetContext } from './targets';

/**
 * The encounter that waited when the game was closed, with the same choices; its delayed effect is sized again for the
 * player of today. Undefined when the tables no longer allow one of the choices.
 */
export function restorePendingCulinaryEncounter(
  saved: SavedEncounter,
  context: CulinaryTargetContext,
): CulinaryPendingEncounter | undefined {
  const tables = culinaryTables();
  const row = tables.getEncounterById(saved.e);
  const premiumRow = tables.getPremiumOptionByEncounterId(saved.e);
  if (!row || !(row.enabled > 0) || !premiumRow || saved.f.length !== FREE_OPTION_COUNT) return undefined;

  const freeOptions = restoreFreeOptions(saved.f, tables.getFreeOptionsByEncounterId(saved.e));
  const draw = createCulinaryRandomSequence(0, `${saved.i}:${saved.a.id}`);
  const premiumReward = buildCulinaryV3DelayedReward(tables.getEffectById(saved.a.id), context, draw, saved.a.tg);
  if (freeOptions.length !== FREE_OPTION_COUNT || !premiumReward) return undefined;
  return {
    instanceId: saved.i,
    triggerElementId: '',
    triggerRecipeId: '',
    tierId: saved.g,
    ...describeEncounter(row),
    freeOptions,
    premiumOption: toOption(premiumRow, premiumReward),
  };
}

function restoreFreeOptions(
  entries: readonly SavedOption[],
  rows: readonly CulinaryEventOptionRow[],
): CulinaryEncounterOption[] {
  const unused = new Set(rows);
  return entries.flatMap((entry) => {
    const effect = culinaryTables().getEffectById(entry.id);
    const row = [...unused].find(({ effect_type }) => effect_type === effect?.effect_type);
    const reward = isUsable(effect) && restoreFreeReward(entry, effect);
    if (!row || !reward) return [];
    unused.delete(row);
    return toOption(row, reward);
  });
}

function restoreFreeReward({ c, tg }: SavedOption, effect: CulinaryEffectRow): CulinaryRewardSnapshot | undefined {
  if (c === REPLACEMENT_COINS) return coinReward(effect.effect_id, effect.grade);
  return tg.length === 1 ? unlockReward(effect, tg[0]!) : undefined;
}
