import { Component, engine, GameNode, host, Scene, Sprite, SpriteFrame, tween } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, describe, expect, it } from 'vitest';

describe('the running engine', () => {
  let game: HeadlessGame;
  afterEach(() => game.dispose());

  it('leaves nothing that acts after a restart', async () => {
    game = startHeadless();
    const acts: string[] = [];
    class Old extends Component {
      override onLoad(): void {
        this.schedule(() => void acts.push('component timer'), 0.1);
        engine.onShow(() => acts.push('app event'), this);
      }
      override update(): void {
        acts.push('update');
      }
      override onDestroy(): void {
        acts.push('destroyed');
      }
    }
    const node = game.scene.addChild(new GameNode('old'));
    node.addComponent(Old);
    const record = { value: 0 };
    tween(node).to(1, { x: 100 }).start();
    tween(record).to(1, { value: 100 }).start();
    engine.timers.setInterval(() => void acts.push('timer'), 100);
    host.audio.play('bgm', 'music/bar', { loop: true, volumeScale: 1 });
    engine.registerScene('resources', 'start', () => new Scene('start'));

    engine.restart();
    await game.run(1);
    game.hide();
    game.show();
    expect(acts).toEqual(['destroyed']);
    expect([game.scene.name, node.isValid, record.value]).toEqual(['start', false, 0]);
    expect(game.audio.playing).toEqual([]);
    expect(game.counts()).toMatchObject({ nodes: 1, listeners: 0, timers: 0, tweens: 0 });
  });

  it.each([
    [{ width: 720, height: 1600 }, { width: 1080, height: 2400 }, 0],
    [{ width: 1080, height: 1920 }, { width: 1080, height: 1920 }, 0],
    [{ width: 1536, height: 2048 }, { width: 1080, height: 1920 }, 192],
    [{ width: 360, height: 2000 }, { width: 1080, height: 3000 }, 0],
  ])('shows of a frame %j the area %j', (frame, visible, bar) => {
    game = startHeadless({ frame });
    expect(engine.view.visibleSize()).toEqual(visible);
    expect(engine.view.viewport().x).toBeCloseTo(bar);
    expect([game.scene.width, game.scene.height]).toEqual([visible.width, visible.height]);
  });

  it('counts the safe area in design units from below', () => {
    const frame = {
      size: () => ({ width: 540, height: 1200 }),
      safeArea: () => ({ x: 0, y: 20, width: 540, height: 1130 }),
    };
    game = startHeadless({ host: { frame } });
    expect(engine.view.safeArea()).toEqual({ x: 0, y: 40, width: 1080, height: 2260 });
  });

  it('tells each hiding and showing once, whatever the host repeats', () => {
    game = startHeadless();
    const heard: string[] = [];
    const owner = {};
    engine.onHide(() => heard.push('hide'), owner);
    engine.onShow(() => heard.push('show'), owner);
    engine.appHidden();
    engine.appHidden();
    expect(() => game.step()).toThrow('hidden');
    engine.appShown();
    engine.appShown();
    engine.offAppEvents(owner);
    game.hide();
    expect(heard).toEqual(['hide', 'show']);
  });

  it('is as it was after many openings and closings of a dialog', () => {
    game = startHeadless();
    class Dialog extends Component {
      override onLoad(): void {
        this.schedule(() => {}, 1);
        this.node.on('touchend', this.destroy, this);
        engine.onHide(() => {}, this);
        tween(this.node).by(1, { angle: 5 }).repeatForever().start();
        const icon = this.node.addChild(new GameNode('icon')).addComponent(Sprite);
        const frame = new SpriteFrame('icon', { size: [8, 8] }).addRef();
        icon.spriteFrame = frame;
        icon.onDestroy = () => void frame.decRef();
      }
    }
    const before = game.counts();
    for (let i = 0; i < 200; i++) {
      const node = game.scene.addChild(new GameNode('dialog'));
      node.addComponent(Dialog);
      game.step();
      if (i === 0) expect(game.counts()).toEqual({ nodes: 3, listeners: 2, timers: 1, tweens: 1, assetRefs: 1 });
      node.destroy();
    }
    game.step();
    expect(game.counts()).toEqual(before);
  });

  it('replaces the running scene within the call', () => {
    game = startHeadless();
    const old = game.scene.addChild(new GameNode('old'));
    const next = new Scene('main');
    engine.runScene(next);
    expect([old.isValid, next.scene, game.scene]).toEqual([false, next, next]);
  });
});
