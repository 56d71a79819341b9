import { GameNode, Label, Scene } from '@engine';
import { StartScene } from '../StartScene';

/** The first scene of the game. */
export default function buildStartScene(): Scene {
  const scene = new Scene('start');
  const label = scene
    .addChild(new GameNode('label', { color: '#4D2D64' }))
    .addComponent(Label, { string: '游戏资源加载中...', fontSize: 36 });
  scene.addComponent(StartScene, { label });
  return scene;
}
