import { engine, type GameNode, Layout } from '@engine';
import { Texts } from '@loader/common/Texts';
import { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';
import { GameDataManager } from '@loader/data/GameDataManager';
import { GameEvent } from '@loader/event/GameEvent';
import { componentOf, labelIn, setPanelHeight, setTabSelected } from '@loader/kit';
import { createTaskRewardGetItemDialogData } from '@loader/service/task/TaskRewardDialogDataBuilder';
import { taskRuntimeService } from '@loader/service/task/TaskRuntimeService';
import type { TaskCategory } from '@loader/service/task/TaskViewData';
import type { ListScrollView } from '../../comScrollView/ListScrollView';
import { requestRewardDialog } from '../commPre/requestRewardDialog';
import { showTip } from '../commPre/showTip';
import { chooseCategory } from './chooseCategory';
import type { TaskRow } from './TaskItem';
import { LIST_BOTTOM, LIST_TOP, taskPanelHeight } from './taskPanelHeight';

/** Where the player was; the next opening returns there. */
const lastPlace = { categoryId: '', offsets: new Map<string, number>() };

/** The player's tasks, a tab for each kind: rewards are claimed here, and a task is chosen for the bar. */
export class TaskDialog extends BaseDialog {
  /** Holds tabs and list. */
  topEdge!: GameNode;
  categoryTabList!: GameNode;
  /** Copied for each tab. */
  categoryTabTemplate!: GameNode;
  scrollView!: ListScrollView;
  emptyTaskNode!: GameNode;

  private categories: readonly TaskCategory[] = [];
  private categoryId = '';
  private readonly tabs: GameNode[] = [];
  private rows: readonly TaskRow[] = [];
  /** Where the panel begins, whatever tab it shows: the tabs stay under the finger. */
  private panelTop = 0;

  override onLoad(): void {
    super.onLoad();
    this.scrollView.init({ getListData: () => this.rows });
    this.addGlobalEvent(GameEvent.TIME_DAILY_REFRESHED, this.startNewDay);
  }

  /** Opens where the player was, or at the task that the bar's line tells of. */
  show(at: 'last-place' | 'tracked-task' = 'last-place'): void {
    try {
      taskRuntimeService.prepareDailyState();
      const { categories, trackingTask } = taskRuntimeService.buildViewData();
      if (categories.length > 0) {
        this.panelTop = taskPanelHeight(Math.max(...categories.map(({ tasks }) => tasks.length))) / 2;
        this.showCategories(categories);
        if (at === 'tracked-task' && trackingTask) this.goTo(trackingTask.id);
        else this.leaveEmptyTab();
        this.showDialog();
        return;
      }
      showTip('任务配置暂不可用');
    } catch (error) {
      engine.log.warn('[TaskDialog] 打开任务界面失败', error);
      showTip('任务数据加载失败');
    }
    this.closeDialog();
  }

  protected override onDialogCloseStart(): void {
    this.rememberOffset();
  }

  // ---------- tabs and list ----------

  private showCategories(categories: readonly TaskCategory[]): void {
    const [before, now] = [this.categories, categories].map((list) => list.map(({ id }) => id));
    this.categories = categories;
    this.select(chooseCategory(before!, now!, this.categoryId || lastPlace.categoryId));
  }

  private startNewDay(): void {
    if (!this.isDialogShown || GameDataManager.instance.isWaitingForRestart()) return;
    try {
      taskRuntimeService.prepareDailyState();
      this.showCategories(taskRuntimeService.buildViewData().categories);
    } catch (error) {
      engine.log.warn('[TaskDialog] 刷新每日任务失败', error);
    }
  }

  /** Nobody opens the tasks to see none while a reward waits on another tab. */
  private leaveEmptyTab(): void {
    const rewarding = this.categories.find(({ tasks }) => tasks.some((task) => task.canClaim));
    if (rewarding && this.rows.length === 0) this.select(rewarding.id);
  }

  private goTo(taskId: string): void {
    const category = this.categories.find(({ tasks }) => tasks.some(({ id }) => id === taskId));
    if (!category) return;
    this.select(category.id);
    const place = category.tasks.findIndex(({ id }) => id === taskId);
    this.scrollView.scrollToItem(place, 0);
  }

  private select(categoryId: string): void {
    const isOther = categoryId !== this.categoryId;
    if (isOther) this.rememberOffset();
    this.categoryId = categoryId;
    lastPlace.categoryId = categoryId;
    this.showTabs();
    this.showTasks(isOther);
  }

  private showTabs(): void {
    while (this.tabs.length < this.categories.length) {
      const tab = this.categoryTabList.addChild(this.categoryTabTemplate.clone());
      tab.name = `category_tab_${this.tabs.length}`;
      this.tabs.push(tab);
    }
    for (const [index, tab] of this.tabs.entries()) {
      const category = this.categories[index];
      tab.active = category !== undefined;
      if (!category) continue;
      labelIn(tab, 'CategoryTabTitleLabel').string = category.title;
      tab.getChildByName('red')!.active = category.tasks.some((task) => task.canClaim);
      setTabSelected(tab, category.id === this.categoryId);
      componentOf(tab, BaseButton).registerClickCallback(() => this.select(category.id));
    }
    componentOf(this.categoryTabList, Layout).updateNow();
  }

  private showTasks(isOtherCategory: boolean): void {
    const tasks = this.categories.find(({ id }) => id === this.categoryId)?.tasks ?? [];
    const isSameLength = tasks.length === this.rows.length;
    this.rows = tasks.map((task) => ({
      task,
      onClaim: () => this.claim(task.id),
      onTrack: () => this.track(task.id, task.isManualTracked),
    }));
    this.emptyTaskNode.active = tasks.length === 0;
    this.fitPanelTo(tasks.length);
    if (isOtherCategory) this.scrollView.reload(false, () => this.restoreOffset());
    else if (isSameLength) this.scrollView.refresh();
    else this.scrollView.reload(true);
  }

  private fitPanelTo(rows: number): void {
    const panel = this.panelNode!;
    const height = taskPanelHeight(rows);
    this.panelTop = Math.max(this.panelTop, height / 2);
    setPanelHeight(panel, height);
    panel.y = this.panelTop - height / 2;
    this.topEdge.y = height / 2;
    this.scrollView.node.height = height - LIST_TOP - LIST_BOTTOM;
  }

  private rememberOffset(): void {
    if (this.categoryId) lastPlace.offsets.set(this.categoryId, this.scrollView.getScrollOffY());
  }

  private restoreOffset(): void {
    const offset = Math.min(lastPlace.offsets.get(this.categoryId) ?? 0, this.scrollView.getMaxScrollOffY());
    if (offset > 0) this.scrollView.scrollToPos({ x: 0, y: offset }, 0);
  }

  // ---------- what the player does ----------

  private track(taskId: string, isTracked: boolean): void {
    if (this.isDialogClosing) return;
    try {
      const view = isTracked ? taskRuntimeService.clearTrackedTask(taskId) : taskRuntimeService.trackTask(taskId);
      this.showCategories(view.categories);
    } catch (error) {
      engine.log.warn('[TaskDialog] 更新任务追踪失败', error);
      showTip('任务追踪更新失败');
    }
  }

  private claim(taskId: string): void {
    if (this.isDialogClosing) return;
    try {
      const claim = taskRuntimeService.claimTask(taskId);
      this.showCategories(claim.data.categories);
      const data = createTaskRewardGetItemDialogData(claim);
      if (data) requestRewardDialog(data);
      else showTip(claim.message);
    } catch (error) {
      engine.log.warn('[TaskDialog] 领取任务奖励失败', error);
      showTip(Texts.mainScene.taskRewardClaimFailed);
    }
  }
}
