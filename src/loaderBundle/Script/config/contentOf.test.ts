import { expect, it } from 'vitest';
import { columnsOf } from '../../../../content/generator/columnsOf';
import { contentOf, isWrittenByColumns } from './contentOf';

it('reads tables as they were before they were written by columns', () => {
  const rows = [
    { id: 'tea', kind: 'drink' },
    { id: 'milk', kind: 'drink', tags: ['white'] },
    { id: 'cup', cost: 0 },
    {},
  ];
  expect(contentOf(JSON.parse(JSON.stringify(columnsOf(rows))))).toEqual(rows);
  expect(contentOf(columnsOf([]))).toEqual([]);
  expect(isWrittenByColumns({ version: '1' })).toBe(false);
});

it('writes a column that echoes a shared one as its words alone, and one that nearly does in full', () => {
  const shared = { ids: ['milk', 'ice', 'tea'], names: ['奶', '冰', '茶'] };
  const rows = [
    { id: 'tea', name: '茶', icon: 'icons/tea.png', hint: '来杯茶', key: 'tea_1' },
    { id: 'milk', name: '奶', icon: 'icons/milk.png', hint: '来杯奶', key: 'milk_2' },
  ];
  const text = JSON.stringify(columnsOf(rows, shared));
  expect(text.match(/milk|奶/g)).toEqual(['milk']);
  expect(contentOf(JSON.parse(text), shared)).toEqual(rows);
});
