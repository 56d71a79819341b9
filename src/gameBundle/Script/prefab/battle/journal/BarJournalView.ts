import type { GameNode } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { componentOf, entryDot } from '@loader/kit';
import {
  registerBarJournalAchievementContextProvider,
  trySyncTapAchievements,
} from '@loader/service/journal/achievements';
import { BarFeatureUnlockService } from '@loader/service/journal/BarFeatureUnlockService';
import { isAnythingWaitingInJournal, isOnlyMilestoneWaiting } from '@loader/service/journal/overview/journalRedDot';
import { getAchievementContext } from '@loader/service/journal/overview/ownerProfile';
import type { BarFeature } from '../BarFeature';
import type { BarFeatureOptions } from '../BarFeatureOptions';
import { FeatureDialog } from '../FeatureDialog';
import type { BarJournalDialog } from './BarJournalDialog';
import type { JournalOptions } from './Journal';
import type { JournalPlace } from './journalPlaces';
import { JOURNAL_TABS } from './journalTabs';

const BAR_JOURNAL_DIALOG_PREFAB_PATH = 'prefab/battle/barJournalDialog';

/** The journal's entry on the board: grey until the journal opens, with a red dot while something in it waits. */
export class BarJournalView implements BarFeature {
  isValid = true;
  private readonly modal = new FeatureDialog<BarJournalDialog>(BAR_JOURNAL_DIALOG_PREFAB_PATH, 'journal', this);
  private readonly button: BaseButton;
  private readonly dot: GameNode;

  constructor(
    private readonly options: JournalOptions & Pick<BarFeatureOptions, 'hostNode' | 'isInteractionBlocked'>,
    entry: GameNode,
  ) {
    this.button = componentOf(entry, BaseButton);
    this.dot = entryDot(entry, { active: false });
  }

  mount(): void {
    const { button, options } = this;
    button.node.active = true;
    button.registerClickCallback(() => {
      if (!options.isInteractionBlocked()) void this.openModal(isOnlyMilestoneWaiting() ? 'profile' : undefined);
    });
    button.registerDisabledClickCallback(() => {
      if (options.isInteractionBlocked()) return;
      options.playClickSound();
      void this.openModal();
    });
    EventManager.on(GameEvent.BAR_JOURNAL_UPDATED, this.refreshRedDot, this);
    EventManager.on(GameEvent.DISCOVERY_UPDATED, this.refreshRedDot, this);
    registerBarJournalAchievementContextProvider(getAchievementContext);
    trySyncTapAchievements();
  }

  refresh(): void {
    this.refreshRedDot();
  }

  refreshRedDot(): void {
    if (!this.isValid) return;
    const isOpen = BarFeatureUnlockService.isFeatureUnlocked('journal_today');
    this.button.setButtonInteractable(isOpen);
    this.dot.active = isOpen && isAnythingWaitingInJournal();
  }

  /** While the journal or that tab is locked it says what is missing instead. */
  async openModal(initialTab?: JournalPlace): Promise<void> {
    if (!this.isValid) return;
    const feature = JOURNAL_TABS.find(({ id }) => id === initialTab)?.feature;
    const lockHint =
      BarFeatureUnlockService.getLockHint('journal_today') || (feature && BarFeatureUnlockService.getLockHint(feature));
    if (lockHint) {
      this.options.showTip(lockHint);
      return;
    }
    const show = (dialog: BarJournalDialog) =>
      dialog.show({ ...this.options, initialTab, onStateChanged: () => this.refreshRedDot() });
    await this.modal.open(this.options.hostNode, show);
  }

  destroy(): void {
    this.isValid = false;
    EventManager.targetOff(this);
  }
}
