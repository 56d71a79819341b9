import type { TableName } from '../table.ts';
import type { Cells, Fail, GameTables } from './GameTables.ts';
import { keyOf } from './shape.ts';

/** Words in braces that the game replaces; in all other tables they would be shown as they stand. */
const PLACEHOLDERS: Partial<Record<TableName, readonly string[]>> = {
  recipe_result_presentation: ['name'],
  unlock_presentation: ['name'],
  culinary_event_options: ['target_name', 'resolved_effect_player_text'],
  culinary_effects: ['target_name', 'target_names', 'resolved_count', 'resolved_amount'],
  culinary_wheel_rewards: ['target_name', 'resolved_effect_player_text'],
  task_visibility_rules: ['active_theme'],
};

/** Placeholders, and amounts that a text repeats. */
export function checkTexts(tables: GameTables, fail: Fail): void {
  for (const name of Object.keys(tables) as TableName[]) {
    const rows: readonly Cells[] = tables[name];
    for (const row of rows) {
      for (const [column, cell] of Object.entries(row)) {
        for (const [, word] of String(cell).matchAll(/\{([^}]*)\}/g)) {
          if (PLACEHOLDERS[name]?.includes(word!)) continue;
          fail(name, keyOf(name, row), `nothing replaces {${word}} in ${column}`);
        }
      }
    }
  }
  for (const style of tables.recipe_result_presentation) {
    if (style.title_template.split('{name}').length !== 2) {
      fail('recipe_result_presentation', style.style_id, 'the title names the result once');
    }
  }
  for (const reward of tables.reward_tables) {
    const amount = reward.soft_currency || reward.hint_ticket || reward.energy;
    if (!reward.display_text.includes(`x${amount}。`)) {
      fail('reward_tables', reward.reward_id, `pays ${amount}, the text says something else`);
    }
  }
  for (const purchase of tables.currency_purchase_rules) {
    const { display_text: text, cost_amount: cost, target_amount: amount } = purchase;
    if (!text.includes(`x${cost} `) || !text.endsWith(`x${amount}`)) {
      fail('currency_purchase_rules', purchase.purchase_id, 'the text names other amounts');
    }
  }
}
