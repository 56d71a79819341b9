import { CollectionData } from '../model/CollectionData';
import { CulinaryEncounterData } from '../model/CulinaryEncounterData';
import { type CulinaryState, readCulinaryState, writeCulinaryState } from '../model/culinarySavedForm';
import { DiscoveryModel } from '../model/DiscoveryModel';
import { FoodStreetData } from '../model/FoodStreetData';
import { PlayerStateModel, type PlayerStateSnapshot } from '../model/PlayerStateModel';
import { isStateSection, pickPlayerState, STATE_SECTIONS, type StateSection } from '../model/playerStateFields';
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
  laterMembers: LaterMembers;
}

/**
 * Members that only a later version of the game knows, by section. They go back into the save as they came: a release
 * that is taken back must not cost its players what it gave them.
 */
type LaterMembers = Partial<Record<WrittenSection, PlainRecord>>;

/** One section of the save, kept by a model. */
interface SectionRule<Model> {
  /** What the model holds now; nothing that happens to it afterwards reaches the answer. */
  take(model: Model): unknown;
  /** Gives the model what was taken, or what a save holds. */
  put(model: Model, held: unknown): void;
  /** Both only where the save's form is another one than the model's. */
  read?(stored: unknown): unknown;
  write?(held: unknown): unknown;
}

/** The models besides the player's state, whose fields have their own table, with the sections that keep them. */
const MODEL_SECTIONS = {
  discoveryModel: {
    discovery: {
      take: (model) => model.getSnapshot(),
      put: (model, elementIds) => model.hydrate(elementIds),
    },
    discoverySources: {
      take: (model) => model.getCulinaryUnlockSnapshot(),
      put: (model, entries) => model.hydrateCulinaryUnlockSources(entries),
    },
  },
  tutorialStateModel: {
    tutorial: { take: (model) => model.toData(), put: (model, record) => model.hydrate(record) },
  },
  // The book's, the encounters' and the street's records are replaced, never changed in place.
  collectionData: {
    collection: { take: (model) => model.getData(), put: (model, record) => model.load(record) },
  },
  culinaryEncounterData: {
    culinaryEncounter: {
      take: (model) => model.getRuntimeSnapshot(),
      put: (model, state: CulinaryState) => model.restoreRuntimeSnapshot(state),
      read: readCulinaryState,
      write: writeCulinaryState,
    },
  },
  foodStreetData: {
    foodStreet: { take: (model) => model.getData(), put: (model, record) => model.load(record) },
  },
} satisfies {
  [Name in Exclude<keyof PlayerModels, 'playerStateModel' | 'laterMembers'>]: Partial<
    Record<PlayerDataSection, SectionRule<PlayerModels[Name]>>
  >;
};

type KeysOfEach<Table> = { [Name in keyof Table]: keyof Table[Name] }[keyof Table];
type ModelSection = KeysOfEach<typeof MODEL_SECTIONS>;

/** The sections the models are written to; older saves may hold more. */
export type WrittenSection = StateSection | ModelSection;

/** What the models hold at one moment; nothing that happens to them afterwards reaches it. */
export interface ModelsSnapshot {
  state: PlayerStateSnapshot;
  /** Of the other models, by section. */
  held: Record<ModelSection, unknown> & { discovery: string[] };
  later: LaterMembers;
}

const RULES = Object.entries(MODEL_SECTIONS).flatMap(([model, sections]) =>
  Object.entries<SectionRule<unknown>>(sections).map(([section, rule]) => ({
    model: model as keyof PlayerModels,
    section: section as ModelSection,
    rule,
  })),
);
const WRITTEN_SECTIONS: readonly WrittenSection[] = [
  ...STATE_SECTIONS,
  ...RULES.map(({ section }) => section),
] satisfies PlayerDataSection[];

export function snapshotModels(models: PlayerModels): ModelsSnapshot {
  const held = RULES.map(({ model, section, rule }) => [section, rule.take(models[model])]);
  const state = models.playerStateModel.getSnapshot();
  return { state, held: Object.fromEntries(held), later: models.laterMembers };
}

export function restoreModels(models: PlayerModels, { state, held }: ModelsSnapshot): void {
  models.playerStateModel.hydrate(state);
  for (const { model, section, rule } of RULES) rule.put(models[model], held[section]);
}

export function findChangedSections(
  before: ModelsSnapshot,
  now: ModelsSnapshot,
  except: readonly WrittenSection[],
): WrittenSection[] {
  return WRITTEN_SECTIONS.filter(
    (section) => !except.includes(section) && sectionText(before, section) !== sectionText(now, section),
  );
}

export function createNewPlayerModels(): PlayerModels {
  return {
    playerStateModel: new PlayerStateModel(),
    discoveryModel: new DiscoveryModel(),
    tutorialStateModel: new TutorialStateModel(),
    collectionData: new CollectionData(),
    culinaryEncounterData: new CulinaryEncounterData(),
    foodStreetData: new FoodStreetData(),
    laterMembers: {},
  };
}

export function loadPlayerModels(storage: LocalDataStorage): PlayerModels {
  const models = createNewPlayerModels();
  const { playerProfile } = storage.peekPlayerDataShallow();
  const stored = new Map(WRITTEN_SECTIONS.map((section) => [section, parseSection(storage, section)]));
  const stateRecords = [playerProfile, ...STATE_SECTIONS.map((section) => stored.get(section))];
  // a member of a later source replaces a like-named one, so old profiles only fill what no section holds
  const members = stateRecords.flatMap((record) => Object.entries(asRecord(record)));
  models.playerStateModel.hydrate(Object.fromEntries(members));
  for (const { model, section, rule } of RULES) {
    const value = stored.get(section);
    rule.put(models[model], rule.read ? rule.read(value) : value);
  }
  models.laterMembers = findLaterMembers(stored, snapshotModels(models));
  return models;
}

function findLaterMembers(stored: ReadonlyMap<WrittenSection, unknown>, models: ModelsSnapshot): LaterMembers {
  const later: LaterMembers = {};
  for (const [section, value] of stored) {
    const known = isStateSection(section) ? models.state : asRecord(sectionValue(models, section));
    const others = Object.entries(asRecord(value)).filter(([name]) => !Object.hasOwn(known, name));
    if (others.length > 0) later[section] = Object.fromEntries(others);
  }
  return later;
}

/** The archive of an account that has nothing but these models. */
export function createInitialPlayerDataArchive(models: PlayerModels): PlayerDataArchive {
  const snapshot = snapshotModels(models);
  return { playerProfile: toServerProfileData(snapshot.state), commonData: writeSections(snapshot, WRITTEN_SECTIONS) };
}

export function writeSections(models: ModelsSnapshot, sections: readonly WrittenSection[]): Record<string, string> {
  return Object.fromEntries(sections.map((section) => [section, sectionText(models, section)]));
}

export function toServerProfileData(state: PlayerStateSnapshot): PlainRecord {
  return pickPlayerState(state, 'playerProfile');
}

function sectionText(models: ModelsSnapshot, section: WrittenSection): string {
  const value = sectionValue(models, section);
  const later = models.later[section];
  return JSON.stringify(later ? { ...asRecord(value), ...later } : value);
}

function sectionValue({ state, held }: ModelsSnapshot, section: WrittenSection): unknown {
  if (isStateSection(section)) return pickPlayerState(state, section);
  const write = RULES.find((rule) => rule.section === section)?.rule.write;
  return write ? write(held[section]) : held[section];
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
