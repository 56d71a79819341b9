/*
 * Indexes the drawer rows by element id once, at construction; a lookup trims the id it is given,
 * while stored ids are taken as they stand.
 */
import type { ConfigManager } from './ConfigManager';
import type { ElementUiMetaRow } from './ConfigTypes';

/** How each element stands in the drawer. */
export class ElementUiMetaRepo {
  private readonly byElementId: ReadonlyMap<string, ElementUiMetaRow>;

  constructor(manager: ConfigManager) {
    this.byElementId = new Map(manager.tryGetTable('element_ui_meta').map((row) => [row.element_id, row]));
  }

  getByElementId(elementId: string): ElementUiMetaRow | undefined {
    return this.byElementId.get(elementId.trim());
  }
}
