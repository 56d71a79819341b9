import type { IconElement } from './essence.ts';

/** Parts of a good's name that a drink's name leaves out: 香草荚 goes into 香草拿铁. */
const PACKAGING = /^干|(?<=..)(?:糖浆|[粉荚叶壶机奶])$/;
/** Other words by which the names of drinks call a good. */
const OTHER_WORDS: Readonly<Record<string, RegExp>> = {
  sugar: /加糖|^甜[牛豆]/,
  honey: /蜜(?![豆桃瓜])/,
  cocoa_powder: /巧克力|摩卡/,
  dark_plum: /酸梅/,
  taro: /芋/,
  jasmine_flower: /茉莉/,
  sea_salt: /咸/,
  yuzu_pepper: /辣/,
  macadamia: /夏果/,
  coffee_cherry: /咖啡果/,
  cascara_base: /咖啡果/,
  silk_strainer: /丝袜/,
  sorghum: /白酒/,
};

/** Whether a drink's name speaks of a good. */
export function isNamedIn(name: string, good: IconElement): boolean {
  if (OTHER_WORDS[good.id]?.test(name)) return true;
  // Sugar alone is not meant where a name speaks of 红糖 or 焦糖.
  return good.id !== 'sugar' && name.includes(good.name.replace(PACKAGING, ''));
}

const ICE_WORDS = /冰(?![糖室]|淇淋)|冻(?!牛奶)|生椰|莫吉托|高球/;
const ICY = /^(ice(_water|_blend|_carving|_mallet)?|crush_ice|frost_spring|shake)$/;

/** Ice is a promise of the name or the recipe; a plain juice or soda has none, so that its iced sister can show it. */
export const promisesIce = ({ name, inputs }: IconElement): boolean =>
  ICE_WORDS.test(name) || inputs.some((id) => ICY.test(id));
