import type { Label, ProgressBar, ScrollView } from '@engine';
import { BaseDialog } from '@loader/component/BaseDialog';
import { GameDataManager } from '@loader/data/GameDataManager';
import { GameEvent } from '@loader/event/GameEvent';
import { palette } from '@loader/kit';
import { getStreetRecord } from '@loader/service/street/openShops';
import { evaluateStreetCombos, STREET_COMBO_MAX_BONUS_PERCENT } from '@loader/service/street/week/streetCombos';
import type { ComboCard } from './ComboCard';

export const COMBO_VIEW = 'prefab/foodStreet/foodStreetComboView';

/** The combos of the street's shops: the active ones first, then those that are closest. */
export class FoodStreetComboView extends BaseDialog {
  summaryLabel!: Label;
  bonusBar!: ProgressBar;
  bonusLabel!: Label;
  scrollView!: ScrollView;
  cards: ComboCard[] = [];

  show(): void {
    this.addGlobalEvent(GameEvent.FOOD_STREET_DATA_CHANGED, this.refreshContent);
    this.refreshContent();
    this.showDialog();
  }

  private refreshContent(): void {
    const record = GameDataManager.instance.isInitialized() ? getStreetRecord() : null;
    const { combos, activeCount, totalCount, cappedBonusPercent: percent } = evaluateStreetCombos(record);
    this.summaryLabel.string = `已激活联名：${activeCount}/${totalCount} 组 · 全街挂机口碑 +${percent}%`;
    this.summaryLabel.node.color = activeCount > 0 ? palette.green : palette.ink;
    this.bonusBar.progress = percent / STREET_COMBO_MAX_BONUS_PERCENT;
    this.bonusLabel.string = `当前累计羁绊加成：${percent}% / ${STREET_COMBO_MAX_BONUS_PERCENT}%`;
    combos.sort((a, b) => a.missingCount - b.missingCount);
    for (const [index, card] of this.cards.entries()) card.show(combos[index]!);
    this.scrollView.scrollToOffset({ y: 0 });
  }
}
