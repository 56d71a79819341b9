import { type GameNode, Prefab } from '@engine';
import type { HeadlessGame } from '@engine/testing';
import type { FixtureOptions, FixtureWorld } from '@loader/service/testing/FixtureWorld';
import type { FixtureTables } from '@loader/service/testing/fixtureTables';
import battleMain from '../../../../../prefab/battle/battleMain';
import { startMainScene } from '../../../../scene/testing/startMainScene';
import { BattleMain } from '../../BattleMain';
import { TestMergeLayer } from '../../testing/TestBoardParts';
import type { BoardDrawer } from '../BoardDrawer';

const drawerTables: FixtureTables = {
  tutorial_steps: [],
  ui_category_tabs: [
    { category_id: 'ingredient', category_name: '原料' },
    { category_id: 'seasoning', category_name: '小料' },
    { category_id: 'method', category_name: '工艺' },
    { category_id: 'dish', category_name: '饮品' },
  ],
  sorting_modes: [
    {
      sort_id: 'common',
      sort_name: '常用',
      sort_rule: 'default_sort asc',
      filter_rule: 'element_use_counts[element_id]>0',
      visible_rule: 'always',
      combine_rule: 'AND',
    },
  ],
};

const board = new Prefab('battleMain', () => {
  const root = battleMain.instantiate();
  root.getComponent(BattleMain)!.mergeLayerComponent = root.addComponent(TestMergeLayer);
  return root;
});

export interface RunningDrawer {
  game: HeadlessGame;
  world: FixtureWorld;
  merging: TestMergeLayer;
  board: BattleMain;
  drawer: BoardDrawer;
  /** The element's card; throws when it is not in view. */
  card(elementId: string): GameNode;
  /** The text of the newest dialog or tip. */
  news(): string;
}

/** The drawer on the real board in the main scene, over a small world without a tutorial. */
export async function startDrawer(options: FixtureOptions = {}): Promise<RunningDrawer> {
  const tables = { ...drawerTables, ...options.tables };
  const { game, world } = await startMainScene({ ...options, tables }, (headless) =>
    headless.addAsset('gameBundle', 'prefab/battle/battleMain', 'prefab', board),
  );
  const node = game.find('battleMain');
  const battle = node.getComponent(BattleMain)!;
  return {
    game,
    world,
    merging: node.getComponent(TestMergeLayer)!,
    board: battle,
    drawer: battle.ingredientDrawerLayerComponent,
    card(elementId) {
      const found = battle.ingredientDrawerLayerComponent.getElementTargetNode(elementId, 'item');
      if (!found) throw new Error(`no card shows "${elementId}"`);
      return found;
    },
    news: () => game.textOf('comLayer'),
  };
}
