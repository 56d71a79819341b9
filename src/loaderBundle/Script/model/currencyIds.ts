/** The ids under which the save and the tables keep what the player owns. */
export const COINS = 'soft_currency';
export const HINT_TICKETS = 'hint_ticket';
export const FAME = 'fame';
