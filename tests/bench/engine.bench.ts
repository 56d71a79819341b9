import { Component, GameNode, Label, Layout, tween } from '@engine';
import { type HeadlessGame, startHeadless } from '@engine/testing';
import type { Benchmark } from './Benchmark.ts';

let game: HeadlessGame;

class Clockwork extends Component {
  ticks = 0;
  override update(): void {
    this.ticks++;
  }
}

/** 1,000 active nodes in 50 groups; every fifth moves. */
const crowdedFrame: Benchmark = {
  name: 'frame with 1,000 nodes and 200 tweens',
  unit: 'ms',
  runs: 1000,
  limit: 2,
  setup() {
    game = startHeadless();
    for (let i = 0; i < 50; i++) {
      const group = game.scene.addChild(new GameNode(`group${i}`, { x: i }));
      for (let j = 0; j < 19; j++) {
        const node = group.addChild(new GameNode(`node${j}`, { width: 40, height: 40 }));
        if (j === 0) node.addComponent(Clockwork);
        if (j % 5 !== 1) continue;
        tween(node).by(1, { x: 30 }, { easing: 'sineInOut' }).by(1, { x: -30 }).repeatForever().start();
      }
    }
    return () => game.dispose();
  },
  run: () => game.step(),
};

const dialogCycle: Benchmark = {
  name: 'dialog of 200 nodes opened and destroyed',
  unit: 'ms',
  setup() {
    game = startHeadless();
    return () => game.dispose();
  },
  run() {
    const dialog = new GameNode('dialog');
    for (let i = 0; i < 50; i++) {
      const row = dialog.addChild(new GameNode('row', { width: 900, height: 90 }));
      row.addComponent(Layout, { spacing: 10 });
      row.addChild(new GameNode('icon', { width: 80, height: 80 }));
      row.addChild(new GameNode('title')).addComponent(Label, { string: `第${i}位客人的订单`, fontSize: 32 });
      row.addChild(new GameNode('count')).addComponent(Label, { string: `${i}/50`, fontSize: 28 });
    }
    game.scene.addChild(dialog);
    game.step();
    dialog.destroy();
  },
};

export default [crowdedFrame, dialogCycle];
