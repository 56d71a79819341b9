import { describe, expect, it } from 'vitest';
import { parseRows } from './parseRows.ts';

describe('parseRows', () => {
  it('reads starters, bought and made rows with tags and marks', () => {
    const { rows, problems } = parseRows(
      'dishes/cafe',
      [
        '# the first shelf',
        '',
        'water | 水 | start | 清清淡淡。 |',
        'milk | 牛奶 | 40@1 | 白白净净。',
        'latte | 拿铁 | espresso + steamed_milk | 奶多过苦。 | coffee espresso creamy daily r:epic c:latin',
      ].join('\n'),
    );
    expect(problems).toEqual([]);
    expect(rows.map(({ kind, price, tier, inputs }) => ({ kind, price, tier, inputs }))).toEqual([
      { kind: 'start', price: 0, tier: 1, inputs: [] },
      { kind: 'bought', price: 40, tier: 1, inputs: [] },
      { kind: 'made', price: 0, tier: 0, inputs: ['espresso', 'steamed_milk'] },
    ]);
    expect(rows[2]).toMatchObject({
      words: ['coffee', 'espresso', 'creamy', 'daily'],
      marks: { r: 'epic', c: 'latin' },
      line: 5,
    });
  });

  it.each([
    ['a missing cell', 'latte | 拿铁 | espresso+milk'],
    ['a bar inside the description', 'latte | 拿铁 | espresso+milk | 一半 | 一半 | coffee'],
    ['a source of one id', 'latte | 拿铁 | espresso | 奶多过苦。 |'],
    ['an empty input', 'latte | 拿铁 | espresso+ | 奶多过苦。 |'],
    ['an unknown mark', 'latte | 拿铁 | espresso+milk | 奶多过苦。 | x:cafe'],
  ])('reports %s with its line', (_case, line) => {
    const { problems } = parseRows('dishes/cafe', `# rows\n${line}`);
    expect(problems.map((problem) => problem.origin)).toEqual(['dishes/cafe.txt:2']);
  });
});
