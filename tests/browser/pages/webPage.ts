import { BlockInput, GameNode, Graphics, Scene, WebView } from '@engine';

/** A page in the middle of the screen, and one whose address would run code here. */
export function webPage(): Scene {
  const scene = new Scene('webPage');
  scene.addChild(new GameNode('ground')).addComponent(Graphics).rect(-540, -960, 1080, 1920).fill();
  const dialog = scene.addChild(new GameNode('dialog', { width: 1080, height: 1920 }));
  dialog.addComponent(BlockInput);
  const url = new URL('fonts/LICENSE-fredoka.txt', document.baseURI).href;
  dialog.addChild(new GameNode('page', { width: 600, height: 800 })).addComponent(WebView, { url });
  const unsafe = dialog.addChild(new GameNode('unsafe', { width: 100, height: 100, y: 700 }));
  unsafe.addComponent(WebView, { url: 'javascript:alert(1)' });
  return scene;
}
