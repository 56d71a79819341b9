import { expect, it } from 'vitest';
import { columnsOf } from '../../../../content/generator/columnsOf';
import { contentOf } from './contentOf';

it('reads tables as they were before they were written by columns', () => {
  const rows = [{ id: 'tea', cost: 0 }, { id: 'milk', tags: ['white'], note: '' }, {}];
  expect(contentOf(JSON.parse(JSON.stringify(columnsOf(rows))))).toEqual(rows);
  expect(contentOf(columnsOf([]))).toEqual([]);
  expect(contentOf({ version: '1' })).toEqual({ version: '1' });
});
