import {
  type Color,
  Component,
  engine,
  type GameNode,
  type Point,
  type Prefab,
  type SpriteAtlas,
  untilItComes,
} from '@engine';
import { anyOf, type Range } from '@loader/common/anyOf';
import { EventManager } from '@loader/event/EventManager';
import { GameEvent } from '@loader/event/GameEvent';
import { componentOf, drawings, palette } from '@loader/kit';
import resourceManager from '@loader/resource/ResourceManager';
import { Crowd, type NpcRuntime } from '@loader/service/street/crowd/Crowd';
import { getFoodStreetLevelRatio } from '@loader/service/street/crowd/levelRatio';
import { motionStyleOf, NPC_ROLE_PROFILES } from '@loader/service/street/crowd/roleProfiles';
import { getStreetConfig, getStreetRecord } from '@loader/service/street/openShops';
import { FoodStreetNpc } from './FoodStreetNpc';
import { FoodStreetNpcArea } from './FoodStreetNpcArea';
import { NpcSpeech } from './NpcSpeech';
import { StreetChatter } from './StreetChatter';
import { stroll } from './stroll';

const RETRY_SECONDS = 2;
const FIRST_CHATTER_SECONDS = 2.2;
const CHATTER_GAP: Range = [3.2, 5.8];
/** A street without room says so once in this many tries. */
const FAILURES_PER_WARNING = 10;

/** Keeps the street peopled: the more the shops have grown, the fuller it is. */
export class FoodStreetNpcLayer extends Component {
  /** Its active children are the walking areas. */
  areaNode!: GameNode;
  npcNode!: GameNode;
  /** Holds the bubbles; has the origin of `npcNode`. */
  speechNode!: GameNode;
  npcPrefab!: Prefab;

  private roleAtlas!: SpriteAtlas;
  private crowd!: Crowd;
  private readonly figures = new Map<NpcRuntime, FoodStreetNpc>();
  /** Hidden figures that wait for their next turn. */
  private readonly pool: FoodStreetNpc[] = [];
  private readonly chatter = new StreetChatter(this.figures);
  private isNpcAdditionScheduled = false;
  private npcAdditionFailureCount = 0;
  private tint: Color = palette.white;

  /** Answers whether a passer-by took the tap. */
  tryHandleNpcTap(worldPoint: Point): boolean {
    return this.chatter.tryPoke(worldPoint);
  }

  setTint(tint: Color): void {
    this.tint = tint;
    for (const { roleSprite } of this.figures.values()) roleSprite.node.color = tint;
  }

  override start(): void {
    untilItComes(() => resourceManager.loadSpriteAtlasAsync(drawings.street('crowd').path, this.node)).then(
      (atlas) => this.openStreet(atlas),
      (error) => {
        if (this.isValid) engine.log.warn('[FoodStreetNpcLayer] NPC形象图集加载失败', error);
      },
    );
  }

  override onDestroy(): void {
    EventManager.targetOff(this);
    resourceManager.destroyPrefab(this.node);
  }

  private openStreet(atlas: SpriteAtlas): void {
    if (!this.isValid) return;
    const areas = this.areaNode.getComponentsInChildren(FoodStreetNpcArea).map((area) => area.seenFrom(this.npcNode));
    const profiles = NPC_ROLE_PROFILES.filter(({ spriteFrameName }) => atlas.getSpriteFrame(spriteFrameName));
    this.roleAtlas = atlas;
    this.crowd = new Crowd(areas, profiles);
    this.handleFoodStreetDataChanged();
    EventManager.on(GameEvent.FOOD_STREET_DATA_CHANGED, this.handleFoodStreetDataChanged, this);
    this.scheduleOnce(this.chat, FIRST_CHATTER_SECONDS);
  }

  private handleFoodStreetDataChanged(): void {
    const record = getStreetRecord();
    this.crowd.refreshNpcTargetCount(getFoodStreetLevelRatio(record, getStreetConfig()));
    this.scheduleNpcAddition();
  }

  private chat(): void {
    this.scheduleOnce(this.chat, anyOf(CHATTER_GAP));
    this.chatter.tryTriggerAmbientBubble();
  }

  private scheduleNpcAddition(delay?: number): void {
    if (this.isNpcAdditionScheduled) return;
    const usualDelay = this.crowd.nextArrivalDelay();
    if (usualDelay === null) return;
    this.isNpcAdditionScheduled = true;
    this.scheduleOnce(this.addNpc, delay ?? usualDelay);
  }

  private addNpc(): void {
    this.isNpcAdditionScheduled = false;
    const runtime = this.crowd.admit();
    if (runtime) {
      this.npcAdditionFailureCount = 0;
      this.showNpc(runtime);
    } else if (++this.npcAdditionFailureCount === 1 || this.npcAdditionFailureCount % FAILURES_PER_WARNING === 0) {
      engine.log.warn('[FoodStreetNpcLayer] NPC出生点生成失败，等待下一次补充');
    }
    this.scheduleNpcAddition(runtime ? undefined : RETRY_SECONDS);
  }

  private showNpc(runtime: NpcRuntime): void {
    const { profile, current } = runtime;
    const npc = this.pool.pop() ?? this.createNpc();
    const spriteFrame = this.roleAtlas.getSpriteFrame(profile.spriteFrameName)!;
    npc.node.active = true;
    npc.roleSprite.node.color = this.tint;
    npc.initialize({ ...current, spriteFrame, motionStyle: motionStyleOf(profile) });
    this.figures.set(runtime, npc);
    stroll(this.crowd, runtime, npc, () => this.recycleNpc(runtime, npc));
  }

  private createNpc(): FoodStreetNpc {
    const npc = componentOf(this.npcNode.addChild(this.npcPrefab.instantiate()), FoodStreetNpc);
    npc.speech = new NpcSpeech(this.speechNode);
    return npc;
  }

  private recycleNpc(runtime: NpcRuntime, npc: FoodStreetNpc): void {
    this.crowd.remove(runtime);
    this.figures.delete(runtime);
    this.chatter.forget(runtime);
    npc.resetForPool();
    npc.node.active = false;
    this.pool.push(npc);
    this.scheduleNpcAddition();
  }
}
