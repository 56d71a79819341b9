import { belowTopOf } from '@loader/kit';

/** The panel of a shop, which its three tabs share. */
export const SHOP_PANEL = { width: 1000, height: 1640 };
export const CONTENT_WIDTH = 912;

export const fromTop = belowTopOf(SHOP_PANEL.height);

/** The room stays where it is on all tabs. */
export const ROOM_Y = fromTop(312);
