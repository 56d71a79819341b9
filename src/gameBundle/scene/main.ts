/*
 * Builds the main scene with its loading label, backdrop, dialog layer and top layer, then hands
 * them to MainScene. The stacking follows SCENE_LAYERS and not the order in which the nodes are
 * made.
 */
import { Scene } from '@engine';
import { loadingBackdrop } from '@loader/boot/loadingBackdrop';
import { SCENE_LAYERS } from '@loader/common/layers';
import { box, palette, screenSized, title } from '@loader/kit';
import { MainScene } from '../Script/scene/MainScene';
import { PlayerDataSync } from '../Script/scene/PlayerDataSync';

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
    zIndex: SCENE_LAYERS.loadingLabel,
  });
  // Each layer fills the screen and needs its own zIndex from SCENE_LAYERS.
  const layer = (name: string, zIndex: number) => screenSized(box(scene, { name, zIndex }));
  const backdrop = layer('backdrop', SCENE_LAYERS.backdrop);
  loadingBackdrop(backdrop);
  const dialogLayer = layer('dialogLayer', SCENE_LAYERS.dialogs);
  const comLayer = layer('comLayer', SCENE_LAYERS.top);
  // Added before MainScene, which takes it as one of its parts.
  const playerDataSync = scene.addComponent(PlayerDataSync);
  scene.addComponent(MainScene, { label, backdrop, dialogLayer, comLayer, playerDataSync });
  return scene;
}
