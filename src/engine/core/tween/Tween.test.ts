import { Component, GameNode, Sprite, stopTweensByTag, stopTweensOf, tween } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';

describe('tweens', () => {
  let game: HeadlessGame;
  let node: GameNode;
  beforeEach(() => {
    game = startHeadless();
    node = game.scene.addChild(new GameNode('card'));
  });
  afterEach(() => game.dispose());

  it('has moved everything before update and late update look', () => {
    const seen: number[] = [];
    class Follower extends Component {
      override update(): void {
        seen.push(this.node.x);
      }
      override lateUpdate(): void {
        seen.push(this.node.x);
      }
    }
    node.addComponent(Follower);
    tween(node).to(1, { x: 100 }).start();
    game.step(0.5);
    expect(seen).toEqual([50, 50]);
  });

  it('adds relative moves up', () => {
    tween(node)
      .by(1, { position: { x: 100, y: 0 } })
      .start();
    tween(node).jump(1, { x: 0, y: 0 }, 80).start();
    game.step(0.5);
    expect(node.position).toEqual({ x: 50, y: 80 });
    game.step(0.5);
    expect(node.x).toBeCloseTo(100);
    expect(node.y).toBeCloseTo(0);
  });

  it('hands the time left over to the next step, and calls the end once', () => {
    let ends = 0;
    const places: number[] = [];
    tween(node)
      .to(0.3, { x: 30 })
      .to(0.2, { x: 50 })
      .call(() => {
        ends++;
      })
      .start();
    for (let i = 0; i < 4; i++) {
      game.step(0.2);
      places.push(Math.round(node.x));
    }
    expect([places, ends]).toEqual([[20, 40, 50, 50], 1]);
  });

  it.each<[string, (card: GameNode) => void]>([
    ['by its node', (card) => stopTweensOf(card)],
    ['by its tag', () => stopTweensByTag('slide')],
    ['with its node', (card) => card.destroy()],
  ])('stops %s, leaves the value and never calls the end', async (_, stop) => {
    let ended = false;
    const running = tween(node)
      .to(1, { x: 100 })
      .call(() => {
        ended = true;
      })
      .tag('slide')
      .start();
    const finished = running.finished();
    game.step(0.4);
    stop(node);
    game.step(1);
    await finished;
    expect([node.x, ended, game.counts().tweens]).toEqual([40, false, 0]);
  });

  it('stands still on an inactive node, but not on a plain record', () => {
    const record = { baseY: 0 };
    tween(node).to(1, { x: 100 }).start();
    tween(record).to(1, { baseY: 10 }).start();
    node.active = false;
    game.step(0.5);
    expect([node.x, record.baseY]).toEqual([0, 5]);
    node.active = true;
    game.step(0.5);
    expect(node.x).toBe(50);
  });

  it('runs groups side by side, across targets, and goes on when one of them dies', () => {
    const other = game.scene.addChild(new GameNode('other'));
    let ends = 0;
    tween(node)
      .parallel(tween(node).to(0.5, { opacity: 0 }), tween(other).to(1, { x: 10 }))
      .call(() => {
        ends++;
      })
      .start();
    game.step(0.5);
    expect([node.opacity, other.x, ends]).toEqual([0, 5, 0]);
    other.destroy();
    game.step(0.1);
    expect(ends).toBe(1);
  });

  it('repeats, sets steps of no length, and can begin again from its own call', () => {
    const spots: number[] = [];
    const blink = tween(node)
      .to(0, { x: 7 })
      .call(() => spots.push(node.x))
      .by(0.1, { x: 1 })
      .repeat(2)
      .call(() => {
        if (spots.length < 4) blink.start();
      })
      .start();
    for (let i = 0; i < 8; i++) game.step(0.1);
    expect(spots).toEqual([7, 7, 7, 7]);
    expect(blink.running).toBe(false);
    tween(node)
      .call(() => {})
      .repeatForever()
      .start();
    game.step();
  });

  it('goes on after hours where it would be by then, without playing every round of them', () => {
    let rounds = 0;
    tween(node)
      .to(0.3, { x: 30 })
      .parallel(tween(node).to(0.2, { x: 0 }), tween(node).delay(0.1))
      .call(() => {
        rounds++;
      })
      .repeatForever()
      .start();
    game.step(0.1);
    game.step(5);
    expect([Math.round(node.x), rounds]).toEqual([10, 10]);
    game.step(8 * 3600 + 0.1);
    expect(node.x).toBeCloseTo(20, 3);
    expect(rounds).toBeLessThan(20);
    game.step(0.3);
    expect(node.x).toBeCloseTo(0, 3);
  });

  it('mixes colours and reaches properties of components', () => {
    node.color = '#000000';
    tween(node).to(1, { color: '#FF8000' }).start();
    const ring = node.addComponent(Sprite);
    const values: number[] = [];
    tween(ring)
      .delay(0)
      .to(1, {}, { easing: 'quadIn', onUpdate: (ratio) => values.push(ratio) })
      .start();
    game.step(0.5);
    expect([node.color, values]).toEqual(['#804000', [0.25]]);
  });
});
