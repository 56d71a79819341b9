import { engine } from '@engine';
import { SMALLEST_RECIPE } from '../../config/recipeSize';
import { SAVE_FAILED_MESSAGE } from '../../data/tryChange';
import { getNowMs } from '../shared/barClock';
import { discoveredIds, isDiscovered, isStillKnown } from '../shared/barPlayer';
import { elementName, findElement, inputsOf, isDrink, recipesMaking } from '../shared/barTables';
import { type FeatureActionResult, payReward } from '../shared/claims';
import { recordWeeklyTaskProgress } from '../street/week/weeklyProgress';
import { commitCounterState, loadCounterState, SIGNATURE_DRINK_MAX_COUNT, type SignatureDrink } from './counterState';
import { findWord, SIGNATURE_FLAVOR_STYLES, SIGNATURE_PREFIXES, SIGNATURE_TAGLINES } from './signatureWords';

/** Coins, once a day each: for making the featured drink, and for sharing the bar's card. */
export const SIGNATURE_DAILY_RECRAFT_BONUS = 25;
export const SIGNATURE_DAILY_SHARE_BONUS = 20;

export interface SignatureInput {
  /** The signature to change; without one, or when it is gone, a new one is made. */
  id?: string;
  baseDrinkId: string;
  flavorStyleId: string;
  prefixId: string;
  taglineId: string;
  /** True when absent. */
  setAsFeatured?: boolean;
}

export interface SignatureBaseDrink {
  elementId: string;
  name: string;
  inputs: string[];
  inputNames: string[];
}

export function getSignatureList(state = loadCounterState()): SignatureDrink[] {
  return [...state.signatures];
}

export function getFeaturedSignature(state = loadCounterState()): SignatureDrink | null {
  return state.signatures.find(({ id }) => id === state.featuredSignatureId) ?? state.signatures[0] ?? null;
}

export const getFlavorStyleLabel = (styleId: string) => findWord(SIGNATURE_FLAVOR_STYLES, styleId).label;
const getPrefixLabel = (prefixId: string) => findWord(SIGNATURE_PREFIXES, prefixId).label;
export const getTaglineText = (taglineId: string) => findWord(SIGNATURE_TAGLINES, taglineId).label;

export function formatSignatureTitle(signature: SignatureDrink | null): string {
  return signature ? `${getPrefixLabel(signature.prefixId)} · ${signature.baseDrinkName}` : '';
}

/** The drinks that a signature can be made of, the latest discovery first. */
export function getUnlockedSignatureBaseDrinks(limit = 40): SignatureBaseDrink[] {
  const drinks: SignatureBaseDrink[] = [];
  for (const id of discoveredIds().reverse()) {
    if (drinks.length >= limit) break;
    const element = findElement(id);

    if (element && !element.purchasable && isDrink(element)) drinks.push(describeBaseDrink(id));
  }
  return drinks;
}

/** With a recipe that the player can make, if there is one. */
export function describeBaseDrink(elementId: string): SignatureBaseDrink {
  const recipes = recipesMaking(elementId).map(inputsOf);
  const inputs = recipes.find((ids) => ids.length >= SMALLEST_RECIPE && ids.every(isDiscovered)) ?? recipes[0] ?? [];
  return { elementId, name: elementName(elementId), inputs, inputNames: inputs.map(elementName) };
}

export function createOrUpdateSignature(input: SignatureInput): FeatureActionResult & { signature?: SignatureDrink } {
  const baseDrinkId = input.baseDrinkId.trim();
  if (!baseDrinkId) return { ok: false, message: '请先选择一款已解锁的基底饮品' };
  if (!isStillKnown(baseDrinkId)) return { ok: false, message: '只能选用图鉴中已解锁的饮品调制招牌' };
  const state = loadCounterState();
  const { signatures } = state;
  const old = signatures.find(({ id }) => id === input.id);
  if (!old && signatures.length >= SIGNATURE_DRINK_MAX_COUNT) {
    return { ok: false, message: `最多保留 ${SIGNATURE_DRINK_MAX_COUNT} 款招牌特调，可先删掉旧配方再新建~` };
  }
  const signature: SignatureDrink = {
    id: old?.id ?? `sig_${Math.floor(engine.clock.deviceNowMs()).toString(36)}_${signatures.length + 1}`,
    baseDrinkId,
    baseDrinkName: elementName(baseDrinkId),
    flavorStyleId: findWord(SIGNATURE_FLAVOR_STYLES, input.flavorStyleId).id,
    prefixId: findWord(SIGNATURE_PREFIXES, input.prefixId).id,
    taglineId: findWord(SIGNATURE_TAGLINES, input.taglineId).id,
    createdAtMs: old?.createdAtMs ?? Math.floor(getNowMs()),
  };
  signatures[old ? signatures.indexOf(old) : signatures.length] = signature;
  if (input.setAsFeatured !== false || !state.featuredSignatureId) state.featuredSignatureId = signature.id;
  if (!commitCounterState(state)) return { ok: false, message: SAVE_FAILED_MESSAGE };
  return { ok: true, signature, message: `已保存招牌特调【${formatSignatureTitle(signature)}】！` };
}

export function setFeaturedSignature(signatureId: string): boolean {
  const state = loadCounterState();
  const exists = state.signatures.some(({ id }) => id === signatureId);
  return exists && commitCounterState({ ...state, featuredSignatureId: signatureId });
}

export function deleteSignature(signatureId: string): boolean {
  const state = loadCounterState();
  const signatures = state.signatures.filter(({ id }) => id !== signatureId);
  if (signatures.length === state.signatures.length) return false;
  const featuredSignatureId = getFeaturedSignature({ ...state, signatures })?.id ?? '';
  return commitCounterState({ ...state, signatures, featuredSignatureId });
}

/** After the bar's card was shared. The week counts every share, also one that pays nothing. */
export function claimDailyShareBonus(): FeatureActionResult & { coins: number } {
  recordWeeklyTaskProgress('style_or_share');
  const state = loadCounterState();
  if (state.dailyShareClaimed) return { ok: true, coins: 0, message: '名片已就绪！今天首次分享奖励已领过啦~' };
  const coins = SIGNATURE_DAILY_SHARE_BONUS;
  return commitCounterState({ ...state, dailyShareClaimed: true }, () => payReward({ coins }))
    ? { ok: true, coins, message: `特调名片分享成功！每日首享奖励 +${coins} 金币！` }
    : { ok: false, coins: 0, message: SAVE_FAILED_MESSAGE };
}

/** The text of the bar's card. */
export function buildSignatureShareSummary(signature: SignatureDrink | null, ownerTitle: string): string {
  if (!signature) return `【${ownerTitle} · 云端吧台名片】欢迎来《Tevarin》调制你的今日限定特调！`;
  return [
    '【《Tevarin》主理人特调名片】',
    `主理人：${ownerTitle}`,
    `镇店招牌：${formatSignatureTitle(signature)}（${getFlavorStyleLabel(signature.flavorStyleId)}）`,
    `风味寄语：“${getTaglineText(signature.taglineId)}”`,
  ].join('\n');
}
