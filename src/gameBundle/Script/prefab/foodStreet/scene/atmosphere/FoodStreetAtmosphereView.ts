/*
 * Stacks the layers of light, sky, particles and rain under its node and drives them from one
 * `AmbienceClock`. The clock's callback, `showAtmosphere`, applies the look of the current period
 * and weather to the layers, the scenery, the foreground and the pills, while `update` moves what
 * is animated. `refreshOpenedShops` is the other way in and rebuilds glows and particles when the
 * open shops or their levels change. It needs the layers that `onLoad` makes, so it can't be
 * called earlier.
 */
import { type Color, Component, calmSlowBeat, type GameNode, Graphics } from '@engine';
import { box, bundlePicture, drawings, type VerticalGradient, verticalGradient } from '@loader/kit';
import { getStreetRecord } from '@loader/service/street/openShops';
import { getShopStars } from '@loader/service/street/streetPerks';
import { AmbienceClock } from '../../../commPre/ambience/AmbienceClock';
import { Rain } from '../../../commPre/ambience/Rain';
import type { StreetScenery } from '../StreetScenery';
import { FacadeParticles } from './FacadeParticles';
import { type OpenedFacade, SHOP_FACADE_SPECS } from './lightPlaces';
import { PERIOD_LOOKS } from './periodLooks';
import { StreetGlows } from './StreetGlows';
import { StreetMotes } from './StreetMotes';
import type { StreetPills } from './StreetPills';
import { STREET_RAIN } from './streetRain';

const NIGHT_SKY_HEIGHT = 260;

/** Lays the time of day and the weather over the street. None of its layers takes a touch. */
export class FoodStreetAtmosphereView extends Component {
  scenery!: StreetScenery;
  /** What stands above these layers, and takes the hour's colour itself. */
  foreground: { setTint(tint: Color): void }[] = [];
  pills!: StreetPills;

  private particles!: FacadeParticles;
  private tint!: VerticalGradient;
  private nightSky!: GameNode;
  private sunbeams!: GameNode;
  private glows!: StreetGlows;
  private motes!: StreetMotes;
  private rain!: Rain;
  private clock!: AmbienceClock;
  /** The levels that glows and particles were made for. */
  private shownLevels = '';

  override onLoad(): void {
    this.buildLayers();
    // The layers come first, since the callback writes to them. The first look is then shown by
    // hand and doesn't depend on the clock calling back.
    this.clock = new AmbienceClock(() => this.showAtmosphere(), calmSlowBeat);
    this.showAtmosphere();
  }

  /** A change of a menu or a project leaves the steam where it is. */
  refreshOpenedShops(): void {
    const { shops } = getStreetRecord();
    // `index` is the place in the full table, not among the open shops, so a shop keeps its
    // number, and its particles their phase, when another one opens.
    const facades = SHOP_FACADE_SPECS.flatMap((spec, index): OpenedFacade[] => {
      const shop = shops[spec.shopId];
      return shop ? [{ spec, index, level: getShopStars(shop) }] : [];
    });
    // Such as `0:1,3:2` for the first place at level 1 and the fourth at level 2. An equal string
    // means that there is nothing to rebuild.
    const levels = facades.map(({ index, level }) => `${index}:${level}`).join();
    if (levels !== this.shownLevels) {
      this.shownLevels = levels;
      this.glows.showShops(facades);
      this.particles.showShops(facades);
    }
    // Outside the check, so the banner also follows changes that leave the levels alone.
    this.pills.refreshPerkBanner();
  }

  override update(dt: number): void {
    // Rain takes what `advance` returns in each frame; the other layers move only in frames where
    // `slowStep` isn't 0. The clock has to advance before either value is read.
    this.rain.tick(this.clock.advance(dt));
    const { slowStep, elapsed } = this.clock;
    if (slowStep === 0) return;
    this.glows.tick(elapsed);
    this.particles.tick(slowStep, elapsed);
    this.motes.tick(slowStep, elapsed);
  }

  override onDestroy(): void {
    // The clock's callback writes to the layers, so it has to stop with them.
    this.clock.stop();
    this.glows.destroy();
  }

  /** From the bottom up. */
  private buildLayers(): void {
    const { node } = this;
    const { width, height } = node;
    // Half the height up is the top edge, and with `anchorY` 1 the sky hangs 260 down from it.
    const skyPlace = { y: height / 2, anchorY: 1, width, height: NIGHT_SKY_HEIGHT, active: false };
    // Made before the tint, so the particles lie under it and take the hour's colour, while glows,
    // motes and rain lie above it.
    this.particles = new FacadeParticles(node);
    this.tint = verticalGradient(node, { name: 'PeriodTintOverlay', width, height });
    this.nightSky = bundlePicture(node, { name: 'NightSky', ...drawings.street('night_sky'), ...skyPlace }).node;
    this.sunbeams = buildMorningRays(node);
    this.glows = new StreetGlows(node);
    this.motes = new StreetMotes(node);
    this.rain = new Rain(node, STREET_RAIN);
  }

  private showAtmosphere(): void {
    const { period, weather } = this.clock;
    const { tintStops, townColor, foregroundColor, glowIntensity } = PERIOD_LOOKS[period];
    this.tint.show(tintStops);
    this.nightSky.active = period === 'night';
    this.sunbeams.active = period === 'morning';
    this.scenery.setTint(townColor);
    for (const layer of this.foreground) layer.setTint(foregroundColor);
    this.scenery.showSunset(period === 'dusk');
    this.glows.setIntensity(glowIntensity);
    this.motes.recolorMotesForPeriod(period);
    this.pills.showPeriod(period);
    this.rain.layer.active = weather === 'drizzle';
  }
}

function buildMorningRays(parent: GameNode): GameNode {
  const node = box(parent, { name: 'MorningSunbeams' });
  const g = node.addComponent(Graphics, { fillColor: '#FFF8D6', fillAlpha: 28 });
  const top = parent.height / 2;
  // Each beam is a slanted band, 170 wide, whose foot lies 430 further left than its top: the
  // first runs from -380 to -210 at the top and from -810 to -640 at the bottom.
  for (const x of [-380, -60, 260]) {
    g.moveTo(x, top)
      .lineTo(x + 170, top)
      .lineTo(x - 260, -top)
      .lineTo(x - 430, -top)
      .close()
      .fill();
  }
  return node;
}
