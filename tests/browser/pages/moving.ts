import {
  engine,
  GameNode,
  Graphics,
  Label,
  Mask,
  type GameNode as Node,
  Scene,
  Sprite,
  textureFromPixels,
} from '@engine';

const COLORS = ['#FD6897', '#23955B', '#7CC9F0', '#FFD868', '#4D2D64'];

/** Translucent things that move, turn, fade, change and trade places at random. `shake` makes one round of changes. */
export function moving(): Scene {
  const scene = new Scene('moving');
  const pick = (count: number) => Math.floor(engine.random.next() * count);
  const place = (node: Node) => node.setPosition(pick(1000) - 500, pick(1800) - 900);
  const ground = scene.addChild(new GameNode('ground')).addComponent(Graphics, { fillColor: '#FFF3E4' });
  ground.rect(-540, -960, 1080, 1920).fill();
  const wall = scene.addChild(new GameNode('wall', { zIndex: 1 }));
  const window = wall.addChild(new GameNode('window', { width: 700, height: 900 }));
  const pane = window.addChild(new GameNode('pane', { width: 600, height: 700, zIndex: 1 }));
  for (const node of [window, pane]) node.addComponent(Mask);
  // Most things lie outside the masks, so that these are often at rest while something else changes.
  const parents = [scene, scene, scene, scene, window, pane];
  const anyParent = () => parents[pick(parents.length)]!;
  const makePicture = () => textureFromPixels(2, 1, new Uint8Array([255, 0, 0, 255, 0, 0, 255, 255]));
  // More than a draw call can use, and mostly nothing else: so calls end in the middle of a node, too.
  const pictures = Array.from({ length: 12 }, makePicture);

  const make = (): Node => {
    const node = new GameNode('thing', { opacity: 100 + pick(156), width: 120, height: 80, calm: pick(2) > 0 });
    const kind = pick(12);
    if (kind < 9) node.addComponent(Sprite, { spriteFrame: pictures[pick(pictures.length)]! });
    if (kind === 8 || kind === 9)
      node.addComponent(Label, { string: `奶茶${pick(100)}`, fontSize: 60, outlineWidth: 4 });
    if (kind > 9)
      node
        .addComponent(Graphics, { fillColor: COLORS[pick(5)]! })
        .circle(0, 0, 20 + pick(60))
        .fill();
    return place(node);
  };
  for (let count = 0; count < 80; count++) anyParent().addChild(make());

  const changes: ((node: Node) => void)[] = [
    (node) => place(node),
    (node) => node.setPosition(node.x + 3.4, node.y - 1.7),
    (node) => node.setPosition(node.x + 0.3, node.y),
    (node) => {
      node.angle += 20;
    },
    (node) => {
      node.opacity = 60 + pick(196);
    },
    (node) => {
      node.color = COLORS[pick(5)]!;
    },
    (node) => {
      node.active = !node.active;
    },
    (node) => node.setAsLastSibling(),
    (node) => {
      node.zIndex = pick(3);
    },
    (node) => node.destroy(),
    (node) => node.parent!.addChild(make()),
    (node) => {
      node.parent = anyParent();
    },
    () => window.setContentSize(500 + pick(300), 700 + pick(400)),
    () => [wall, window][pick(2)]!.setPosition(pick(100), pick(100)),
    () => {
      wall.opacity = 150 + pick(106);
    },
    () => {
      wall.zIndex = wall.zIndex > 0 ? 0 : 3;
    },
    // Turned half round, the masks lie where they lay.
    () => {
      window.angle += 180;
    },
    () => wall.setPosition(wall.x + 0.5, wall.y),
    () => {
      if (pick(8) > 0) return;
      pictures.shift()!.destroy();
      pictures.push(makePicture());
      place(scene.addChild(make()));
    },
  ];
  scene.__shake = () => {
    for (let count = 1 + pick(3); count > 0; count--) {
      const things = [...scene.children, ...window.children, ...pane.children].filter((node) => node.name === 'thing');
      changes[pick(changes.length)]!(things[pick(things.length)]!);
    }
  };
  return scene;
}
