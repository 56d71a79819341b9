import { engine } from '@engine';
import { firstText } from '../../common/firstText';
import type { CulinaryEffectInstance } from '../../model/culinaryRecords';
import { toNonNegativeInteger } from '../../model/records';
import {
  culinaryRecord,
  culinaryTables,
  getCulinaryConfigInteger,
  getCulinaryConfigText,
  INTERVAL_SETTING,
} from './culinaryRuntime';
import { buildCulinaryEffectDisplayText } from './effectTexts';
import { targetNameOf } from './rewards';

/** A delayed effect as the player sees it in the list. */
export interface CulinaryEffectCardData {
  effectType: string;
  title: string;
  description: string;
  remainingCount: number;
}

/** In the order in which they were gained, which for effects of one type is the order in which they apply. */
export function buildCulinaryEffectCards(): CulinaryEffectCardData[] {
  return culinaryRecord().getActiveEffects().map(toCard);
}

function toCard(effect: CulinaryEffectInstance): CulinaryEffectCardData {
  const { effectId, effectType, tierId, targetElementIds, remainingCount } = effect;
  const row = culinaryTables().getEffectById(effectId) ?? culinaryTables().getEffectByTypeAndGrade(effectType, tierId);
  if (!row) engine.log.warn(`[CulinaryEffectDialog] 未找到效果配置: ${effectId}`);
  for (const id of targetElementIds) {
    if (!targetNameOf(id)) engine.log.warn(`[CulinaryEffectDialog] 未找到效果目标元素配置: ${id}`);
  }
  const names = targetElementIds.map(targetNameOf).filter(Boolean);
  const description = buildCulinaryEffectDisplayText(effect, firstText(row?.player_text, effectId), names);
  return { effectType, title: firstText(row?.effect_name, effectType), description, remainingCount };
}

/** How far the next encounter is, in words; empty unless the settings ask for it. */
export function describeCulinaryProgress(): string {
  if (!isSwitchedOn('progress_text_enabled')) return '';
  const interval = getCulinaryConfigInteger(INTERVAL_SETTING);
  if (!(interval > 0)) {
    engine.log.error('[CulinaryEffectDialog] 奇遇触发间隔配置无效');
    return '';
  }
  const { unifiedProgress } = culinaryRecord().getSynthesizedElementProgressState();
  return `再合成${Math.max(1, interval - unifiedProgress)}个新元素可触发奇遇`;
}

/** The way to the next encounter, 0 to 1; null when the settings show none. */
export function getCulinaryProgressShare(): number | null {
  const interval = toNonNegativeInteger(getCulinaryConfigText(INTERVAL_SETTING));
  if (!isSwitchedOn('progress_display_enabled') || interval === 0) return null;
  return Math.min(1, culinaryRecord().getSynthesizedElementProgressState().unifiedProgress / interval);
}

function isSwitchedOn(key: string): boolean {
  return ['true', '1'].includes(getCulinaryConfigText(key).toLowerCase());
}
