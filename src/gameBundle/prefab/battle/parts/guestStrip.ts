import type { GameNode } from '@engine';
import { BaseButton } from '@loader/component/BaseButton';
import { bust, nameLabel, note, picture, pictureButton, scrollStrip, selectionRing, TapOnly, tile } from '@loader/kit';
import type { RegularGuestSpec } from '@loader/service/guest/RegularGuestSpec';
import { REGULAR_GUEST_SPECS } from '@loader/service/guest/stories/guests';
import { GuestStrip, type GuestTab } from '../../../Script/prefab/battle/guest/GuestStrip';

const STRIP = { width: 774, height: 164 };
const TAB = { width: 132, height: 140 };
const TAB_PITCH = 144;
const FIRST_TAB_X = 74;
const ARROW_X = 414;

export function guestStrip(parent: GameNode, y: number): GuestStrip {
  const scroll = scrollStrip(parent, { name: 'guestStripScroll', y, ...STRIP });
  const { node, content } = scroll;
  content.width = 2 * FIRST_TAB_X + TAB_PITCH * (REGULAR_GUEST_SPECS.length - 1);
  const arrow = { y, size: 44, width: 64, height: TAB.height };
  return node.addComponent(GuestStrip, {
    scroll,
    tabs: REGULAR_GUEST_SPECS.map((guest, index) => guestTab(content, guest, FIRST_TAB_X + TAB_PITCH * index)),
    leftArrow: pictureButton(parent, 'icon-arrow', { name: 'guestStripLeftArrow', x: -ARROW_X, angle: 180, ...arrow }),
    rightArrow: pictureButton(parent, 'icon-arrow', { name: 'guestStripRightArrow', x: ARROW_X, ...arrow }),
  });
}

function guestTab(strip: GameNode, guest: RegularGuestSpec, x: number): GuestTab {
  const background = tile(strip, { name: `GuestTab_${guest.id}`, x, y: -4, ...TAB });
  const { node } = background;
  const ring = selectionRing(node).node;
  bust(node, { name: 'Avatar', person: guest.spriteFrameName, x: -4, y: 16, width: 116, height: 84 });
  nameLabel(node, { name: 'Name', text: guest.name, y: -46, size: 30 });
  const plate = picture(node, 'badge-count', { name: 'BadgePlate', y: 65, height: 38 }).node;
  const badge = note(plate, { name: 'Badge', size: 30 });
  const button = node.addComponent(BaseButton);
  node.addComponent(TapOnly);
  return { guest, background, ring, badge, button };
}
