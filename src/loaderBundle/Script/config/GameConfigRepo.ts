import { addToList } from '../common/addToList';
import type { ConfigManager } from './ConfigManager';

/** Settings of the "game_config" table as text, by section and key. */
export class GameConfigRepo {
  private readonly sections = new Map<string, Map<string, string[]>>();

  constructor(manager: ConfigManager) {
    for (const row of manager.getTable('game_config')) {
      const section = this.sections.get(row.section) ?? new Map<string, string[]>();
      this.sections.set(row.section, section);
      addToList(section, row.key, String(row.value));
    }
  }

  /** The setting as text ("true", "8"); the first value of a key that repeats. */
  getValue(section: string, key: string): string | undefined {
    return this.getValues(section, key)[0];
  }

  /** Every value of a key that repeats in its section, in table order. */
  getValues(section: string, key: string): readonly string[] {
    return this.sections.get(section)?.get(key) ?? [];
  }

  /** A switch that is not configured is off. */
  isOn(section: string, key: string): boolean {
    return meansYes(this.getValue(section, key) ?? '');
  }
}

export function meansYes(text: string): boolean {
  return ['1', 'true', 'yes'].includes(text.trim().toLowerCase());
}
