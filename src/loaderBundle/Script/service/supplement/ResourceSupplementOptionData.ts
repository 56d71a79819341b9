export enum ResourceSupplementOptionType {
  AdReward = 'ad_reward',
  CurrencyPurchase = 'currency_purchase',
}

/** One way to obtain a currency. */
export interface ResourceSupplementOptionData {
  /** The advert rule or the exchange. */
  id: string;
  type: ResourceSupplementOptionType;
  /** uses today */
  usedCount: number;
  /** End of the cooldown on the corrected clock in milliseconds; 0 means none. */
  cooldownUntil: number;
  /** What the advert pays, where that depends on the player. */
  displayRewardAmount?: number;
}
