import type { Rarity, Row, World } from '../World.ts';

const POPULARITY: Record<Rarity, number> = { common: 10, uncommon: 12, rare: 14, epic: 17, legendary: 20 };

export function collectionThemeRows({ themes }: World): Row[] {
  return themes.map((theme, index) => ({
    theme_id: theme.id,
    enabled: 1,
    theme_type: theme.type,
    theme_type_name: theme.typeName,
    theme_name: theme.name,
    source_tag_field: 'business_tag',
    source_tag_value: theme.tag,
    cover_dish_id: theme.coverDishId,
    sort_order: index + 1,
    group_count: theme.volumeSizes.length,
    design_note: '',
  }));
}

export function collectionGroupRows({ volumes }: World): Row[] {
  return volumes.map((volume, index) => {
    const tiers = volume.dishes.map((dish) => dish.tier);
    return {
      group_id: volume.groupId,
      enabled: 1,
      theme_id: volume.theme.id,
      group_name: volume.name,
      volume_index: volume.index,
      // Shops count the first volumes alone: a later one may hold a single drink.
      member_count: volume.index <= volume.theme.volumeSizes.length ? volume.dishes.length : 0,
      min_tier: tiers.length > 0 ? Math.min(...tiers) : 0,
      max_tier: Math.max(0, ...tiers),
      reward_id: `reward_${volume.groupId}`,
      completion_badge_text: '已集齐',
      sort_order: index + 1,
      design_note: '',
    };
  });
}

export function collectionEntryRows({ volumes }: World): Row[] {
  return volumes.flatMap((volume) =>
    volume.dishes.map((dish, index) => ({
      group_id: volume.groupId,
      theme_id: volume.theme.id,
      dish_id: dish.id,
      dish_name: dish.name,
      base_popularity: POPULARITY[dish.rarity],
      slot_order: index + 1,
      element_tier: dish.tier,
      reveal_policy: 'follow_global_locked_rule',
      design_note: '',
    })),
  );
}
