import { CollectionData } from '../model/CollectionData';
import { CulinaryEncounterData } from '../model/CulinaryEncounterData';
import { DiscoveryModel } from '../model/DiscoveryModel';
import { FoodStreetData } from '../model/FoodStreetData';
import { PlayerStateModel, type PlayerStateSnapshot } from '../model/PlayerStateModel';
import { asRecord, type PlainRecord } from '../model/records';
import { TutorialStateModel } from '../model/TutorialStateModel';
import type { PlayerDataArchive, PlayerDataSection } from './GameDataTypes';
import type { LocalDataStorage } from './LocalDataStorage';
import { warnDataError } from './warnDataError';

/** Everything the game remembers of one account. */
export interface PlayerModels {
  playerStateModel: PlayerStateModel;
  discoveryModel: DiscoveryModel;
  tutorialStateModel: TutorialStateModel;
  collectionData: CollectionData;
  culinaryEncounterData: CulinaryEncounterData;
  foodStreetData: FoodStreetData;
}

/** The sections the models are written to; older saves may hold more. */
export type WrittenSection = Exclude<PlayerDataSection, 'hint' | 'energy' | 'ads'>;

const SECTION_DATA: Record<WrittenSection, (models: PlayerModels, state: PlayerStateSnapshot) => unknown> = {
  economy: (_, state) => toEconomyData(state),
  progress: (_, state) => toProgressData(state),
  task: (_, state) => toTaskData(state),
  rewardClaims: (_, state) => toRewardClaimsData(state),
  uiState: (_, state) => toUiStateData(state),
  discovery: ({ discoveryModel }) => discoveryModel.getSnapshot(),
  discoverySources: ({ discoveryModel }) => discoveryModel.getCulinaryUnlockSnapshot(),
  tutorial: ({ tutorialStateModel }) => tutorialStateModel.toData(),
  collection: ({ collectionData }) => collectionData.getData(),
  culinaryEncounter: ({ culinaryEncounterData }) => culinaryEncounterData.getSnapshot(),
  foodStreet: ({ foodStreetData }) => foodStreetData.getData(),
};

export function createNewPlayerModels(): PlayerModels {
  const playerStateModel = new PlayerStateModel();
  playerStateModel.hydrate();
  return {
    playerStateModel,
    discoveryModel: new DiscoveryModel(),
    tutorialStateModel: new TutorialStateModel(),
    collectionData: new CollectionData(),
    culinaryEncounterData: new CulinaryEncounterData(),
    foodStreetData: new FoodStreetData(),
  };
}

export function loadPlayerModels(storage: LocalDataStorage): PlayerModels {
  const read = (section: WrittenSection) => parseSection(storage, section);
  const models = {
    ...createNewPlayerModels(),
    culinaryEncounterData: new CulinaryEncounterData(read('culinaryEncounter')),
  };
  // a member of a later source replaces a like-named one, so old profiles only fill what no section holds
  models.playerStateModel.hydrate({
    ...storage.peekPlayerDataShallow().playerProfile,
    ...asRecord(read('economy')),
    ...asRecord(read('progress')),
    ...asRecord(read('task')),
    ...asRecord(read('rewardClaims')),
    ...asRecord(read('uiState')),
  });
  models.discoveryModel.hydrate(read('discovery'));
  models.discoveryModel.hydrateCulinaryUnlockSources(read('discoverySources'));
  models.tutorialStateModel.hydrate(read('tutorial'));
  models.collectionData.load(asRecord(read('collection')));
  models.foodStreetData.load(read('foodStreet'));
  return models;
}

/** The archive of an account that has nothing but these models. */
export function createInitialPlayerDataArchive(models: PlayerModels): PlayerDataArchive {
  const archive: PlayerDataArchive = { playerProfile: null, commonData: {} };
  writeModels(archive, models, Object.keys(SECTION_DATA) as WrittenSection[], true);
  return archive;
}

/** Writes sections of the models into an archive; one it already holds keeps its place. */
export function writeModels(
  archive: PlayerDataArchive,
  models: PlayerModels,
  sections: readonly WrittenSection[],
  withProfile: boolean,
): void {
  const state = models.playerStateModel.getSnapshot();
  if (withProfile) archive.playerProfile = { ...archive.playerProfile, ...toServerProfileData(state) };
  for (const section of sections) archive.commonData[section] = JSON.stringify(SECTION_DATA[section](models, state));
}

export function toServerProfileData({ nickname, avatarUrl }: PlayerStateSnapshot): PlainRecord {
  return { nickname, avatarUrl };
}

export function toEconomyData({ currencies, energy }: PlayerStateSnapshot): PlainRecord {
  return { currencies, energy };
}

export function toTaskData(state: PlayerStateSnapshot): PlainRecord {
  return {
    claimedTaskIds: state.claimedTaskIds,
    manualTrackedTaskId: state.manualTrackedTaskId,
    lastAutoTrackedTaskId: state.lastAutoTrackedTaskId,
    dailyTaskDate: state.dailyTaskDate,
    dailyCounters: state.dailyCounters,
    activeTargetGoalIds: state.activeTargetGoalIds,
    precompletedGoalIds: state.precompletedGoalIds,
  };
}

function toProgressData(state: PlayerStateSnapshot): PlainRecord {
  return {
    discoveredRecipeIds: state.discoveredRecipeIds,
    failedMergeAttempts: state.failedMergeAttempts,
    counters: state.counters,
  };
}

function toRewardClaimsData({ rewardClaimStates }: PlayerStateSnapshot): PlainRecord {
  return { rewardClaimStates };
}

function toUiStateData(state: PlayerStateSnapshot): PlainRecord {
  return {
    recentElementIds: state.recentElementIds,
    elementUseCounts: state.elementUseCounts,
    favoriteElementIds: state.favoriteElementIds,
    newElementIds: state.newElementIds,
    newElementBadgeRemainCounts: state.newElementBadgeRemainCounts,
    revealedLockedElementIds: state.revealedLockedElementIds,
    revealedRecipeHintKeys: state.revealedRecipeHintKeys,
    exhaustedElementIds: state.exhaustedElementIds,
    sortingModeId: state.sortingModeId,
    settings: state.settings,
  };
}

function parseSection(storage: LocalDataStorage, section: WrittenSection): unknown {
  const text = storage.loadCommonData(section);
  if (text === null) return undefined;
  try {
    return JSON.parse(text);
  } catch {
    warnDataError(`parse common data failed: ${section}`);
    return undefined;
  }
}
