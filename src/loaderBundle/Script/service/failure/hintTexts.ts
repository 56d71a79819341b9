import type { HintTextRow } from '../../config/ConfigTypes';
import type { GameplayConfigRepo } from '../../config/GameplayConfigRepo';

/** The fail group of a combination that no recipe suggests one for. */
export function defaultFailGroupId(inputCount: number): string {
  if (inputCount >= 4) return 'master_quad';
  return inputCount === 3 ? 'advanced_triplet' : 'basic_pair';
}

/** The hint text of a group and level with the greatest weight, the earliest among equals. */
export function heaviestHintText(
  gameplay: GameplayConfigRepo,
  hintGroup: string,
  hintLevel: number,
): HintTextRow | undefined {
  const [heaviest] = [...gameplay.getHintTextsByGroup(hintGroup, hintLevel)].sort((a, b) => b.weight - a.weight);
  return heaviest;
}
