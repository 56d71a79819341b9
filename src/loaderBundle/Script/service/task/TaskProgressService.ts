import { compareText } from '../../common/compareText';
import type { ElementConfigRepo } from '../../config/ElementConfigRepo';
import type { GameplayConfigRepo } from '../../config/GameplayConfigRepo';
import type { RecipeConfigRepo } from '../../config/RecipeConfigRepo';
import { RecipeGraph } from '../../config/RecipeGraph';
import { splitIds } from '../../config/splitIds';
import { filterVisibleTasks } from './filterVisibleTasks';
import { measureTask } from './measureTask';
import { resolveTrackingEmptyText, resolveTrackingTask } from './resolveTrackingTask';
import { TargetCosts } from './TargetCosts';
import { isSameTaskState, type TaskRuntimeState } from './TaskRuntimeState';
import { TaskSituation } from './TaskSituation';
import { canClaim, canFollow, type TaskDefinition, type TaskStanding } from './TaskStanding';
import type { TaskCategory, TaskItemData, TaskRewardView, TaskTargetItem, TaskViewData } from './TaskViewData';

const ORDER_HINT = '（当前无可免费新调配方，今日完成 1 单暗号单或常客点单也可达成）';

/** Turns the task tables and a player's state into what the task page and the bar show. */
export class TaskProgressService {
  private readonly tasks: readonly TaskDefinition[];
  private readonly recipes: RecipeGraph;
  private readonly rewards = new Map<TaskDefinition, readonly TaskRewardView[]>();
  private last: { state: TaskRuntimeState; view: TaskViewData } | null = null;

  constructor(
    private readonly gameplay: GameplayConfigRepo,
    private readonly elements: ElementConfigRepo,
    recipes: RecipeConfigRepo,
  ) {
    this.recipes = new RecipeGraph(recipes.getAll());
    this.tasks = gameplay.getTasks().map((row, order) => {
      const targetIds = [row.target_id, ...splitIds(row.target_ids)].filter(Boolean);
      return { row, order, targetIds: [...new Set(targetIds)] };
    });
  }

  /** The same object while the state does not change. */
  build(state: TaskRuntimeState): TaskViewData {
    if (!this.last || !isSameTaskState(this.last.state, state)) this.last = { state, view: this.buildView(state) };
    return this.last.view;
  }

  /**
   * Elements for sale that a task still lacks, along all recipes up to so many merges away: the nearest first, then the
   * cheapest.
   */
  getMissingPurchasableElementIds(taskId: string, discoveredIds: readonly string[], maxDepth = 3): string[] {
    const seen = new Set(discoveredIds);
    const found: string[] = [];
    let ids = this.tasks.find(({ row }) => row.id === taskId)?.targetIds ?? [];
    for (let depth = 0; depth <= maxDepth; depth++) {
      const elements = [...new Set(ids)].filter((id) => !seen.has(id)).flatMap((id) => this.elements.getById(id) ?? []);
      for (const { id } of elements) seen.add(id);
      const forSale = elements.filter(({ purchasable }) => purchasable > 0);
      forSale.sort((a, b) => a.purchase_price - b.purchase_price || compareText(a.id, b.id));
      found.push(...forSale.map(({ id }) => id));
      ids = elements
        .filter(({ purchasable }) => purchasable === 0)
        .flatMap(({ id }) => this.recipes.sourcesOf(id).flatMap(({ inputIds }) => inputIds));
    }
    return found;
  }

  private buildView(state: TaskRuntimeState): TaskViewData {
    const situation = new TaskSituation(state, this.elements, this.recipes);
    const visible = filterVisibleTasks(this.judgeAll(situation), this.gameplay.getTaskVisibilityRules(), situation);
    const tabs = this.gameplay.getTaskPresentationStyles().map((style) => {
      const own = visible.filter(({ task }) => task.row.presentation_style === style.presentation_style_id);
      return { style, standings: own.sort((a, b) => displayRank(a) - displayRank(b)) };
    });
    const shown = tabs.filter(
      ({ style, standings }) => style.is_tutorial_style === 0 || standings.some(({ isClaimed }) => !isClaimed),
    );
    const trackingRules = this.gameplay.getTaskTrackingRules();
    const tracked = resolveTrackingTask(
      shown.flatMap(({ standings }) => standings),
      trackingRules,
      state,
    );

    const categories = shown.map(
      ({ style, standings }): TaskCategory => ({
        id: style.presentation_style_id,
        title: style.display_name || style.presentation_style_id,
        tasks: standings.map((standing) => this.toItem(standing, standing === tracked, situation)),
      }),
    );
    const items = categories.flatMap(({ tasks }) => tasks);
    return {
      categories,
      claimableCount: items.filter((item) => item.canClaim).length,
      trackingTask: items.find(({ isTracked }) => isTracked) ?? null,
      trackingEmptyText: resolveTrackingEmptyText(trackingRules),
    };
  }

  private judgeAll(situation: TaskSituation): TaskStanding[] {
    const costs = new TargetCosts(situation.discovered, this.elements, this.recipes);
    return this.tasks.map((task) => {
      const { current, target } = measureTask(task, situation);
      const cost = task.row.task_scope === 'goal' ? costs.costOf(task.targetIds) : TargetCosts.NONE;
      return {
        task,
        current,
        target,
        isComplete: current >= target,
        isClaimed: situation.claimedTaskIds.has(task.row.id),
        missingPurchaseCost: cost.missingPurchaseCost,
        missingPurchaseCount: cost.missingPurchaseCount,
        targetChainDepth: cost.targetChainDepth,
      };
    });
  }

  private toItem(standing: TaskStanding, isTracked: boolean, situation: TaskSituation): TaskItemData {
    const { task, current, target, isComplete, isClaimed } = standing;
    const { row } = task;
    const title = row.title || row.id;
    const isManualTracked = isTracked && row.id === situation.state.manualTrackedTaskId;
    return {
      id: row.id,
      scope: row.task_scope,
      title,
      description: (row.description || title) + (situation.acceptsOrders(task) ? ORDER_HINT : ''),
      progress: current / target,
      progressText: `${current}/${target}`,
      isComplete,
      isClaimed,
      canClaim: canClaim(standing),
      canTrack: canFollow(standing) && (!isTracked || isManualTracked),
      isTracked,
      isManualTracked,
      claimStateText: isClaimed ? '已领取' : isComplete ? '领取' : '奖励',
      targetItems: task.targetIds.map((id): TaskTargetItem => {
        const name = this.elements.getById(id)?.name ?? id;
        return { id, name, isComplete: situation.discovered.has(id) };
      }),
      // A bonus rewrites the labels of the item.
      rewards: this.rewardsOf(task).map((reward) => ({ ...reward })),
    };
  }

  /** The table has a column for each currency that tasks pay in. */
  private rewardsOf(task: TaskDefinition): readonly TaskRewardView[] {
    const known = this.rewards.get(task);
    if (known) return known;
    const columns = task.row as unknown as Record<string, unknown>;
    const rewards = this.gameplay.getCurrencies().flatMap(({ currency_id: id, currency_name }) => {
      const amount = Math.floor(Number(columns[`reward_${id}`] ?? 0));
      return amount > 0 ? { id, label: `${currency_name}\nx${amount}`, amount } : [];
    });
    this.rewards.set(task, rewards);
    return rewards;
  }
}

/** What can be claimed comes first, what has been claimed last. */
function displayRank({ isComplete, isClaimed }: TaskStanding): number {
  if (isClaimed) return 2;
  return isComplete ? 0 : 1;
}
