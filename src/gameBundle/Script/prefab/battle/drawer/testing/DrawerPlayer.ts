import { type GameNode, Label, Prefab } from '@engine';
import type { HeadlessGame } from '@engine/testing';
import { componentOf } from '@loader/kit';
import type { FixtureTables } from '@loader/service/testing/fixtureTables';
import battleMain from '../../../../../prefab/battle/battleMain';
import { Barkeeper } from '../../../../scene/testing/Barkeeper';
import { type MainSceneOptions, startMainScene } from '../../../../scene/testing/startMainScene';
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

const completes = {
  candidate_category: 'any',
  candidate_tag: 'recipe_completion',
  recipe_state: 'unlockable',
  weight: 100,
  include_locked_candidates: 1,
  max_result_tier_ahead: 2,
};

/** Recommend what leads to a new drink, from an empty cup and with the first ingredient in it. */
export const completingRules = [
  { ...completes, rule_id: 'begin', trigger_state: 'empty_slots', input_count: 0 },
  { ...completes, rule_id: 'go_on', trigger_state: 'slot_changed', input_count: 1 },
];

const board = new Prefab('battleMain', () => {
  const root = battleMain.instantiate();
  root.getComponent(BattleMain)!.mergeLayerComponent = root.addComponent(TestMergeLayer);
  return root;
});

/** A player at the drawer, in a small world without a tutorial. */
export class DrawerPlayer extends Barkeeper {
  /** The merge layer is in the test's hands: an element lands in its slot at once. */
  static override async start(options: MainSceneOptions = {}): Promise<DrawerPlayer> {
    return DrawerPlayer.startOnWholeBoard({ ...options, tables: { ...drawerTables, ...options.tables } }, (game) =>
      game.addAsset('gameBundle', 'prefab/battle/battleMain', 'prefab', board),
    );
  }

  static async startOnWholeBoard(
    options: MainSceneOptions,
    prepare?: (game: HeadlessGame) => void,
  ): Promise<DrawerPlayer> {
    return new DrawerPlayer(await startMainScene(options, prepare));
  }

  get drawer(): BoardDrawer {
    return this.board.ingredientDrawerLayerComponent;
  }

  get merging(): TestMergeLayer {
    return componentOf(this.board.node, TestMergeLayer);
  }

  /** Coins and recipe cards. */
  get balances(): number[] {
    return [this.coins, this.cards];
  }

  /** The element's card; throws when it is not in view. */
  card(elementId: string): GameNode {
    const found = this.drawer.getElementTargetNode(elementId, 'item');
    if (!found) throw new Error(`no card shows "${elementId}"`);
    return found;
  }

  /** How far from the left the first row's cards are seen, by their names. */
  firstRow(): Record<string, number> {
    const titles = this.game.find('ElementScroll').getComponentsInChildren(Label);
    const cards = titles.flatMap(({ node, string }) => {
      const { x, y } = node.parent!.worldPosition();
      return node.name === 'TitleLabel' && node.activeInHierarchy && y > -300 ? [[string, Math.round(x)]] : [];
    });
    return Object.fromEntries(cards);
  }

  /** Gives an element a "new" badge, which brings its card to the front. */
  renew(elementId: string, taps?: number): void {
    const { data } = this.world;
    data.playerStateModel.markNewElement(elementId, 5, taps);
    data.savePlayerState();
  }

  /** What the tips and the dialogs above everything say. */
  news(): string {
    return this.reads('comLayer');
  }

  /** Null while it is not open. */
  readsDialog(name: string): string | null {
    return this.game.query(name) ? this.reads(name) : null;
  }
}
