import { recipeHint } from '../recipeHint.ts';
import { recipeKey } from '../recipeKey.ts';
import type { Rarity, Row, World } from '../World.ts';

const SCORES: Record<Rarity, number> = { common: 5, uncommon: 10, rare: 20, epic: 40, legendary: 40 };
const POPUP_STYLES: Record<Rarity, string> = {
  common: 'normal',
  uncommon: 'normal',
  rare: 'highlight',
  epic: 'celebration',
  legendary: 'celebration',
};
const FAIL_HINT_GROUPS: Record<number, string> = { 2: 'basic_pair', 3: 'advanced_triplet', 4: 'master_quad' };

export function recipeRows({ elements, byId }: World): Row[] {
  return elements
    .filter((element) => element.inputs.length > 0)
    .map((element) => {
      const { id: result, inputs, rarity, name } = element;
      const id = `recipe_${result}`;
      const style = POPUP_STYLES[rarity];
      return {
        id,
        input_1: inputs[0] ?? '',
        input_2: inputs[1] ?? '',
        input_3: inputs[2] ?? '',
        input_4: inputs[3] ?? '',
        result,
        hint: recipeHint(element, byId),
        recipe_key: recipeKey(inputs),
        input_count: inputs.length,
        discovery_score: SCORES[rarity],
        is_hidden: 0,
        energy_cost: 0,
        fail_hint_group: FAIL_HINT_GROUPS[inputs.length] ?? '',
        success_text: `调制成功：${name}`,
        result_popup_style: style,
        unlock_condition_type: 'none',
        unlock_condition_value: '',
        sfx_id: `sfx_recipe_${style}`,
        vfx_id: `vfx_recipe_${style}`,
        analytics_tag: '',
        designer_comment: '',
        localization_key: `recipe.${id}.success`,
      };
    });
}
