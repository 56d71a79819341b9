import { buildWorld } from './generator/buildWorld.ts';
import { checkWorld } from './generator/checks/index.ts';
import { checkTheme } from './generator/checks/theme.ts';
import type { Problem } from './generator/Problem.ts';
import { readSources } from './generator/readSources.ts';
import { worldTables } from './generator/tables/index.ts';
import { THEMES } from './generator/themes.ts';
import { checkRuleTables } from './rules/check.ts';
import { ruleTables } from './rules/index.ts';

/**
 * `npm run content:check` checks the whole world; with `-- --theme cafe` only what the author of that theme can mend.
 */
function main(): void {
  const themeIndex = process.argv.indexOf('--theme');
  const built = buildWorld(readSources());
  if (themeIndex === -1) {
    const problems = checkWorld(built);
    const { world } = built;
    // Tables made of a faulty world would only repeat its faults.
    finish(problems.length > 0 ? problems : checkRuleTables({ ...worldTables(world), ...ruleTables(world) }));
    return;
  }
  const tag = process.argv[themeIndex + 1];
  const theme = THEMES.find((entry) => entry.tag === tag);
  if (!theme) {
    console.error(`There is no theme "${tag}": ${THEMES.map((entry) => entry.tag).join(', ')}`);
    process.exitCode = 2;
    return;
  }
  finish(checkTheme(built, theme));
}

function finish(problems: readonly Problem[]): void {
  for (const { rule, origin, message } of problems) console.log(`${origin || 'world'}  [${rule}] ${message}`);
  console.log(problems.length === 0 ? 'No rule is broken.' : `${problems.length} problems`);
  if (problems.length > 0) process.exitCode = 1;
}

main();
