import { Component, engine, GameNode } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';

class Owner extends Component {}

describe('timers', () => {
  let game: HeadlessGame;
  let owner: Owner;
  let calls: string[];
  const call = (name: string) => () => void calls.push(name);

  beforeEach(() => {
    game = startHeadless();
    calls = [];
    owner = game.scene.addChild(new GameNode('parent')).addChild(new GameNode('child')).addComponent(Owner);
  });
  afterEach(() => game.dispose());

  it('runs a delay of 0 in the next frame, in the order of setting', () => {
    owner.scheduleOnce(() => {
      calls.push('first');
      owner.scheduleOnce(call('third'));
    });
    owner.scheduleOnce(call('second'));
    expect(calls).toEqual([]);
    game.step();
    expect(calls).toEqual(['first', 'second']);
    game.step();
    expect(calls).toEqual(['first', 'second', 'third']);
  });

  it('waits for the next frame also when an update sets it', () => {
    class Setter extends Component {
      private done = false;
      override update(): void {
        if (!this.done) this.scheduleOnce(call('timer'));
        this.done = true;
      }
    }
    game.scene.addComponent(Setter);
    game.step();
    expect(calls).toEqual([]);
    game.step();
    expect(calls).toEqual(['timer']);
  });

  it('stands still while the node is inactive and then goes on', () => {
    owner.schedule(call('second'), 1);
    game.step(0.4);
    const parent = game.find('parent');
    parent.active = false;
    owner.scheduleOnce(call('pending'));
    for (let i = 0; i < 5; i++) game.step(1);
    expect(calls).toEqual([]);
    parent.active = true;
    game.step(0.1);
    expect(calls).toEqual(['pending']);
    game.step(0.49);
    expect(calls).toEqual(['pending']);
    game.step(0.01);
    expect(calls).toEqual(['pending', 'second']);
  });

  it('calls a late repeating timer once and drops the rest', () => {
    owner.schedule(call('tick'), 0.5);
    game.step(1.6);
    expect(calls).toHaveLength(1);
    game.step(0.4);
    expect(calls).toHaveLength(2);
  });

  it('restarts a handler that is already set, and can be cancelled from inside', () => {
    const once = call('once');
    owner.scheduleOnce(once, 1);
    game.step(0.9);
    owner.scheduleOnce(once, 1);
    game.step(0.9);
    expect(calls).toEqual([]);
    const twice = () => {
      calls.push('tick');
      if (calls.length === 2) owner.unschedule(twice);
    };
    owner.unschedule(once);
    owner.schedule(twice);
    for (let i = 0; i < 5; i++) game.step();
    expect(calls).toEqual(['tick', 'tick']);
  });

  it('counts repeats after the first call, and takes a delay of its own', () => {
    owner.schedule(call('tick'), 0.5, 2, 0.1);
    game.step(0.1);
    expect(calls).toHaveLength(1);
    for (let i = 0; i < 10; i++) game.step(0.5);
    expect(calls).toHaveLength(3);
  });

  it('dies with its component, while timers outside components go on', async () => {
    owner.scheduleOnce(call('dead'), 0.1);
    const id = engine.timers.setTimeout(call('cleared'), 100);
    engine.timers.setInterval(call('ping'), 200);
    engine.timers.clearTimeout(id);
    let waited = false;
    void engine.timers.wait(300).then(() => {
      waited = true;
    });
    owner.node.destroy();
    await game.run(0.4);
    expect([calls, waited]).toEqual([['ping', 'ping'], true]);
  });
});
