import type { AudioChannel } from '../audio/AudioChannel';
import type { PlayerDataPayload } from '../data/GameDataTypes';
import type { DayChange } from '../time/SystemTimeManager';
import type { CommonDialogData, ElementRevealRequest, GetItemDialogData, TipRequest } from './DialogRequests';

export type EmptyPayload = Record<string, never>;

export interface PlayerStatePayload {
  profile: { nickname: string };
}

export interface PlayerDataSyncedPayload {
  revision: number;
  checksum: string;
  accountKey: string;
  archive: PlayerDataPayload;
  /** The channel has no cloud: the save is safe on this device, and nothing was uploaded. */
  isKeptHereOnly?: boolean;
}

export interface MergeFailedPayload {
  reason: string;
  inputs: string[];
  failCount: number;
  failHintGroup: string;
}

/** What changed in the food street; menu edits name their shop and its new income. */
export interface FoodStreetChange {
  changeType?: string;
  shopId?: string;
  hourlyIncome?: number;
}

export interface CommonDialogPayload {
  data: CommonDialogData;
  onClosed?: () => void;
}

export interface GetItemDialogPayload {
  data: GetItemDialogData;
  topPriority?: boolean;
  onClosed?: () => void;
}

/** The payload of every event, by its name in `GameEvent`. */
export interface EventPayloadMap {
  'app/runtime_ready': EmptyPayload;
  'storage/player_state_loaded': PlayerStatePayload;
  'storage/player_state_saved': PlayerStatePayload;
  'storage/player_data_committed': EmptyPayload;
  'storage/player_data_synced': PlayerDataSyncedPayload;
  'storage/player_data_sync_review_required': { accountKey: string };
  'player/currency_changed': { currencyIds?: string[] };
  'task/view_updated': { isUnlocked: boolean; claimableCount: number };
  'food_street/data_changed': FoodStreetChange;
  'food_street/main_open_requested': EmptyPayload;
  'food_street/main_shown': EmptyPayload;
  'food_street/main_closing': EmptyPayload;
  'time/daily_refreshed': DayChange;
  'discovery/updated': { discoveredIds: string[] };
  'discovery/element_added': { elementIds: string[] };
  'collection/reward_claimed': object;
  'merge/requested': EmptyPayload;
  'merge/completed': EmptyPayload;
  'merge/failed': MergeFailedPayload;
  'recipe/analytics_reported': EmptyPayload;
  'recipe/vfx_requested': EmptyPayload;
  'unlock/completed': EmptyPayload;
  'audio/setting_changed': { channel: AudioChannel; enabled: boolean; volume: number };
  'atmosphere/changed': EmptyPayload;
  'bar_journal/updated': EmptyPayload;
  'storage/game_data_reset': EmptyPayload;
  'ui/common_dialog_requested': CommonDialogPayload;
  'ui/top_priority_dialog_requested': CommonDialogPayload;
  'ui/tip_requested': TipRequest;
  'ui/get_item_dialog_requested': GetItemDialogPayload;
  'unlock/element_reveal_requested': ElementRevealRequest;
  'ui/merge_success_dialog_close_requested': EmptyPayload;
  'ui/merge_failure_effect_requested': { uiEffect: string };
  'scene/main_ready': EmptyPayload;
}
