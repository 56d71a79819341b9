import { expect, test } from 'vitest';
import { describePurchase } from './purchaseConfirmation';
import type { CulinaryPurchaseQuote } from './purchaseQuote';

const milk = { name: '牛奶<鲜>', purchasePrice: 40, unlockableRecipeCount: 2 };
const listPrice: CulinaryPurchaseQuote = {
  costAmount: 40,
  effectId: '',
  effectInstanceId: '',
  effectText: '',
  culinarySavedAmount: 0,
  foodStreetDiscountPercent: 0,
  foodStreetTotalStars: 0,
};

test('names the plain price and what the element opens', () => {
  expect(describePurchase(milk, listPrice)).toEqual({
    content: '是否花费金币 x40 购买 牛奶<鲜>？\n购买后会直接解锁，可加入合成。\n买入后可立刻新调 2 款元素/饮品',
    contentIsRichText: false,
  });
  const useless = { ...milk, unlockableRecipeCount: 0 };
  expect(describePurchase(useless, listPrice).content).toContain('提示：该元素暂无法直接新调');
});

test('shows a discount and whom it comes from', () => {
  const quote = {
    ...listPrice,
    costAmount: 32,
    foodStreetDiscountPercent: 5,
    foodStreetTotalStars: 5,
    advisorDiscountPercent: 15,
    advisorName: '小满 ',
    effectId: 'effect_purchase_discount_i',
  };
  const { content, ...options } = describePurchase(milk, quote);
  expect(content?.split('\n').slice(0, 4)).toEqual([
    '是否花费金币 原价 40 → 现价 <color=#23955B>32</color>',
    '购买 牛奶&lt;鲜&gt;？',
    '购买后会直接解锁，可加入合成。',
    '已享 饮品街 5 星 -5% · 顾问小满 -15% 折扣',
  ]);
  expect(options).toEqual({ contentIsRichText: true, culinaryEffectId: 'effect_purchase_discount_i' });
});
