import { Scene } from '@engine';
import { loadKitPictures } from '@loader/kit';
import { startEngine } from '../engine/host/startEngine';
import { registerBundles } from '../registerBundles';
import { buildGallery } from './buildGallery';

registerBundles();

await startEngine(document.getElementById('game')!, {
  scene: async () => {
    await loadKitPictures();
    const scene = new Scene('gallery');
    scene.addChild(buildGallery());
    return scene;
  },
});
