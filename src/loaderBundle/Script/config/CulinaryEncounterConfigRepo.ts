import type { ConfigManager } from './ConfigManager';
import type {
  CulinaryEffectRow,
  CulinaryElementContextTagsRow,
  CulinaryEncounterRow,
  CulinaryEventOptionRow,
  CulinaryWheelRewardRow,
  DishContextTagsRow,
} from './ConfigTypes';

const FREE_ACCESS = 'free_candidate';
const ADVERT_ACCESS = 'rewarded_ad';

/**
 * The tables of the culinary encounters, and the context tags (family, ingredient, method, flavour, scene) by which the
 * whole bar tells one drink from another. Rows are handed out unchanged, in table order.
 */
export class CulinaryEncounterConfigRepo {
  private readonly elementContexts: ReadonlyMap<string, CulinaryElementContextTagsRow>;
  private readonly dishContexts: ReadonlyMap<string, DishContextTagsRow>;

  constructor(private readonly manager: ConfigManager) {
    this.elementContexts = new Map(this.getElementContexts().map((row) => [row.element_id, row]));
    this.dishContexts = new Map(manager.tryGetTable('dish_context_tags').map((row) => [row.dish_id, row]));
  }

  /** Only elements that can be made by merging have a row. */
  getElementContextByElementId(elementId: string): CulinaryElementContextTagsRow | undefined {
    return this.elementContexts.get(elementId.trim());
  }

  getElementContexts(): readonly CulinaryElementContextTagsRow[] {
    return this.manager.tryGetTable('culinary_element_context_tags');
  }

  /** Only drinks and dishes have a row. */
  getDishContextByDishId(dishId: string): DishContextTagsRow | undefined {
    return this.dishContexts.get(dishId.trim());
  }

  /** The encounter whether it is enabled or not. */
  getEncounterById(encounterId: string): CulinaryEncounterRow | undefined {
    return this.manager.tryGetTable('culinary_encounters').find((row) => row.encounter_id === encounterId);
  }

  getEnabledEncounters(): CulinaryEncounterRow[] {
    return this.manager.tryGetTable('culinary_encounters').filter(isEnabled);
  }

  getFreeOptionsByEncounterId(encounterId: string): CulinaryEventOptionRow[] {
    return this.getOptions(FREE_ACCESS).filter((row) => row.encounter_id === encounterId);
  }

  getPremiumOptionByEncounterId(encounterId: string): CulinaryEventOptionRow | undefined {
    return this.getOptions(ADVERT_ACCESS).find((row) => row.encounter_id === encounterId);
  }

  /** The effect whether it is enabled or not. */
  getEffectById(effectId: string): CulinaryEffectRow | undefined {
    return this.manager.tryGetTable('culinary_effects').find((row) => row.effect_id === effectId);
  }

  getEffectByTypeAndGrade(effectType: string, grade: string): CulinaryEffectRow | undefined {
    const effects = this.manager.tryGetTable('culinary_effects');
    return effects.find((row) => row.effect_type === effectType && row.grade === grade);
  }

  getEnabledWheelRewards(): CulinaryWheelRewardRow[] {
    return this.manager.tryGetTable('culinary_wheel_rewards').filter(isEnabled);
  }

  /** What the wheel offers instead of its slots when their table cannot be used. */
  getWheelFallbackFreeOptions(): CulinaryEventOptionRow[] {
    return this.getOptions(FREE_ACCESS).filter((row) => row.wheel_fallback_only > 0);
  }

  getWheelFallbackPremiumOptions(): CulinaryEventOptionRow[] {
    return this.getOptions(ADVERT_ACCESS).filter((row) => row.wheel_fallback_only > 0);
  }

  private getOptions(access: string): CulinaryEventOptionRow[] {
    const options = this.manager.tryGetTable('culinary_event_options');
    return options.filter((row) => isEnabled(row) && row.option_access === access);
  }
}

function isEnabled({ enabled }: { enabled: number }): boolean {
  return enabled > 0;
}
