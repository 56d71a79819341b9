import type { BuiltWorld } from '../buildWorld.ts';
import { FAILING_COMBINATIONS } from '../givenIds.ts';
import type { Problem } from '../Problem.ts';
import { recipeKey } from '../recipeKey.ts';

const LONGEST_CHAIN = 8;

const FIXED_KEYS: Readonly<Record<string, string>> = {
  hot_water: 'fire+water',
  black_tea: 'black_tea_leaf+hot_water',
  milk_tea: 'black_tea+milk',
  ice_water: 'ice+water',
};

/** Each recipe by itself, against all others, and against what the failure cards promise never to work. */
export function checkRecipes({ world, graph }: BuiltWorld): Problem[] {
  const problems: Problem[] = [];
  const keys = new Map<string, string>();
  for (const element of world.elements) {
    const { id, name, inputs, origin } = element;
    const fail = (message: string) => problems.push({ rule: 'recipes', origin, message: `${name}: ${message}` });
    if (inputs.length === 0) {
      if (element.category === 'dish') fail('a drink has to be made of something');
      continue;
    }
    if (inputs.length > 4) fail(`${inputs.length} inputs, the cup holds 4`);
    if (new Set(inputs).size < inputs.length) fail('an input stands twice');
    for (const input of inputs) if (!world.byId.has(input)) fail(`there is no element ${input}`);
    const key = recipeKey(inputs);
    const same = keys.get(key);
    if (same) fail(`${key} already makes ${same}`);
    else keys.set(key, `${name} (${origin})`);
    if (FIXED_KEYS[id] && FIXED_KEYS[id] !== key) fail(`has to be ${FIXED_KEYS[id]}`);
    if (inputs.every((input) => world.byId.get(input)?.family === 'tool')) fail('tools alone make nothing');
    for (const { ids, exact, card } of FAILING_COMBINATIONS) {
      if (ids.every((input) => inputs.includes(input)) && (!exact || inputs.length === ids.length)) {
        fail(`${ids.join(' and ')} never work together (${card})`);
      }
    }
    if (graph.circular.has(id)) fail('needs itself');
    else if (graph.depth(id) > LONGEST_CHAIN) fail(`${graph.depth(id)} recipes deep, ${LONGEST_CHAIN} is the most`);
  }
  return problems;
}
