import type { GameNode } from '../tree/GameNode';
import { Asset } from './Asset';

/**
 * A node tree written as code.
 *
 *     export default new Prefab('shopCard', () => {
 *       const root = new GameNode('', { width: 300, height: 200 });
 *       return root;
 *     });
 */
export class Prefab extends Asset {
  private readonly build: () => GameNode;

  /** `name` becomes the name of each root. */
  constructor(name: string, build: () => GameNode) {
    super(name);
    this.build = build;
  }

  instantiate(): GameNode {
    const root = this.build();
    root.name = this.name;
    return root;
  }

  /** The same prefab as an asset of its own, with its own count. */
  copy(): Prefab {
    return new Prefab(this.name, this.build);
  }
}
