import { openDialog } from '../../commPre/openDialog';
import type { BarFeature } from '../BarFeature';
import type { BarFeatureOptions } from '../BarFeatureOptions';
import type { DailyFortuneDialog, DailyFortuneOptions } from './DailyFortuneDialog';

const DAILY_FORTUNE_DIALOG_PREFAB_PATH = 'prefab/battle/dailyFortuneDialog';
const DIALOG_Z = 340;

/** Opens the fortune card for others: it has no entry of its own on the board. */
export class DailyDrinkFortuneView implements BarFeature {
  isValid = true;
  private isOpening = false;

  constructor(private readonly options: DailyFortuneOptions & Pick<BarFeatureOptions, 'hostNode'>) {}

  async openModal(): Promise<void> {
    if (!this.isValid || this.isOpening) return;
    this.isOpening = true;
    try {
      const show = (dialog: DailyFortuneDialog) => dialog.show(this.options);
      await openDialog(DAILY_FORTUNE_DIALOG_PREFAB_PATH, this.options.hostNode, show, {
        zIndex: DIALOG_Z,
        opener: this,
      });
    } finally {
      this.isOpening = false;
    }
  }

  destroy(): void {
    this.isValid = false;
  }
}
