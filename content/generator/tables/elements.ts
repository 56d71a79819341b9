import type { Rarity, Row, World, WorldElement } from '../World.ts';

const QUALITY_COLORS: Record<Rarity, string> = {
  common: '#BFBFBF',
  uncommon: '#6AA84F',
  rare: '#3C78D8',
  epic: '#E69138',
  legendary: '#FFD966',
};

export function elementRows({ elements }: World): Row[] {
  return elements.map((element) => {
    const { id, name, category, rarity, price } = element;
    const bought = price > 0;
    return {
      id,
      name,
      category,
      tier: element.tier,
      rarity,
      icon: `icon_${id}`,
      icon_atlas: 'atlas_drink_main',
      sort_order: element.sortOrder,
      quality_color: QUALITY_COLORS[rarity],
      ui_group: category,
      discoverable: 1,
      unlock_text: `解锁了${name}`,
      unlock_condition_type: bought ? 'purchase' : 'none',
      unlock_condition_value: bought ? String(price) : '',
      sfx_id: rarity === 'common' || rarity === 'uncommon' ? 'sfx_unlock_basic' : 'sfx_unlock_rare',
      vfx_id: 'vfx_unlock_basic',
      localization_key: `element.${id}.name`,
      description_key: `element.${id}.desc`,
      dev_note: '',
      purchasable: bought ? 1 : 0,
      purchase_currency_id: bought ? 'soft_currency' : '',
      purchase_price: price,
      purchase_unlock_condition: bought ? purchaseCondition(element) : '',
      purchase_design_note: '',
      description_text: element.description,
      business_tag: '',
    };
  });
}

function purchaseCondition({ tier }: WorldElement): string {
  if (tier < 9) return 'not_unlocked';
  const dishes = tier === 9 ? 720 : tier === 10 ? 1080 : 1440;
  return `unlocked_dish_count>=${dishes}`;
}
