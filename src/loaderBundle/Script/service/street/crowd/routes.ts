import type { Point } from '@engine';
import { anyOf, type Range } from '../../../common/anyOf';
import type { NpcRoleProfile } from './roleProfiles';
import {
  findRoomiestPoint,
  type Ground,
  getPositionSeparationScore,
  isNearAreaBoundary,
  isPointAvailable,
} from './spacing';

const MIN_STEPS = 4;
const MAX_STEPS = 8;
const STEP_LENGTH: Range = [35, 65];
/** For somebody who is hemmed in. */
const SHORT_STEP_LENGTH: Range = [15.75, 29.75];
const CANDIDATES = 80;
/** The room asked for, less with each try: when a route is planned, and when a step of it has become blocked. */
const PLANNING_SCORES = [1, 0.65, 0.35];
const DETOUR_SCORES = [1, 0.65, 0];
const SHORTEST_MOVE = 0.01;
const DEGREE = Math.PI / 180;

/** A place, and the side to which the figure is turned on its way there. */
export interface NpcRouteStep {
  position: Point;
  horizontallyFlipped: boolean;
}

/** Four to eight steps that suit the way the figure looks; null when not even four fit. */
export function planRoute(profile: NpcRoleProfile, ground: Ground, start: NpcRouteStep): NpcRouteStep[] | null {
  for (let count = Math.floor(anyOf([MIN_STEPS, MAX_STEPS + 1])); count >= MIN_STEPS; count--) {
    const steps = buildRouteSteps(profile, ground, start, count);
    if (steps) return steps;
  }
  return null;
}

function buildRouteSteps(profile: NpcRoleProfile, ground: Ground, start: NpcRouteStep, count: number) {
  const steps: NpcRouteStep[] = [];
  let from = start;
  while (steps.length < count) {
    const earlier = steps.slice(0, -1).map(({ position }) => position);
    const step = findNextStep(profile, { area: ground.area, taken: [...ground.taken, ...earlier] }, from);
    if (!step) return null;
    steps.push(step);
    from = step;
  }
  return steps;
}

/** Straight on as long as there is any room; turning round comes last. */
function findNextStep(profile: NpcRoleProfile, ground: Ground, from: NpcRouteStep): NpcRouteStep | null {
  for (const turned of waysFrom(profile, ground, from)) {
    for (const score of PLANNING_SCORES) {
      const position = getRoutePosition(profile, ground, turned, score);
      if (position) return createMatchedRouteStep(profile, turned, position);
    }
  }
  return null;
}

/** The planned step while it is still free and suits the figure, else another; null when the figure is stuck. */
export function confirmRouteStep(
  profile: NpcRoleProfile,
  ground: Ground,
  from: NpcRouteStep,
  planned: Point,
): NpcRouteStep | null {
  const isFree = isPointAvailable(planned, ground.area) && getPositionSeparationScore(planned, ground.taken) >= 1;
  return (isFree && createMatchedRouteStep(profile, from, planned)) || rebuildBlockedRouteStep(profile, ground, from);
}

/** Here room comes before direction: the figure rather turns round than brushes past somebody. */
function rebuildBlockedRouteStep(profile: NpcRoleProfile, ground: Ground, from: NpcRouteStep): NpcRouteStep | null {
  for (const score of DETOUR_SCORES) {
    for (const turned of waysFrom(profile, ground, from)) {
      const position = getRoutePosition(profile, ground, turned, score);
      if (position) return createMatchedRouteStep(profile, turned, position);
    }
  }
  const position = getRoutePosition(profile, ground, from, 0, SHORT_STEP_LENGTH);
  return position && createMatchedRouteStep(profile, from, position);
}

/** Figures turn round only where their area ends. */
function waysFrom(profile: NpcRoleProfile, { area }: Ground, from: NpcRouteStep): NpcRouteStep[] {
  const mayTurn = profile.allowHorizontalFlip && isNearAreaBoundary(from.position, area);
  return mayTurn ? [from, { ...from, horizontallyFlipped: !from.horizontallyFlipped }] : [from];
}

function getRoutePosition(
  profile: NpcRoleProfile,
  ground: Ground,
  { position, horizontallyFlipped }: NpcRouteStep,
  minScore: number,
  length = STEP_LENGTH,
): Point | null {
  const heading = headingOf(profile, horizontallyFlipped);
  const offsets: Range = [-profile.maxDirectionOffset, profile.maxDirectionOffset];
  return findRoomiestPoint(ground, minScore, CANDIDATES, () => {
    const angle = heading + anyOf(offsets) * DEGREE;
    const distance = anyOf(length);
    return { x: position.x + Math.cos(angle) * distance, y: position.y + Math.sin(angle) * distance };
  });
}

function createMatchedRouteStep(profile: NpcRoleProfile, from: NpcRouteStep, position: Point): NpcRouteStep | null {
  const movement = { x: position.x - from.position.x, y: position.y - from.position.y };
  const horizontallyFlipped = resolveRoleDirection(profile, from.horizontallyFlipped, movement);
  return horizontallyFlipped === null ? null : { position, horizontallyFlipped };
}

/** Whether the figure has to be mirrored to go that way; null when it would walk sideways either way. */
function resolveRoleDirection(profile: NpcRoleProfile, preferred: boolean, movement: Point): boolean | null {
  if (Math.hypot(movement.x, movement.y) <= SHORTEST_MOVE) return null;
  const way = Math.atan2(movement.y, movement.x);
  const offsetOf = (flipped: boolean) => Math.acos(Math.cos(way - headingOf(profile, flipped))) / DEGREE;
  const flipped = profile.allowHorizontalFlip && (offsetOf(!preferred) < offsetOf(preferred) ? !preferred : preferred);
  return offsetOf(flipped) <= profile.maxDirectionOffset ? flipped : null;
}

/** In radians, counter-clockwise from the right. */
function headingOf({ nativeDirection: { x, y } }: NpcRoleProfile, flipped: boolean): number {
  return Math.atan2(y, flipped ? -x : x);
}
