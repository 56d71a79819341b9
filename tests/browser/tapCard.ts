import type { BrowserGame } from './BrowserGame.ts';

const PAUSE = 0.5;

/** A finger's tap on the drawer's card of that name. */
export async function tapCard(game: BrowserGame, elementName: string): Promise<void> {
  const place = await game.page.evaluate((name) => {
    const { engine } = window.__game;
    const cards = engine.scene!.findDescendant('ElementScroll')!.findDescendant('content')!.children;
    const titles = cards.flatMap((row) =>
      row.findDescendant('content')!.children.map((card) => card.getChildByName('TitleLabel')!),
    );
    const title = titles.find(
      (node) => node.activeInHierarchy && node.components.some((part) => 'string' in part && part.string === name),
    );
    return title?.parent?.worldPosition();
  }, elementName);
  if (!place) throw new Error(`No card shows ${elementName}`);
  const { width, height } = game.page.viewportSize()!;
  const scale = width / 1080;
  await game.tapAt({ x: width / 2 + place.x * scale, y: height / 2 - place.y * scale });
  await game.run(PAUSE);
}
