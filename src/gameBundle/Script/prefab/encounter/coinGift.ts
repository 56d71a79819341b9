import { drawings, type PicturePlace } from '@loader/kit';

const COIN_GIFTS = [
  { title: '金币', picture: 'gift_coins' },
  { title: '钱袋', picture: 'gift_money_bag' },
  { title: '红包', picture: 'gift_red_envelope' },
] as const;

/** Late in the game all cards of an encounter and all slots of the wheel pay coins; neighbours hand them over differently. */
export function coinGift(place: number): { title: string; picture: PicturePlace } {
  const { title, picture } = COIN_GIFTS[place % COIN_GIFTS.length]!;
  return { title, picture: drawings.encounterIcon(picture) };
}
