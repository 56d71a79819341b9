import { type GameNode, host, Label, Sprite } from '@engine';
import { TestPlatform } from '@loader/channel/testing/TestPlatform';
import { afterEach, expect, it } from 'vitest';
import { realTables } from '../../../../../../tests/realTables';
import { Barkeeper } from '../../../scene/testing/Barkeeper';

const ROW = ['TodayBoardEntryBtn', 'FoodStreetBtn', 'CollectionBtn', 'CulinaryEffectBtn', 'TaskBtn'];
const ENTRIES = [
  ...['SettingButton', 'CollectBtn', 'DestTopButton', 'GmBtn', 'CoinItem', 'HintTicketItem', 'ShopCatCompanion'],
  ...['OpeningGiftEntryBtn', 'BarJournalEntryBtn', 'LegacyUpgradeGiftEntryBtn', ...ROW],
];
const CAPABILITIES = { collectGame: () => {}, addToDesktop: () => {}, isDebugMode: () => true };

let player: Barkeeper;

afterEach(() => {
  for (const name of Object.keys(CAPABILITIES)) Reflect.deleteProperty(TestPlatform.prototype, name);
  player.leave();
});

function rectOf(node: GameNode) {
  const { x, y } = node.worldPosition();
  const height = node.getComponent(Label)?.fontSize ?? node.height;
  const [left, bottom] = [x - node.width * node.anchorX, y - height * node.anchorY];
  return { left, right: left + node.width, bottom, top: bottom + height };
}

/** The node with its caption, plate and badges. */
function rectsOf(node: GameNode) {
  const parts = node.children.filter((part) => part.active && (part.getComponent(Sprite) || part.getComponent(Label)));
  return [node, ...parts].map(rectOf);
}

function covers(one: GameNode, other: GameNode): boolean {
  return rectsOf(one).some((a) =>
    rectsOf(other).some((b) => a.left < b.right && b.left < a.right && a.bottom < b.top && b.bottom < a.top),
  );
}

it('keeps every entry on the screen and clear of the others, the slots and the cup, as the window changes', async () => {
  Object.assign(TestPlatform.prototype, CAPABILITIES);
  const tables = realTables();
  player = await Barkeeper.start({ tables, discovered: tables.elements!.slice(0, 40).map(({ id }) => id!) });
  const { game } = player;
  const slots = game.find('MergeLayer').children.filter((node) => node.getChildByName('Filled'));
  const fixed = [...slots, game.find('CupStage'), game.find('MergeButton')];
  expect([ENTRIES.filter((name) => !player.sees(name)), slots.length]).toEqual([[], 4]);

  for (const height of [1920, 2120, 2220, 2260, 2400, 2120, 1920, 2400]) {
    host.frame.size = () => ({ width: 1080, height });
    await player.wait(0.1);
    expect(game.find('battleMain').height).toBe(height);
    const entries = ENTRIES.map((name) => game.find(name));
    const covered = entries.flatMap((entry, index) =>
      [...entries.slice(index + 1), ...fixed]
        .filter((other) => covers(entry, other))
        .map((other) => `${entry.name} on ${other.name}`),
    );
    const cut = entries.filter((entry) =>
      rectsOf(entry).some(({ left, right, top }) => left < -540 || right > 540 || top > height / 2),
    );
    expect([height, covered, cut.map(({ name }) => name)]).toEqual([height, [], []]);
  }
});

it('moves the entrances together when the fifth appears; 任务 stays at the right end', async () => {
  player = await Barkeeper.start({ tables: realTables() });
  const places = () => ROW.filter((name) => player.sees(name)).map((name) => player.game.find(name).worldPosition().x);
  expect(places()).toEqual([-239, -42, 155, 352]);
  player.beAway(24 * 60);
  await player.scene.restart();
  expect(places()).toEqual([-352, -176, 0, 176, 352]);
});
