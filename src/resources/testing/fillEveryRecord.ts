import { FunnelTelemetryService } from '@loader/debug/FunnelTelemetryService';
import { ShopCatNaigaiService } from '@loader/service/cat/ShopCatNaigaiService';
import { Phase2BarService } from '@loader/service/counter/Phase2BarService';
import { SevenDayOpeningService } from '@loader/service/daily/SevenDayOpeningService';
import { TodayBusinessService } from '@loader/service/daily/TodayBusinessService';
import type { EncounterPlayer } from '@loader/service/encounter/testing/EncounterPlayer';
import { RegularGuestStoryService as guests } from '@loader/service/guest/RegularGuestStoryService';
import { REGULAR_GUEST_SPECS } from '@loader/service/guest/stories/guests';
import { recordDailyAdWatched } from '@loader/service/shared/adQuota';
import { MenuCatalogue } from '@loader/service/street/menu/MenuCatalogue';
import { addDish } from '@loader/service/street/menu/menuEdits';
import { findOpenShop, getOpenShopIds } from '@loader/service/street/openShops';
import { selectBestDishes } from '@loader/service/street/party/bestPick';
import { submitBanquet } from '@loader/service/street/party/submitParty';
import { upgradeProject } from '@loader/service/street/projects';
import { taskRuntimeService } from '@loader/service/task/TaskRuntimeService';
import { useEveryFeature } from '@loader/service/testing/useEveryFeature';
import { SystemTimeManager } from '@loader/time/SystemTimeManager';
import { realTables } from '../../../tests/realTables';

/** Leaves something in every section of the save and in every feature's record; an encounter waits. */
export async function fillEveryRecord(player: EncounterPlayer): Promise<void> {
  useEveryFeature();
  playBar();
  playStreet(player);
  for (let merges = 0; merges < 3; merges++) await player.merge();
  player.buy();
  keepBooks(player);
  meetEverything(player);
}

function playBar(): void {
  const drinks = guests.getDiscoveredDrinkOptions();
  const guest = REGULAR_GUEST_SPECS[0]!;
  const { rule } = guests.getCurrentEpisode(guest, guests.loadState())!;
  guests.serveDrinkToGuest(guest, drinks.find((drink) => guests.evaluateDrinkForRule(drink, rule))!);
  guests.activateOrderBoostAd();
  ShopCatNaigaiService.petNaigai();
  ShopCatNaigaiService.startOuting(drinks[0]!.element);
  Phase2BarService.ensureActiveOrder();
  Phase2BarService.claimDailyShareBonus();
  SevenDayOpeningService.claimOpeningGiftWithAdDouble(1);
  TodayBusinessService.markActivityDone('street_idle');
  TodayBusinessService.claimChestTier(TodayBusinessService.getSnapshot().tiers[0]!.spec.tierId);
  recordDailyAdWatched('ad_fortune_reroll');
  FunnelTelemetryService.recordAdView('ad_fortune_reroll');
}

function playStreet({ world }: EncounterPlayer): void {
  world.data.transact(() => world.data.addCurrency('fame', 500_000));
  for (const shopId of getOpenShopIds().slice(0, 2)) {
    for (const dishId of new MenuCatalogue(findOpenShop(shopId)!).list('dish').slice(0, 6)) addDish(shopId, dishId);
    upgradeProject(shopId, 'tableware');
  }
  const today = SystemTimeManager.getTodayKey();
  submitBanquet(today, selectBestDishes(today)!.dishIds);
}

function keepBooks(player: EncounterPlayer): void {
  const { data } = player.world;
  const { id, result, inputs } = player.nextRecipe();
  const state = data.playerStateModel;
  const volume = realTables().collection_groups![0]!;
  data.transact(() => {
    state.addFavoriteElement(inputs[0]!);
    state.markExhaustedElement(inputs[0]!);
    state.markLockedElementRevealed(result);
    state.markRecipeInputRevealed(id, inputs[0]!);
    state.recordFailedMerge([inputs[0]!, inputs[0]!]);
    state.markRewardClaimed(1);
    data.discoveryModel.markDiscoveredByMentorship(realTables().elements!.at(-2)!.id!);
    data.collectionData.load({
      claimed_collection_group_ids: [volume.group_id],
      claimed_collection_category_ids: ['tea'],
    });
  });
  for (const { id } of realTables().tasks!.slice(0, 3)) taskRuntimeService.claimTask(id!);
}

function meetEverything(player: EncounterPlayer): void {
  player.world.data.transact(() => {
    player.record.setPendingEncounter(null);
    player.record.setPendingWheel(null);
  });
  for (const id of ['effect_encounter_coin_bonus_i', 'effect_exploration_ticket_ii', 'effect_purchase_discount_ii'])
    player.gain(id);
  player.discover();
  player.meet('II');
}
