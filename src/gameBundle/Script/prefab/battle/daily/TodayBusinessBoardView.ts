/*
 * Shows the entry of today's business board and opens its dialog on a tap. Both paths ask
 * BarFeatureUnlockService about 'today_board': refresh uses the answer to show or hide the entry,
 * openModal turns it into a tip or the dialog. The dialog gets the same options as this view.
 */
import type { GameNode } from '@engine';
import { getBusinessSnapshot } from '@loader/service/daily/todayBusinessBoard';
import { BarFeatureUnlockService } from '@loader/service/journal/BarFeatureUnlockService';
import type { BarFeature } from '../BarFeature';
import type { BarFeatureOptions } from '../BarFeatureOptions';
import { FeatureDialog } from '../FeatureDialog';
import { DailyEntry } from './DailyEntry';
import { TODAY_BUSINESS_BOARD_DIALOG_PREFAB_PATH, type TodayBusinessBoardDialog } from './TodayBusinessBoardDialog';

/** The entrance "今日看板". Its dot says that a reward waits. */
export class TodayBusinessBoardView implements BarFeature {
  private readonly entry: DailyEntry;
  private readonly modal = new FeatureDialog<TodayBusinessBoardDialog>(
    TODAY_BUSINESS_BOARD_DIALOG_PREFAB_PATH,
    'businessBoard',
  );

  constructor(
    private readonly options: BarFeatureOptions,
    entryBtnNode: GameNode,
  ) {
    this.entry = new DailyEntry(entryBtnNode, options, () => this.openModal());
  }

  refresh(): void {
    const isUnlocked = BarFeatureUnlockService.isFeatureUnlocked('today_board');
    // The && keeps the snapshot unread while the feature is locked, so a hidden entry has no dot
    // either.
    this.entry.show(isUnlocked, isUnlocked && getBusinessSnapshot().hasClaimableReward);
  }

  async openModal(): Promise<void> {
    const { options } = this;
    const lockHint = BarFeatureUnlockService.getLockHint('today_board');
    // A hint ends the call here, so a locked board never reaches modal.open.
    if (lockHint) return options.showTip(lockHint);
    await this.modal.open(options.hostNode, (dialog) => dialog.show(options));
  }
}
