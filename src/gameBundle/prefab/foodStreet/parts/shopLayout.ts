export const CONTENT_WIDTH = 912;

/** Below the panel's top. The room stays where it is on all tabs. */
export const ROOM_MIDDLE = 312;
