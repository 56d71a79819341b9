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

/** What the models hold at one moment; nothing that happens to them afterwards reaches it. */
export type ModelsSnapshot = ReturnType<typeof snapshotModels>;

export const STATE_SECTIONS: readonly WrittenSection[] = ['economy', 'progress', 'task', 'rewardClaims', 'uiState'];

const SECTION_TEXT: Record<WrittenSection, (models: ModelsSnapshot) => string> = {
  economy: ({ state }) => JSON.stringify(toEconomyData(state)),
  progress: ({ state }) => JSON.stringify(toProgressData(state)),
  task: ({ state }) => JSON.stringify(toTaskData(state)),
  rewardClaims: ({ state }) => JSON.stringify(toRewardClaimsData(state)),
  uiState: ({ state }) => JSON.stringify(toUiStateData(state)),
  discovery: ({ discoveredIds }) => JSON.stringify(discoveredIds),
  discoverySources: ({ unlockSources }) => JSON.stringify(unlockSources),
  tutorial: ({ tutorial }) => JSON.stringify(tutorial),
  collection: ({ collection }) => JSON.stringify(collection),
  culinaryEncounter: ({ encountersText }) => encountersText,
  foodStreet: ({ street }) => JSON.stringify(street),
};
const WRITTEN_SECTIONS = Object.keys(SECTION_TEXT) as WrittenSection[];

export function snapshotModels(models: PlayerModels) {
  return {
    state: models.playerStateModel.getSnapshot(),
    discoveredIds: models.discoveryModel.getSnapshot(),
    unlockSources: models.discoveryModel.getCulinaryUnlockSnapshot(),
    tutorial: models.tutorialStateModel.toData(),
    // The book's and the street's records are replaced, never changed in place.
    collection: models.collectionData.getData(),
    street: models.foodStreetData.getData(),
    encounters: models.culinaryEncounterData.getRuntimeSnapshot(),
    encountersText: JSON.stringify(models.culinaryEncounterData.getSnapshot()),
  };
}

export function restoreModels(models: PlayerModels, snapshot: ModelsSnapshot): void {
  models.playerStateModel.hydrate(snapshot.state);
  models.discoveryModel.hydrate(snapshot.discoveredIds);
  models.discoveryModel.hydrateCulinaryUnlockSources(snapshot.unlockSources);
  models.tutorialStateModel.hydrate(snapshot.tutorial);
  models.collectionData.load(snapshot.collection);
  models.foodStreetData.load(snapshot.street);
  models.culinaryEncounterData.restoreRuntimeSnapshot(snapshot.encounters);
}

export function findChangedSections(
  before: ModelsSnapshot,
  now: ModelsSnapshot,
  except: readonly WrittenSection[],
): WrittenSection[] {
  return WRITTEN_SECTIONS.filter(
    (section) => !except.includes(section) && SECTION_TEXT[section](before) !== SECTION_TEXT[section](now),
  );
}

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
  const snapshot = snapshotModels(models);
  return { playerProfile: toServerProfileData(snapshot.state), commonData: writeSections(snapshot, WRITTEN_SECTIONS) };
}

export function writeSections(models: ModelsSnapshot, sections: readonly WrittenSection[]): Record<string, string> {
  return Object.fromEntries(sections.map((section) => [section, SECTION_TEXT[section](models)]));
}

export function toServerProfileData({ nickname, avatarUrl }: PlayerStateSnapshot): PlainRecord {
  return { nickname, avatarUrl };
}

function toEconomyData({ currencies, energy }: PlayerStateSnapshot): PlainRecord {
  return { currencies, energy };
}

function toTaskData(state: PlayerStateSnapshot): PlainRecord {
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
