import type { GameNode } from '@engine';
import { BundleName } from '@loader/resource/BundleName';
import GameUtil from '@loader/util/GameUtil';
import { PrivacyDetailDialog } from './PrivacyDetailDialog';

/** Shows the page of an address over a dialog. */
export async function openPrivacyPage(parent: GameNode, address: string): Promise<void> {
  const path = 'prefab/set/privacyDetailDialog';
  const node = await GameUtil.createPrefabNode(path, parent, BundleName.GameBundle, 1);
  node?.getComponent(PrivacyDetailDialog)?.showPrivacyUrl(address);
}
