import type { GameNode, NodeOptions } from '@engine';
import { bundlePicture, drawings, emptyPicture } from '@loader/kit';
import { CatFigure } from '../../../Script/prefab/battle/cat/CatFigure';

export function catFigure(
  parent: GameNode,
  { size, ...place }: NodeOptions & { name: string; size: number },
): CatFigure {
  const square = { width: size, height: size };
  const body = emptyPicture(parent, { ...place, ...square });
  // Her layers fit only where each fills the same box.
  body.fit = 'stretch';
  const layer = (name: string, look: NodeOptions) =>
    bundlePicture(body.node, { name, ...drawings.bar(name), ...square, ...look }).node;
  return body.node.addComponent(CatFigure, {
    body,
    faces: { happy: layer('cat_face_happy', { opacity: 0 }), sleepy: layer('cat_face_sleepy', { opacity: 0 }) },
    scrap: layer('cat_clue', { active: false }),
  });
}
