import type { WorldElement } from './World.ts';

/** Hints that say it better than the patterns do. */
const WRITTEN: Readonly<Record<string, string>> = {
  hot_water: '水放到火上加热，就是热水。',
};

/** One sentence that names every input of a recipe by the part it plays. */
export function recipeHint(element: WorldElement, byId: ReadonlyMap<string, WorldElement>): string {
  const written = WRITTEN[element.id];
  if (written) return written;
  const inputs = element.inputs.map((id) => byId.get(id)).filter((input) => input !== undefined);
  const clauses: string[] = [];
  for (const { plays, says } of PARTS) {
    const names = inputs.filter(plays).map((input) => input.name);
    if (names.length === 0) continue;
    if (clauses.length > 0) clauses.push(says(list(names)));
    else clauses.push(names.length === 1 ? `备好${names[0]}` : `${list(names)}放在一起`);
  }
  return `${clauses.join('，')}，就是${element.name}。`;
}

/** In the order of the sentence; whatever comes first opens it. */
const PARTS: readonly { plays(input: WorldElement): boolean; says(names: string): string }[] = [
  { plays: ({ category }) => category === 'ingredient' || category === 'dish', says: (names) => names },
  { plays: ({ category }) => category === 'seasoning', says: (names) => `加${names}` },
  { plays: ({ family }) => family === 'tool', says: (names) => `用上${names}` },
  { plays: ({ family }) => family === 'technique', says: (names) => `经过${names}` },
  { plays: ({ category }) => category === 'flavor', says: (names) => `照${names}来做` },
];

function list(names: readonly string[]): string {
  return names.length < 2 ? names.join('') : `${names.slice(0, -1).join('、')}和${names.at(-1)}`;
}
