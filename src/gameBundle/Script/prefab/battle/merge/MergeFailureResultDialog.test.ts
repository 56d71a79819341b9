/*
 * Checks the card that explains a failed merge: its texts, its picture, the taps it accepts and
 * the helpers that word its labels. Each case shows a real card on a simulated table and collects
 * the reported actions in one list, which therefore spans all the cards of a test. The helpers at
 * the end are called directly.
 */
import { GameNode, RichText, Sprite } from '@engine';
import type { MergeFailureOutput } from '@loader/service/failure/MergeFailureOutcome';
import { afterEach, beforeEach, expect, it } from 'vitest';
import { failureTitle, missingInputLabel } from './failureCardTexts';
import { type FailureCardAction, MergeFailureResultDialog } from './MergeFailureResultDialog';
import { MergeTable } from './testing/MergeTable';

let table: MergeTable;
let heard: FailureCardAction[];

beforeEach(async () => {
  heard = [];
  // This one picture fails to load, which the test of the fallback picture relies on.
  table = await MergeTable.start([], (game) => {
    game.addAsset('mergeFailureBundle', 'outputs/empty_bowl', 'spriteFrame', () => {
      throw new Error('missing');
    });
  });
});

afterEach(() => table.leave());

const output = (changes: Partial<MergeFailureOutput>): MergeFailureOutput => ({
  iconSourceElementId: 'black_tea',
  name: '寡淡的奶茶',
  statusText: '寡淡·缺糖',
  kind: 'missing_seasoning',
  description: '这组搭配还缺糖，暂时没有完成饮品。',
  nextStep: '补上糖后再试。',
  missingLabel: '缺糖',
  ...changes,
});

async function show(failureOutput: MergeFailureOutput | undefined, ...inputs: readonly string[]): Promise<boolean> {
  const card = table.board.addChild(new GameNode('card')).addComponent(MergeFailureResultDialog);
  const about = { text: '', failGroupId: '', hintGroup: '', hintLevel: 0, responseType: '', uiEffect: '' };
  const isShown = card.show({ ...about, inputs: [...inputs], failureOutput }, (action) => heard.push(action));
  // Half a second brings the card in, but it does not yet take a tap beside its buttons.
  await table.game.run(0.5);
  return isShown;
}

it('tells what went wrong, what was in the cup and what is missing', async () => {
  await show(output({}), 'black_tea', 'milk');
  expect(table.game.textOf('Card')).toBe(
    '本次出品 寡淡的奶茶 未\n完\n成 ? 寡淡·缺糖 这组搭配还缺糖，暂时没有完成饮品。 补上糖后再试。 ' +
      '红茶 牛奶 ? 糖？ + + 清空重选 保留调整',
  );
  // Without an output there is nothing to tell, and show answers false.
  expect(await show(undefined)).toBe(false);
});

// Ten characters need a smaller size than eight, while the height stays that of one line.
it.each([
  ['未完成的工艺准备', 70],
  ['未完成的红糖珍珠奶茶', 63],
])('writes %s on one line, in size %i', async (name, size) => {
  await show(output({ name }), 'black_tea');
  const title = table.game.find('ResultName');
  expect([title.getComponent(RichText)!.fontSize, title.height]).toEqual([size, 98]);
});

it('stays open after a tap that was meant to skip the merge', async () => {
  await show(output({}), 'black_tea');
  table.game.tapAt(0, -900);
  await table.game.run(0.5);
  expect(heard).toEqual([]);
});

// Three cards report two actions. Two buttons tapped in a row on the first give only "clear". The
// second is 1.3 seconds old when it is tapped twice and gives a single "keep". The third is
// destroyed untouched and stays silent.
it('reports the first choice only, and none when the scene ends', async () => {
  await show(output({}), 'black_tea');
  table.game.tap('ClearButton');
  table.game.tap('AdjustButton');
  await table.game.run(0.5);
  await show(output({}), 'black_tea');
  await table.game.run(0.8);
  table.game.tapAt(0, -60);
  table.game.tapAt(0, -900);
  await table.game.run(0.5);
  await show(output({}), 'black_tea');
  table.game.find('card').destroy();
  expect(heard).toEqual(['clear', 'keep']);
});

it('shows the main ingredient when there is no picture of the drink', async () => {
  const pictureOf = () => table.game.find('ResultIcon').getComponent(Sprite)!.spriteFrame?.name;
  await show(output({ visualKey: 'bland_rice_ball' }), 'water');
  expect(pictureOf()).toBe('outputs/bland_rice_ball');
  // The first card has to go, or the lookup by name could find its picture again.
  table.game.find('card').destroy();
  await show(output({ visualKey: 'empty_bowl' }), 'water');
  // The picture comes from the output's iconSourceElementId, not from the water that was put in.
  expect(pictureOf()).toBe('black_tea');
});

// The kind decides first: a missing method ignores the label, and a superfluous input asks for
// nothing. For a seasoning the label is cut down to the thing itself, without the words for
// "lacking" and "suitable".
it.each([
  ['missing_method', '缺糖', '工艺？'],
  ['missing_seasoning', '缺糖', '糖？'],
  ['missing_seasoning', '缺合适的小料', '小料？'],
  ['missing_mixed', '缺糖、冰', '配方要素？'],
  ['extra_input', '缺糖', ''],
] as const)('asks for what is missing: %s, %s', (kind, missingLabel, label) => {
  expect(missingInputLabel(output({ kind, missingLabel }))).toBe(label);
});

it('lets what went wrong stand out in the name', () => {
  const brown = (text: string) => `<color=#5E3418>${text}</color>`;
  // Only the first of the two equal characters is coloured; the second belongs to the rest of the
  // name.
  expect(failureTitle('空空的外带杯')).toBe(`<b><color=#FD6897>空</color>${brown('空的外带杯')}</b>`);
  // Angle brackets in a name are escaped, so that the rich text shows them instead of reading them
  // as a tag.
  expect(failureTitle('未完成的<红茶>')).toBe(`<b>${brown('未完成的&lt;红茶&gt;')}</b>`);
});
