import { type FlipBookData, GameNode, SpriteFrame } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { AppRuntime } from '@loader/app/AppRuntime';
import { PlatformManager } from '@loader/channel/PlatformManager';
import { TestPlatform } from '@loader/channel/testing/TestPlatform';
import { SMALLEST_RECIPE } from '@loader/config/recipeSize';
import { MergePipeline } from '@loader/service/merge/MergePipeline';
import type { MergeResult } from '@loader/service/merge/MergeResult';
import { MergeService } from '@loader/service/merge/MergeService';
import { previewMerge } from '@loader/service/merge/previewMerge';
import { FixtureWorld } from '@loader/service/testing/FixtureWorld';
import GameUtil from '@loader/util/GameUtil';
import { registerBundles } from '../../../../../../registerBundles';
import { mergeLayer } from '../../../../../prefab/battle/parts/mergeLayer';
import { withIcons } from '../../../../scene/testing/assets';
import { Player } from '../../../../scene/testing/Player';
import { BoardSelection } from '../../BoardSelection';
import type { MergeLayerFunctions } from '../BoardMergeLayer';
import type { MergeLayer } from '../MergeLayer';

const STARTERS = ['water', 'fire', 'ice', 'black_tea_leaf'];

const clip = (seconds: number) => ({ frames: [new SpriteFrame('frame', { size: [10, 10] })], fps: 1 / seconds });

/** Lengths of the clips that the merge effect waits for. */
export const SMOKE_SECONDS = 0.6;
export const HIT_SECONDS = 0.4;

/** The merge slots on a board that does nothing else: a test changes `functions` to decide what the board answers. */
export class MergeTable extends Player {
  readonly selection = new BoardSelection();
  /** What the layer has told the board and the player, in order. */
  readonly heard: string[] = [];
  readonly functions: MergeLayerFunctions;

  private constructor(
    game: HeadlessGame,
    readonly world: FixtureWorld,
    readonly board: GameNode,
    readonly layer: MergeLayer,
  ) {
    super(game);
    const { config, data, events } = world;
    const { logger } = AppRuntime.getDebugRuntime();
    const pipeline = new MergePipeline(new MergeService(config, data, events, () => {}), data, logger);
    const hear = (what: string) => void this.heard.push(what);
    this.functions = {
      getState: () => ({
        selectedInputIds: this.selection.slotIds,
        canMerge: this.selection.filledIds.length >= SMALLEST_RECIPE,
      }),
      removeSelectedAt: (slotIndex) => this.selection.removeAt(slotIndex),
      previewMerge: (elementIds) => previewMerge(config, data, elementIds),
      mergeSelected: async (): Promise<MergeResult> => {
        const result = await pipeline.execute(this.selection.filledIds);
        if (result.ok) this.selection.replace([]);
        return result;
      },
      onStateChanged: () => layer.refresh(),
      onMergeStarted: () => hear('started'),
      onMergeCompleted: async (resultId) => hear(`completed ${resultId}`),
      onMergePresentationFailed: () => hear('failed'),
      onMergeDialogClosed: () => hear('closed'),
      onCulinaryEncounterRequested: () => hear('encounter'),
      showTip: hear,
      playSfx: (soundId) => hear(soundId),
      logger,
    };
  }

  static async start(discovered: readonly string[] = [], prepare: (game: HeadlessGame) => void = () => {}) {
    const game = startHeadless();
    registerBundles();
    const clips: Record<string, FlipBookData['clips']> = {
      'effects/fire': { fire: clip(1), smoke: clip(SMOKE_SECONDS) },
      'effects/charge': { skill1: clip(1) },
      'effects/hit': { skill1_hit: clip(HIT_SECONDS) },
    };
    for (const [path, value] of Object.entries(clips)) game.addAsset('gameBundle', path, 'flipBook', value);
    prepare(game);
    const world = await FixtureWorld.create({
      tables: withIcons,
      discovered: [...STARTERS, ...discovered],
    });
    GameUtil.initializeConfigManager(world.config.configManager);
    PlatformManager.instance.setPlatform(new TestPlatform(undefined, 'player'));
    const board = game.scene.addChild(new GameNode('battleMain'));
    const table = new MergeTable(game, world, board, mergeLayer(board));
    table.layer.initialize(board, table.functions);
    return table;
  }

  /** Picks elements one after the other, as the drawer does. */
  async add(...elementIds: readonly string[]): Promise<void> {
    for (const elementId of elementIds) {
      this.throwIn(elementId);
      await this.game.run(0.5);
    }
  }

  /** The element is on its way now. */
  throwIn(elementId: string): void {
    const slotIndex = this.selection.firstEmptySlot;
    this.selection.add(elementId);
    const picture = new SpriteFrame(elementId, { size: [128, 128] });
    this.layer.playElementAdded(picture, { x: 0, y: -400 }, slotIndex, () => this.heard.push(`added ${elementId}`));
  }

  get mergeText(): string {
    return this.game.textOf('MergeButton');
  }
}
