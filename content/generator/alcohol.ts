import type { WorldElement } from './World.ts';

/** Domains of drinks with alcohol; guests who may have none go by them. */
export const ALCOHOL_DOMAINS: readonly string[] = ['spirits', 'chinese_liquor', 'sake_soju', 'beer', 'wine'];

/** What a brewer begins with; everything else on the shelf of spirits is a finished one. */
const NOT_YET_ALCOHOL = /(葡萄干?|麦芽|酒花|酵母|曲|菌母)$/;

/** Whether it is a finished spirit, wine, beer or rice wine. */
export function isAlcohol({ name, family, tags }: Pick<WorldElement, 'name' | 'family' | 'tags'>): boolean {
  if (tags) return ALCOHOL_DOMAINS.includes(tags.domain);
  return name.endsWith('酒') || (family === 'spirit' && !NOT_YET_ALCOHOL.test(name));
}
