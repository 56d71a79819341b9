import { type GameNode, Scene, Widget } from '@engine';
import { loadingBackdrop } from '@loader/boot/loadingBackdrop';
import { box, palette, title } from '@loader/kit';
import { MainScene } from '../Script/scene/MainScene';
import { PlayerDataSync } from '../Script/scene/PlayerDataSync';

const DIALOG_Z = 100;
const COM_Z = 1000;
/** Above the board: a start that fails has to be read. */
const LABEL_Z = 200;

/** The game itself. */
export default function buildMainScene(): Scene {
  const scene = new Scene('main');
  const label = title(scene, {
    name: 'label',
    text: '主界面加载中',
    width: 960,
    size: 36,
    outline: palette.white,
    outlineWidth: 8,
    zIndex: LABEL_Z,
  });
  const backdrop = layer(scene, 'backdrop', 0);
  loadingBackdrop(backdrop);
  const dialogLayer = layer(scene, 'dialogLayer', DIALOG_Z);
  const comLayer = layer(scene, 'comLayer', COM_Z);
  const playerDataSync = scene.addComponent(PlayerDataSync);
  scene.addComponent(MainScene, { label, backdrop, dialogLayer, comLayer, playerDataSync });
  return scene;
}

function layer(scene: Scene, name: string, zIndex: number): GameNode {
  const node = box(scene, { name, zIndex });
  node.addComponent(Widget, { fullScreen: true });
  return node;
}
