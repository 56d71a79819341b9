import { bust, figure, setStamps, sideBubble, snapshot, stampRow } from '@loader/kit';
import type { GalleryPage } from './GalleryPage';

export function showPeople(page: GalleryPage): void {
  const section = page.section('People', 420);
  snapshot(section, { name: 'snapshot', person: 'people5', x: 110, y: -100, height: 150 });
  bust(section, { name: 'bust', person: 'people13', x: 110, y: -260, height: 100 });
  figure(section, { name: 'figure', person: 'people20', x: 320, y: -160, height: 256 });
  sideBubble(section, { name: 'words', text: '“掌柜的，老样子。”', x: 720, y: -120, width: 520, height: 120 });
  setStamps(stampRow(section, { count: 5, x: 720, y: -240 }), 3);
}
