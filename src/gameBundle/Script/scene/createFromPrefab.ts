import { type Component, engine } from '@engine';
import { componentOf } from '@loader/kit';
import { BundleName } from '@loader/resource/BundleName';
import resourceManager from '@loader/resource/ResourceManager';
import GameUtil from '@loader/util/GameUtil';

/**
 * The component of a new node that stands nowhere yet. Null when the scene has ended meanwhile, and, after a line in the
 * log, when it cannot be made.
 */
export async function createFromPrefab<T extends Component>(
  path: string,
  type: abstract new () => T,
  scene: { readonly isDisposed: boolean },
): Promise<T | null> {
  try {
    const node = await resourceManager.loadPrefab(path, BundleName.GameBundle);
    if (!scene.isDisposed) return componentOf(node, type);
    // A node that was never shown gets no `onDestroy` in which to give its assets back.
    GameUtil.releaseNode(node);
  } catch (error) {
    engine.log.error(`[MainScene] 预制体创建失败：${path}`, error);
  }
  return null;
}
