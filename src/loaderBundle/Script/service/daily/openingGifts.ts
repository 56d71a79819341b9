/*
 * Holds the seven opening gifts and pays them, for free, for an advert, or both at once. Each
 * claim finds the gift, loads the stored state and refuses with a message for the player, or hands
 * over to `grant`, which marks the halves taken and pays them along with the save. A gift is paid
 * for free once and doubled once, and one advert day is shared by all gifts.
 */
import { GameDataManager } from '../../data/GameDataManager';
import { FunnelTelemetryService } from '../../debug/FunnelTelemetryService';
import { getTodayKey } from '../shared/barClock';
import { describeReward, type FeatureClaimResult, grantClaim, refuseClaim } from '../shared/claims';
import {
  countLoginDays,
  GIFT_DAYS,
  loadRetentionState,
  saveRetentionState,
  type V11RetentionState,
} from './retentionState';

export const OPENING_GIFT_DOUBLE_AD = 'ad_seven_day_opening_double';

export interface OpeningGiftDaySpec {
  /** The login day that opens it. */
  day: number;
  title: string;
  desc: string;
  /**
   * Coins and cards are those of one half; an advert pays the same amount again.
   */
  coins: number;
  hintTickets: number;
}

/**
 * Day numbers must stay unique and keep their meaning: `findGift` takes the first match, and saves
 * remember claims by this number.
 */
export const OPENING_GIFT_DAY_SPECS: readonly OpeningGiftDaySpec[] = [
  { day: 1, title: '第1天 · 开业初尝', desc: '核心调饮与店猫奶盖相伴开张', coins: 80, hintTickets: 1 },
  { day: 2, title: '第2天 · 营业上新', desc: '解锁今日营业看板与主推黑板', coins: 100, hintTickets: 1 },
  { day: 3, title: '第3天 · 熟客盈门', desc: '常客故事与驻店顾问逐步加入', coins: 120, hintTickets: 2 },
  { day: 4, title: '第4天 · 吧台焕新', desc: '实景吧台装扮与镇店招牌名片', coins: 150, hintTickets: 0 },
  { day: 5, title: '第5天 · 街区联动', desc: '跨店风味联动与 7 日风味周', coins: 150, hintTickets: 2 },
  { day: 6, title: '第6天 · 全能掌柜', desc: '经营全功能畅通运转', coins: 200, hintTickets: 0 },
  { day: 7, title: '第7天 · 满月序章', desc: '达成开张首周，领满 7 天好礼', coins: 200, hintTickets: 0 },
];

const NO_SUCH_GIFT = '未找到对应开张礼档位';
const notYet = (day: number) => `累计登录第 ${day} 天即可解锁该开张礼`;

/** The two halves of a day's gift: the free one, and the same again for an advert on the given day. */
interface Shares {
  free: boolean;
  /**
   * Left out when no advert was watched; its presence alone makes the gift count as doubled.
   */
  adDayKey?: string;
}

export function claimOpeningGiftDay(day: number): FeatureClaimResult {
  const gift = findGift(day);
  const state = loadRetentionState();
  if (!gift) return refuseClaim(NO_SUCH_GIFT);
  if (countLoginDays(state) < day) return refuseClaim(notYet(day));
  if (state.claimedOpeningDays.includes(day)) return refuseClaim(`第 ${day} 天开张礼已领取`);
  return grant(state, gift, { free: true }, `领取【${gift.title}】：`);
}

/** After an advert, for a gift that was taken for free before. */
export function claimOpeningGiftAdDouble(day: number, dayKey = getTodayKey()): FeatureClaimResult {
  const gift = findGift(day);
  const state = loadRetentionState();
  if (!gift) return refuseClaim(NO_SUCH_GIFT);
  // The login count needs no check here, because the free claim has already passed it.
  if (!state.claimedOpeningDays.includes(day)) return refuseClaim('请先免费领取当日开张礼后再翻倍~');
  if (state.adDoubledOpeningDays.includes(day)) return refuseClaim(`第 ${day} 天开张礼已经双倍领过啦~`);
  // Compared for equality with the last advert day, whichever gift that advert was for.
  if (state.lastOpeningAdDayKey === dayKey) return refuseClaim('今天已经双倍领取过 1 份开张礼了，明天再来吧~');
  return grant(state, gift, { free: false, adDayKey: dayKey }, '双倍开张礼成功！额外获得 ');
}

/** After an advert: both halves at once. */
export function claimOpeningGiftWithAdDouble(day: number, dayKey = getTodayKey()): FeatureClaimResult {
  const gift = findGift(day);
  const state = loadRetentionState();
  if (!gift) return refuseClaim(NO_SUCH_GIFT);
  if (countLoginDays(state) < day) return refuseClaim(notYet(day));
  if (state.lastOpeningAdDayKey === dayKey) return refuseClaim('今天已经使用过开张礼双倍广告，明天再来吧~');
  // The free half was taken earlier, so just the second is due. The call also refuses a gift that
  // was doubled on an earlier day.
  if (state.claimedOpeningDays.includes(day)) return claimOpeningGiftAdDouble(day, dayKey);
  return grant(state, gift, { free: true, adDayKey: dayKey }, `双倍领取【${gift.title}】：`);
}

function findGift(day: number): OpeningGiftDaySpec | undefined {
  return OPENING_GIFT_DAY_SPECS.find((gift) => gift.day === day);
}

function grant(
  state: V11RetentionState,
  gift: OpeningGiftDaySpec,
  { free, adDayKey }: Shares,
  lead: string,
): FeatureClaimResult {
  const isDoubled = adDayKey !== undefined;
  if (free) {
    state.claimedOpeningDays.push(gift.day);
    // Once set, it stays set; the gift of the last day turns it on.
    state.claimedOpeningCosmetic ||= gift.day === GIFT_DAYS;
  }
  if (isDoubled) {
    state.adDoubledOpeningDays.push(gift.day);
    state.lastOpeningAdDayKey = adDayKey;
  }
  // One half pays once and both pay twice: day 1 gives 80 coins and 1 card, or 160 and 2.
  const times = Number(free) + Number(isDoubled);
  const reward = { coins: gift.coins * times, hintTickets: gift.hintTickets * times };
  const message = lead + describeReward(reward);
  // The save is handed to the grant, so that marks and payment are stored together or the claim
  // fails. The advert is counted in the funnel after the commit, which keeps a failed claim out of
  // the figures.
  return grantClaim({ ...reward, message }, () => {
    saveRetentionState(state);
    if (isDoubled)
      GameDataManager.instance.afterCommit(() => FunnelTelemetryService.recordAdView(OPENING_GIFT_DOUBLE_AD));
  });
}
