import { REWARD_CLAIM_STATE_CLAIMED } from '../model/RewardClaimTypes';
import { asRecord, isRecord, type PlainRecord, toNonNegativeInteger } from '../model/records';
import {
  type PlayerDataArchive,
  type PlayerDataPayload,
  parsePlayerDataArchive,
  tryParseJson,
  validatePlayerDataPayload,
} from './GameDataTypes';

/** How much of everything that never gets less a save holds. */
export interface SaveProgressSummary {
  discoveries: number;
  recipes: number;
  collectionClaims: number;
  permanentClaims: number;
  foodStreetShops: number;
  foodStreetLevels: number;
}

type SaveProgressTokens = Record<keyof SaveProgressSummary, Set<string>>;

const MAX_LEVEL = 100;

export function summarizeSaveProgress(payload: PlayerDataPayload): SaveProgressSummary {
  const tokens = readProgressTokens(payload);
  if (!tokens) throw new Error('player_save_history_invalid');
  return {
    discoveries: tokens.discoveries.size,
    recipes: tokens.recipes.size,
    collectionClaims: tokens.collectionClaims.size,
    permanentClaims: tokens.permanentClaims.size,
    foodStreetShops: tokens.foodStreetShops.size,
    foodStreetLevels: tokens.foodStreetLevels.size,
  };
}

export function getProgressTotal(payload: PlayerDataPayload): number {
  return Object.values(summarizeSaveProgress(payload)).reduce((total, count) => total + count, 0);
}

/** Whether taking the candidate would lose anything the reference has. */
export function wouldRegressSave(candidate: PlayerDataPayload, reference: PlayerDataPayload): boolean {
  if (candidate.accountKey !== reference.accountKey) return true;
  const kept = readProgressTokens(candidate);
  const needed = readProgressTokens(reference);
  if (!kept || !needed) return true;
  const sets = Object.keys(needed) as (keyof SaveProgressTokens)[];
  return sets.some((set) => [...needed[set]].some((token) => !kept[set].has(token)));
}

/** Null for a payload that is no valid save. */
function readProgressTokens(payload: PlayerDataPayload): SaveProgressTokens | null {
  const archive = validatePlayerDataPayload(payload) && parsePlayerDataArchive(payload.serializedData);
  if (!archive) return null;
  const collection = asRecord(parseSection(archive, 'collection'));
  const street = asRecord(parseSection(archive, 'foodStreet'));
  const claimStates = readMember(archive, 'rewardClaims', 'rewardClaimStates');
  return {
    discoveries: new Set(toIds(parseSection(archive, 'discovery'))),
    recipes: new Set(toIds(readMember(archive, 'progress', 'discoveredRecipeIds'))),
    collectionClaims: new Set([
      ...toTexts(collection.claimed_collection_group_ids).map((id) => `group:${id}`),
      ...toTexts(collection.claimed_collection_category_ids).map((id) => `category:${id}`),
    ]),
    permanentClaims: new Set([
      ...toTexts(asRecord(parseSection(archive, 'tutorial')).claimedRewardRefs).map((id) => `tutorial:${id}`),
      ...toList(claimStates).flatMap((state, index) => (isClaimed(state) ? [`platform:${index}`] : [])),
    ]),
    foodStreetShops: new Set(readShops(street).map(([id]) => `shop:${id}`)),
    foodStreetLevels: new Set([...readShops(street).flatMap(toShopLevels), ...readBanquets(street)]),
  };
}

export function parseSection(archive: PlayerDataArchive, name: string): unknown {
  const text = Object.hasOwn(archive.commonData, name) ? archive.commonData[name] : undefined;
  return text === undefined ? undefined : tryParseJson(text);
}

/** Old saves hold some members in their profile only. */
export function readMember(archive: PlayerDataArchive, section: string, member: string): unknown {
  const record = asRecord(parseSection(archive, section));
  return member in record ? record[member] : archive.playerProfile?.[member];
}

function readShops(street: PlainRecord): [id: string, shop: PlainRecord][] {
  return Object.entries(asRecord(street.shops)).flatMap(([id, shop]) =>
    id.trim() && isRecord(shop) ? [[id.trim(), shop]] : [],
  );
}

function toShopLevels([id, shop]: [string, PlainRecord]): string[] {
  const levels = countTo(shop.level || 1).map((level) => `shop:${id}:lv:${level}`);
  const projects = Object.entries(asRecord(shop.projects)).flatMap(([project, level]) =>
    project.trim() ? countTo(level).map((step) => `shop:${id}:proj:${project.trim()}:${step}`) : [],
  );
  return [...levels, ...projects];
}

function readBanquets(street: PlainRecord): string[] {
  const records = Object.entries(asRecord(asRecord(street.banquetBook).bestRecords));
  return records.flatMap(([key, best]) => (key.trim() && best ? [`banquet:${key.trim()}`] : []));
}

/** 1, 2, ... up to the level. */
function countTo(level: unknown): number[] {
  return Array.from({ length: Math.min(MAX_LEVEL, toNonNegativeInteger(level)) }, (_, index) => index + 1);
}

function toList(value: unknown): unknown[] {
  return Array.isArray(value) ? value : [];
}

function toTexts(value: unknown): string[] {
  return toList(value).filter((entry) => typeof entry === 'string');
}

function toIds(value: unknown): string[] {
  return toList(value).flatMap((entry) => {
    if (typeof entry === 'string') return entry.trim() || [];
    return typeof entry === 'number' && Number.isFinite(entry) && entry !== 0 ? String(entry) : [];
  });
}

function isClaimed(state: unknown): boolean {
  return ['number', 'string', 'boolean'].includes(typeof state) && Number(state) === REWARD_CLAIM_STATE_CLAIMED;
}
