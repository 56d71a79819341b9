import { engine, type GameNode, type Label, type ProgressBar } from '@engine';
import { inRows } from '@loader/common/inRows';
import type { BaseButton } from '@loader/component/BaseButton';
import { BaseDialog } from '@loader/component/BaseDialog';
import { palette, setProgress, setTabSelected, tab } from '@loader/kit';
import { getStreetRecord } from '@loader/service/street/openShops';
import { type FoodStreetBanquetCategoryOption, PartyTable } from '@loader/service/street/party/PartyTable';
import { type FoodStreetBanquetPreview, isTableFull } from '@loader/service/street/party/partyScore';
import { getScoredPartyDay } from '@loader/service/street/party/partyToShow';
import { submitBanquet } from '@loader/service/street/party/submitParty';
import type { ListScrollView } from '../../../comScrollView/ListScrollView';
import { openDialog } from '../../commPre/openDialog';
import { showTip } from '../../commPre/showTip';
import type { DishSlotView } from '../shop/DishSlotView';
import { DRINKS_IN_ROW, type FoodStreetBanquetRowData } from './FoodStreetBanquetItem';
import type { FoodStreetBanquetScoreDialog } from './FoodStreetBanquetScoreDialog';
import { describeItem, isItemMet, SUBMIT_TIPS, summarizePreview } from './partyTexts';
import { spreadRows } from './spreadRows';

const SCORE_DIALOG = 'prefab/foodStreet/foodStreetBanquetScoreDialog';
const MET_COLOR = '#1A8A4E';
const TAB_GAP = 12;

/** Where the day's party is put together: the table above, its score, and the drinks to choose from. */
export class FoodStreetBanquetDialog extends BaseDialog {
  titleLabel!: Label;
  slotViews: DishSlotView[] = [];
  scoreSummaryLabel!: Label;
  scoreRules: { node: GameNode; label: Label; bar: ProgressBar }[] = [];
  categoryTabNode!: GameNode;
  dishScroll!: ListScrollView;
  /** Shown in place of a list without drinks. */
  emptyNode!: GameNode;
  autoPickButton!: BaseButton;
  startBanquetButton!: BaseButton;

  private table!: PartyTable;
  private tabs: BaseButton[] = [];
  /** The score dialog is on its way. */
  private isSubmitted = false;

  override onLoad(): void {
    super.onLoad();
    for (const [index, { button }] of this.slotViews.entries()) {
      button.registerClickCallback(() => this.removeDishAt(index));
    }
    this.autoPickButton.registerClickCallback(() => this.autoPickBestDishes());
    this.startBanquetButton.registerClickCallback(() => void this.submitBanquet());
  }

  /** False while a party waits to be claimed, when that day has had its party, and when the tables give it none. */
  show(dayKey: string): boolean {
    const day = dayKey.trim();
    if (!day || getScoredPartyDay(getStreetRecord(), day)) return false;
    this.table = new PartyTable(day);
    if (!this.drawTable()) return false;
    this.buildTabs();
    this.dishScroll.init({ getListData: () => this.buildRows() });
    this.drawCategory();
    this.showDialog();
    return true;
  }

  // ---------- the player's moves ----------

  private selectDish(dishId: string): void {
    if (this.table.selectDish(dishId)) this.refreshView();
  }

  private removeDishAt(index: number): void {
    this.table.removeDishAt(index);
    this.refreshView();
  }

  private selectCategory(category: FoodStreetBanquetCategoryOption): void {
    this.table.selectedCategory = category;
    this.refreshView();
  }

  private autoPickBestDishes(): void {
    const best = this.table.autoPickBestDishes();
    if (!best) {
      showTip('当前已解锁饮品不足 4 款，快去主吧台调制更多饮品吧~');
      return;
    }
    this.refreshView();
    showTip(`★ 已自动选出最高分搭配：预估 ${best.totalScore}分（${best.gradeName}）`);
  }

  private async submitBanquet(): Promise<void> {
    if (this.isSubmitted) return;
    const { day } = this.table;
    const result = submitBanquet(day, this.table.getSelectedDishIds());
    if (result.ok) {
      this.isSubmitted = true;
      await this.openScoreDialog(day);
    } else if (result.reason === 'day_over') {
      this.closeDialog();
    } else {
      if (result.reason === 'storage_failed')
        engine.log.warn('[FoodStreetBanquetDialog] 宴席提交保存失败', result.error);
      showTip(SUBMIT_TIPS[result.reason]);
      if (result.reason !== 'config_missing') this.refreshView();
    }
  }

  private async openScoreDialog(day: string): Promise<void> {
    const { parent } = this.node;
    const show = (dialog: FoodStreetBanquetScoreDialog) => dialog.show(day, true);
    const isOpen = await openDialog(SCORE_DIALOG, parent, show, { above: this.node });
    if (!isOpen && parent?.isValid) showTip('派对结算界面打开失败，请稍后再试');
    this.closeDialog();
  }

  // ---------- drawing ----------

  /** The list keeps its position. */
  private refreshView(): void {
    if (!this.drawTable()) return;
    this.dishScroll.reload(true);
    this.drawCategory();
  }

  /** False, and nothing is drawn, when the picks cannot be scored. */
  private drawTable(): boolean {
    const preview = this.table.getPreview();
    if (!preview) return false;
    this.titleLabel.string = preview.banquetName;
    this.startBanquetButton.interactable = isTableFull(preview);
    this.updateScoreExplainCard(preview);
    this.slotViews.forEach((view, index) => {
      const slot = this.table.slots[index];
      view.showDish(slot?.dishId ?? '', this.node);
      view.tagLabel.string = slot?.category?.shortTitle ?? '';
      view.categoryBadge.node.active = Boolean(slot);
      view.button.setButtonInteractable(Boolean(slot), false);
    });
    return true;
  }

  private updateScoreExplainCard(preview: FoodStreetBanquetPreview): void {
    this.scoreSummaryLabel.string = summarizePreview(preview);
    spreadRows(this.scoreRules, preview.scoreItems.length);
    this.scoreRules.forEach(({ label, bar }, index) => {
      const item = preview.scoreItems[index];
      if (!item) return;
      label.string = describeItem(item);
      label.node.color = isItemMet(item) ? MET_COLOR : palette.ink;
      setProgress(bar, isItemMet(item) ? 1 : item.currentCount / item.targetCount);
    });
  }

  /** However many there are, they share the row. */
  private buildTabs(): void {
    const { categories } = this.table;
    const { width: rowWidth, height } = this.categoryTabNode;
    const pitch = (rowWidth + TAB_GAP) / categories.length;
    for (const old of this.tabs) old.node.destroy();
    this.tabs = categories.map((category, index) => {
      const place = { x: (index - (categories.length - 1) / 2) * pitch, width: pitch - TAB_GAP, height };
      const text = { text: category.title, size: 34, bold: true };
      const button = tab(this.categoryTabNode, { name: `CategoryTab_${index}`, ...place, ...text });
      button.registerClickCallback(() => this.selectCategory(category));
      return button;
    });
  }

  private drawCategory(): void {
    const { categories, selectedCategory } = this.table;
    this.tabs.forEach((button, index) => {
      const isSelected = categories[index] === selectedCategory;
      setTabSelected(button.node, isSelected);
      button.setButtonInteractable(!isSelected, false);
    });
    this.emptyNode.active = this.dishScroll.getCurListData().length === 0;
  }

  private buildRows(): FoodStreetBanquetRowData[] {
    const selectedDishIds = this.table.getSelectedDishIds();
    return inRows(this.table.getCandidateDishIds(), DRINKS_IN_ROW).map((dishIds) => ({
      dishIds,
      selectedDishIds,
      resourceOwnerNode: this.node,
      onDishClick: (dishId) => this.selectDish(dishId),
    }));
  }
}
