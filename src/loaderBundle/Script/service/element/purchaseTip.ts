import type { ElementConfigRepo } from '../../config/ElementConfigRepo';
import type { ElementActionResult } from './ElementActionResult';

/** What the player reads after buying an element in the bar journal. No dialog follows there, so it names the gifts too. */
export function purchaseTip(result: ElementActionResult, elements: ElementConfigRepo): string {
  const { ok, reason, elementId, culinaryRewards = [] } = result;
  const nameOf = (id: string) => `【${elements.getById(id)?.name || id}】`;
  const gifts = culinaryRewards.map(
    ({ displayText, targetElementIds }) => displayText + targetElementIds.map(nameOf).join(''),
  );
  if (ok) return [`采购成功！已解锁${nameOf(elementId)}`, ...gifts].join('\n');
  return reason === 'insufficient_currency' ? '金币不足，先多调几杯或喂奶盖赚金币吧~' : '当前暂无法购买该材料';
}
