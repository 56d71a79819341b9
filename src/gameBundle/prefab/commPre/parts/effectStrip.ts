import type { GameNode } from '@engine';
import { noteStrip } from '@loader/kit';
import { CulinaryEffectStrip } from '../../../Script/prefab/commPre/CulinaryEffectStrip';

export function effectStrip(parent: GameNode): CulinaryEffectStrip {
  const effectLabel = noteStrip(parent, {
    name: 'bufferNode',
    width: 700,
    color: 'amber',
    icon: 'gift',
    active: false,
  });
  const node = effectLabel.node.parent!;
  return node.addComponent(CulinaryEffectStrip, { effectLabel, iconNode: node.getChildByName('icon')! });
}
