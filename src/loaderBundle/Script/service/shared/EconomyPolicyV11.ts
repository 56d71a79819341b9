import { clamp } from '../../common/clamp';
import { toNonNegativeInteger } from '../../model/records';

const V11_DIRECT_COIN_AD_BASE = 180;
const V11_DIRECT_COIN_AD_CAP = 340;
const LEGACY_DIRECT_COIN_AD_BASE = 195;
const LEGACY_DIRECT_COIN_AD_CAP = 800;
/** By fit stars, 0 to 3. */
const BLACKBOARD_IDLE_BOOST_PERCENT = [0, 8, 16, 25] as const;
const BLACKBOARD_HOT_SALE_COINS = [0, 180, 260, 337] as const;

const IDLE_DIVIDEND_CAP = 300;
const IDLE_DIVIDEND_STAR_CAP = 25;
/** Units paid at the higher rate. */
const IDLE_DIVIDEND_FULL_RATE_UNITS = 200;

/** Coins of a rewarded advert that pays coins directly. */
export function computeV11SoftCurrencyAdReward(discovered: number, stars: number): number {
  const steps = Math.floor(toNonNegativeInteger(discovered) / 90);
  return Math.min(V11_DIRECT_COIN_AD_CAP, V11_DIRECT_COIN_AD_BASE + 15 * steps + 2 * toNonNegativeInteger(stars));
}

/** The older formula. */
function computeLegacySoftCurrencyAdReward(
  discovered: number,
  stars: number,
  base = LEGACY_DIRECT_COIN_AD_BASE,
): number {
  const steps = Math.floor(toNonNegativeInteger(discovered) / 30);
  return Math.min(LEGACY_DIRECT_COIN_AD_CAP, base + 25 * steps + 15 * toNonNegativeInteger(stars));
}

/** What earlier players are paid back for one advert of the older formula. */
export function computeLegacyUpgradeGiftUnitDelta(discovered: number, stars: number): number {
  const older = computeLegacySoftCurrencyAdReward(discovered, stars);
  return Math.max(0, older - computeV11SoftCurrencyAdReward(discovered, stars));
}

export function getBlackboardBoostPercent(fitStars: number): number {
  return BLACKBOARD_IDLE_BOOST_PERCENT[toFitIndex(fitStars)];
}

export function getBlackboardHotSaleCoins(fitStars: number): number {
  return BLACKBOARD_HOT_SALE_COINS[toFitIndex(fitStars)];
}

/** Coins paid beside the street's idle fame: at least 1 for any income, and whole numbers all the way. */
export function computeBlackboardIdleCoinDividend(idleAmount: number, stars: number, fitStars = 0): number {
  const idle = toNonNegativeInteger(idleAmount);
  if (idle === 0) return 0;
  const starPercent = 100 + Math.min(IDLE_DIVIDEND_STAR_CAP, toNonNegativeInteger(stars));
  const boostPercent = 100 + getBlackboardBoostPercent(fitStars);
  const fullRate = Math.min(IDLE_DIVIDEND_FULL_RATE_UNITS, idle);
  const millionths = (35 * fullRate + 10 * (idle - fullRate)) * starPercent * boostPercent;
  const cap = Math.floor((IDLE_DIVIDEND_CAP * boostPercent) / 100);
  return clamp(Math.floor((millionths + 500_000) / 1_000_000), 1, cap);
}

function toFitIndex(fitStars: number): 0 | 1 | 2 | 3 {
  return Math.min(3, toNonNegativeInteger(fitStars)) as 0 | 1 | 2 | 3;
}
