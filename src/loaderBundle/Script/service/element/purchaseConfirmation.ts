import { escapeRichText } from '@engine';
import type { CommonDialogData } from '../../event/DialogRequests';
import type { MainSceneElementEntry } from '../drawer/MainSceneViewData';
import type { CulinaryPurchaseQuote } from './purchaseQuote';

/** What the player is asked before an element is bought at a quoted price. */
export function describePurchase(
  entry: Pick<MainSceneElementEntry, 'name' | 'purchasePrice' | 'unlockableRecipeCount'>,
  quote: CulinaryPurchaseQuote,
): CommonDialogData {
  const { name, purchasePrice, unlockableRecipeCount } = entry;
  const { costAmount, effectId, effectText } = quote;
  const isDiscounted = costAmount < purchasePrice;
  const price = isDiscounted ? `原价 ${purchasePrice} → 现价 <color=#23955B>${costAmount}</color>` : `x${costAmount}`;
  const gain =
    unlockableRecipeCount > 0
      ? `买入后可立刻新调 ${unlockableRecipeCount} 款元素/饮品`
      : '提示：该元素暂无法直接新调，可优先挑带「+新调」的原料';
  const lines = [
    // Two prices fill the line, and the name would be torn apart.
    `是否花费金币 ${price}${isDiscounted ? '\n' : ' '}购买 ${isDiscounted ? escapeRichText(name) : name}？`,
    '购买后会直接解锁，可加入合成。',
    ...(isDiscounted ? describeDiscounts(quote) : []),
    gain,
  ];
  return {
    content: lines.join('\n'),
    contentIsRichText: isDiscounted,
    ...(effectId && { culinaryEffectId: effectId }),
    ...(effectText && { culinaryEffectText: effectText }),
  };
}

function describeDiscounts(quote: CulinaryPurchaseQuote): string[] {
  const { foodStreetDiscountPercent, foodStreetTotalStars, advisorDiscountPercent = 0, advisorName = '' } = quote;
  const parts = [
    foodStreetDiscountPercent > 0 ? `饮品街 ${foodStreetTotalStars} 星 -${foodStreetDiscountPercent}%` : '',
    advisorDiscountPercent > 0 ? `顾问${advisorName.trim()} -${advisorDiscountPercent}%` : '',
  ].filter(Boolean);
  return parts.length > 0 ? [`已享 ${parts.join(' · ')} 折扣`] : [];
}
