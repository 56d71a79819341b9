import { type Component, engine } from '@engine';
import { componentOf } from '@loader/kit';
import { BundleName } from '@loader/resource/BundleName';
import resourceManager from '@loader/resource/ResourceManager';

/** The component of a new node that stands nowhere yet; null, after a line in the log, when it cannot be made. */
export async function createFromPrefab<T extends Component>(
  path: string,
  type: abstract new () => T,
): Promise<T | null> {
  try {
    return componentOf(await resourceManager.loadPrefab(path, BundleName.GameBundle), type);
  } catch (error) {
    engine.log.error(`[MainScene] 预制体创建失败：${path}`, error);
    return null;
  }
}
