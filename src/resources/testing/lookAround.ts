import { GameDataManager } from '@loader/data/GameDataManager';
import type { PhonePlayer } from './PhonePlayer';
import { findTarget, openDialogs } from './screen';

/** Ways from the bar to all that can be opened. None of their taps is progress, those on switches and filters neither. */
const LOOKS: readonly (readonly string[])[] = [
  ['TodayBoardEntryBtn'],
  ['TodayBoardEntryBtn', 'ActRow_daily_fortune/GoBtn'],
  ['BarJournalEntryBtn', 'tab_guests', 'tab_signature', 'tab_decor', 'DecorFilter_ceiling', 'tab_archive'],
  ['BarJournalEntryBtn', 'tab_archive', 'SubTab_profile', 'AchievementWallBtn', 'SubTab_notes', 'CatBtn'],
  ['BarJournalEntryBtn', 'tab_guests', 'ServeGuestsBtn', 'GuestTab_alin', 'tabPostcardBtn'],
  ['PadBtn'],
  ['CupPokeHitbox'],
  ['OpeningGiftEntryBtn'],
  ['LegacyUpgradeGiftEntryBtn'],
  ['CulinaryEffectBtn'],
  ['CollectionBtn', 'collectionSubMenuItem/content/item1', 'collectionScrollItem/content/item1'],
  ['TaskBtn', 'category_tab_2'],
  ['TaskNode'],
  ['CoinItem'],
  ['HintTicketItem'],
  ['CollectBtn'],
  ['DestTopButton'],
  ['SettingButton', 'soundSwitchNode', 'effectSwitchNode', 'shakeSwitchNode', 'saveManagementRow'],
  ['SettingButton', 'codeGiftBtn'],
  ['SettingButton', 'privacyBtn'],
  ['FilterButton', 'sortItemTemplate', 'filterDialog/Panel/content/btnNode/sureBtn'],
  ['FavoriteButton', 'RecommendButton', 'AllButton', 'CategoryTab_dish', 'elementRow/content/item1'],
  ['FoodStreetBtn', 'ConfirmBtn', 'AtmosphereModeButton', 'AmbientSoundButton', 'StreetComboButton'],
  ['FoodStreetBtn', 'cafeBtn'],
  ['FoodStreetBtn', 'teahouseBtn'],
  ['FoodStreetBtn', 'banquetBtn'],
  ['FoodStreetBtn', 'incomeBtn', 'expandButton'],
  ['FoodStreetBtn', 'incomeBtn', 'IncomeComboEntryButton'],
  ['FoodStreetBtn', 'blackboardBtn'],
  ['FoodStreetBtn', 'FoodStreetPerkPillBtn'],
];

/** Not every channel has them, and without its server one does not know of a new day's fortune. */
const NOT_EVERYWHERE = [
  'ActRow_daily_fortune/GoBtn',
  'AchievementWallBtn',
  'CollectBtn',
  'DestTopButton',
  'codeGiftBtn',
  'privacyBtn',
];
/** The street's curtain takes a while. */
const LONGEST_WAIT = 3;

/** Opens everything, and throws when anything of it counts as play. */
export async function lookAround(player: PhonePlayer): Promise<void> {
  const { game } = player;
  const readPlays = () => JSON.stringify(GameDataManager.instance.requireLocalStorage().loadPlays());
  let plays = readPlays();
  const played: string[] = [];
  for (const look of LOOKS) {
    for (const name of look) {
      const isThere = !NOT_EVERYWHERE.includes(name) || player.sees(name);
      for (let waited = 0; isThere && !findTarget(game, name) && waited < LONGEST_WAIT; waited++) await player.wait(1);
      const target = findTarget(game, name);
      if (isThere && !target) throw new Error(`Nobody can tap ${name} on the way ${look}`);
      if (target) game.tapAt(target.x, target.y);
      await player.wait();
      if (readPlays() !== plays) played.push(name);
      plays = readPlays();
    }
    for (const dialog of openDialogs(game).reverse()) dialog.closeDialog();
    await player.wait();
  }
  if (played.length > 0) throw new Error(`These taps count as play: ${played}`);
}
