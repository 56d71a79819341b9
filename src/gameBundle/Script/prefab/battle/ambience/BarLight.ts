/*
 * Shows the light of a look: a sky picture, a tint and a rain veil over it, and the moon and
 * counter light, which are switched on and off. Tint, veil and lights change at once, while a new
 * sky is laid over the old ones and fades in after its picture has arrived.
 */
import { type GameNode, tween } from '@engine';
import {
  BundlePicture,
  bundlePicture,
  type ColorStop,
  componentOf,
  drawings,
  type PicturePlace,
  type VerticalGradient,
  verticalGradient,
} from '@loader/kit';
import type { BarLook } from './lookOf';

const SKY_FADE_SECONDS = 0.6;
const TINTED = { y: 740, width: 1080, height: 960 };
const MOON = { ...drawings.bar('moon'), x: 240, y: 950, width: 240, height: 240 };
const COUNTER_LIGHT = { ...drawings.bar('counter_light'), y: 420, width: 1080, height: 240 };
/**
 * Red, green, blue and alpha from the top down: the veil is densest at the top, with alpha 86, and
 * has gone at the bottom.
 */
const RAIN_VEIL: readonly ColorStop[] = [
  [104, 142, 196, 86],
  [138, 170, 214, 48],
  [180, 204, 232, 0],
];

/** The sky behind the bar and the colour that it lays over it. A picture is fetched when its hour has come. */
export class BarLight {
  private readonly tint: VerticalGradient;
  private readonly veil: VerticalGradient;
  private readonly moon: GameNode;
  private readonly counterLight: GameNode;
  /**
   * The sky asked for last, whether or not it has arrived, so showing the same look again starts
   * no second fade.
   */
  private skyPath = '';

  constructor(
    private readonly skyHost: GameNode,
    parent: GameNode,
  ) {
    this.tint = verticalGradient(parent, { name: 'SkyMoodTint', ...TINTED });
    this.veil = verticalGradient(parent, { name: 'SkyRainVeil', ...TINTED });
    this.moon = bundlePicture(parent, { name: 'Moon', ...MOON, active: false }).node;
    this.counterLight = bundlePicture(parent, { name: 'CounterLight', ...COUNTER_LIGHT, active: false }).node;
  }

  show({ sky, tint, isRaining, hasMoon, isCounterLit }: BarLook): void {
    if (sky.path !== this.skyPath) this.fadeTo(sky);
    this.tint.show(tint);
    this.veil.show(isRaining ? RAIN_VEIL : null);
    this.moon.active = hasMoon;
    this.counterLight.active = isCounterLit;
  }

  /** The skies before it stay until this one covers them, and for good when it never arrives. */
  private fadeTo(sky: PicturePlace): void {
    const { skyHost } = this;
    const { width, height } = skyHost;
    this.skyPath = sky.path;
    // Opacity 0 marks a sky whose fade has not begun. It covers nothing, so it can go at once,
    // while a half-faded sky stays as part of the background.
    for (const unseen of skyHost.children.filter(({ opacity }) => opacity === 0)) unseen.destroy();
    // A copy, taken before the new sky joins the children, so that the cleanup below cannot remove
    // the new sky itself.
    const covered = [...skyHost.children];
    // The first sky has nothing beneath it to blend with, so it starts opaque and needs no fade.
    const opacity = covered.length > 0 ? 0 : 255;
    const { node } = bundlePicture(skyHost, { name: 'SkyPicture', ...sky, width, height, opacity });
    if (covered.length === 0) return;
    // The fade waits for the picture; started earlier, it would end by removing the old skies with
    // nothing to replace them.
    componentOf(node, BundlePicture).onShown = () =>
      tween(node)
        .to(SKY_FADE_SECONDS, { opacity: 255 }, { easing: 'sineInOut' })
        .call(() => {
          for (const old of covered) old.destroy();
        })
        .start();
  }
}
