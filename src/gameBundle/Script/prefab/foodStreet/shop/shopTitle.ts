import type { OpenShop } from '@loader/service/street/openShops';

const NUMERALS = '零一二三四五六七八九';

/** "二级奶茶店" */
export function shopTitle({ state, name }: OpenShop): string {
  return `${NUMERALS[state.level] ?? state.level}级${name}`;
}
