/*
 * Wires three buttons to their dialogs and decides which of them can be pressed. `onLoad` gives
 * each button one callback for a press and one for a press while disabled, which plays a sound and
 * shows a tip. `refreshIncomeProgress` takes the enabled states, the income bar and the red point
 * from the street's data at the moment of the call. The bar doesn't call it itself, so its owner
 * has to, whenever time or data has moved on.
 */
import { Component, type GameNode, type ProgressBar } from '@engine';
import { playUiSound } from '@loader/audio/playUiSound';
import type { BaseButton } from '@loader/component/BaseButton';
import type { BaseDialog } from '@loader/component/BaseDialog';
import { BarFeatureUnlockService } from '@loader/service/journal/BarFeatureUnlockService';
import { getIdleShare, previewIdleIncome } from '@loader/service/street/currentIncome';
import { FoodStreetOpeningRedPoint } from '@loader/service/street/FoodStreetOpeningRedPoint';
import { getStreetRecord } from '@loader/service/street/openShops';
import { getScoredPartyDay } from '@loader/service/street/party/partyToShow';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import { openDialog, type PlainDialog } from '../../commPre/openDialog';
import { showTip } from '../../commPre/showTip';
import type { FoodStreetBanquetDialog } from '../party/FoodStreetBanquetDialog';
import type { FoodStreetBanquetScoreDialog } from '../party/FoodStreetBanquetScoreDialog';

/**
 * Shared by the class and the tip function at the end, which stands outside it.
 */
const openingRedPoint = new FoodStreetOpeningRedPoint();

/** The three buttons that lead into the street's business. They are grey, and say why, until a shop is open. */
export class StreetActionBar extends Component {
  /** Its dialogs stand beside it. */
  foodStreetRoot!: GameNode;
  incomeButton!: BaseButton;
  banquetButton!: BaseButton;
  blackboardButton!: BaseButton;
  incomeProgressBar!: ProgressBar;
  incomeRedPointNode!: GameNode;

  override onLoad(): void {
    this.incomeButton.registerClickCallback(() => this.openIncomeDialog());
    this.incomeButton.registerDisabledClickCallback(() => showDisabledFeatureTip('经营收益'));
    this.banquetButton.registerClickCallback(() => this.openBanquet());
    this.banquetButton.registerDisabledClickCallback(() => showDisabledFeatureTip('今日派对'));
    this.blackboardButton.registerClickCallback(() => this.openBlackboardDialog());
    this.blackboardButton.registerDisabledClickCallback(showBlackboardDisabledTip);
  }

  refreshIncomeProgress(): void {
    const hasShop = openingRedPoint.hasOpenedAnyShop();
    // One reading of the clock serves both the bar and the red point, so they can't disagree about
    // the moment.
    const now = SystemTimeManager.getNowMs();
    this.incomeButton.setButtonInteractable(hasShop);
    this.banquetButton.setButtonInteractable(hasShop);
    // The blackboard asks a service of its own, with `hasShop` as an input, so its state needn't
    // match the other two.
    this.blackboardButton.setButtonInteractable(BarFeatureUnlockService.getBlackboardUnlockStatus(hasShop).unlocked);
    this.incomeProgressBar.progress = hasShop ? getIdleShare(previewIdleIncome(now)) : 0;
    this.incomeRedPointNode.active = hasShop && openingRedPoint.hasIncomeRedPoint(now);
  }

  private openIncomeDialog(): void {
    this.open<PlainDialog>('foodStreetIncomeDialog', (dialog) => dialog.show());
  }

  private openBanquet(): void {
    const today = SystemTimeManager.getTodayKey();
    // A scored day goes first: the press shows its score, and today's banquet waits for a press
    // that finds none.
    const scoredDay = getScoredPartyDay(getStreetRecord(), today);
    if (scoredDay)
      this.open<FoodStreetBanquetScoreDialog>('foodStreetBanquetScoreDialog', (dialog) =>
        dialog.show(scoredDay, false),
      );
    else this.open<FoodStreetBanquetDialog>('foodStreetBanquetDialog', (dialog) => dialog.show(today));
  }

  private openBlackboardDialog(): void {
    const show = (dialog: PlainDialog) => dialog.show();
    // Unlike the other two dialogs, this one goes under the parent of the bar itself and names a
    // layer instead of a node to stand above.
    void openDialog('prefab/foodStreet/foodStreetBlackboardDialog', this.node.parent, show, { layer: 'blackboard' });
  }

  private open<T extends BaseDialog>(name: string, show: (dialog: T) => unknown): void {
    const street = this.foodStreetRoot;
    // The dialog gets the street's parent, so it becomes a sibling of the street and not a part of
    // it.
    void openDialog(`prefab/foodStreet/${name}`, street.parent, show, { above: street, opener: this });
  }
}

function showDisabledFeatureTip(feature: string): void {
  refuse(`「${feature}」暂未开放：请先在街区开张至少 1 家饮品店并上架饮品后再开启~`);
}

function showBlackboardDisabledTip(): void {
  // Asked anew at the press, as the button shows the state of the last refresh. Without a reason
  // the general text is used.
  const { reason } = BarFeatureUnlockService.getBlackboardUnlockStatus(openingRedPoint.hasOpenedAnyShop());
  refuse(reason || '「主推黑板」暂未开放：请先在街区开张至少 1 家饮品店后再开启~');
}

function refuse(tip: string): void {
  playUiSound('ui_button_primary');
  showTip(tip);
}
