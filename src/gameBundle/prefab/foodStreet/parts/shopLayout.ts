/** The panel of a shop, which its three tabs share. */
export const SHOP_PANEL = { width: 1000, height: 1640 };
export const CONTENT_WIDTH = 912;

/** The place of something whose middle lies this far below the panel's top. */
export const fromTop = (distance: number) => SHOP_PANEL.height / 2 - distance;

/** The room stays where it is on all tabs. */
export const ROOM_Y = fromTop(312);
