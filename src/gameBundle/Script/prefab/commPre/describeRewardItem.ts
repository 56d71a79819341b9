/*
 * Chooses a reward's caption and tile colour by its type, from the element table, the effect's own
 * text or the currency table.
 */
import type { Color } from '@engine';
import { AppRuntime } from '@loader/app/AppRuntime';
import { GameDefine } from '@loader/common/GameDefine';
import type { GetItemDialogItem } from '@loader/event/DialogRequests';
import { categoryColors } from '@loader/kit';

const COIN_COLOR: Color = '#FFF0C4';
const OTHER_COLORS: Readonly<Record<string, Color>> = { hint_ticket: categoryColors.dish };

/** Caption and ground of a reward. */
export function describeRewardItem(item: GetItemDialogItem): { name: string; color: Color } {
  const { Element, CulinaryEffect } = GameDefine.GetItemDialogItemType;
  const { configManager, elementConfigRepo } = AppRuntime.getConfigRuntime();
  // Blank text becomes empty, which `||` below passes over in favour of the table's name.
  const name = item.displayText?.trim();
  if (item.type === Element) {
    const element = elementConfigRepo.getById(item.id);
    // An element missing from the table is coloured as an ingredient and captioned with its id.
    const color = element ? categoryColors[element.category] : categoryColors.ingredient;
    return { name: name || element?.name || item.id, color };
  }
  if (item.type === CulinaryEffect) return { name: name ?? '', color: categoryColors.seasoning };
  const currency = configManager.tryGetTable('currencies').find((row) => row.currency_id === item.id);
  // An unknown currency gets an empty caption, not its id.
  return { name: name || currency?.currency_name || '', color: OTHER_COLORS[item.id] ?? COIN_COLOR };
}
