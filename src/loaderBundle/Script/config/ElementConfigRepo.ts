import type { ConfigManager } from './ConfigManager';
import type { ElementRow } from './ConfigTypes';

export class ElementConfigRepo {
  private readonly elements: readonly ElementRow[];
  private readonly byId: ReadonlyMap<string, ElementRow>;

  constructor(manager: ConfigManager) {
    this.elements = manager.getTable('elements');
    this.byId = new Map(this.elements.map((element) => [element.id, element]));
  }

  getById(id: string): ElementRow | undefined {
    return this.byId.get(id);
  }

  /** Every element in table order; the list is shared and not to be changed. */
  getAll(): readonly ElementRow[] {
    return this.elements;
  }
}
