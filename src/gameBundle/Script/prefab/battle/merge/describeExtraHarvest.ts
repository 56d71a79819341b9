import type { MergeSuccess } from '@loader/service/merge/MergeResult';

/** One tip for everything that a merge paid besides its own reward; null when it paid nothing. */
export function describeExtraHarvest(merge: MergeSuccess): string | null {
  const parts: string[] = [];
  let coins = 0;
  const add = (amount: number | undefined, describe: (amount: number) => string) => {
    if (!amount || amount <= 0) return;
    coins += amount;
    parts.push(describe(amount));
  };
  if (merge.isNewDiscovery) {
    add(merge.foodStreetDiscoveryBonusCoins, (bonus) => `饮品街${merge.foodStreetTotalStars ?? 0}星+${bonus}`);
  }
  add(merge.fortuneRecraftBonusCoins, (bonus) => `今日饮签+${bonus}`);
  add(merge.weatherHotBonusCoins, (bonus) => `细雨热饮+${bonus}`);
  add(merge.counterOrderRewardCoins, (reward) => {
    const order = `${merge.counterOrderGuestTitle || '吧台客人'}点单+${reward}`;
    return merge.counterOrderNewDiscoveryBonus ? `${order}(含新品)` : order;
  });
  const cards = merge.counterOrderTicketReward ?? 0;
  if (cards > 0) parts.push('连单+1配方卡');
  add(merge.signatureBonusCoins, (bonus) => `镇店招牌+${bonus}`);
  add(merge.flavorBuffCoins, (bonus) => `${merge.flavorBuffTitle || '今日风味流派'}+${bonus}`);
  if (parts.length === 0) return null;
  const totals = [coins > 0 ? `+${coins}金币` : '', cards > 0 ? `+${cards}配方卡` : ''].filter(Boolean).join(' ');
  return `✨ 额外收获 ${totals}（${parts.join(' · ')}）`;
}
