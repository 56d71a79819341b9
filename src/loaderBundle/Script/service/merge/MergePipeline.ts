import type { GameDataManager } from '../../data/GameDataManager';
import type { DebugLogger } from '../../debug/DebugLogger';
import { settleCraftForPhase2 } from '../counter/counterSettlement';
import { handleCulinaryEncounterAfterMerge } from '../encounter/afterMerge';
import { settleJournalCraft } from '../journal/craftSettlement';
import { settleDiscoveryBonus } from '../street/streetPerks';
import { recordCraftForWeeklyTheme } from '../street/week/weeklyTheme';
import type { AfterMergeBonuses, MergedCraft, MergeResult } from './MergeResult';
import type { MergeService } from './MergeService';

export interface CraftSettlement {
  /** Logger area and message when the settlement fails. */
  area: string;
  failureMessage: string;
  onlyNewDiscovery: boolean;
  settle(craft: MergedCraft): AfterMergeBonuses;
}

/** In this order: the encounter looks at the player's data before the street and the journal pay into it. */
const CRAFT_SETTLEMENTS: readonly CraftSettlement[] = [
  {
    area: 'CulinaryEncounter',
    failureMessage: 'culinary encounter preparation failed after merge',
    onlyNewDiscovery: true,
    settle: handleCulinaryEncounterAfterMerge,
  },
  {
    area: 'FoodStreetPerk',
    failureMessage: 'food street discovery bonus grant failed after merge',
    onlyNewDiscovery: true,
    settle: settleDiscoveryBonus,
  },
  {
    area: 'BarJournal',
    failureMessage: 'bar journal craft settlement failed after merge',
    onlyNewDiscovery: false,
    settle: settleJournalCraft,
  },
  {
    area: 'Phase2Bar',
    failureMessage: 'phase2 bar craft settlement failed after merge',
    onlyNewDiscovery: false,
    settle: (craft) => settleCraftForPhase2(craft.resultId, craft.isNewDiscovery),
  },
  {
    area: 'Phase3Street',
    failureMessage: 'phase3 weekly craft tracking failed after merge',
    onlyNewDiscovery: false,
    settle: (craft) => {
      recordCraftForWeeklyTheme(craft.resultId);
      return {};
    },
  },
];

/** Every merge of the game: the merge itself, then what the features pay for a success. */
export class MergePipeline {
  constructor(
    private readonly mergeService: Pick<MergeService, 'merge'>,
    private readonly data: Pick<GameDataManager, 'transact'>,
    private readonly logger: DebugLogger,
    private readonly settlements = CRAFT_SETTLEMENTS,
  ) {}

  /** All of it is one revision of the save. */
  async execute(inputIds: readonly string[]): Promise<MergeResult> {
    return this.data.transact(() => this.mergeAndSettle(inputIds));
  }

  /** A settlement that fails is logged and taken back; it takes nothing from the merge or from the others. */
  private mergeAndSettle(inputIds: readonly string[]): MergeResult {
    const result = this.mergeService.merge(inputIds);
    if (!result.ok) return result;
    const { resultId, resultElement, recipe, isNewDiscovery } = result;
    const craft: MergedCraft = {
      resultId,
      resultName: resultElement.name || resultId,
      recipeId: recipe.id || recipe.recipe_key,
      inputIds,
      isNewDiscovery,
    };
    for (const settlement of this.settlements) {
      if (settlement.onlyNewDiscovery && !isNewDiscovery) continue;
      try {
        Object.assign(
          result,
          this.data.transact(() => settlement.settle(craft)),
        );
      } catch (error) {
        this.logger.child(settlement.area).warn(settlement.failureMessage, { resultId, error });
      }
    }
    return result;
  }
}
