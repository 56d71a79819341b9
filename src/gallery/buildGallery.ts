import type { GameNode } from '@engine';
import { showButtons, showControls, showIcons } from './controls';
import { showDialogs } from './dialogs';
import { GalleryPage } from './GalleryPage';
import { showPeople } from './people';
import { showSaves } from './saves';
import { showCards, showGrounds, showRows } from './surfaces';

/** Every piece of the interface kit in every state. */
export function buildGallery(): GameNode {
  const page = new GalleryPage();
  showButtons(page);
  showControls(page);
  showCards(page);
  showRows(page);
  showPeople(page);
  showDialogs(page);
  showSaves(page);
  showGrounds(page);
  showIcons(page);
  return page.root;
}
