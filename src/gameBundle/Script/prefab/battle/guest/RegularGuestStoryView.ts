import type { GameNode } from '@engine';
import { Sprite } from '@engine';
import { BOARD_LAYERS } from '@loader/common/layers';
import { componentOf, drawings, entryDot, roundEntry, showBundlePicture } from '@loader/kit';
import { hasPendingStoryToday } from '@loader/service/guest/dailyVisits';
import type { BarFeature } from '../BarFeature';
import type { BarFeatureOptions } from '../BarFeatureOptions';
import { FeatureDialog } from '../FeatureDialog';
import type { GuestDialogTab, RegularGuestDialog } from './RegularGuestDialog';

const REGULAR_GUEST_DIALOG_PREFAB_PATH = 'prefab/battle/regularGuestDialog';
const ENTRY = { name: 'RegularGuestEntryBtn', text: '常客来访', x: 458, zIndex: BOARD_LAYERS.entries };
const ENTRY_FROM_TOP = 384;

interface RegularGuestViewOptions extends Pick<BarFeatureOptions, 'hostNode' | 'isInteractionBlocked' | 'showTip'> {
  /** An entry of the guests' own at the board's edge, unless false. */
  mountFloatingEntry?: boolean;
}

/** Opens the regulars' dialog, one at a time. */
export class RegularGuestStoryView implements BarFeature {
  isValid = true;

  private entry: { node: GameNode; dot: GameNode } | null = null;
  private readonly modal = new FeatureDialog<RegularGuestDialog>(
    REGULAR_GUEST_DIALOG_PREFAB_PATH,
    'regularGuest',
    this,
  );

  constructor(private readonly options: RegularGuestViewOptions) {}

  mount(): void {
    const { hostNode, isInteractionBlocked, mountFloatingEntry = true } = this.options;
    if (!mountFloatingEntry) return;
    const button = roundEntry(hostNode, { ...ENTRY, icon: 'encounter' });
    const { node } = button;
    showBundlePicture(componentOf(node.getChildByName('icon')!, Sprite), drawings.encounterIcon('group_origin_guest'));
    button.registerClickCallback(() => {
      if (!isInteractionBlocked()) void this.openModal();
    });
    this.entry = { node, dot: entryDot(node) };
    this.refresh();
  }

  layOut(boardHeight: number): void {
    if (this.entry) this.entry.node.y = boardHeight / 2 - ENTRY_FROM_TOP;
  }

  refresh(): void {
    if (this.entry) this.entry.dot.active = hasPendingStoryToday();
  }

  async openModal(initialTab: GuestDialogTab = 'serve', preselectGuestId?: string): Promise<void> {
    const { hostNode, showTip } = this.options;
    await this.modal.open(hostNode, (dialog) =>
      dialog.show({ initialTab, preselectGuestId, showTip, onStateChanged: () => this.refresh() }),
    );
  }

  /** An open dialog stays: it belongs to the board. */
  destroy(): void {
    this.isValid = false;
    this.entry?.node.destroy();
    this.entry = null;
  }
}
