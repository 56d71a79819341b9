import { Component, type GameNode, Graphics, Sprite } from '@engine';
import { box, bundlePicture, createVerticalGradient, drawings } from '@loader/kit';
import {
  type AtmospherePeriod,
  getActiveAtmospherePeriod,
  getActiveAtmosphereWeather,
  notifyAtmosphereWeatherChanged,
  subscribeAtmosphereMode,
  subscribeAtmosphereWeather,
} from '@loader/service/ambience/AtmosphereTimePeriod';
import type { AtmosphereWeather } from '@loader/service/ambience/weather';
import { getStreetRecord } from '@loader/service/street/openShops';
import { getShopStars } from '@loader/service/street/streetPerks';
import type { StreetScenery } from '../StreetScenery';
import { FacadeParticles } from './FacadeParticles';
import { type OpenedFacade, SHOP_FACADE_SPECS } from './lightPlaces';
import { PERIOD_LOOKS } from './periodLooks';
import { StreetGlows } from './StreetGlows';
import { StreetMotes } from './StreetMotes';
import type { StreetPills } from './StreetPills';
import { StreetRain } from './StreetRain';

/** After a stall nothing jumps further than it goes in this time. */
const LONGEST_STEP_SECONDS = 0.1;
const POLL_SECONDS = 60;
const NIGHT_SKY_HEIGHT = 260;

/** Lays the time of day and the weather over the street. None of its layers takes a touch. */
export class FoodStreetAtmosphereView extends Component {
  scenery!: StreetScenery;
  pills!: StreetPills;

  private particles!: FacadeParticles;
  private tint!: Sprite;
  private nightSky!: GameNode;
  private sunbeams!: GameNode;
  private glows!: StreetGlows;
  private motes!: StreetMotes;
  private rain!: StreetRain;
  private currentPeriod: AtmospherePeriod = 'day';
  private currentWeather: AtmosphereWeather = 'clear';
  /** The levels that glows and particles were made for. */
  private shownLevels = '';
  private elapsed = 0;
  private periodCheckElapsed = 0;
  private unsubscribers: (() => void)[] = [];

  override onLoad(): void {
    this.buildLayers();
    this.applyPeriod(getActiveAtmospherePeriod());
    this.applyWeather(getActiveAtmosphereWeather());
    this.unsubscribers = [
      subscribeAtmosphereMode((_mode, period) => this.applyPeriod(period)),
      subscribeAtmosphereWeather((_mode, weather) => this.applyWeather(weather)),
    ];
  }

  /** A change of a menu or a project leaves the steam where it is. */
  refreshOpenedShops(): void {
    const { shops } = getStreetRecord();
    const facades = SHOP_FACADE_SPECS.flatMap((spec, index): OpenedFacade[] => {
      const shop = shops[spec.shopId];
      return shop ? [{ spec, index, level: getShopStars(shop) }] : [];
    });
    const levels = facades.map(({ index, level }) => `${index}:${level}`).join();
    if (levels !== this.shownLevels) {
      this.shownLevels = levels;
      this.glows.showShops(facades);
      this.particles.showShops(facades);
    }
    this.pills.refreshPerkBanner();
  }

  override update(dt: number): void {
    const step = Math.min(LONGEST_STEP_SECONDS, dt);
    this.elapsed += step;
    this.periodCheckElapsed += step;
    if (this.periodCheckElapsed >= POLL_SECONDS) this.poll();
    this.glows.tick(this.elapsed);
    this.particles.tick(step, this.elapsed);
    this.motes.tick(step, this.elapsed);
    this.rain.tick(step);
  }

  override onDestroy(): void {
    for (const unsubscribe of this.unsubscribers) unsubscribe();
    this.tint.spriteFrame?.destroy();
    this.glows.destroy();
  }

  /** From the bottom up. */
  private buildLayers(): void {
    const { node } = this;
    const { width, height } = node;
    const skyPlace = { y: height / 2, anchorY: 1, width, height: NIGHT_SKY_HEIGHT, active: false };
    this.particles = new FacadeParticles(node);
    this.tint = box(node, { name: 'PeriodTintOverlay', width, height }).addComponent(Sprite);
    this.nightSky = bundlePicture(node, { name: 'NightSky', ...drawings.street('night_sky'), ...skyPlace }).node;
    this.sunbeams = buildMorningRays(node);
    this.glows = new StreetGlows(node);
    this.motes = new StreetMotes(node);
    this.rain = new StreetRain(node);
  }

  private poll(): void {
    this.periodCheckElapsed = 0;
    const period = getActiveAtmospherePeriod();
    if (period !== this.currentPeriod) this.applyPeriod(period);
    const weather = getActiveAtmosphereWeather();
    // This view is among those who hear of it.
    if (weather !== this.currentWeather) notifyAtmosphereWeatherChanged(weather);
  }

  private applyPeriod(period: AtmospherePeriod): void {
    const { tintStops, townColor, glowIntensity } = PERIOD_LOOKS[period];
    this.currentPeriod = period;
    this.tint.spriteFrame?.destroy();
    this.tint.spriteFrame = tintStops && createVerticalGradient(tintStops);
    this.nightSky.active = period === 'night';
    this.sunbeams.active = period === 'morning';
    this.scenery.setTint(townColor);
    this.scenery.showSunset(period === 'dusk');
    this.glows.setIntensity(glowIntensity);
    this.motes.recolorMotesForPeriod(period);
    this.pills.showPeriod(period);
  }

  private applyWeather(weather: AtmosphereWeather): void {
    this.currentWeather = weather;
    this.rain.setFalling(weather === 'drizzle');
  }
}

function buildMorningRays(parent: GameNode): GameNode {
  const node = box(parent, { name: 'MorningSunbeams' });
  const g = node.addComponent(Graphics, { fillColor: '#FFF8D6', fillAlpha: 28 });
  const top = parent.height / 2;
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
