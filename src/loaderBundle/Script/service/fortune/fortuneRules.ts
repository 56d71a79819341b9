export const DAILY_FORTUNE_FREE_REROLL_LIMIT = 1;
export const DAILY_FORTUNE_AD_REROLL_LIMIT = 3;
export const FORTUNE_REROLL_AD = 'ad_daily_fortune_reroll';

/** For the day's first cup of the claimed drink. */
export const DAILY_FORTUNE_RECRAFT_COINS = 60;
/** For every party of the day that serves it. */
export const DAILY_FORTUNE_BANQUET_SCORE_BONUS = 8;
