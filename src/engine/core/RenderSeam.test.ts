import { DrawFlag, GameNode, Label, type Renderer } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import { afterEach, beforeEach, describe, expect, it } from 'vitest';

/** Notes what a renderer is told in each frame: names of nodes with their flags. */
class Notes implements Renderer {
  frame: Record<string, number> = {};
  released: string[] = [];

  draw(_: unknown, changed: readonly GameNode[]): void {
    this.frame = Object.fromEntries(changed.map((node) => [node.name, node.drawFlags]));
    for (const node of changed) node.drawn = this;
  }

  release(node: GameNode): void {
    this.released.push(node.name);
  }
}

describe('what the renderer learns', () => {
  let game: HeadlessGame;
  let notes: Notes;
  let card: GameNode;
  const changes = () => {
    game.step();
    return notes.frame;
  };

  beforeEach(() => {
    notes = new Notes();
    game = startHeadless({ host: { renderer: notes } });
    card = game.scene.addChild(new GameNode('card'));
    game.step();
  });
  afterEach(() => game.dispose());

  it('is told of new and changed nodes once', () => {
    expect(notes.frame.card).toBe(DrawFlag.All);
    card.x = 5;
    card.x = 6;
    card.opacity = 10;
    expect(changes()).toEqual({ card: DrawFlag.Transform | DrawFlag.Tint });
    expect(changes()).toEqual({});
  });

  it('hears of changes below a hidden node when it shows up', () => {
    const icon = card.addChild(new GameNode('icon'));
    game.step();
    card.active = false;
    icon.y = 3;
    expect(changes()).toEqual({ card: DrawFlag.Visible });
    icon.y = 4;
    expect(changes()).toEqual({});
    card.active = true;
    expect(changes()).toEqual({ card: DrawFlag.Visible, icon: DrawFlag.Transform });
  });

  it('waits with what is calm for every second frame, unless something else has changed', () => {
    const lamp = game.scene.addChild(new GameNode('lamp'));
    const street = game.scene.addChild(new GameNode('street', { calm: true }));
    const walker = street.addChild(new GameNode('walker'));
    const rain = street.addChild(new GameNode('rain', { calm: false }));
    game.step();
    const framesWith = (...moving: GameNode[]) => {
      let drawn = 0;
      for (let frame = 0; frame < 60; frame++) {
        for (const node of moving) node.x++;
        notes.frame = {};
        if ('walker' in changes()) drawn++;
      }
      return drawn;
    };
    expect([framesWith(walker), framesWith(walker, lamp), framesWith(walker, rain)]).toEqual([30, 60, 60]);
    // The last change is not forgotten.
    walker.x = 0;
    notes.frame = {};
    expect({ ...changes(), ...changes() }).toEqual({ walker: DrawFlag.Transform });
  });

  it('gets a text with its new size in the same frame', () => {
    const label = card.addComponent(Label);
    game.step();
    label.string = '茶';
    expect(changes()).toEqual({ card: DrawFlag.Content | DrawFlag.Size });
  });

  it('learns of order and of leaving from the parent, and releases only the dead', () => {
    const other = game.scene.addChild(new GameNode('other'), 1);
    game.step();
    card.zIndex = 2;
    expect(changes()).toEqual({ scene: DrawFlag.Children });
    card.removeFromParent();
    expect(changes()).toEqual({ scene: DrawFlag.Children });
    game.scene.addChild(card);
    expect(changes()).toEqual({ scene: DrawFlag.Children });
    expect(notes.released).toEqual([]);
    other.destroy();
    expect(notes.released).toEqual(['other']);
  });
});
