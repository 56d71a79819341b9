import { expect, test } from 'vitest';
import { FixtureWorld } from '../testing/FixtureWorld';
import { elementRow, recipeRow } from '../testing/fixtureTables';
import { createCollectionDialogData, createMergeSuccessDialogData } from './MergeSuccessDialogData';

const world = (style: string) =>
  FixtureWorld.create({
    tables: {
      elements: [
        elementRow('tea', '茶', 'ingredient'),
        elementRow('milk_tea', '奶茶', 'dish', { rarity: 'legendary', description_text: ' ' }),
      ],
      recipes: [{ ...recipeRow('milk_tea', 'tea', 'moon'), result_popup_style: style }],
      recipe_result_presentation: [
        { style_id: 'highlight', title_template: '发现新滋味：{name}', subtitle_template: '这一杯值得记一笔' },
        { style_id: 'normal', title_template: '调制成功：{name}', subtitle_template: '新味道入杯了' },
      ],
    },
  });

test('a new drink is titled in the style of its recipe and lists what it is made of', async () => {
  const { config } = await world('highlight');
  expect(createMergeSuccessDialogData(config, ' milk_tea ')).toEqual({
    title: '发现新滋味：奶茶',
    subtitle: '这一杯值得记一笔',
    result: { id: 'milk_tea', name: '奶茶' },
    qualityText: '极品',
    qualityLevel: 4,
    details: '解锁了奶茶',
    materials: [
      { id: 'tea', name: '茶' },
      { id: 'moon', name: 'moon' },
    ],
  });
  expect(createMergeSuccessDialogData(config, 'tea')).toBeUndefined();
});

test('a drink made once more is not called new', async () => {
  const { config } = await world('highlight');
  const { title, subtitle } = createMergeSuccessDialogData(config, 'milk_tea', false)!;
  expect([title, subtitle]).toEqual(['调制成功：奶茶', undefined]);
});

test('an unknown style is the plain one, and the collection shows the bare name', async () => {
  const { config } = await world('fireworks');
  expect(createMergeSuccessDialogData(config, 'milk_tea')?.title).toBe('调制成功：奶茶');
  expect(createCollectionDialogData(config, 'milk_tea')?.title).toBe('奶茶');
  expect(createCollectionDialogData(config, 'tea')).toMatchObject({ qualityText: '普通', materials: [] });
  expect(createCollectionDialogData(config, 'moon')).toBeUndefined();
});
