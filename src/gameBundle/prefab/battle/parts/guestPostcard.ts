import { Prefab } from '@engine';
import { box, bundlePicture, drawings, figure, label, listItem, listRow, nameLabel, snapshot } from '@loader/kit';
import { GuestPostcard } from '../../../Script/prefab/battle/guest/GuestPostcard';

const CARD = { width: 840, height: 236 };
const PORTRAIT_X = -322;
const TEXT = { x: -222, width: 624, align: 'left' } as const;

export const guestPostcard = new Prefab('guestPostcard', () => {
  const { root, content } = listItem('guestPostcard', CARD.width, CARD.height);
  const written = box(content, { name: 'Written' });
  bundlePicture(written, { name: 'Paper', ...drawings.stationery('note_paper'), ...CARD });
  const seal = { x: 336, y: -80, width: 64, height: 64, angle: -12 };
  bundlePicture(written, { name: 'Seal', ...drawings.stationery('stamp_on'), ...seal });
  const waiting = listRow(content, { name: 'Waiting', ...CARD }).node;
  root.addComponent(GuestPostcard, {
    written,
    snapshot: snapshot(written, { name: 'Snapshot', x: PORTRAIT_X, height: 164 }),
    waiting,
    figure: figure(waiting, { name: 'Avatar', x: PORTRAIT_X, height: 176, opacity: 135 }),
    header: nameLabel(content, { name: 'Header', ...TEXT, y: 76, height: 44, size: 32 }),
    body: label(content, { name: 'Body', ...TEXT, y: -28, height: 160, size: 30 }),
  });
  return root;
});
