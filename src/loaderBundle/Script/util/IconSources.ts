import { engine } from '@engine';
import type { ConfigManager } from '../config/ConfigManager';
import type { ConfigTables, ElementIconPackageRow, TableName } from '../config/ConfigTypes';
import { BundleName, isRegisteredBundle } from '../resource/BundleName';
import { normalizePicturePath } from '../resource/ResourceManager';
import type { PictureSource } from './PictureSource';

/** Finds the picture of an id in the data tables. A missing one is a warning and answers null. */
export class IconSources {
  private manager: ConfigManager | null = null;
  private packageRows: readonly ElementIconPackageRow[] | null = null;
  private packages = new Map<string, ElementIconPackageRow>();

  initialize(manager: ConfigManager | null): void {
    this.manager = manager;
    this.packageRows = null;
    this.packages.clear();
  }

  element(id: string): PictureSource | null {
    if (!this.isReady('元素图标', id)) return null;
    const row = this.packageOf(id);
    const path = normalizePicturePath(row?.resource_key ?? '');
    const bundle = row?.bundle_name.trim() ?? '';
    if (path && isRegisteredBundle(bundle) && bundle !== BundleName.MergeFailureBundle) return { path, bundle };
    return invalid('元素图标配置无效', id);
  }

  currency(id: string): PictureSource | null {
    const row = this.find('currencies', '货币', id, (currency) => currency.currency_id.trim() === id);
    const name = normalizePicturePath(row?.icon ?? '');
    if (name) return { path: `ui/common/currencies/${name}`, bundle: BundleName.GameBundle };
    return row === null ? null : invalid('currencies.icon 配置无效', id);
  }

  shopInterior(shopId: string, level: number): PictureSource | null {
    const matches = (row: ConfigTables['food_street_shop_level_assets']) =>
      row.shop_id.trim() === shopId && Number(row.shop_level) === Number(level);
    const row = this.find('food_street_shop_level_assets', '店铺插图', shopId, matches);
    // The names hold dots, so only a real ending is cut off.
    const name = row?.interior_asset?.trim().replace(/\.(png|jpe?g)$/i, '');
    if (name) return { path: `shopIllustrations/${name}`, bundle: BundleName.FoodStreetShopBundle };
    return row === null ? null : invalid('店铺插图配置无效', shopId);
  }

  synergy(id: string): PictureSource | null {
    const row = this.find('food_street_synergies', '羁绊图标', id, (synergy) => synergy.synergy_id.trim() === id);
    const name = normalizePicturePath(row?.icon_asset ?? '');
    if (name) return { path: `synergy/${name}`, bundle: BundleName.FoodStreetShopBundle };
    return row === null ? null : invalid('羁绊图标配置无效', id);
  }

  culinaryEffect(id: string): PictureSource | null {
    const row = this.find('culinary_effects', '奇遇效果', id, (effect) => effect.effect_id.trim() === id);
    const name = normalizePicturePath(row?.effect_type ?? '');
    if (name) return { path: `icons/effect_${name}`, bundle: BundleName.CulinaryEncounterBundle };
    return row === null ? null : invalid('culinary_effects.effect_type 配置无效', id);
  }

  /** undefined: no such record; null: there are no tables yet, which has been reported. */
  private find<K extends TableName>(
    table: K,
    subject: string,
    id: string,
    matches: (row: ConfigTables[K]) => boolean,
  ): ConfigTables[K] | undefined | null {
    return this.isReady(subject, id) ? this.manager!.tryGetTable(table).find(matches) : null;
  }

  private isReady(subject: string, id: string): boolean {
    if (this.manager?.isReady()) return true;
    engine.log.warn(`[GameUtil] ${subject}配置尚未初始化: ${id}`);
    return false;
  }

  private packageOf(id: string): ElementIconPackageRow | undefined {
    const rows = this.manager!.tryGetTable('element_icon_packages');
    if (rows !== this.packageRows) {
      this.packageRows = rows;
      this.packages = new Map(rows.map((row) => [row.element_id.trim(), row]));
    }
    return this.packages.get(id);
  }
}

function invalid(problem: string, id: string): null {
  engine.log.warn(`[GameUtil] ${problem}: ${id}`);
  return null;
}
