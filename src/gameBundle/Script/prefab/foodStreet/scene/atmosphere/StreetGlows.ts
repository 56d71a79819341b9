import { type Color, type GameNode, type NodeOptions, type Point, Sprite } from '@engine';
import { box, bundlePicture, createRadialGlowSpriteFrame, drawings, showBundlePicture } from '@loader/kit';
import { bigWheel } from '../bigWheel';
import { housePicture, houseSprite } from '../houses';
import { SIGNBOARD_LAYOUT_MAP } from '../signboardLayouts';
import { type OpenedFacade, STREET_LAMP_POINTS } from './lightPlaces';

const LAMP = { radius: 74, tint: '#FFE298', baseOpacity: 195 };
/** A shop's glow grows with each level up to the fifth. */
const SHOP = { baseOpacity: 150, opacityPerLevel: 14, growthPerLevel: 0.08, growingLevels: 4 };
/** The wheel shines by being added to itself. */
const WHEEL_OPACITY = 110;

/** Of a light's full opacity. Its heart, which lies on it, brings the rest. */
const HALO_OPACITY = 0.8;
/** Shares of the halo's size and opacity. Only the heart pulses: to draw the whole light anew costs three times as much. */
const HEART = { size: 0.6, opacity: 0.375 };
/** From the middle of a pulse to its end. Nobody sees them, but each draws a part of the screen anew. */
const PULSE_STEPS = 4;

interface Pulse {
  phase: number;
  speed: number;
}

interface GlowOptions extends Point, Pulse {
  name: string;
  radius: number;
  tint: Color;
  baseOpacity: number;
}

interface Glow extends Pulse {
  halo: GameNode;
  heart: GameNode;
}

/** The light of dusk and night: lamps, garlands, and the windows and fronts of the open shops. */
export class StreetGlows {
  private readonly frame = createRadialGlowSpriteFrame();
  private readonly lampLayer: GameNode;
  private readonly shopLayer: GameNode;
  /** Painted lights, which don't pulse. */
  private readonly windows: GameNode;
  private readonly wheel: GameNode;
  private readonly lampGlows: Glow[];
  private shopGlows: Glow[] = [];

  constructor(parent: GameNode) {
    const { width, height } = parent;
    // Hidden, so that nobody who comes by day fetches their pictures.
    this.lampLayer = box(parent, { name: 'StreetLampGlows', active: false });
    this.shopLayer = box(parent, { name: 'OpenedShopGlows', active: false });
    bundlePicture(this.lampLayer, {
      name: 'Garlands',
      ...drawings.street('street_lights'),
      width,
      height,
    }).blend = 'additive';
    this.wheel = bigWheel(this.lampLayer);
    for (const sprite of this.wheel.getComponentsInChildren(Sprite)) sprite.blend = 'additive';
    this.windows = box(this.shopLayer, { name: 'Windows' });
    this.lampGlows = STREET_LAMP_POINTS.map((point, index) =>
      this.createGlowNode(this.lampLayer, {
        name: `LampGlow_${index}`,
        ...point,
        ...LAMP,
        phase: 0.7 * index,
        speed: 1.7 + (index % 3) * 0.2,
      }),
    );
  }

  setIntensity(intensity: number): void {
    for (const layer of [this.lampLayer, this.shopLayer]) {
      layer.active = intensity > 0;
      layer.opacity = 255 * intensity;
    }
    // Against the bright sky of dusk it would burn out.
    this.wheel.opacity = WHEEL_OPACITY * intensity ** 3;
  }

  showShops(facades: readonly OpenedFacade[]): void {
    for (const { halo } of this.shopGlows) halo.destroy();
    this.shopGlows = facades.map(({ spec, index, level }) => {
      const grown = Math.min(SHOP.growingLevels, level - 1);
      return this.createGlowNode(this.shopLayer, {
        ...spec,
        name: `ShopGlow_${spec.shopId}`,
        radius: spec.radius * (1 + SHOP.growthPerLevel * grown),
        baseOpacity: SHOP.baseOpacity + SHOP.opacityPerLevel * grown,
        phase: 0.85 * index,
        speed: 1.35 + (index % 3) * 0.25,
      });
    });
    this.windows.destroyAllChildren();
    for (const { spec } of facades) {
      const { shopId } = spec;
      const sprite = houseSprite(this.windows, shopId, SIGNBOARD_LAYOUT_MAP.get(shopId)!.position);
      sprite.blend = 'additive';
      showBundlePicture(sprite, housePicture(shopId, 'lights'));
    }
  }

  tick(elapsed: number): void {
    if (!this.lampLayer.active) return;
    animateGlowEntries(this.lampGlows, elapsed);
    animateGlowEntries(this.shopGlows, elapsed);
  }

  destroy(): void {
    this.frame.destroy();
  }

  private createGlowNode(layer: GameNode, options: GlowOptions): Glow {
    const { name, x, y, radius, tint: color, baseOpacity, phase, speed } = options;
    const { frame } = this;
    const disc = (parent: GameNode, place: NodeOptions & { name: string }, size: number) => {
      const node = box(parent, { ...place, color, width: size, height: size });
      node.addComponent(Sprite, { spriteFrame: frame, blend: 'additive' });
      return node;
    };
    const halo = disc(layer, { name, x, y, opacity: baseOpacity * HALO_OPACITY }, 2 * radius);
    return { halo, heart: disc(halo, { name: 'heart' }, 2 * radius * HEART.size), phase, speed };
  }
}

function animateGlowEntries(glows: readonly Glow[], elapsed: number): void {
  for (const { heart, phase, speed } of glows) {
    const wave = Math.round(PULSE_STEPS * Math.sin(elapsed * speed + phase)) / PULSE_STEPS;
    heart.scale = 1 + 0.055 * wave;
    heart.opacity = 255 * HEART.opacity * (0.5 + 0.5 * wave);
  }
}
