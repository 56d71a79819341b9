import type { Problem } from '../generator/Problem.ts';
import type { Row } from '../generator/World.ts';
import { checkEconomy } from './checks/economy.ts';
import { checkElements } from './checks/elements.ts';
import { checkEncounters } from './checks/encounters.ts';
import type { Fail, GameTables, TableCheck } from './checks/GameTables.ts';
import { checkLessons } from './checks/lessons.ts';
import { checkReferences } from './checks/references.ts';
import { checkShape } from './checks/shape.ts';
import { checkStreet } from './checks/street.ts';
import { checkTasks } from './checks/tasks.ts';
import { checkTexts } from './checks/texts.ts';

const CHECKS: readonly TableCheck[] = [
  checkReferences,
  checkElements,
  checkTexts,
  checkTasks,
  checkLessons,
  checkEncounters,
  checkEconomy,
  checkStreet,
];

/** Everything in the data tables that breaks a rule of the game. Wants all tables, those of the elements included. */
export function checkRuleTables(rows: Readonly<Record<string, readonly Row[]>>): Problem[] {
  const tables = rows as unknown as GameTables;
  const problems: Problem[] = [];
  const fail: Fail = (table, row, message) => {
    problems.push({ rule: 'tables', origin: row === '' ? table : `${table}/${row}`, message });
  };
  checkShape(tables, fail);
  // Records of the wrong form would only make the other checks stumble.
  if (problems.length === 0) for (const check of CHECKS) check(tables, fail);
  return problems;
}
