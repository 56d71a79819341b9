import { Scene } from '@engine';
import { loadingBackdrop } from '@loader/boot/loadingBackdrop';
import { box, palette, screenSized, title } from '@loader/kit';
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
  const layer = (name: string, zIndex: number) => screenSized(box(scene, { name, zIndex }));
  const backdrop = layer('backdrop', 0);
  loadingBackdrop(backdrop);
  const dialogLayer = layer('dialogLayer', DIALOG_Z);
  const comLayer = layer('comLayer', COM_Z);
  const playerDataSync = scene.addComponent(PlayerDataSync);
  scene.addComponent(MainScene, { label, backdrop, dialogLayer, comLayer, playerDataSync });
  return scene;
}
