/*
 * Each button of this debug panel passes the typed text to a debug service or opens a view. Except
 * for openComboView and unlockBarFeatures, they go through runOperation, which admits one
 * operation at a time and logs what it throws. The encounter and wheel buttons stage their test
 * data first and then open the matching dialog through openTestDialog, which turns a dialog that
 * did not appear into an error.
 */
import { type EditBox, engine } from '@engine';
import { BaseDialog } from '@loader/component/BaseDialog';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { stageTestEncounter, stageTestWheel } from '@loader/service/debugPanel/debugEncounters';
import { addCurrency, addElement, unlockCollectionTheme } from '@loader/service/debugPanel/debugGrants';
import { resetTodayBanquet, unlockAllStreetComboShops } from '@loader/service/debugPanel/debugStreet';
import { BarFeatureUnlockService } from '@loader/service/journal/BarFeatureUnlockService';
import { discoveredIds } from '@loader/service/shared/barPlayer';
import { getStreetRecord } from '@loader/service/street/openShops';
import { evaluateStreetCombos } from '@loader/service/street/week/streetCombos';
import type { CulinaryFlowDialog } from '../encounter/CulinaryFlowDialog';
import { FLOW_DIALOG_NAMES } from '../encounter/CulinaryFlowDialog';
import { COMBO_VIEW } from '../foodStreet/week/FoodStreetComboView';
import { openDialog } from './openDialog';
import { showTip } from './showTip';

const WHEEL_ELEMENT_ID = 'jianbing';

/** The testers' panel. It changes the player's data through the game's own operations, and logs what fails. */
export class DebugDilalog extends BaseDialog {
  encounterIdEditBox!: EditBox;
  encounterTierEditBox!: EditBox;
  elementIdEditBox!: EditBox;
  currencyIdEditBox!: EditBox;
  currencyAmountEditBox!: EditBox;
  unlockSecondTypeEditBox!: EditBox;
  unlockCountEditBox!: EditBox;

  /**
   * Set and cleared only in runOperation. A call that finds it true is dropped, not queued.
   */
  private operationInProgress = false;

  openTestEncounter(): void {
    void this.runOperation(async () => {
      // Staged before the old dialogs go: if this throws, they stay open and there is nothing to
      // undo.
      const undo = stageTestEncounter(this.encounterIdEditBox.string, this.encounterTierEditBox.string);
      this.clearTestDialogs();
      try {
        await this.openTestDialog('encounter');
      } catch (error) {
        undo();
        // Thrown on so that runOperation logs it.
        throw error;
      }
    });
  }

  openTestWheel(): void {
    void this.runOperation(() => {
      this.clearTestDialogs();
      stageTestWheel(WHEEL_ELEMENT_ID);
      // Returned, so the panel stays busy until the dialog has opened or failed.
      return this.openTestDialog('wheel');
    });
  }

  addElement(): void {
    // Without `this`, the name means the imported function, not this method.
    void this.runOperation(() => addElement(this.elementIdEditBox.string));
  }

  addCurrency(): void {
    void this.runOperation(() => addCurrency(this.currencyIdEditBox.string, this.currencyAmountEditBox.string));
  }

  unlockCollectionTheme(): void {
    const { unlockSecondTypeEditBox: theme, unlockCountEditBox: count } = this;
    void this.runOperation(() => unlockCollectionTheme(theme.string, count.string));
  }

  resetTodayBanquet(): void {
    void this.runOperation(() => {
      if (resetTodayBanquet()) showTip('今日派对数据已重置');
      else engine.log.warn('[DebugDilalog] 重置当天宴席数据失败');
    });
  }

  openComboView(): void {
    void openDialog(COMBO_VIEW, this.node, (view) => view.show(), { layer: 'streetCombos' });
  }

  unlockAllStreetComboShops(): void {
    void this.runOperation(() => {
      if (!unlockAllStreetComboShops()) return engine.log.warn('[DebugDilalog] 全开联名店铺失败');
      // Counted after the unlocking, so the tip includes the shops just opened.
      const { activeCount, totalCount, cappedBonusPercent } = evaluateStreetCombos(getStreetRecord());
      showTip(`已解锁全部联名店铺：${activeCount}/${totalCount} 组生效（+${cappedBonusPercent}%）`);
      // Not awaited: the next operation may start while the view is still loading.
      this.openComboView();
    });
  }

  unlockBarFeatures(): void {
    // Comes before the event, or listeners checking their gate on hearing it would still find it
    // shut.
    BarFeatureUnlockService.setGmForceUnlockAll(true);
    // Whatever waits for discoveries looks at its gate again.
    EventManager.emit(GameEvent.DISCOVERY_UPDATED, { discoveredIds: discoveredIds() });
    showTip('GM：已强制解锁全部吧台渐进功能（手账 / 常客 / 装扮 / 风味周）');
  }

  /** One change of the data at a time; taps in between are ignored. */
  private async runOperation(operation: () => unknown): Promise<void> {
    if (this.operationInProgress) return;
    this.operationInProgress = true;
    try {
      await operation();
    } catch (error) {
      engine.log.error('[DebugDilalog] 调试操作失败', error);
    }
    // Reached after a failure too, because the catch above swallows the error.
    this.operationInProgress = false;
  }

  private clearTestDialogs(): void {
    for (const name of Object.values(FLOW_DIALOG_NAMES)) this.node.getChildByName(name)?.destroy();
  }

  private async openTestDialog(kind: keyof typeof FLOW_DIALOG_NAMES): Promise<void> {
    // Tells how far it got: if `show` was never called for an encounter, the error reads
    // encounter_test_dialog_load_failed, otherwise encounter_test_dialog_open_failed.
    let step = 'load';
    const show = (dialog: CulinaryFlowDialog) => {
      step = 'open';
      return dialog.show();
    };
    const isShown = await openDialog(`prefab/encounter/${FLOW_DIALOG_NAMES[kind]}`, this.node, show, {
      layer: 'test',
    });
    // openTestEncounter relies on this throw to undo its staging.
    if (!isShown) throw new Error(`${kind}_test_dialog_${step}_failed`);
  }
}
