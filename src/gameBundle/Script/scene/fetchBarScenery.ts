import { engine, type GameNode } from '@engine';
import { drawings } from '@loader/kit';
import resourceManager from '@loader/resource/ResourceManager';

const BOARD_PICTURES = ['kitchen', 'shelf_bottles', 'counter_base', 'awning', 'post', 'drawer_header', 'drawer_footer'];
const SCENERY = [
  ...BOARD_PICTURES.map((name) => `ui/mainUI/board/${name}`),
  'ui/mainUI/naigai_cat',
  drawings.bar('cat_bed').path,
];
/** On a bad line the player gets the bar without them. */
const LONGEST_WAIT_MS = 2000;

/**
 * Settles when the pictures are there without which the bar would be buttons in an empty room; it never fails. The
 * owner keeps them.
 */
export function fetchBarScenery(owner: GameNode): Promise<void> {
  return new Promise((resolve) => {
    const timer = engine.timers.setTimeout(resolve, LONGEST_WAIT_MS);
    // The board asks for each again and says what is missing.
    void Promise.allSettled(SCENERY.map((path) => resourceManager.loadSpriteFrameAsync(path, owner))).then(() => {
      engine.timers.clearTimeout(timer);
      resolve();
    });
  });
}
