/*
 * Shows one open shop's projects as a list and buys levels for them. initialize fills in the title
 * and the preview, then hands the list a function that builds its rows from the current state. A
 * tap on a row comes back through upgrade, which buys, refreshes the list and reports the outcome
 * to the row.
 */
import { Component, type GameNode, type Label } from '@engine';
import { findOpenShop, getFame } from '@loader/service/street/openShops';
import { getProjectGain, getProjectStates, type ProjectState, upgradeProject } from '@loader/service/street/projects';
import type { ListScrollView } from '../../../comScrollView/ListScrollView';
import { showTip } from '../../commPre/showTip';
import { warnIfNotStored } from '../warnIfNotStored';
import type { ProjectRowData } from './FoodStreetConstructionItem';
import type { ShopView } from './FoodStreetShopMain';
import type { ShopRoom } from './ShopRoom';
import { shopTitle } from './shopTitle';

/** The tab 建设: the shop's projects, each level of which raises its income. */
export class FoodStreetConstructionDialog extends Component implements ShopView {
  shopPreview!: ShopRoom;
  levelLabel!: Label;
  detailLabel!: Label;
  facilityList!: ListScrollView;

  private shopId = '';

  initialize(shopId: string, foodStreetRoot: GameNode): boolean {
    const shop = findOpenShop(shopId);
    // Leaves before anything is changed, so false means that the dialog still holds what it had.
    if (!shop) return false;
    // Has to be set before the list is initialized, since buildRows looks the shop up by it.
    this.shopId = shop.id;
    this.levelLabel.string = shopTitle(shop);
    this.detailLabel.string = `本阶段建设上限 ${shop.levelRow.project_level_cap}级`;
    this.shopPreview.show(shop.id, shop.state.level, foodStreetRoot);
    this.facilityList.init({ getListData: () => this.buildRows() });
    return true;
  }

  private buildRows(): ProjectRowData[] {
    // Looked up anew for each build, so the rows show the level just bought. The `!` relies on
    // initialize having found the shop.
    const shop = findOpenShop(this.shopId)!;
    return getProjectStates(shop).map((project) => ({
      project,
      hourlyGain: getProjectGain(shop, project),
      onUpgrade: () => this.upgrade(project),
      onRefused: () => showTip(describeObstacle(project)),
    }));
  }

  private upgrade({ row }: ProjectState): boolean {
    const result = upgradeProject(this.shopId, row.project_id);
    warnIfNotStored(result, `[FoodStreetConstructionDialog] 项目升级保存失败: ${this.shopId}`);
    // The rows stay the same nodes, so a finger that holds a button goes on buying.
    this.facilityList.refresh();
    if (result.ok) showTip(`${row.project_name}已升至${result.level}级`);
    // The row plays its pop only on true.
    return result.ok;
  }
}

/**
 * A null cost means the cap is reached. Otherwise it names the shortfall at the moment of the tap:
 * a cost of 500 with 420 fame gives 80.
 */
function describeObstacle({ row, nextCost }: ProjectState): string {
  return nextCost === null ? `${row.project_name}已达本阶段建设上限` : `口碑不足，还差${nextCost - getFame()}`;
}
