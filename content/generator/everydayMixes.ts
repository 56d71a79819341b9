import { readFileSync } from 'node:fs';
import type { Problem } from './Problem.ts';
import { recipeKey } from './recipeKey.ts';
import type { World } from './World.ts';

/** Lines such as "红枣奶茶 = 奶茶+红枣": a drink that everybody knows, and the mix that anybody tries first. */
export function readEverydayMixes(): string[] {
  const text = readFileSync(new URL('../everyday.txt', import.meta.url), 'utf8');
  return text.split('\n').filter((line) => line !== '' && !line.startsWith('#'));
}

/** Players guess, so what is sold in every street is made in its plainest way; no pattern and no count is worth more. */
export function checkEverydayMixes({ elements }: World, mixes: readonly string[]): Problem[] {
  const idOf = new Map(elements.map(({ id, name }) => [name, id]));
  const made = new Map(elements.map(({ name, inputs }) => [recipeKey(inputs), name]));
  return mixes.flatMap((line) => {
    const [name = '', mix = ''] = line.split(' = ');
    const makes = made.get(recipeKey(mix.split('+').map((part) => idOf.get(part) ?? part)));
    if (makes === name) return [];
    return [
      { rule: 'everyday', origin: 'everyday.txt', message: `${mix} should make ${name}, not ${makes ?? 'nothing'}` },
    ];
  });
}
