import { startHeadless } from '@engine/testing';
import { BaseDialog } from '@loader/component/BaseDialog';
import { prefabs } from '../../gameBundle/contents';
import { MergeFailureResultDialog } from '../../gameBundle/Script/prefab/battle/merge/MergeFailureResultDialog';

export const SHOW_ALL_CARDS = ['AllButton', 'CategoryTab___all', 'FilterButton', 'cleanBtn', 'sureBtn'];

/** Ways from the bar into every screen, as `Monkey.follow` reads them. */
export const ROUTES: readonly (readonly string[])[] = [
  ['BarJournalEntryBtn'],
  ['BarJournalEntryBtn', 'tab_guests'],
  ['BarJournalEntryBtn', 'tab_decor'],
  ['BarJournalEntryBtn', 'tab_signature'],
  ['BarJournalEntryBtn', 'tab_archive'],
  ['BarJournalEntryBtn', 'tab_guests', 'ServeGuestsBtn'],
  ['TodayBoardEntryBtn', 'ActRow_daily_fortune/GoBtn'],
  ['PadBtn'],
  ['OpeningGiftEntryBtn'],
  ['LegacyUpgradeGiftEntryBtn'],
  ['TodayBoardEntryBtn'],
  ['CollectionBtn'],
  ['CulinaryEffectBtn'],
  ['TaskBtn'],
  ['CoinItem'],
  ['CollectBtn'],
  ['DestTopButton'],
  ['GmBtn'],
  [...SHOW_ALL_CARDS, 'item0!'],
  [...SHOW_ALL_CARDS, 'item0', 'item1', 'item2', 'item3', 'MergeButton', 'MergeButton'],
  ['AllButton', 'FilterButton'],
  ['SettingButton', 'codeGiftBtn'],
  ['SettingButton', 'privacyBtn'],
  ['SettingButton', 'saveManagementRow'],
  ...[
    ['cafeBtn', 'autoPickButton'],
    ['milkTeaBtn'],
    ['banquetBtn', 'autoPickButton'],
    ['banquetBtn', 'autoPickButton', 'startBanquetButton'],
    ['incomeBtn', 'expandButton'],
    ['blackboardBtn'],
    ['StreetComboButton'],
    ['FoodStreetPerkPillBtn'],
  ].map((route) => ['FoodStreetBtn', 'ConfirmBtn', ...route]),
];

/** Class names of the dialogs of all prefabs, and of the one that is built without a prefab. */
export function listAllDialogs(): string[] {
  const game = startHeadless();
  const dialogs = Object.values(prefabs).flatMap((prefab) =>
    prefab.instantiate().getComponentsInChildren(BaseDialog, true),
  );
  game.dispose();
  return [MergeFailureResultDialog.name, ...dialogs.map((dialog) => dialog.constructor.name)];
}
