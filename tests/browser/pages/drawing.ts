import { GameNode, Graphics, Label, Mask, Scene, Sprite, SpriteFrame, textureFromPixels } from '@engine';

/** One of each kind of drawing, at places that the test knows. */
export function drawing(): Scene {
  const scene = new Scene('drawing');
  const add = (name: string, x: number, y: number, width: number, height: number) =>
    scene.addChild(new GameNode(name, { x, y, width, height }));

  add('background', 0, 0, 1080, 1920)
    .addComponent(Graphics, { fillColor: '#FFFFFF' })
    .rect(-540, -960, 1080, 1920)
    .fill();

  // Left half red, right half blue; the tint takes the red away, the parent's colour does nothing.
  const tinted = add('tinted', -300, 700, 200, 100);
  tinted.color = '#00FF00';
  const picture = tinted.addChild(new GameNode('picture', { width: 200, height: 100, color: '#0000FF' }));
  picture.addComponent(Sprite, { spriteFrame: pixels(['R', 'B'], 1) });

  // A frame with a rim of 2 px, stretched: the rim stays 2 units wide, the middle fills the rest.
  const sliced = add('sliced', 100, 700, 300, 100);
  sliced.addComponent(Sprite, { type: 'sliced', spriteFrame: framed() });

  // Only the left half of the mask's child is inside the mask.
  const window = add('mask', -300, 400, 200, 200);
  window.addComponent(Mask);
  const hidden = window.addChild(new GameNode('hidden', { x: 100, width: 200, height: 100 }));
  hidden.addComponent(Graphics, { fillColor: '#00AA00' }).rect(-100, -50, 200, 100).fill();

  const grey = add('grey', 100, 400, 100, 100);
  grey.addComponent(Sprite, { spriteFrame: pixels(['R'], 1), grayscale: true });
  const glow = add('glow', 300, 400, 100, 100);
  glow.addComponent(Graphics, { fillColor: '#000080' }).rect(-50, -50, 100, 100).fill();
  glow
    .addChild(new GameNode('light', { width: 100, height: 100, opacity: 128 }))
    .addComponent(Sprite, { spriteFrame: pixels(['R'], 1), blend: 'additive' });

  const ring = add('ring', 0, 100, 0, 0).addComponent(Graphics, { lineWidth: 20, strokeColor: '#FF0000' });
  ring.circle(0, 0, 100).stroke();

  const half = add('half', 300, 100, 100, 100);
  half.opacity = 128;
  half
    .addChild(new GameNode('quarter', { opacity: 128 }))
    .addComponent(Graphics, { fillColor: '#000000' })
    .rect(-50, -50, 100, 100)
    .fill();

  add('text', 0, -300, 0, 0).addComponent(Label, {
    string: '口口口口',
    font: 'title',
    fontSize: 120,
    outlineWidth: 12,
    outlineColor: '#FF0000',
  });
  scene.findDescendant('text')!.color = '#000000';
  return scene;
}

const COLORS: Record<string, number[]> = { R: [255, 0, 0, 255], B: [0, 0, 255, 255], G: [0, 255, 0, 255] };

function pixels(row: string[], height: number): SpriteFrame {
  const line = row.flatMap((name) => COLORS[name]!);
  return textureFromPixels(row.length, height, new Uint8Array(Array.from({ length: height }, () => line).flat()));
}

/** 10 x 10: a red rim of 2 around green. */
function framed(): SpriteFrame {
  const rgba = new Uint8Array(400);
  for (let at = 0; at < 100; at++) {
    const [x, y] = [at % 10, Math.floor(at / 10)];
    const rim = Math.min(x, y, 9 - x, 9 - y) < 2;
    rgba.set(COLORS[rim ? 'R' : 'G']!, at * 4);
  }
  return new SpriteFrame(
    'framed',
    { size: [10, 10], border: [3, 3, 3, 3] },
    { pixels: { width: 10, height: 10, rgba } },
  );
}
