import { expect, it } from 'vitest';
import { columnsOf } from '../../../../content/generator/columnsOf';
import { contentOf } from './contentOf';

it('reads tables as they were before they were written by columns', () => {
  const rows = [
    { id: 'tea', kind: 'drink' },
    { id: 'milk', kind: 'drink', tags: ['white'] },
    { id: 'cup', cost: 0 },
    {},
  ];
  expect(contentOf(JSON.parse(JSON.stringify(columnsOf(rows))))).toEqual(rows);
  expect(contentOf(columnsOf([]))).toEqual([]);
  expect(contentOf({ version: '1' })).toEqual({ version: '1' });
});
