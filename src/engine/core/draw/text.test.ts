import { engine, escapeRichText, GameNode, installHost, Label, PlainTextMeasurer, RichText } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';
import { breakLines } from './breakLines';

describe('texts', () => {
  let game: HeadlessGame;
  beforeEach(() => {
    game = startHeadless();
  });
  afterEach(() => game.dispose());

  const label = (props: Partial<Label>, width = 0, height = 0) =>
    new GameNode('text', { width, height }).addComponent(Label, { fontSize: 28, ...props });

  it('has its size as soon as it is read, even outside the scene', () => {
    const text = label({ string: '茶'.repeat(40) });
    // 40 characters of 28 make 1120. At 760 wide, 27 fit on a line, which gives two lines of 35.
    // The overflow changes before the width, because with 'none' the next read would write the
    // text's own width back.
    expect(text.node.width).toBe(1120);
    text.overflow = 'resizeHeight';
    text.node.width = 760;
    expect([text.layout.lines.length, text.node.width, text.node.height]).toEqual([2, 760, 70]);
  });

  it('shrinks to its box on one line or on several, and is cut when it may not shrink', () => {
    const string = '一二三四五六七八九十';
    const oneLine = label({ string, overflow: 'shrink', wrap: false }, 200, 40).layout;
    // Ten characters in 200 leave 20 for each, and 21 would need 210.
    expect([oneLine.fontSize, oneLine.lines]).toEqual([20, [string]]);
    const wrapped = label({ string, overflow: 'shrink' }, 140, 70).layout;
    // Five characters of 28 fill 140 and two lines of 35 fill 70, so nothing has to shrink.
    expect([wrapped.fontSize, wrapped.lines.length]).toEqual([28, 2]);
    // Three characters take 84 of the 90, and a height of 40 holds one line of 35. The wrapped
    // label below keeps just its first line.
    expect(label({ string, overflow: 'clamp', wrap: false }, 90, 40).layout.lines).toEqual(['一二三']);
    expect(label({ string, overflow: 'clamp' }, 90, 40).layout.lines).toEqual(['一二三']);
  });

  // A mark stays with its neighbour, which is why '三，' moves down whole. A word wider than the
  // line is cut into characters. Fewer lines win over a better place to break: stopping after '好，'
  // would need a third line. A last line of fewer than three pieces costs extra, so '八' and '九'
  // join '十。'.
  it.each([
    ['一二三，四五', 3, ['一二', '三，', '四五']],
    ['点Latte吧', 3, ['点', 'Latte', '吧']],
    ['a b', 10, ['a b']],
    ['一\n二三四', 2, ['一', '二三', '四']],
    ['👩‍🍳👩‍🍳', 3, ['👩‍🍳👩‍🍳']],
    ['ABCDEFGH', 2, ['ABCD', 'EFGH']],
    ['头一口不算数，那是给灰喝的。', 13, ['头一口不算数，', '那是给灰喝的。']],
    ['好，这一句长得放不下一行', 7, ['好，这一句长得', '放不下一行']],
    ['一二三四五六七八九十。', 10, ['一二三四五六七', '八九十。']],
    ['✓奶茶、✓红葡萄汁、✓浓香白酒', 12, ['✓奶茶、✓红葡萄汁、', '✓浓香白酒']],
    ['木炭 + 武夷岩茶叶 + 紫砂壶', 10, ['木炭 + 武夷岩茶叶 +', '紫砂壶']],
    ['派对总评分 +6（更容易得高分）', 10, ['派对总评分 +6', '（更容易得高分）']],
    ['今天调出了【功夫滇红】啦', 9, ['今天调出了', '【功夫滇红】啦']],
  ])('breaks %j at %i full characters', (text, characters, lines) => {
    // With type size 1 the width counts full characters, and a Latin letter takes half of one.
    const style = { font: null, fontSize: 1, bold: false, letterSpacing: 0 };
    const measurer = new PlainTextMeasurer();
    expect(breakLines(text, characters, (line) => measurer.width(line, style))).toEqual(lines);
  });

  it('is measured again when the typefaces arrive, in pools too', () => {
    const shown = game.scene.addChild(new GameNode('shown', { anchorX: 0 })).addComponent(Label, { string: '茶茶' });
    const rich = game.scene.addChild(new GameNode('rich')).addComponent(RichText, { string: '茶<b>茶</b>' });
    const pooled = label({ string: '茶', fontSize: 40 });
    // At the default size of 40, two characters take 80.
    expect([shown.node.width, rich.node.width, pooled.node.width]).toEqual([80, 80, 40]);
    installHost({ textMeasurer: { width: (text) => text.length * 10 } });
    engine.refreshTexts();
    // The pooled label enters the scene only after the refresh; `onEnable` compares typeface
    // versions and can catch up then.
    game.scene.addChild(pooled.node);
    expect([shown.node.width, rich.node.width, pooled.node.width]).toEqual([20, 20, 10]);
  });

  it('shows the parts of a rich text as pieces with places of their own', () => {
    const node = game.scene.addChild(new GameNode('goal'));
    const string = '牛奶：<color=#23955B>牛奶</color>、a&lt;b';
    node.addComponent(RichText, { string, fontSize: 30 });
    const pieces = node.children.map((piece) => piece.getComponent(Label)!);
    // The '&lt;' does not split a run, since the text around it has the same look.
    expect(pieces.map((piece) => piece.string)).toEqual(['牛奶：', '牛奶', '、a<b']);
    expect(pieces[1]!.node.color).toBe('#23955B');
    const [first, green] = pieces.map((piece) => piece.node.worldBox());
    expect(green!.x).toBeCloseTo(first!.x + first!.width);
    expect(game.textOf(node)).toBe('牛奶：牛奶、a<b');
  });

  it('wraps a rich text and keeps typed marks as they are', () => {
    const node = game.scene.addChild(new GameNode('hint'));
    const name = '<b>&特调';
    // The text is 7 full characters wide, 140 at size 20, so it needs two lines of 25 within 100.
    node.addComponent(RichText, { string: `调出<b>${escapeRichText(name)}</b>吧`, fontSize: 20, maxWidth: 100 });
    expect(node.getComponent(RichText)!.plainText).toBe(`调出${name}吧`);
    // Pieces of one row share their y, so the distinct values count the rows.
    const rows = new Set(node.children.map((piece) => piece.y));
    expect([rows.size, node.width, node.height]).toEqual([2, 100, 50]);
  });
});
