import type { BarFeature } from '../BarFeature';
import type { BarFeatureOptions } from '../BarFeatureOptions';
import { FeatureDialog } from '../FeatureDialog';
import type { DailyFortuneDialog, DailyFortuneOptions } from './DailyFortuneDialog';

const DAILY_FORTUNE_DIALOG_PREFAB_PATH = 'prefab/battle/dailyFortuneDialog';

/** Opens the fortune card for others: it has no entry of its own on the board. */
export class DailyDrinkFortuneView implements BarFeature {
  isValid = true;
  private readonly modal = new FeatureDialog<DailyFortuneDialog>(DAILY_FORTUNE_DIALOG_PREFAB_PATH, 'fortune', this);

  constructor(private readonly options: DailyFortuneOptions & Pick<BarFeatureOptions, 'hostNode'>) {}

  async openModal(): Promise<void> {
    const show = (dialog: DailyFortuneDialog) => dialog.show(this.options);
    await this.modal.open(this.options.hostNode, show);
  }

  destroy(): void {
    this.isValid = false;
  }
}
