import { engine, type Point } from '@engine';
import { anyOf, type Range } from '../../../common/anyOf';
import { type Polygon, surfaceOf } from './polygon';
import { NPC_ROLE_PROFILES, type NpcRoleProfile } from './roleProfiles';
import { confirmRouteStep, type NpcRouteStep, planRoute } from './routes';
import { getDistributedPoint } from './spacing';

const CROWD_CAP = 28;
/** So many come in a rush when the street opens. */
const INITIAL_FILL = 16;
/** Seconds until the next one comes. */
const ARRIVAL_GAPS = { rush: [0.06, 0.09], manyMissing: [0.2, 0.4], fewMissing: [0.6, 1.2] } as const;
const MANY_MISSING = 3;
/** Below this share of figures with a way ahead of them, those who walk are let in first. */
const MOVER_SHARE = 0.6;
/** The same figure twice within this distance is avoided. */
const TWIN_DISTANCE = 150;
/** At most these shares walk at the same moment. */
const WALKING_SHARE = { street: 0.5, area: 0.55 };
/** Of no more than this, all but one may walk. */
const HANDFUL = 3;
const SPEED: Range = [12, 18];
const LEAST_STAY_MS: Range = [12_000, 20_000];

export interface WalkingArea {
  areaPoints: Polygon;
  /** Passers-by in an empty street and in a full one. */
  minNpcCount: number;
  maxNpcCount: number;
}

interface NpcAreaInfo extends WalkingArea {
  targetNpcCount: number;
}

interface NpcSpawnRule {
  profile: NpcRoleProfile;
  areaInfo: NpcAreaInfo;
  /** The last place that the figure has reached. */
  current: NpcRouteStep;
  /** The steps still ahead; none for those who stand. */
  routeSteps: NpcRouteStep[];
}

export interface NpcRuntime extends NpcSpawnRule {
  state: 'entering' | 'waiting' | 'walking' | 'exiting';
  /** The step under way; its place is kept free. */
  pending: NpcRouteStep | null;
  /** Units a second. */
  moveSpeed: number;
  blockedMoveAttempts: number;
  /** On the monotonic clock, in ms. */
  earliestExitTime: number;
}

/** Who is in the street, where, and where they go next. Knows neither nodes nor timers. */
export class Crowd {
  /** In the order of their arrival. */
  readonly npcRuntimes: NpcRuntime[] = [];
  private readonly areaInfos: readonly NpcAreaInfo[];
  private roleSequence = 0;
  private spawnSequence = 0;
  private isInitialFillPhase = true;

  constructor(
    areas: readonly WalkingArea[],
    private readonly profiles: readonly NpcRoleProfile[] = NPC_ROLE_PROFILES,
  ) {
    this.areaInfos = areas.map((area) => ({ ...area, targetNpcCount: area.minNpcCount }));
  }

  get npcTargetCount(): number {
    const wanted = this.areaInfos.reduce((sum, area) => sum + area.targetNpcCount, 0);
    return Math.min(CROWD_CAP, wanted);
  }

  /** `levelRatio` is how far the shops have grown, 0 to 1. A lower target sends nobody home. */
  refreshNpcTargetCount(levelRatio: number): void {
    for (const area of this.areaInfos) {
      area.targetNpcCount = Math.round(area.minNpcCount + (area.maxNpcCount - area.minNpcCount) * levelRatio);
    }
  }

  /** Seconds until somebody should come; null while the street is full enough. */
  nextArrivalDelay(): number | null {
    const { npcTargetCount, npcRuntimes } = this;
    if (npcRuntimes.length >= Math.min(INITIAL_FILL, npcTargetCount)) this.isInitialFillPhase = false;
    const missing = npcTargetCount - npcRuntimes.length;
    if (missing <= 0) return null;
    if (this.isInitialFillPhase) return anyOf(ARRIVAL_GAPS.rush);
    return anyOf(missing >= MANY_MISSING ? ARRIVAL_GAPS.manyMissing : ARRIVAL_GAPS.fewMissing);
  }

  /** Lets one more in; null when there is no spot or no route for anybody. */
  admit(): NpcRuntime | null {
    const rule = this.createNpcRule();
    this.spawnSequence++;
    if (!rule) return null;
    const runtime: NpcRuntime = {
      ...rule,
      state: 'entering',
      pending: null,
      moveSpeed: anyOf(SPEED),
      blockedMoveAttempts: 0,
      earliestExitTime: engine.clock.nowMs() + anyOf(LEAST_STAY_MS),
    };
    this.npcRuntimes.push(runtime);
    return runtime;
  }

  /** Not everybody walks at once, in the street or in one lane. */
  hasNpcMoveCapacity({ areaInfo }: NpcRuntime): boolean {
    const staying = this.staying();
    const neighbours = staying.filter((other) => other.areaInfo === areaInfo);
    const walking = (group: readonly NpcRuntime[]) => group.filter(({ state }) => state === 'walking').length;
    const streetCap = staying.length <= HANDFUL ? staying.length - 1 : Math.ceil(WALKING_SHARE.street * staying.length);
    return (
      walking(staying) < Math.max(1, streetCap) &&
      walking(neighbours) < Math.ceil(WALKING_SHARE.area * neighbours.length)
    );
  }

  /** Sets the figure on its way to the next step of its route, or to another when that is taken; null when stuck. */
  prepareTransition(runtime: NpcRuntime): NpcRouteStep | null {
    const { profile, areaInfo, current, routeSteps } = runtime;
    const ground = { area: areaInfo.areaPoints, taken: this.occupiedPositions(runtime) };
    runtime.pending = confirmRouteStep(profile, ground, current, routeSteps[0]!.position);
    runtime.blockedMoveAttempts = runtime.pending ? 0 : runtime.blockedMoveAttempts + 1;
    if (runtime.pending) runtime.state = 'walking';
    return runtime.pending;
  }

  arrive(runtime: NpcRuntime): void {
    runtime.current = runtime.pending!;
    runtime.pending = null;
    runtime.routeSteps.shift();
    runtime.state = 'waiting';
  }

  remove(runtime: NpcRuntime): void {
    this.npcRuntimes.splice(this.npcRuntimes.indexOf(runtime), 1);
  }

  private createNpcRule(): NpcSpawnRule | null {
    const queue = this.queueUp();
    const areas = this.sortAreasByDensity();
    for (const isWanted of this.castingPasses()) {
      for (const avoidTwins of [true, false]) {
        for (const { profile, turn } of queue) {
          if (!isWanted(profile)) continue;
          for (const [rank, area] of areas.entries()) {
            const rule = this.place(profile, area, this.spawnSequence + turn + rank, avoidTwins);
            if (!rule) continue;
            this.roleSequence += turn + 1;
            return rule;
          }
        }
      }
    }
    return null;
  }

  /**
   * The figures take turns, but one who is in the street already lets the others go first: those who stand stay long,
   * and would gather in fours and fives.
   */
  private queueUp(): { profile: NpcRoleProfile; turn: number }[] {
    const { profiles } = this;
    const countOf = (profile: NpcRoleProfile) => this.npcRuntimes.filter((other) => other.profile === profile).length;
    return profiles
      .map((_, turn) => ({ profile: profiles[(this.roleSequence + turn) % profiles.length]!, turn }))
      .sort((a, b) => countOf(a.profile) - countOf(b.profile));
  }

  private castingPasses(): ((profile: NpcRoleProfile) => boolean)[] {
    const staying = this.staying();
    const onTheirWay = staying.filter(({ routeSteps }) => routeSteps.length > 0).length;
    const needsMovers = onTheirWay < Math.ceil(MOVER_SHARE * (staying.length + 1));
    return needsMovers ? [({ canMove }) => canMove, ({ canMove }) => !canMove] : [() => true];
  }

  private place(profile: NpcRoleProfile, areaInfo: NpcAreaInfo, seed: number, avoidTwins: boolean) {
    const ground = { area: areaInfo.areaPoints, taken: this.occupiedPositions() };
    const flipped = profile.allowHorizontalFlip && engine.random.next() < 0.5;
    const facings = profile.allowHorizontalFlip ? [flipped, !flipped] : [flipped];
    for (let attempt = 0; attempt < (profile.canMove ? 2 : 1); attempt++) {
      const position = getDistributedPoint(ground, seed + attempt);
      if (!position || (avoidTwins && this.hasNearbySameProfile(profile, position))) continue;
      for (const horizontallyFlipped of facings) {
        const current = { position, horizontallyFlipped };
        const routeSteps = profile.canMove ? planRoute(profile, ground, current) : [];
        if (routeSteps) return { profile, areaInfo, current, routeSteps };
      }
    }
    return null;
  }

  /** The areas that lack somebody: those that lack most first, then the emptiest. */
  private sortAreasByDensity(): NpcAreaInfo[] {
    return this.areaInfos
      .map((area) => {
        const count = this.npcRuntimes.filter(({ areaInfo }) => areaInfo === area).length;
        return { area, gap: area.targetNpcCount - count, density: count / Math.max(1, surfaceOf(area.areaPoints)) };
      })
      .filter(({ gap }) => gap > 0)
      .sort((a, b) => b.gap - a.gap || a.density - b.density)
      .map(({ area }) => area);
  }

  private hasNearbySameProfile(profile: NpcRoleProfile, { x, y }: Point): boolean {
    return this.npcRuntimes.some(
      ({ profile: other, current: { position } }) =>
        other === profile && Math.hypot(position.x - x, position.y - y) < TWIN_DISTANCE,
    );
  }

  private occupiedPositions(except?: NpcRuntime): Point[] {
    return this.npcRuntimes
      .filter((runtime) => runtime !== except)
      .flatMap(({ current, pending }) => (pending ? [current.position, pending.position] : [current.position]));
  }

  private staying(): NpcRuntime[] {
    return this.npcRuntimes.filter(({ state }) => state !== 'exiting');
  }
}
