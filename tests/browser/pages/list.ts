import { GameNode, Mask, Scene, ScrollView } from '@engine';

/** A list of ten rows, four of them in view. */
export function list(): Scene {
  const scene = new Scene('list');
  const node = scene.addChild(new GameNode('list', { width: 800, height: 800 }));
  node.addComponent(Mask);
  const content = node.addChild(new GameNode('content', { width: 800, height: 2000, anchorY: 1, y: 400 }));
  for (let i = 0; i < 10; i++) {
    content.addChild(new GameNode(`row${i}`, { width: 780, height: 180, y: -100 - i * 200 }));
  }
  node.addComponent(ScrollView, { content });
  return scene;
}
