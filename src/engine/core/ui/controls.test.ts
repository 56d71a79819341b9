import { EditBox, engine, GameNode, Graphics, installHost, Label, Layout, ProgressBar, Toggle, Widget } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';

describe('controls', () => {
  let game: HeadlessGame;
  const frame = { width: 1080, height: 1920 };
  beforeEach(() => {
    frame.height = 1920;
    game = startHeadless({ frame });
  });
  afterEach(() => game.dispose());

  it('sizes a row of tabs to its visible ones, at once and by itself', () => {
    const tabs = game.scene.addChild(new GameNode('tabs', { height: 80, anchorX: 0 }));
    const layout = tabs.addComponent(Layout, { spacing: 16, resizeToContent: true });
    tabs.addChild(new GameNode('template', { width: 160, active: false }));
    for (let i = 0; i < 6; i++) tabs.addChild(new GameNode(`tab${i}`, { width: 160 }));
    layout.updateNow();
    expect([tabs.width, game.find('tab1').x]).toEqual([1040, 256]);
    game.find('tab0').active = false;
    game.step();
    expect([tabs.width, game.find('tab1').x]).toEqual([864, 80]);
  });

  it('follows texts inside nested rows within one frame', () => {
    const outer = game.scene.addChild(new GameNode('outer', { anchorX: 0 }));
    outer.addComponent(Layout, { resizeToContent: true });
    const inner = outer.addChild(new GameNode('inner'));
    inner.addComponent(Layout, { resizeToContent: true, paddingLeft: 10 });
    const label = inner.addChild(new GameNode('price')).addComponent(Label, { string: '12', fontSize: 20 });
    game.step();
    label.string = '一千二百';
    game.step();
    expect([inner.width, outer.width]).toEqual([90, 90]);
  });

  it('wraps a grid and grows with its rows', () => {
    const grid = game.scene.addChild(new GameNode('grid', { width: 230, anchorX: 0, anchorY: 1 }));
    const layout = grid.addComponent(Layout, { direction: 'grid', spacing: 10, spacingY: 5, resizeToContent: true });
    for (const name of 'abc') grid.addChild(new GameNode(name, { width: 110, height: 40, anchorX: 0, anchorY: 1 }));
    layout.updateNow();
    expect(grid.children.map((child) => child.position)).toEqual([
      { x: 0, y: 0 },
      { x: 120, y: 0 },
      { x: 0, y: -45 },
    ]);
    expect(grid.height).toBe(85);
  });

  it('keeps nodes at the edges when the window changes', () => {
    const corner = game.scene.addChild(new GameNode('corner', { width: 100, height: 50, anchorX: 0 }));
    corner.addComponent(Widget, { left: 20, top: 30 });
    const layer = game.scene.addChild(new GameNode('layer', { x: 40, y: -90, width: 10, height: 10 }));
    const shade = layer.addChild(new GameNode('shade'));
    shade.addComponent(Widget, { fullScreen: true });
    game.step();
    expect(corner.position).toEqual({ x: -520, y: 905 });
    frame.height = 2400;
    game.step();
    expect(corner.position).toEqual({ x: -520, y: 1145 });
    expect(shade.worldBox()).toEqual({ x: -540, y: -1200, width: 1080, height: 2400 });
  });

  it("lifts what stands below the phone's own bar, which browsers may tell late", () => {
    const y = (emptyFoot: number | null) => {
      const node = game.scene.addChild(new GameNode('foot'));
      node.addComponent(Widget, { bottom: 10, emptyFoot });
      return () => node.y;
    };
    const places = [y(null), y(30), y(100)];
    let calls = 0;
    const screen = game.scene.addChild(new GameNode('screen'));
    screen.addComponent(Widget, { fullScreen: true });
    screen.on('screenchanged', () => calls++);
    game.step();
    installHost({ frame: { size: () => frame, safeArea: () => ({ x: 0, y: 93, width: 1080, height: 1827 }) } });
    engine.view.version++;
    game.step();
    game.step();
    expect([places.map((place) => place()), calls]).toEqual([[-950, -887, -950], 1]);
  });

  it('shows progress by width or as a ring', () => {
    const fill = new GameNode('fill', { width: 200, height: 20 });
    const bar = game.scene.addChild(new GameNode('bar')).addComponent(ProgressBar, { fill, progress: 0.25 });
    expect(fill.width).toBe(50);
    bar.progress = 2;
    expect(fill.width).toBe(200);
    const ring = game.scene.addChild(new GameNode('ring')).addComponent(ProgressBar, { mode: 'ring', progress: 0.5 });
    const arcOf = () => ring.getComponent(Graphics)!.commands.find((command) => command.op === 'arc');
    expect(arcOf()).toMatchObject({ start: 90, end: -90 });
    ring.progress = 0;
    expect(arcOf()).toBeUndefined();
  });

  it('reports a toggle by touch only', () => {
    const checkMark = new GameNode('mark');
    const node = game.scene.addChild(new GameNode('toggle', { width: 50, height: 50 }));
    const reports: boolean[] = [];
    const toggle = node.addComponent(Toggle, { checkMark, onToggle: (checked) => void reports.push(checked) });
    expect(checkMark.active).toBe(false);
    toggle.isChecked = true;
    game.tap(node);
    expect([reports, checkMark.active]).toEqual([[false], false]);
  });

  it('reports what the player types, up to the limit, and nothing that code sets', () => {
    const reports: string[] = [];
    const node = game.scene.addChild(new GameNode('account', { width: 400, height: 80 }));
    const box = node.addComponent(EditBox, {
      placeholder: '输入账号',
      maxLength: 3,
      onTextChanged: (text) => void reports.push(`typed ${text}`),
      onEditingEnded: (text) => void reports.push(`ended ${text}`),
    });
    expect(game.textOf(node)).toBe('输入账号');
    box.string = '茶';
    game.type(node, '奶茶👩‍🍳好喝');
    expect(reports).toEqual(['typed 奶茶👩‍🍳', 'ended 奶茶👩‍🍳']);
    expect(game.textOf(node)).toBe('奶茶👩‍🍳');
    box.inputMode = 'password';
    expect(game.textOf(node)).toBe('●●●');
  });
});
