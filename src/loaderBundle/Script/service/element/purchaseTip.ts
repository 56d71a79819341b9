import type { ElementConfigRepo } from '../../config/ElementConfigRepo';
import type { ElementActionResult } from './ElementActionResult';

/** What the player reads after buying an element in the bar journal. */
export function purchaseTip({ ok, reason, elementId }: ElementActionResult, elements: ElementConfigRepo): string {
  if (ok) return `采购成功！已解锁【${elements.getById(elementId)?.name || elementId}】`;
  return reason === 'insufficient_currency' ? '金币不足，先多调几杯或喂奶盖赚金币吧~' : '当前暂无法购买该材料';
}
